/*
 * Keeps three toggle buttons in step with the parts of their circulations. Each change passes
 * through Switch, which has CirculatorySystemCtrl show or hide the parts and then marks the
 * button. Init turns all three on, while Show replays a stored choice. The panel also remembers
 * the tapped entity, to treat a vessel once it is released.
 */
using Osmer.Special;

namespace Osmer.Module;

/// <summary>The switches of the three circulations, over the bottom part that names a tapped vessel or wall.</summary>
public sealed class CirculatorySystemPanel : StructurePanel
{
    /// <summary>
    /// The order here is the order of the digits in a stored choice, so moving an entry would make
    /// older choices switch the wrong circulation.
    /// </summary>
    private static readonly (string Button, int Type)[] Switches =
        [("button-tixunhuan", CirculatorySystemEnum.XYXH1), ("button-feixunhuan", CirculatorySystemEnum.XYXH2), ("button-xinzangnei", CirculatorySystemEnum.XYXH3)];

    private Entity? tapped;

    protected override string MissingText => "YM_未配置";

    public override void Init(object? obj, bool isResume)
    {
        tapped = null;
        ResetRightMenuEventState();
        base.Init(obj, isResume);
    }

    public void ResetRightMenuEventState()
    {
        foreach (var (button, type) in Switches) Switch(button, type, true);
    }

    /// <summary>
    /// One digit for each switch: with the lungs' circulation off and the others on, this gives
    /// "101".
    /// </summary>
    internal override StructureChoice Choice => base.Choice with { Buttons = string.Concat(Switches.Select(entry => Button(entry.Button).Drawn.Selected ? '1' : '0')) };

    /// <summary>The front walls are off only for a while, of which their states don't tell.</summary>
    internal override void Show(StructureChoice choice)
    {
        // Zip ends with the shorter side, so a switch without a digit stays as it is.
        foreach (var ((button, type), state) in Switches.Zip(choice.Buttons)) Switch(button, type, state == '1');
        tapped = choice.Structure is { } name ? ModelControll.AllParts.GetValueOrDefault(name)?.Entity : null;
        base.Show(choice);
    }

    public override void OnModelClicked(Entity? obj)
    {
        // A vessel that is released turns solid, and would hide its blood from then on.
        if (tapped is { IsDestroyed: false } && tapped.Get<Model>() is { state_index: 1, isSeleted: false } vessel) KeepSeeThrough(vessel);
        tapped = obj;
        base.OnModelClicked(obj);
    }

    /// <summary>
    /// A row that names a relative is replaced by that one's texts; a name without a row gives
    /// null.
    /// </summary>
    protected override SubmodelDefinition? Find(string name) => CirculatorySystemDefined.GetInstance().GetDefByName(name) switch
    {
        { relativedName.Length: > 0 } row => base.Find(row.relativedName),
        var row => row,
    };

    protected override void BaseAwake()
    {
        base.BaseAwake();
        // Each pass has its own button and type, so the handlers don't share the last pair.
        foreach (var (button, type) in Switches) Button(button).OnClick.Add(() => Switch(button, type, !Button(button).Drawn.Selected));
    }

    private static void KeepSeeThrough(Model vessel)
    {
        // Read before the look changes, so that a hidden vessel can be hidden again afterwards.
        var isShown = vessel.isActive;
        vessel.BecomeTranslucent();
        if (!isShown) vessel.BecomeHide();
    }

    private void Switch(string button, int type, bool isOpen)
    {
        CirculatorySystemCtrl.Instance.OnSwitchData(type, isOpen);
        Button(button).Drawn.Selected = isOpen;
    }
}
