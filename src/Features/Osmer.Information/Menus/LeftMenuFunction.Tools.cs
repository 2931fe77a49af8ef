using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;

namespace Osmer.Information;

/// <summary>What the buttons of the menu do.</summary>
public partial class LeftMenuFunction
{
    /// <summary>The tool in use. Setting it takes that tool up as redo would, without a step of its own.</summary>
    public LeftMenuType? ToolInUse
    {
        get => isShowTeach ? LeftMenuType.TeachMenu
            : Split.Selected ? LeftMenuType.SplitMenu
            : Cursor.Selected ? LeftMenuType.CursorMenu
            : Cut.Selected ? LeftMenuType.CutMenu
            : null;
        set
        {
            if (value == LeftMenuType.CutMenu) SendMessageInModelView(FunctionID.All, SceneMessageCMD.OpenCut);
            else if (value == LeftMenuType.TeachMenu) SwitchPen(Teach.Selected = true);
            else if (value is { } tool) Switch(tool, true);
        }
    }

    public override object? Kept
    {
        get => ToolInUse;
        set => ToolInUse = value as LeftMenuType?;
    }

    public void OpenModelLib()
    {
        TellHost("SearchModel");
        EngineLog.Write("SearchModel");
    }

    public void OpenSearchPanel()
    {
        EngineLog.Write("打开搜索");
        TellHost("openVexaSearch");
        SceneFeatures.Current.Open(new SearchRequest("Model", ModelView.vevaNoun));
    }

    /// <summary>Switches the teaching pen on or off. That is no step: while it is on, undo is about its strokes.</summary>
    public void TeachFunction()
    {
        SwitchPen(!isShowTeach);
        OnMenuClick(BuryKey.num_vexa_jiaoxue);
    }

    public void ShowBrushPanel() => SendAsView(FunctionID.Teach, SceneMessageCMD.ShowTeachPanel, true);

    public void EnterIllustration() => SendMessageInModelView(FunctionID.ImportImage, SceneMessageCMD.ImportImage);

    /// <summary>Resets only what would be in the way: boards, pose and parts are what the user has come to paint on.</summary>
    public void EnterDrawing() => UnsavedWork.Current.AskBeforeWiping(() =>
    {
        if (isShowTeach) Teach.Click();
        if (Cursor.Selected) Cursor.Click();
        tool?.Selected = false;
        WipeStrokes();
        SendMessageInModelView(FunctionID.ImportImage, SceneMessageCMD.Reset);
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.OpenPaintMap);
    });

    public void EnterMarking() => SceneFeatures.Current.Open(new LabelRequest(ModelView.Noun, "MODELS", anatomyModelView));

    public void SaveBookmark()
    {
        if (isHorizontal) ViewSaving.SaveAllBack(anatomyModelView, anatomyModelView.currentShowMarker);
        else ViewSaving.SaveBookmarkOnV(anatomyModelView);
    }

    public void StartShowRNGIFSettingUI() => SendMessageInModelView(FunctionID.GIFShareFunction, SceneMessageCMD.StartShowRNGIFSettingUI);

    public void SplitEvent()
    {
        EnterOrExitSplitMode();
        SaveLeftMentBackEvent(LeftMenuType.SplitMenu);
        OnMenuClick(BuryKey.num_vexa_split);
    }

    public void OpenAR()
    {
        OnMenuClick(BuryKey.num_vexa_AR);
        if (!AR.Selected)
        {
            SendAsView(FunctionID.ARSlam, SceneMessageCMD.IsOpenAR, false);
            return;
        }

        // Until he agrees to lose what he has drawn on the screen, the button isn't on.
        AR.Selected = false;
        UnsavedWork.Current.AskBeforeWiping(() =>
        {
            AR.Selected = true;
            TellHost(ReactMessage.SceneInnerMessage.CheckCameraAuth);
        });
    }

    public void CursorEvent()
    {
        UIFunction.ShowCursorTip(() =>
        {
            EnterOrExitCursorMode();
            SaveLeftMentBackEvent(LeftMenuType.CursorMenu);
        });
        OnMenuClick(BuryKey.mouse_zentor_guangbiao);
    }

    public void ResetButtonAction()
    {
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.Reset);
        OnMenuClick(BuryKey.num_vexa_reset);
    }

    public void EnterOrExitSplitMode()
    {
        EngineLog.Write(Split.Selected ? "进入拆分" : "退出拆分");
        var command = Split.Selected ? SceneMessageCMD.OpenSplitMode : SceneMessageCMD.CloseSplitMode;
        foreach (var function in new[] { FunctionID.ModelClick, FunctionID.SpliteMode, FunctionID.ModelMessage })
            SendMessageInModelView(function, command);
        UIFunction.ShowSplitTip(Split.Selected);
    }

    public void EnterOrExitCursorMode()
    {
        EngineLog.Write(Cursor.Selected ? "开启光标" : "关闭光标");
        SendMessageInModelView(FunctionID.CursorMode, Cursor.Selected ? SceneMessageCMD.OpenCursorMode : SceneMessageCMD.CloseCursorMode);
    }

    /// <summary>Records that a tool was switched.</summary>
    public void SaveLeftMentBackEvent(LeftMenuType menuType)
    {
        var isOn = menuType switch
        {
            LeftMenuType.SplitMenu => Split.Selected,
            LeftMenuType.TeachMenu => Teach.Selected,
            LeftMenuType.ARMenu => AR.Selected,
            LeftMenuType.CursorMenu => Cursor.Selected,
            _ => true,
        };
        SendMessageInModelView(
            FunctionID.Record,
            SceneMessageCMD.RecordOneEvent,
            new EventRecord((int)Id, nameof(ModelsLeftMenuBackEvent), new ModelsLeftMenuBackEvent(menuType, isOn)));
    }

    public void Undo(ModelsLeftMenuBackEvent backEvent)
    {
        OnMenuClick(BuryKey.num_vexa_lasts);
        Switch(backEvent.LeftMenuType, !backEvent.State);
    }

    public void Redo(ModelsLeftMenuBackEvent backEvent)
    {
        OnMenuClick(BuryKey.num_vexa_nexts);
        Switch(backEvent.LeftMenuType, backEvent.State);
    }

    /// <summary>Makes the tools unusable that can't be on together with this one.</summary>
    public void HideBtn(UiButton btn)
    {
        foreach (var button in HideBtnList)
        {
            if (button != btn && btn.Selected) button.Enabled = false;
            else if (CanReturn(button)) button.Enabled = true;
        }
    }

    /// <summary>Makes all tools usable again, and switches them off.</summary>
    public void ShowBtn()
    {
        foreach (var button in HideBtnList) (button.Enabled, button.Selected) = (true, false);
        SceneInitBtnStateManager();
        DisableWhatIsMissing();
    }

    /// <summary>Says why a grey tool does nothing.</summary>
    private void ExplainRefusal(UiButton button)
    {
        const int NotHere = 1804, OtherFirst = 1805;
        var other = Array.Find(HideBtnList, tool => tool.Selected);
        if (other is not null && HideBtnList.Contains(button) && CanReturn(button)) Tell.Trouble(string.Format(Tell.Text(OtherFirst), NameOf(other)));
        else Tell.Trouble(string.Format(Tell.Text(NotHere), NameOf(button)));

        // In the portrait layout the name is the tip.
        static string NameOf(UiButton button) => button.Title.Length > 0 ? button.Title : button.Tip;
    }

    private bool CanReturn(UiButton button) =>
        !IsSkinView
        && (button == Teach ? Has(FunctionID.Teach) : !isHidePartUI && (button == Split ? _initBtnStatus.Split : _initBtnStatus.Cursor));

    /// <summary>For a button that holds the picture still: the pens draw while it is released. Nothing in this program binds it.</summary>
    [Offered]
    public void QuietEvent(UiButton tapped)
    {
        EngineLog.Write(tapped.Selected ? "动态模型" : "静态模型");
        SendMessageInModelView(FunctionID.Teach, tapped.Selected ? SceneMessageCMD.DynamicModel : SceneMessageCMD.StaticStateModel);
    }

    private void SwitchCut()
    {
        // The pen would keep the finger for itself.
        if (isShowTeach) Teach.Click();
        if (!Cut.Selected) OnMenuClick(BuryKey.num_vexa_qiege);
        SendMessageInModelView(FunctionID.All, Cut.Selected ? SceneMessageCMD.CloseCut : SceneMessageCMD.OpenCut);
    }

    /// <summary>The second column and the tools for cutting stand in one place.</summary>
    private void MakeRoomForMore(int page)
    {
        if (page == 1 && Cut.Selected) SendMessageInModelView(FunctionID.All, SceneMessageCMD.CloseCut);
    }

    private void UndoStep()
    {
        SendMessageInModelView(FunctionID.Record, SceneMessageCMD.ExecuteUndoCmd);
        TellHost("ClickBackLast");
    }

    private void SwitchPen(bool isOn)
    {
        isShowTeach = isOn;
        brushBtn.Visible = isOn;
        if (isOn)
        {
            SendAsView(FunctionID.Teach, SceneMessageCMD.ShowTeachPanel);
        }
        else
        {
            SendMessageInModelView(FunctionID.All, SceneMessageCMD.CloseTeach);
            SendAsView(FunctionID.Teach, SceneMessageCMD.ShowTeachPanel, false);
        }
        ModelView.SendMessageInModelView(FunctionID.Teach, FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
    }

    private void Switch(LeftMenuType menuType, bool isOn)
    {
        // No step back puts the pen away; beside another tool its button would be grey, and the pen stay on.
        if (isOn && isShowTeach && menuType is LeftMenuType.CursorMenu or LeftMenuType.SplitMenu)
        {
            Teach.Selected = false;
            SwitchPen(false);
        }

        if (menuType == LeftMenuType.CursorMenu)
        {
            Cursor.Selected = isOn;
            EnterOrExitCursorMode();
        }
        else if (menuType == LeftMenuType.SplitMenu)
        {
            Split.Selected = isOn;
            EnterOrExitSplitMode();
        }
    }

    private void MakeRoomFor(FunctionID source)
    {
        switch (source)
        {
            case FunctionID.Teach:
                HideBtn(Teach);
                break;
            case FunctionID.CursorMode:
                HideBtn(Cursor);
                break;
            case FunctionID.SpliteMode:
                HideBtn(Split);
                break;
            case FunctionID.ARSlam:
                PutToolsDown();
                break;
        }
    }

    private void PutToolsDown()
    {
        // It would else come back with the view, while its button is off.
        if (Split.Selected) Switch(LeftMenuType.SplitMenu, false);
        ModelView.SendMessageInModelView(FunctionID.Teach, FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
        ShowBtn();
        isShowTeach = true;
        TeachFunction();
        WipeStrokes();
    }

    /// <summary>Wiping makes the strokes what undo goes by. The pen is off, so it goes by the steps on the body again.</summary>
    private void WipeStrokes()
    {
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.ClearPenHandwriting);
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.CloseTeach);
    }

    private void ShowArState(bool isOpen)
    {
        AR.Selected = isOpen;
        if (_initBtnStatus.SignSave) Enable(!isOpen, SignSave);
        if (Has(FunctionID.GIFShareFunction)) Enable(!isOpen, Share);
        if (Has(FunctionID.PaintMap) && !_isPPTMode) Enable(!isOpen, drawing);
    }

    private void ResetMessageProcess()
    {
        isShowTeach = false;
        foreach (var button in new[] { Teach, Cursor, Split, AR, mark })
            if (button is not null) button.Selected = false;
        brushBtn.Visible = false;
        ShowBtn();
        RefreshRedoUndoUi();
    }
}
