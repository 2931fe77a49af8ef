using Newtonsoft.Json.Linq;
using Osmer.Module;

namespace Osmer.Special;

/// <summary>Lets a lesson keep the numbers beside a specimen; without them it would only show bare bone.</summary>
internal sealed class SpecimenInLesson : ILessonProp
{
    public string Name => "specimen";

    public int State => Panel?.Marks.GetHashCode() ?? 0;

    private static ZSMXPointUIPanel? Panel => FrontView.Current?.Anatomy?.Functions.OfType<ZSMXPointFunction>().FirstOrDefault()?.pointUIPanel;

    public JToken? Take(LessonFiles files) => Panel is { } panel ? JObject.FromObject(panel.Marks) : null;

    public void Show(JToken? kept, string folder)
    {
        if (Panel is { } panel && Json.Read<SpecimenMarks>(Json.TextOf(kept)) is { } marks) panel.Marks = marks;
    }

    public void StandAlone(bool isAlone) => Panel?.StandAlone(isAlone);
}
