using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Lets a lesson keep what is picked among meridians and points, the anatomy below the skin, and an open section.</summary>
internal sealed class MeridianInLesson : ILessonProp
{
    public string Name => "meridians";

    public int State => View is { } view ? HashCode.Combine(view.IsAnatomyShown, SectionOf(view)) : 0;

    private static ACUModelView? View => FrontView.Current?.Anatomy as ACUModelView;

    public JToken? Take(string folder) => View is not { } view ? null : JObject.FromObject(new Kept(
        view.LastSelection.SelectType, view.LastSelection.ObjectData as string, view.IsAnatomyShown, SectionOf(view)?.Number, SectionOf(view)?.Structure));

    public void Show(JToken? kept, string folder)
    {
        if (View is not { } view || Json.Read<Kept>(Json.TextOf(kept)) is not { } read) return;
        if (Bar(view) is { PouMianContent.active: true } open && read.Section != SectionOf(view)?.Number) open.PouMianBack();
        var pick = new OsmerSelectInformation(read.Pick, read.Picked);
        if (read.Picked is { Length: > 0 } && pick != view.LastSelection) view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, SceneMessageCMD.AcuPick, pick);
        if (read.IsAnatomy != view.IsAnatomyShown)
            view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, SceneMessageCMD.SetAcu3DRightMenuState, AnatomyMenuState.Write(read.IsAnatomy));
        if (read.Section is { } section && Bar(view) is { } bar) ShowSection(bar, section, read.Structure);
    }

    public void StandAlone(bool isAlone)
    {
        if (View is { } view) Bar(view)?.PouMianContent.StandAlone(isAlone);
    }

    private static KWTMBottomControll? Bar(ACUModelView view) => view.Functions.OfType<AcuBottomMenuFunction>().FirstOrDefault()?.bottomPanel;

    private static (string Number, string? Structure)? SectionOf(ACUModelView view) => Bar(view)?.PouMianContent is { active: true } section ? (section.Section, section.Structure) : null;

    private static void ShowSection(KWTMBottomControll bar, string section, string? structure)
    {
        if (!bar.PouMianContent.active) bar.handlePouMian(section);
        if (structure is not null && structure != bar.PouMianContent.Structure) bar.PouMianContent.ClickItem(structure, bar.PouMianContent.NameOf(structure) ?? "");
    }

    private sealed record Kept(OsmerSelectType Pick, string? Picked, bool IsAnatomy, string? Section, string? Structure);
}
