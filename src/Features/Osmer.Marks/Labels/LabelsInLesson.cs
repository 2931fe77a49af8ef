/*
 * Carries the labels of the front view through a lesson. State folds them into one number by which
 * a change can be noticed, Take writes them down as JSON, and Show hands that JSON back to the
 * label function. All of it goes through Function, which is looked up afresh on each use and is
 * null while the front view has no label function.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Marks;

/// <summary>Lets a lesson keep the labels of the view in front. They come back in the scene of a shown mark.</summary>
internal sealed class LabelsInLesson : ILessonProp
{
    public string Name => "labels";

    /// <summary>
    /// Without a label function this is -1, with one but no labels 0. HashCode is seeded anew in
    /// each process, so compare the numbers within one run only and don't store them.
    /// </summary>
    public int State => Function?.Views.Labels.Aggregate(0, (sum, label) =>
        HashCode.Combine(sum, label.LabelName, label.LabelDescription, label.Position, label.HasLine, label.IsChosen, label.currentLabelType)) ?? -1;

    public Func<ShotItem, BaseOsmerScene> MakeScene => shot =>
        new LabelOsmerScene(new MarkerEntity { nounNo = shot.nounNo, markData = shot.mkdata, btnType = MarkKinds.Labels }, LabelMode.ShowLabelMode, PPTRkeyMode.PptTeach);

    private static LabelFunction? Function => FrontView.Current?.Anatomy?.Functions.OfType<LabelFunction>().FirstOrDefault();

    public JToken? Take(LessonFiles files)
    {
        if (Function is not { Views: var views }) return null;
        var (labels, screen) = (views.Labels.ToList(), LabelSpace.Screen);
        var mark = new MarkerEntity { width = (int)screen.X, height = (int)screen.Y, markerViews = views.GetMarkerViewEntities() };
        // Lines and choice are kept as places in the list of labels, so Show depends on the order
        // in which the mark stores them. Views without labels are missing from the mark but shift
        // no place. With nothing chosen, chosen is -1.
        return Json.Parse(Json.Write(new
        {
            mark,
            lined = labels.Index().Where(label => label.Item.HasLine).Select(label => label.Index),
            chosen = labels.FindIndex(label => label.IsChosen),
            isOpen = labels.Exists(label => label is { IsChosen: true, currentLabelType: LabelType.ShowLabelTypeThree }),
        }));
    }

    public void Show(JToken? kept, string folder)
    {
        if (Function is not { } function || kept is null || new LabelDaoImpl().getMarkerEntity(Json.TextOf(kept["mark"])) is not { } mark) return;
        function.ShowAsKept(mark, kept["lined"]?.ToObject<int[]>() ?? [], (int?)kept["chosen"], (bool?)kept["isOpen"] == true);
    }

    public void StandAlone(bool isAlone) => Function?.StandAlone(isAlone);
}
