/*
 * Tests how settings arrive from the host, from a file and from the device, and which of them
 * wins. Set stores the host's texts and passes quality on to QualityManager, ComponentConfig reads
 * and writes a JSON file, and LangManager chooses the language. The constructor gives the device
 * 8192 of memory, so that low memory shows up only where a test asks for it.
 */
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Core;

public sealed class StoredSettingsTests : IDisposable
{
    private readonly TestViewer viewer = new();

    public StoredSettingsTests() => Device.Current.SystemMemorySize = 8192;

    public void Dispose() => viewer.Dispose();

    [Theory]
    [InlineData("false", false)]
    [InlineData("False", false)]
    [InlineData("FALSE", true)]
    [InlineData("0", true)]
    [InlineData("", true)]
    public void Only_two_texts_are_false(string text, bool expected)
    {
        Set.rnSetLog(text);
        Assert.Equal(expected, Set.isPrintLog());
    }

    [Fact]
    public void The_hosts_quality_works_at_once_and_is_stored()
    {
        // The three texts stand for low memory, low quality and low power, in this order.
        Set.rnSetQulity("false,false,true");
        Assert.True(QualityManager.systemIsPowerSaving());
        Assert.Equal((false, false, true), (Set.isLowMemory(), Set.isLowQuality(), Set.isLowPower()));

        Device.Current.SystemMemorySize = 2048;
        Set.rnSetQulity("false,false,false");
        Assert.False(QualityManager.SystemIsLowMemoryMode());
        // On a device with 2048 the stored setting reads as low memory even though the host said
        // false, while QualityManager follows the host.
        Assert.True(Set.isLowMemory());
    }

    [Fact]
    public void The_settings_file_is_written_read_and_thrown_away_with_its_version()
    {
        // The hand's speeds are in the file as well.
        _ = TouchController.instance;
        ComponentConfig.GetConfig();
        Assert.StartsWith("""{"Version":"Null","SoftName":null,"SwitchScreenReloadScene":true,""", File.ReadAllText(ComponentConfig.filePath));
        // Each value is judged by itself: fast and NaN are passed over and keep 0.008 and 0.5,
        // while 7.5 and the text True are taken.
        File.WriteAllText(ComponentConfig.filePath, """{"Version":"Null","TouchZoomSpeed":"fast","RotationSpeed":NaN,"MouseZoomSpeed":7.5,"FullScreen":"True"}""");
        ComponentConfig.GetConfig();
        Assert.Equal((0.008f, 7.5f, true), (ComponentConfig.TouchZoomSpeed, ComponentConfig.MouseZoomSpeed, ComponentConfig.FullScreen));
        Assert.Equal(0.5f, TouchController.instance.RotationSpeed);

        // A file that can't be parsed leaves the values from the last good one.
        File.WriteAllText(ComponentConfig.filePath, "[broken");
        ComponentConfig.GetConfig();
        Assert.Equal(7.5f, ComponentConfig.MouseZoomSpeed);

        // Another version makes the whole file void: it is deleted, and its speed of 1 is not
        // taken.
        File.WriteAllText(ComponentConfig.filePath, """{"Version":"WebInterface","MouseZoomSpeed":1}""");
        ComponentConfig.GetConfig();
        Assert.False(File.Exists(ComponentConfig.filePath));
        Assert.Equal(7.5f, ComponentConfig.MouseZoomSpeed);
    }

    /// <summary>
    /// A stored language comes first. Otherwise the device's locale is translated, zh_TW to tc for
    /// example, and used if it is among the spoken ones; if not, the default cn remains, as for
    /// ko_KR when only en is spoken.
    /// </summary>
    [Theory]
    [InlineData("", "ko_KR", "en", "cn")]
    [InlineData("", "ko_KR", "ko", "ko")]
    [InlineData("", "zh_TW", "tc", "tc")]
    [InlineData("jp", "ko_KR", "jp", "jp")]
    [InlineData("", "de_DE", "en", "cn")]
    public void The_language_is_the_stored_one_or_the_devices_if_the_program_speaks_it(string stored, string locale, string spoken, string expected)
    {
        // Both the setting and the locale must be in place before Initialize, which makes the
        // choice.
        viewer.Settings.SetString("En", stored);
        Device.Current.Locale = locale;
        LangManager.Initialize("cn", [spoken]);
        Assert.Equal(expected, LangManager.systemLang);
    }
}
