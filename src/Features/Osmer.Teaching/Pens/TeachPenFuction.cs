namespace Osmer.Teaching;

/// <summary>The pens with which a teacher draws over one model view; the pen panel and the menus work them by commands.</summary>
public sealed class TeachPenFuction : BaseNoUIModelFuction
{
    private const int BusyText = 4700;
    private const float MessageSeconds = 2;

    private readonly ScenePens pens;

    /// <summary>The host has switched the pen on, so it hears of its end.</summary>
    private bool isHostWaiting;
    private bool hostSeesPen;

    public TeachPenFuction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive)
    {
        pens = new ScenePens(IndexNo, defaultEventActive, mv);
        pens.StrokeBegun += () => SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.ShowTeachPanel, false);
        pens.LineDrawn += stroke =>
            SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, new EventRecord((int)Id, ScenePens.RecordType, stroke));
    }

    public bool HasStrokes => pens.HasStrokes;

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        pens.ReceiveMessage(cmd, para);
        if (cmd == SceneMessageCMD.TellHostOfPen)
        {
            // It waits for an answer, also when the pen is on already.
            (isHostWaiting, hostSeesPen) = (true, false);
            if (!pens._isOpenTeach) ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(BusyText), MessageSeconds);
        }
        TellHost();
    }

    public override void Open()
    {
        base.Open();
        pens.SetInFront(true);
        TellHost();
    }

    public override void Close()
    {
        base.Close();
        pens.SetInFront(false);
        TellHost();
    }

    public override void Exit()
    {
        base.Exit();
        pens.Reset();
    }

    public override void Reset() => pens.Reset();

    private void TellHost()
    {
        isHostWaiting &= pens._isOpenTeach;
        if (hostSeesPen == (isHostWaiting && pens.IsDrawing)) return;
        hostSeesPen = !hostSeesPen;
        VexaMessageManager.Instance?.SendMessageToRn(hostSeesPen ? "openBrush" : "closeBrush");
    }
}
