using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Scene;

/// <summary>Lets a lesson keep what is chosen in the view in front: in the module of a view without a scene, or in the views and functions of a scene.</summary>
public sealed class ChoicesInLesson : ILessonProp
{
    private const string Module = "module";

    public string Name => "choices";

    public int State => All.Aggregate(0, (sum, entry) => entry.Choice.HasSteps ? sum : HashCode.Combine(sum, entry.Choice.State));

    public bool IsOnItsWay => OlderViews.Current.InFront?.IsOnItsWay?.Invoke() == true;

    private static IEnumerable<(string Name, ViewChoice Choice)> All => FrontView.OwnScene is { } scene
        ? scene.modelViewList.SelectMany(view => view.Functions.Prepend<CommandReceiver>(view)).Concat(scene.Functions)
            .Where(receiver => receiver.Choice is not null).Select(receiver => (receiver.GetType().Name, receiver.Choice!))
        : OlderViews.Current.InFront?.Choice is { } choice ? [(Module, choice)] : [];

    public JToken? Take(LessonFiles files)
    {
        var kept = new JObject();
        foreach (var (name, choice) in All) kept[name] = choice.Take();
        return kept.Count > 0 ? kept : null;
    }

    public void Choose(JToken? kept, bool movesBody)
    {
        foreach (var (name, choice) in All.ToList())
            if (kept?[name] is { Type: not JTokenType.Null } chosen) Guard.Run(() => choice.Show(chosen, movesBody), $"showing what was chosen in {name}");
    }
}
