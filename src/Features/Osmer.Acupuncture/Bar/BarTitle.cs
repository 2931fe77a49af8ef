using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The two title lines of the bar, and the button that has the host read them out.</summary>
public sealed class BarTitle
{
    private readonly UiComponent panel;
    private readonly UiText large, small;

    internal BarTitle(PanelParts parts)
    {
        (panel, large, small) = (parts.Require<UiComponent>("PanelA"), parts.Require<UiText>("AcuName"), parts.Require<UiText>("AcuNo"));
        var speech = parts.Require<UiButton>("FaYin");
        speech.OnClick.Add(() => BarHost.Send("fayin", new JObject { ["content"] = Osmer_DirFiles.ToSixteen(Spoken) }));
        speech.Visible = ViewerContext.Current.HostAnswers("fayin");
    }

    public string AcuName { get; private set; } = "";

    public string AcuNo { get; private set; } = "";

    internal bool IsShown => panel.Visible;

    /// <summary>In Chinese only Chinese letters and digits are said.</summary>
    private string Spoken
    {
        get
        {
            if (MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN) return string.IsNullOrWhiteSpace(AcuNo) ? AcuName : AcuNo;
            var line = AcuNo.Any(IsChinese) || string.IsNullOrWhiteSpace(AcuName) ? AcuNo : AcuName;
            return string.Concat(line.Where(letter => IsChinese(letter) || char.IsAsciiDigit(letter)));
        }
    }

    /// <summary>A line that stands alone is the large one; without both the title goes.</summary>
    internal void Show(string name, string code)
    {
        (AcuName, AcuNo) = (name, code);
        (large.Text, small.Text) = name.Length > 0 ? (name, code) : (code, "");
        (panel.Visible, small.Visible) = (large.Text.Length > 0, small.Text.Length > 0 && small.Text != large.Text);
    }

    private static bool IsChinese(char letter) => letter is >= '\u4E00' and <= '\u9FA5';
}
