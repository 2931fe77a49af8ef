namespace Osmer.Core;

/// <summary>The words that the host and the viewer say to each other; on the wire only a member's name travels. Beside each: what it carries, and what it does or answers. docs/host.md is made from these lines; a member without one is never sent.</summary>
public static class ReactMessage
{
    /// <summary>Commands of the host.</summary>
    public enum SceneReactMessage
    {
        Null, // Nothing; nothing is done.
        LoadPPTPanel, // Hosts send it; nothing is done.
        PlayRemotePPT, // Hosts send it; nothing is done.
        PlayOSMER, // Hosts send it; nothing is done.
        clickHome, // Hosts send it; nothing is done. HomeBack goes home.
        ShowBookmark, // A bookmark as SaveBookmark gave it: its view opens in its state, then LoadBookmarkCompleted comes.
        changeSubmodel, // The number of a view, such as JCMXST016: it opens in place of the present one, and title tells when it stands.
        OpenJGCSPanel, // Nothing: the ultrasound of the joints opens; ShowProgress comes first.
        IsLoadReady, // Nothing: loadReadyFlag answers.
        chooseQZD, // A name: the ring of the skeleton's menu shows the level of origins and insertions.
        chooseGXBZ, // JSON with veva_bzjg (a row) and veva_noun.submodelList (its bones): this landmark opens alone.
        chooseGXJG, // The same for a structure.
        chooseGXXT, // The same for a form.
        hideSel, // Nothing: the selected parts hide.
        alphaSel, // Nothing: the selected parts fade.
        iso, // Hosts send it; nothing is done. modelList shows parts alone.
        alphaOther, // Nothing: all but the selected parts fade.
        hideOther, // Nothing: all but the selected parts hide.
        singleShow, // Hosts send it; nothing is done. modelList shows parts alone.
        back, // Nothing: one step back, as the back button. exit, backSubSceneComplete or BackHome tells where that led.
        voiceReset, // Nothing: presses the reset button.
        voicePaint, // Nothing: switches the pens on; openBrush answers.
        voiceAR, // Nothing: presses the button for augmented reality.
        CheckCameraAuth, // Nothing: the user allows the camera. Answers the message of that name.
        selectModels, // Names of parts, separated by commas: they become the selection.
        hideModels, // Names of parts, separated by commas: they hide, or come back when all are hidden.
        autoRot, // Any text; it is only logged.
        MultiSelectionOpen, // Nothing: from now on taps add parts to the selection.
        MultiSelectionClose, // Nothing: a tap selects one part again.
        IsLandSpace, // {"value":"true"} or "false": whether the device is held or built landscape. It decides the layout, so it comes first of all.
        LandSpacePermission, // "true" turns the screen to landscape, all else upright.
        MarkName, // The name that the user has typed. Answers OpenInputField.
        SendUserData = 33, // {"token": …}, null for nobody: the user whose bookmarks and rights count.
        removeMutiChooseElements, // {"ModelName": names, separated by commas}: these parts leave the selection.
        modelList, // Names of parts, separated by commas: they stand alone.
        SetBgGray, // Nothing: the grey background.
        SetBgBlack, // Nothing: the black background.
        SetBgWhite, // Nothing: the white background.
        SetLightValue, // The brightness, a whole number up to 10.
        selectSubmodel, // The same as selectModels.
        selectCFD, // The number of a trigger point: it is shown alone, with its pain.
        backCFD, // Nothing: all trigger points are shown again.
        UserStatusTourist, // Hosts send it; nothing is done.
        connectMuscle, // Names of parts, separated by commas: switches the muscles that the nerve supplies, in the view of trapped nerves.
        consoleConnectMuscle, // Nothing: they go.
        kayaMuscle, // Names of parts, separated by commas: switches the muscles where the nerve is trapped.
        consoleKaYaMuscle, // Nothing: they go.
        kayaModel, // Nothing: shows the points where the chosen nerve can be trapped.
        yingxiangbuwei, // Nothing: shows the region that the chosen point affects.
        PhysicalBack, // Nothing: the device's back key, for the bar of nerves and meridians.
        genGif, // {"quality": bestQ, midQ or fasterQ, "speed": quickS, midS or slowS, "loopType": loop or pingpong, "direction": rotateX or rotateY}: a turning picture is recorded; gifOk names the file.
        PictureShare, // Nothing: a picture of the view is taken; share names the file.
        searchModel, // What to look for among the parts of the open scene.
        searchACU, // What to look for among the acupoints of the open scene.
        KWTMKAYABottomState = 57, // "true": the viewer's own bar tells of nerves, meridians and acupoints; else the host does.
        UnloadMemory, // Nothing: the models of the present view are let go.
        SelectLayer, // Names of parts, separated by commas: they are selected and brought to the middle. FoundModel or notFoundModel answers.
        CancelDownload, // Nothing: the running download ends; DownloadCanceled answers.
        AddModelToMultiple, // Names of parts, separated by commas: they join the selection and come to the middle. FoundModel or notFoundModel answers.
        OpenImages, // {"Infos": [{"url", "width", "height"}]}: the pictures that the user has chosen. Answers the message of that name.
        CancelSelectGXBZ, // Nothing: the chosen landmark is let go.
        CancelSelectGXJG, // Nothing: the chosen structure is let go.
        CancelSelectGXXT, // Nothing: the chosen form is let go.
        GetToken, // The user's token, for the requests to the server; SendUserData also brings the bookmarks.
        MarkerData, // A saved view as JSON: it opens as it was.
        MarkerEdit, // The same, with its labels open for changes.
        ExitMarkerOnV, // Nothing: leaves the labels or the saved view.
        ClickMarkerOnV, // The text of a label: it lights up.
        UpdateDB, // Nothing: asks the server for changed rows of the databases.
        VexaPauseUnloadResources, // Hosts send it; nothing is done.
        RecoveryTemptBookMark, // Hosts send it; nothing is done.
        HomeBack, // Nothing: leaves all scenes for the host's own home.
        RNSetQulity, // Three flags, separated by commas: low memory, low quality, low power ("false,false,false").
        RNSetLOG, // "true" or "false": whether the viewer writes its own log. The user's setting of that name changes with it.
        OpenChallengeGame, // A level with its questions as JSON: the game opens. One of the messages whose names contain Mode tells how it ended.
        VelomarOldMarkConvert, // The number of a bookmark, or nothing for all: old bookmarks become saved views. markConvertProgress, then VelomarOldMarkConvertDone.
        ExitGame, // Any text; it is only logged.
        changeLayerType, // "1" for the menu of layers, else the tree: the present view opens anew with it.
        JlClickShouYe, // Nothing: the home button of the open scene, which may ask the user first.
        OpenJLModelLib, // Hosts send it; nothing is done.
        ExitGuPenAnim, // Nothing: leaves the movements of the pelvic floor.
        OpenNerveConductionSt, // The number of a relation: the view of signals that belongs to it opens.
        IntoArPellam, // Nothing: the camera looks for a printed card or page.
        ARBack, // Nothing: leaves the camera.
        CloseJGCS, // Nothing: the ultrasound of the joints closes.
        BrenvikAR_ACU, // Nothing: the body stands in the camera's picture at once.
        StatusBarHeight, // The height of the device's status bar, and after a comma that of the bar at the bottom.
        OpenNewSearch, // Nothing: the search of everything opens.
        IsSearch = 92, // Nothing: the message of that name tells whether the search is in front.
        IsCloseSearch, // The same, with an answer of its own name.
        CloseCurrentScene, // Nothing: the scene in front closes.
        CloseSearchSceneOnModel, // Nothing: the search closes, and the view below it has its tools again; closeVexaSearch answers.
        UnCheckCameraAuth, // Nothing: the user refuses the camera. Answers CheckCameraAuth.
        videoUrl, // Hosts send it; nothing is done.
        OCR, // The text that the host has read on a printed page: ExitSearch names the view that belongs to it, OCRTip tells why there is none.
        SetLanguage, // "en" or "cn".
    }

    /// <summary>Events that scenes and features tell the host.</summary>
    public enum SceneInnerMessage
    {
        StartShowRNGIFSettingUI, // Nothing; the user wants to share. The host asks how, then sends genGif or PictureShare.
        cfdProject, // Nothing; the user wants the therapies for trigger points.
        skinName, // {"skinName"}; a tapped region of the skin over trigger points.
        CLD, // {"AcuMessage": a row, coded}; a tapped measuring point.
        ShowLoading, // Nothing; a slide is being prepared.
        HideLoading, // Nothing; the slide stands.
        notFoundModel, // Nothing; no part has the names of SelectLayer or AddModelToMultiple.
        ResetMessagePanel, // Nothing; a picture on a slide was tapped, so what is told of a part is old.
        GXXT, // {"AcuMessage": a row, coded}; a tapped form of a bone.
        GXBZ, // {"AcuMessage": a row, coded}; a tapped landmark.
        openSubScene, // Nothing; something stands alone over the view. exitSubScene or CloseSubScene tells the end.
        intPouMian, // Nothing; a section of the limb is shown. outPouMian tells the end.
        ClickModelLibBack, // Nothing; the user has left the only view and wants the list of views. The search over a view without a scene tells it too, before closeVexaSearch.
        LoadAllComplete, // Nothing; all models of the view have come, also those that it doesn't wait for.
        fayin, // {"content": "Chinese#English#text", coded}; the host reads it aloud.
        selectLineName, // {"AcuMessage": its number}; a chosen meridian.
        jiegou, // {"jiegoubiaozhi": a name, coded}; a tapped landmark beside the meridians.
        boneSize, // {"boneSize": a name, coded}; a tapped measure of bones beside the meridians.
        nerve, // {"nerve": a row, coded}; a chosen nerve.
        backSJ, // Nothing; back from the points of a nerve to the nerve.
        backKY, // Nothing; back from the affected region to the point.
        kaya, // {"kaya": a row, coded}; a chosen point where a nerve is trapped.
        backKWTM, // Nothing; the meridians beside the nerves have ended.
        blank, // Nothing; a tap beside meridians and points.
        cancleNeiBu, // Nothing; the inner course of the meridian is no longer shown.
        consoleSelectLineName, // {"AcuMessage": its number}; a meridian that is no longer chosen.
        videoUrl, // {"videoUrl"}, from the information panel also "title"; the host plays the film.
        clickHome, // Nothing; the user presses a home button.
        closeBrush, // Nothing; the pens are off.
        openBrush, // Nothing; the pens are on.
        sspModel, // What model carries; a tapped muscle among origins or landmarks.
        concleSelect,
        enterQZD, // Nothing; the skeleton shows origins and insertions.
        CancelQzdHight, // Nothing; no origin is lit any more.
        enterZTR, // Nothing; the skeleton is plain again.
        SSP, // {"AcuMessage": a row, coded}; a tapped origin or insertion.
        showUI, // Nothing; buttons and panels are back.
        hideUI, // Nothing; the user wants the body without buttons.
        enterGXJG, // Nothing; the skeleton shows its structures.
        GXJG, // {"AcuMessage": a row, coded}; a tapped structure.
        GetUserData,
        OpenInputField = 42, // Nothing; the host asks for a name and sends MarkName.
        exit, // Nothing; a scene has closed, and the one below it is in front.
        backSubSceneComplete, // The type of the sub view that has closed.
        closeVexa,
        loadReadyFlag, // "true" or "false"; answers IsLoadReady.
        choosemodels, // {"infos": [{"ModelName", "Chinese", coded}]}; the parts that a frame has caught.
        model, // {"ModelName", "English", "Chinese", coded}, without a scene also more of its row; the selected part.
        MultiSelectionOpen, // Nothing; taps now add to the selection.
        MultiSelectionClose, // Nothing; a tap selects one part again.
        removeMutiChooseElements, // What model carries, or nothing for all; it left the selection.
        RecoverySelectModelNamesToRnMulti, // {"ModelName": names, separated by commas}; undo brought them back into the selection.
        addMutiChooseElements, // What model carries; it joined the selection.
        ClickBlank, // Nothing; no part is selected any more. Most scenes keep a tap beside the body to themselves.
        ARBack, // Nothing; the camera has ended.
        openAR, // Nothing; the camera runs.
        ClickAR, // Nothing; the button for augmented reality was pressed.
        CheckCameraAuth, // Nothing; may the camera run? CheckCameraAuth or UnCheckCameraAuth answers.
        title, // Nothing; the view that was asked for stands, so a loading screen of the host can go.
        setUp, // Nothing; the settings button of views without a scene.
        SearchModel, // Nothing; the user wants the browser of models.
        app,
        acu, // {"AcuMessage": a row, coded, "notpoint"}; a chosen acupoint.
        jingluo,
        hideModels,
        modelList,
        muscleAttachment,
        hideSearch,
        sound,
        spin,
        ARSupport,
        ARSupportHuawei,
        closeAR,
        singleShow,
        initMark,
        singleNail,
        markBack,
        searchCFD,
        backCFDskin,
        backMedical,
        showPathology,
        mb_id,
        save_first_bookmark,
        save_bookmark,
        portrait,
        autoRot,
        landspace,
        voiceReset,
        voicePaint,
        voiceAR,
        voiceEdu,
        jrAnimChinese, // {"value": a name, coded}; the muscle that a movement shows.
        ArteryChinese,
        NerveChinese,
        openSearch = 98, // Nothing; the user wants to search, in a view whose search is the host's.
        FoundModel, // Nothing; SelectLayer or AddModelToMultiple has found its parts.
        reset, // Nothing; the view is as at its opening again.
        SaveBookmark, // The bookmark as JSON, with its picture; the host keeps it.
        LoadBookmarkCompleted, // Nothing; the bookmark of ShowBookmark stands, or can't be read.
        talkBackVoice, // A sentence, coded; for hosts that read aloud what was done.
        changeLayerType,
        CloseLayerPanel, // Nothing; the tree of layers has closed.
        OpenLayerPanel, // Nothing; the tree of layers is open.
        LayerParentInfo,
        CancelMultiLayerParentSelect,
        ExitSearch, // {"AppId", "AppName", "AppType", "SearchNo", "ResIcon", "ResName"}; the user has chosen this view.
        QuitSearch, // Nothing; the user has left the search.
        Feedback, // What the user looked for in vain.
        InVexaSearch, // What ExitSearch carries; a hit that only the host can open.
        OpenVexaSearchInput, // Nothing; the user writes in the search field.
        VexaSearchInputFocusOut, // Nothing; no longer.
        closeVexaSearch, // Nothing; the search has closed.
        IsSearch, // "true" or "false"; answers IsSearch.
        IsCloseSearch, // "true" or "false"; answers IsCloseSearch.
        showHelp, // Nothing; the user wants help.
        Setting, // Nothing; the user wants the settings.
        ShowComment, // Nothing; the user wants the comments on a part.
        StartAudioSearch, // Nothing; the user speaks what to look for, and the host listens.
        EndAudioSearch, // Nothing; no longer.
        PhysicalReturnKey,
        OCRTip, // The server's reason, coded; no view belongs to the text of OCR.
    }

    /// <summary>Events of loading and of the viewer as a whole.</summary>
    public enum FrameWorkMessage
    {
        vexaStart,
        benchmark,
        vexaReady, // Nothing; the viewer takes commands that open views.
        loadProgress,
        markConvertProgress, // A share from 0.00 to 1.00; how far VelomarOldMarkConvert is.
        downloadStart, // Nothing; models are coming from the server.
        downloadCompeleted, // Nothing; they have come.
        downloadProgress,
        DownloadCanceled, // Nothing; the download has ended early.
        Loading, // A sentence, coded; something takes a moment.
        CloseLoading, // Nothing; it is done.
        BackHome, // Nothing; no view is left, so the host shows its own home.
        ShowProgress, // Nothing; a view of the ultrasound is coming.
        ShowHelp,
        AnimExit,
    }
}
