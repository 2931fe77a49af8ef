/*
 * Checks how the configuration tables are loaded from an encrypted zip, either packaged with the
 * program or downloaded by version. Package builds the zip and its key, Ship puts both where
 * InitConfigHandler looks for them, and Load runs the handler and returns "loaded" or its error
 * message. The hash of the plain zip serves as the key, as the version and as part of the
 * download's name.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Osmer.Viewer.Tests.Data;

public sealed class ConfigPackageTests : IAsyncLifetime
{
    private readonly ServerContent server = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task DisposeAsync() => await server.DisposeAsync();

    [Fact]
    public void The_tables_answer_from_the_packaged_files()
    {
        // With no table loaded, a text stands for itself.
        Assert.Equal("a\nb", LangDefined.GetText("a\nb"));
        // In these raw strings \n is a backslash and a letter, which loading must turn into a line
        // break. Of the repeated texts the first wins, at whatever depth, but of the repeated
        // errors the last.
        Ship(Package(
            ("langhot.xml", """<l><n k="a\nb" v="c\nd"/><x><n k="a\nb" v="late"/><n k="full" v="No room"/></x></l>"""),
            ("error.xml", """<e><error id="1" des="old"/><error id="1" des="full" hideSub="True"/></e>"""),
            ("systemtime.xml", """<root><time id="4"><span id="1" type="2" start="1,,30" end="5"/></time></root>"""),
            ("totalautoconfig.xml", """<c><id name="speed" param1="1.5"/></c>""")));

        Assert.Equal("loaded", Load(""));
        Assert.Equal(("c\nd", "other"), (LangDefined.GetText("a\nb"), LangDefined.GetText("other")));
        // hideSub empties the subtitle, and the description "full" is itself looked up among the
        // texts, giving "No room".
        Assert.Equal(("", "No room"), (ErrorDefined.GetInstance().GetSubTitle("p", 1, out var description), description));
        Assert.Equal("protocol:p code:2", ErrorDefined.GetInstance().GetSubTitle("p", 2, out _));
        // The empty middle part of "1,,30" counts as 0.
        Assert.Equal([1, 0, 30], SystemTimeDefined.GetInstance().GetSystemTimeDefinition(4)!.spans.Single().start);
        Assert.Equal(1.5f, TotalAutoDefined.GetInstance().GetSettings("speed")!.param1);
    }

    [Fact]
    public void A_version_is_downloaded_once_and_wins_over_the_packaged_files()
    {
        Ship(Package(("langhot.xml", """<n k="a" v="old"/>""")));
        var newer = Package(("langhot.xml", """<n k="a" v="new"/>"""));
        (VersionManager.isCheckConfig, VersionManager.cdnUrl) = (true, server.Server.Address);
        // The server doesn't have this version yet, and the packaged files don't step in for it.
        Assert.StartsWith("配置文件下载失败", Load(newer.Key));

        Directory.CreateDirectory(Path.Combine(server.Server.StoredFiles, "config"));
        server.Put($"config/config_{newer.Key}.zip", newer.Bytes);
        Assert.Equal(("loaded", "new"), (Load(newer.Key), LangDefined.GetText("a")));

        server.Asked.Clear();
        Assert.Equal("loaded", Load(newer.Key));
        // No request at all shows that the second load used the kept download.
        Assert.Empty(server.Asked);
    }

    [Fact]
    public void A_missing_package_and_a_missing_key_are_told()
    {
        Assert.StartsWith("配置文件加载失败", Load(""));
        Ship(Package(("error.xml", "<e/>")) with { Key = "" });
        Assert.Equal("配置文件解码异常", Load(""));
    }

    private static (byte[] Bytes, string Key) Package(params (string Name, string Text)[] files)
    {
        var zip = new MemoryStream();
        // The archive writes its directory when disposed, so the bytes may be taken only after
        // this block.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create))
        {
            foreach (var (name, text) in files)
            {
                using var writer = new StreamWriter(archive.CreateEntry(name).Open(), Encoding.UTF8);
                writer.Write(text);
            }
        }
        var key = MD5Util.GetHash(zip.ToArray());
        using var cipher = Aes.Create();
        cipher.Key = Encoding.UTF8.GetBytes(key);
        return (cipher.EncryptEcb(zip.ToArray(), PaddingMode.PKCS7), key);
    }

    private static void Ship((byte[] Bytes, string Key) package)
    {
        SafeFile.Write(StreamingAssetURL.ConfigZipFile, package.Bytes);
        SafeFile.Write(InitConfigHandler.FilePath + "AppConfig.json", $$"""{"ConfigKey":"{{package.Key}}"}""");
        InitConfigHandler.InitConfig();
    }

    private string Load(string version)
    {
        var end = new TaskCompletionSource<string>();
        // SetResult throws when called twice, so the handler must report one end, once.
        new InitConfigHandler().Invoke(version, () => end.SetResult("loaded"), end.SetResult);
        return server.Run(end.Task);
    }
}
