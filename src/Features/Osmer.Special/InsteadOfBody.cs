using Newtonsoft.Json.Linq;
using Osmer.Module;

namespace Osmer.Special;

/// <summary>
/// Lets a lesson and a turned window keep what a view without a scene shows in the place of its body, and that body as it was left, for the way back.
/// </summary>
internal sealed class InsteadOfBody : ILessonProp
{
    private const string Shown = "shown", Below = "below";

    public string Name => "instead of the body";

    public int State => Now?.GetHashCode() ?? 0;

    public bool IsOnItsWay => Sections.IsLoading || Single.IsLoading;

    private static OralPoumianController Sections => OralPoumianController.Instance;

    private static SingleStructure Single => BzjgFunctionTypeCtrl.Instance.Single;

    private static ShownInstead? Now => Sections.Choice is { } section ? new(section, null) : Single.Now is { } structure ? new(null, structure) : null;

    public JToken? Take(LessonFiles files) => Now is not { } now ? null : new JObject
    {
        [Shown] = JObject.FromObject(now),
        [Below] = Json.Write(ShotManager.instance.SceneRecoveryallmark?.Shot),
    };

    /// <summary>Before the parts get their states: some come only with what is shown.</summary>
    public void Show(JToken? kept, string folder)
    {
        if (FrontView.OwnScene is not null) return;
        var wanted = Read(kept);
        if (Now is { } now && (wanted is null || now.Section is null != wanted.Section is null)) Leave();
        if (wanted is null || Now is not null) return;
        if (allMarkCompress.Parse(Json.TextOf(kept![Below])) is { } below) ShotManager.instance.RevertShot(below);
        Open(wanted);
    }

    public void Choose(JToken? kept, bool movesBody)
    {
        if (FrontView.OwnScene is null && Read(kept) is { } wanted && wanted != Now) Open(wanted);
    }

    public void StandAlone(bool isAlone) => Sections.IsAlone = isAlone;

    private static ShownInstead? Read(JToken? kept) => Json.Read<ShownInstead>(Json.TextOf(kept?[Shown]));

    private static void Open(ShownInstead wanted)
    {
        if (wanted.Section is { } section) Sections.Choose(section);
        else if (wanted.Structure is { } structure) Single.InitSingleData(structure.Data, TypeInfoData.OfType(structure.Kind));
    }

    private static void Leave()
    {
        if (!Sections.Back()) Single.ExitSingleJGScene();
    }
}
