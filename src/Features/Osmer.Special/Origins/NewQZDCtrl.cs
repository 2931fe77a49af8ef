using System.Numerics;
using Osmer.Viewer.Loader;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>Answers taps on origins and insertions in the views without a scene, and tells the host of their muscle.</summary>
public sealed class NewQZDCtrl
{
    private readonly OriginHighlighter highlighter = new(name => ModelControll.AllParts.GetValueOrDefault(name), part => ModelControll.instance!.RelationModelChoose(part));
    private Entity? oldSelectObj;

    /// <summary>The boxes that were hidden here; those of a scene are its own.</summary>
    private Entity? boxes;

    public static NewQZDCtrl instance => ViewerContext.Current.Shared<NewQZDCtrl>();

    private static VexaMessageManager? Host => VexaMessageManager.Instance;

    public void InitData()
    {
        ResetOldSelectColor();
        SetQzdClickModelState(true, true);
        OriginParts.DrawBoxes(boxes = LoadBlueform.instance?.pzkQZD, false);
        highlighter.PaintCopies();
    }

    public void ExitQZD()
    {
        highlighter.Leave();
        SetQzdClickModelState(false, true);
        oldSelectObj = null;
        OriginParts.DrawBoxes(boxes, true);
        boxes = null;
    }

    /// <param name="isUse">Taps come here, and to no ordinary handler.</param>
    /// <param name="isClickOpen">False switches all taps with them.</param>
    public void SetQzdClickModelState(bool isUse, bool isClickOpen)
    {
        OwnTaps.Switch(nameof(QzdClickModel), QzdClickModel, isUse);
        if (!isClickOpen) ViewerContext.Current.Neighbours.Models.SetClickActive(isUse);
    }

    public void QzdClickModel(Vector3 screenPos) => Pick(OwnTaps.Find(screenPos));

    /// <summary>Does what a tap on an object does, or one beside the body.</summary>
    public void Pick(Entity? hit)
    {
        if (hit is null) ClickBlank();
        else if (hit.Tag == SceneTYPE.ALL_START_STOP && !hit.Name.Contains(OriginParts.CopyPrefix)) ClickBox(hit);
        else if (hit.Tag != "RightMenu") ClickPart(hit);
    }

    public void ChangeSelectColor(Entity box)
    {
        if (highlighter.Light(box.Name, PublicData.instance?.vevaNoun?.sceneType) is { } row) RowMessage.Send(nameof(SceneInnerMessage.SSP), row);
    }

    public void ResetOldSelectColor()
    {
        highlighter.Dim();
        oldSelectObj = null;
    }

    /// <summary>Hides the flashed muscles, takes the colours off and tells the host.</summary>
    public void ResetQzdHight()
    {
        highlighter.EndFlashes();
        ResetOldSelectColor();
        Host?.SendMessageToRn(nameof(SceneInnerMessage.CancelQzdHight));
    }

    /// <summary>The skeleton steps to a level without origins.</summary>
    public void RightMenuCancelHight() => ResetQzdHight();

    private void ClickBlank()
    {
        ModelControll.instance?.CancleSelect();
        ResetQzdHight();
        if (BzjgFunctionTypeCtrl.Instance.IsIntoBzjgChange) Host?.SendMessageToRn(SceneInnerMessage.ClickBlank, "");
        else Host?.SendMessageToRn(nameof(SceneInnerMessage.CancelQzdHight));
    }

    private void ClickBox(Entity box)
    {
        if (box == oldSelectObj && box.Get<Model>() is { isSeleted: true }) return;
        osmer_log.error_log("ALL_START_STOP====" + box.Name);
        ModelControll.instance?.CancleSelect();
        ChangeSelectColor(box);
        oldSelectObj = box;
    }

    private void ClickPart(Entity hit)
    {
        ResetQzdHight();
        if (OriginParts.IsSelectable(hit.Name) && ModelControll.instance?.ChooseModelnoSetRotate(hit) is { } part) ModelClickController.instance?.SetModelInfoSSP(part);
    }
}
