/*
 * Shows the second name of a structure in whichever of three text fields suits it.
 * ConstructFromResource looks the fields up, and ShowEnglishText empties them before it chooses:
 * English2 for long names in landscape, the scrolling field for wide names in portrait, otherwise
 * English.
 */
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The names of a structure in the information panel.</summary>
public sealed class MessageInfo : UiComponent
{
    private const int ShortName = 16;

    public UiText? English { get; private set; }

    /// <summary>Takes long names.</summary>
    public UiText? English2 { get; private set; }

    /// <summary>Lets a name run through that is wider than the panel.</summary>
    public UiObject? EnglishScrowCom { get; private set; }

    public UiText? EnglishScrowText { get; private set; }

    public override void ConstructFromResource()
    {
        base.ConstructFromResource();
        English = GetChild<UiText>("English");
        English2 = GetChild<UiText>("English2");
        EnglishScrowCom = GetChild("EnglishScrow");
        EnglishScrowText = (EnglishScrowCom as UiComponent)?.GetChild<UiText>("n0");
        SceneManagement.instance.getCurrentScene()?.ccManager.ChangeColor(this);
    }

    public void ShowEnglishText(string EnglishStr, bool isHorizontal)
    {
        foreach (var field in new[] { English, English2, EnglishScrowText })
            if (field is not null) field.Text = "";
        if (EnglishScrowCom is not null) EnglishScrowCom.Visible = false;

        // Sixteen characters still count as short and seventeen as long; without an English2 field
        // a long name stays in English.
        var isLong = isHorizontal && EnglishStr.Length > ShortName && English2 is not null;
        if (English is not null) English.Visible = !isLong;
        if (English2 is not null) English2.Visible = isLong;
        if (!isHorizontal && EnglishScrowCom is not null && EnglishScrowText is not null)
        {
            // The width can be measured only once the text is set. If the name fits, the scrolling
            // field stays hidden and English takes the name below.
            EnglishScrowText.Text = EnglishStr;
            EnglishScrowCom.Visible = EnglishScrowText.TextWidth > EnglishScrowCom.Width;
            if (EnglishScrowCom.Visible) return;
        }
        if ((isLong ? English2 : English) is { } shown) shown.Text = EnglishStr;
    }
}
