using System.Numerics;
using Osmer.Ui;

namespace Osmer.AugmentedReality;

/// <summary>The rig for the body of a view without a scene: a tap stands it on the card, and a button sets it straight again.</summary>
public sealed class Orvax3DUIScript : Component
{
    /// <summary>So many resets within so short a time ask for a new place.</summary>
    private const int ResetsInARow = 3;

    private static readonly TimeSpan Row = TimeSpan.FromSeconds(10);

    private readonly List<DateTime> timeCountArr = [];
    private UiComponent overlay = null!;

    public static Orvax3DUIScript? instance => ViewerContext.Current.SceneSingleton<Orvax3DUIScript>();

    public BodyStand Model { get; private set; } = null!;

    /// <summary>The next tap places the body.</summary>
    public bool isTouchStart => !Model.IsPlaced;

    public void ResetInit()
    {
        timeCountArr.Clear();
        Model.IsPlaced = false;
    }

    public void OnStartMarkless() => Model.Place(Vector3.Zero);

    public void OnReset()
    {
        timeCountArr.Add(World.Clock.Now);
        if (timeCountArr.Count >= ResetsInARow && timeCountArr[^1] - timeCountArr[^ResetsInARow] < Row) ResetInit();
        else OnStartMarkless();
    }

    protected override void OnCreated()
    {
        Model = Entity.AddComponent<BodyStand>();
        overlay = Overlays.Show("Rig", 0);
        overlay.Require<UiObject>("Location").OnClick.Add(OnStartMarkless);
        overlay.Require<UiButton>("Refresh").OnClick.Add(OnReset);
        overlay.Require<UiButton>("leaveAR").OnClick.Add(() => VexaMessageManager.Instance?.ReactToPcMessage(ReactMessage.SceneReactMessage.back, ""));
    }

    protected override void OnUpdate()
    {
        overlay.RequireController("Placed").SelectedIndex = isTouchStart ? 0 : 1;
        overlay.RequireController("Hint").SelectedPage = !Model.SeesCard ? "floor" : isTouchStart ? "tap" : "none";
    }

    protected override void OnDestroyed() => overlay.Dispose();
}
