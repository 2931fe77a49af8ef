/*
 * Handles the sharing commands of a model view and runs at most one recording of its turning body
 * at a time. The host's request for settings goes to GIFControllerSetting, which also picks the
 * ring colours that InitGif reads later. A genGif command leads through GenGif to RecordGIF.Start,
 * which is given InitGif as a callback to prepare camera, panel and body. The stage that InitGif
 * returns carries the action that puts the camera back and hides the panel. Closing the function
 * pauses the recording, and leaving it ends it.
 */
using System.Numerics;
using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Teaching;

/// <summary>Shares a model view: as a moving picture of the turning body, or as a still one. The host has the dialogs.</summary>
public sealed class GIFShareFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private UIPanelProxy? _currentUiPanelProxy;
    private RecordGIF? record;
    private bool isH;

    public bool isGif => record is { gameEnd: false };

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        isH = isHorizontal;
        _currentUiPanelProxy = UiManager.CreateUComponentAgent<GIFSharePanel>(this, null, EventActive, UIDisplayArea.Null, -1);
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) _currentUiPanelProxy?.Show(isEvent: true, isReset: true, isResume: false);
        else _currentUiPanelProxy?.Hide(isEvent: true, isOpenPanel: false);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.StartShowRNGIFSettingUI:
                GIFControllerSetting.instance.StartShowRNGIFSettingUI();
                break;
            // The host may ask while the panel is still on its way.
            case SceneMessageCMD.genGif when State < FunctionState.Run:
                // Passed on now, the request would be lost, because GenGif returns without a word
                // when there is no panel.
                CacheMessage(source, cmd, para);
                break;
            case SceneMessageCMD.genGif:
                GenGif($"{para}");
                break;
            case SceneMessageCMD.StopRecordGIF:
                record?.End();
                break;
            case SceneMessageCMD.PictureShare:
                // The still picture is left to the toolbar's own share tool.
                ToolbarFeatures.Current.Run(MainTool.Share);
                break;
        }
    }

    public override void Close()
    {
        base.Close();
        record?.Pause();
    }

    public override void Exit()
    {
        base.Exit();
        record?.End();
    }

    public void GenGif(string settings)
    {
        // All three conditions are silent: a recording under way, a view without a model handle,
        // or a panel that isn't loaded.
        if (isGif || ModelView.ModelOperatorHandle is not { } handle || _currentUiPanelProxy?.GetPanel() is not GIFSharePanel panel) return;
        record = RecordGIF.Start(settings, panel._rampControlUi, () => InitGif(handle, panel));
    }

    private GifStage InitGif(ModelOperatorHandle handle, GIFSharePanel panel)
    {
        // Camera movement is stopped before the pose is read, so that it neither runs on into the
        // pictures nor changes the view that is restored afterwards.
        ModelView.CameraSteps.End();
        ModelView.StopCameraAnim();
        var beforeRecordCameraParams = ModelView.GetCameraParam();
        panel._rampControlUi.Colours = GIFControllerSetting.instance.currentRampColors;
        UiDisplay(true);
        // One below the alerts, so that a message can still cover the progress.
        panel.depth = PanelCanvas.AlertOrder - 1;
        var body = handle.newEntita.Transform;
        // On a card it turns as it stands there.
        var front = ModelView is AnatomyModelView { IsInRoom: true } ? body.Rotation : Quaternion.Identity;
        // About its pivot, what is seen close up would swing out of the picture.
        return new GifStage(body, handle.LookedAt.Find() ?? body.Position, front, isH, () =>
        {
            ModelView.ChangeCamera(beforeRecordCameraParams);
            UiDisplay(false);
        });
    }
}
