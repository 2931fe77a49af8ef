/*
 * Receives messages by name and turns them into paint on the bones. A QzdSelect carries a box: the
 * highlighter finds its row and paints, and the row then goes on to the StartEndPoint panel. A
 * ModelClick lights one plain part instead, whose name is kept so that the next click can put it
 * back. CancelSelect and Reset undo both kinds, and Exit takes the pictures off.
 */
using System.Numerics;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>The skeleton with all origins and insertions: a tap on one paints both ends of its muscle and tells the panel.</summary>
public sealed class QzdModelView : AnatomyModelView
{
    private readonly OriginHighlighter highlighter;
    private string oldHighJrName = "";

    public QzdModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location) : base(scene, noun, id, location, 0, 0, 0, 0) =>
        highlighter = new(GetModelByName, RelationModelChoose);

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        OriginParts.DrawBoxes(LoadBlueform.instance?.FindBlueformInstance(OriginParts.BoxSet, this), false);
        // The highlighter finds the copies by name through this view, so this follows the base's
        // loading.
        highlighter.PaintCopies();
    }

    public override void Reset()
    {
        // Comes before the base's reset, so that no flash timer is left to hide a muscle after it.
        ResetQzdHight();
        base.Reset();
    }

    public override void Exit()
    {
        highlighter.Leave();
        base.Exit();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd)
        {
            // A para that isn't a string becomes an empty name.
            case SceneMessageCMD.ModelClick or SceneMessageCMD.QzdSelect:
                ChangeSelectColor(para as string ?? "", cmd);
                break;
            case SceneMessageCMD.CancelSelect:
                ResetQzdHight();
                break;
            default:
                base.ReceiveMessage(source, cmd, para);
                break;
        }
    }

    public void ChangeSelectColor(string name, SceneMessageCMD cmd)
    {
        osmer_log.osmer_write_log($"current select modelName is {name} ,mode is {cmd}");
        // A box goes to the highlighter without the check for teeth and copies. A click on "QZD_X"
        // fails that check, so the part lit before stays lit.
        if (cmd == SceneMessageCMD.QzdSelect) ShowMuscle(name);
        else if (OriginParts.IsSelectable(name)) LightPart(name);
    }

    /// <summary>Takes the colours off, hides the flashed muscles and tells the host.</summary>
    public void ResetQzdHight()
    {
        highlighter.Dim();
        highlighter.EndFlashes();
        // The empty name puts the last lit part back to normal and clears the memory of it.
        LightPart("");
        VexaMessageManager.Instance?.SendMessageToRn(nameof(ReactMessage.SceneInnerMessage.CancelQzdHight));
    }

    private void ShowMuscle(string box)
    {
        // A box without a row ends here; Light has by then already taken the former picture off.
        if (highlighter.Light(box, vevaNoun.sceneType) is not { } row) return;
        osmer_log.osmer_write_log(Json.Write(RowMessage.Of(row)));
        SendMessageInModelView(Id, FunctionID.StartEndPoint, SceneMessageCMD.QzdSelect, row);
        if (GetModelByName(box) is { } tapped) RoomFit.KeepInSight(tapped.Entity);
    }

    private void LightPart(string name)
    {
        // After A, a click on B makes A normal and lights B. A second click on B skips the first
        // step.
        if (oldHighJrName != name) GetModelByName(oldHighJrName)?.BecomeNormal();
        GetModelByName(name)?.BecomeHight();
        oldHighJrName = name;
    }
}
