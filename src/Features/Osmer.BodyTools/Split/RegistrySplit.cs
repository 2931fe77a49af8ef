using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Split mode in the views without a scene, where a button of the main toolbar switches it.</summary>
internal sealed class RegistrySplit : IPulledBody, IPulledParts
{
    private readonly PartPull pull;
    private Model? lit;

    public RegistrySplit() => pull = new PartPull(this, "");

    public IEnumerable<Model> Pulled => pull.Moves.Pulled;

    public int MoveCount { get; private set; }

    /// <summary>Parts that were pulled aside stay there when the mode ends.</summary>
    public void Toggle() => Switch(!pull.IsOn);

    /// <summary>Ends the mode and puts all parts back, for the next view may show the same ones.</summary>
    public void Reset()
    {
        Switch(false);
        pull.Moves.PutAllBack();
    }

    public Vector3 HomeOf(Model part) => pull.Moves.HomeOf(part);

    public void NoteHomes(IEnumerable<Model> parts) => pull.Moves.NoteHomes(parts);

    public void PutAllBack() => pull.Moves.PutAllBack();

    List<Model> IPulledBody.GroupOf(Model part) => ModelControll.instance?.RelationModelChoose(part) ?? [part];

    Entity? IPulledBody.FindTapped(Vector3 position) => ModelClickController.instance?.findClickModel(position);

    void IPulledBody.Light(Model? part)
    {
        if (!lit.IsGone()) lit!.ApplyModel(ModelOperaType.CancelOverCursor);
        (lit = part)?.ApplyModel(ModelOperaType.OverCursor);
    }

    void IPulledBody.LetTurn(bool mayTurn) => TouchController.instance.SetModelRotationOperator(mayTurn && FrontView.OwnScene is null);

    void IPulledBody.SaveBackEvent(Model part, Vector3 last, Vector3 next)
    {
        MoveCount++;
        RecordManager.instance?.SaveRecord(() =>
        {
            MoveCount++;
            if (!part.IsDestroyed) pull.Moves.Place(part, last);
        });
    }

    private void Switch(bool isOn)
    {
        if (isOn == pull.IsOn) return;
        pull.Switch(isOn);
        UIFunction.instance?.Canvas.splitBtn.Drawn.Selected = isOn;
        if (isOn) Tick.AddFrameLateInvoke(GiveWay);
        else Tick.RemoveFrameLateInvoke(GiveWay);
    }

    /// <summary>The pens need the finger, and a scene that comes on top has parts of its own.</summary>
    private void GiveWay()
    {
        if (FrontView.OwnScene is not null || UIFunction.instance is { IsBrushMode: true }) Switch(false);
    }
}
