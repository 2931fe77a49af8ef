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
        changeSubmodel, // The number of a view, such as JCMXST016: it opens in place of what is in front, be it only the search, and title tells when it stands. NoSuchView answers an unknown number; the same one again within a second is passed over.
        OpenJGCSPanel, // Nothing: the list of joints with ultrasound opens over the view, then title comes. Send IsLandSpace before it every time, or it waits for that, as long as the view stays in front.
        IsLoadReady, // Nothing: loadReadyFlag answers.
        chooseQZD, // Any text: the next step of the skeleton's ring begins at the structures. Nothing is seen.
        chooseGXBZ, // JSON with veva_bzjg (a row) and veva_noun.submodelList (its bones): this landmark opens alone, then title comes. NoSuchView answers unknown bones.
        chooseGXJG, // The same for a structure.
        chooseGXXT, // The same for a form.
        hideSel, // Nothing: the selected parts hide, or come back.
        alphaSel, // Nothing: the selected parts fade, or become solid again.
        iso, // Hosts send it; nothing is done. modelList shows parts alone.
        alphaOther, // Nothing: all but the selected parts fade, or become solid again.
        hideOther, // Nothing: all but the selected parts hide, or come back.
        singleShow, // Hosts send it; nothing is done. modelList shows parts alone.
        back, // Nothing: one step back; exit or backSubSceneComplete answers, and where no view is left below, BackHome comes before exit. The user is asked first where work would be lost, in a game and over slides: nothing comes before he has agreed, and nothing at all if he stays.
        voiceReset, // Nothing: presses the reset button; reset answers.
        voicePaint, // Nothing: switches the pens on; openBrush answers where the view has some.
        voiceAR, // Nothing: presses the button for augmented reality, where the view has one. The user is asked first where a drawing would be lost. Then CheckCameraAuth asks for the camera; a view without a scene takes it at once, and openAR answers.
        CheckCameraAuth, // Nothing: the user allows the camera. The host's reply to the message of that name.
        selectModels, // Names of parts, separated by commas: they become the selection. reset answers where the view has parts; for several of them MultiSelectionOpen comes too, unless taps add to the selection already. Who must know whether they were found sends SelectLayer.
        hideModels, // Names of parts, separated by commas: they hide, or come back when all are hidden. Nothing answers.
        autoRot, // Any text; it is only logged.
        MultiSelectionOpen, // Nothing: from now on taps add parts to the selection; openSubScene answers.
        MultiSelectionClose, // Nothing: a tap selects one part again; CloseSubScene answers.
        IsLandSpace, // {"value":"true"}: the device is held or built landscape; any other value says upright. It decides the layout, so it comes first of all.
        LandSpacePermission, // "true" turns the screen to landscape, all else upright. DeviceScreen.Changed tells it to whoever owns the window.
        MarkName, // The name that the user has typed. The host's reply to OpenInputField.
        SendUserData = 33, // {"token": …}, null for nobody: the user whose bookmarks and rights count. He stays stored, so a host names its user at every start, or sends null.
        removeMutiChooseElements, // {"ModelName": names, separated by commas}: several parts leave the selection; a single one changes as by a tap.
        modelList, // Names of parts, separated by commas: they stand alone, until back. Nothing answers.
        SetBgGray, // Nothing: the grey background.
        SetBgBlack, // Nothing: the black background.
        SetBgWhite, // Nothing: the white background.
        SetLightValue, // The brightness, a whole number up to 10.
        selectSubmodel, // The same as selectModels.
        selectCFD, // Hosts send it; nothing is done.
        backCFD, // Hosts send it; nothing is done.
        UserStatusTourist, // Hosts send it; nothing is done.
        connectMuscle, // Names of parts, separated by commas: switches the muscles that the nerve supplies, in the view of trapped nerves.
        consoleConnectMuscle, // Nothing: they go.
        kayaMuscle, // Names of parts, separated by commas: switches the muscles where the nerve is trapped.
        consoleKaYaMuscle, // Nothing: they go.
        kayaModel, // Nothing: shows the points where the chosen nerve can be trapped.
        yingxiangbuwei, // Nothing: shows the region that the chosen point affects.
        PhysicalBack, // Nothing: the device's back key, for the bar of nerves and meridians.
        genGif, // {"quality": bestQ, midQ or fasterQ, "speed": quickS, midS or slowS, "loopType": loop or pingpong, "direction": rotateX or rotateY}: a turning picture is recorded; gifOk names the file, or gifFailed tells that there is none. A recording that has begun waits while something lies over the view; none begins there. One more genGif meanwhile changes nothing.
        PictureShare, // Nothing: a picture of the view is taken; share names the file. Nothing answers in views that can't be shared.
        searchModel, // {"ResNo": names of parts, separated by commas, "ResName": the Chinese name of their group}: the open scene shows them, as SearchNo and ResName of ExitSearch. Nothing answers.
        searchACU, // The key of an acupoint, such as Qiu_ST36 (SearchNo of ExitSearch): the open scene of meridians shows it. Nothing answers.
        KWTMKAYABottomState = 57, // "true": the viewer's own bar tells of nerves, meridians and acupoints; else the host does.
        UnloadMemory, // Hosts send it; nothing is done.
        SelectLayer, // Names of parts, separated by commas: they are selected and brought to the middle. FoundModel or notFoundModel answers.
        CancelDownload, // Nothing: files that are still to come are given up; DownloadCanceled follows if there were any.
        AddModelToMultiple, // Names of parts, separated by commas: they join the selection and come to the middle. FoundModel or notFoundModel answers.
        OpenImages, // {"Infos": [{"url", "width", "height"}]}: the pictures that the user has chosen. The host's reply to the message of that name.
        CancelSelectGXBZ, // Nothing: the chosen landmark is let go.
        CancelSelectGXJG, // Nothing: the chosen structure is let go.
        CancelSelectGXXT, // Nothing: the chosen form is let go.
        GetToken, // The user's token, for the requests to the server; SendUserData also brings the bookmarks. It stays stored likewise.
        MarkerData, // The whole record of a saved view, as the server keeps it (with markData, markerViews): it opens, then title comes. NoSuchView answers one that can't open.
        MarkerEdit, // The same; in the landscape layout its labels are open for changes.
        ExitMarkerOnV, // Nothing: leaves the labels or the saved view.
        ClickMarkerOnV, // The mvlId of a label of the open saved view: it lights up.
        UpdateDB, // Nothing: asks the server for a newer database. Nothing answers; changed rows come with each view.
        VexaPauseUnloadResources, // Hosts send it; nothing is done.
        RecoveryTemptBookMark, // Hosts send it; nothing is done.
        HomeBack, // Nothing: leaves all views for the host's own home, without a question. Nothing answers.
        RNSetQulity, // Three flags, separated by commas: low memory, low quality, low power ("false,false,false").
        RNSetLOG, // "true" or "false": whether the viewer writes its own log. The user's setting of that name changes with it.
        OpenChallengeGame, // A level with its questions as JSON: the game opens, then title comes. One of the messages whose names contain Mode tells how it ended, unless the host itself ends it with HomeBack or another view. NoSuchView answers a level that can't be played.
        VelomarOldMarkConvert, // The number of the earlier product's member: his bookmarks become saved views. markConvertProgress comes, and in the end VelomarOldMarkConvertDone answers. Each of them opens with its title, and the open view closes.
        ExitGame, // Any text; it is only logged.
        changeLayerType, // "1" or "0": kept, and the open view opens anew, then title comes; in this viewer both look the same.
        JlClickShouYe, // Nothing: the home button of the open scene, which may ask the user first. Without a scene nothing is done.
        OpenJLModelLib, // Hosts send it; nothing is done.
        ExitGuPenAnim, // Nothing: leaves the movements of the pelvic floor, if they are open; the message of that name answers.
        OpenNerveConductionSt, // 1 or 2, the number of a row in nerve_conduction_relation: the view of signals that belongs to it opens, then title comes. Nothing answers any other number.
        IntoArPellam, // Nothing: the camera looks for a printed card or page. PellamSuccess names the view that belongs to it; ARBack tells that the user has left, or that there is no camera.
        ARBack, // Nothing: ends the scan of IntoArPellam. The body leaves the room by voiceAR once more, without a scene by back.
        CloseJGCS, // Nothing: the ultrasound of the joints closes; BackHome answers, but nothing does over slides.
        BrenvikAR_ACU, // Nothing: the scan's frame without the camera, for a host that films by itself; ARBack ends it.
        StatusBarHeight, // For the upright layout: the height of the status bar in design units, and after a comma that of the bar at the bottom.
        OpenNewSearch, // Nothing: the search of everything opens.
        IsSearch = 92, // Nothing: the message of that name tells whether the search is in front.
        IsCloseSearch, // The same, with an answer of its own name.
        CloseCurrentScene, // Nothing: the scene in front closes, even the only one; a view without a scene stays. Nothing answers.
        CloseSearchSceneOnModel, // Nothing: the search closes, and the view below it has its tools again; closeVexaSearch answers.
        UnCheckCameraAuth, // Nothing: the user refuses the camera. The host's reply to CheckCameraAuth.
        videoUrl, // Hosts send it; nothing is done.
        OCR, // The text that the host has read on a printed page: the answer is ExitSearch with the view that belongs to it, or OCRTip tells why there is none. Without a server of one's own that is the view called so, in Chinese or English. Nothing answers for parts and measuring points of bones, the scanned skull, the ear, muscle chains, trigger points, trapped nerves, ultrasound, joints that move, exercises of the body and those on acupoints.
        SetLanguage, // "en" for English; any other value is Chinese.
    }

    /// <summary>Events that scenes and features tell the host.</summary>
    public enum SceneInnerMessage
    {
        StartShowRNGIFSettingUI, // Nothing; the user wants to share. The host asks how, then sends genGif or PictureShare.
        cfdProject, // Never sent: the user wants the therapies for trigger points.
        skinName, // Never sent: a tapped region of the skin over trigger points.
        CLD, // Never sent: a tapped measuring point.
        ShowLoading, // Never sent: a slide is being prepared.
        HideLoading, // Nothing; the slide stands.
        notFoundModel, // Nothing; no part has the names of SelectLayer or AddModelToMultiple.
        ResetMessagePanel, // Nothing; a picture on a slide was tapped, so what is told of a part is old.
        GXXT, // {"AcuMessage": a row, coded}; a tapped form of a bone, after chooseGXXT in a view without a scene.
        GXBZ, // {"AcuMessage": a row, coded}; a tapped landmark, after chooseGXBZ in a view without a scene.
        openSubScene, // Nothing; several parts can be selected now (CloseSubScene ends it), or a single bone stands over the view (exitSubScene ends it).
        intPouMian, // Nothing; a section of the limb is shown. outPouMian tells the end.
        ClickModelLibBack, // Nothing; the user wants the list of views. When closeVexaSearch follows, a view still stands.
        LoadAllComplete, // Nothing; after vexaReady, and when all models of a view without a scene have come. For others there is only title.
        fayin, // {"content": "Chinese#English#text" or only the words, coded}; the host reads it aloud.
        selectLineName, // {"AcuMessage": its number}; a chosen meridian, beside the nerves.
        jiegou, // {"jiegoubiaozhi": its key as JSON text, coded}; a tapped landmark beside the nerves.
        boneSize, // {"boneSize": its key as JSON text, coded}; a tapped measure beside the nerves.
        nerve, // {"nerve": a row, coded}; a chosen nerve.
        backSJ, // Nothing; back from the points of a nerve to the nerve.
        backKY, // Nothing; back from the affected region to the point.
        kaya, // {"kaya": a row, coded}; a chosen point where a nerve is trapped.
        backKWTM, // Never sent: the meridians beside the nerves have ended.
        blank, // Nothing; the meridian of the chosen point is no longer shown.
        cancleNeiBu, // Nothing; the inner course of the meridian is no longer shown.
        consoleSelectLineName, // {"AcuMessage": its number}; a meridian that is no longer chosen, beside the nerves.
        videoUrl, // {"videoUrl"}, from the information panel also "title"; the host plays the film.
        clickHome, // Nothing; the user presses a home button.
        closeBrush, // Nothing; the pens are off.
        openBrush, // Nothing; the pens are on.
        sspModel, // What model carries; a tapped muscle among origins or landmarks.
        concleSelect,
        enterQZD, // Nothing; the skeleton shows origins and insertions, at the wish of a web page (--web).
        CancelQzdHight, // Nothing; no origin is lit any more.
        enterZTR, // Nothing; the skeleton is plain again.
        SSP, // {"AcuMessage": a row, coded}; a tapped origin or insertion, when a web page (--web) has set the skeleton to them.
        showUI, // Nothing; buttons and panels are back, in a view without a scene.
        hideUI, // Nothing; the user wants the body without buttons, in a view without a scene.
        enterGXJG, // Nothing; the skeleton shows its structures, at the wish of a web page (--web).
        GXJG, // {"AcuMessage": a row, coded}; a tapped structure, after chooseGXJG in a view without a scene.
        GetUserData,
        OpenInputField = 42, // Nothing; the host asks for a name and sends MarkName.
        exit, // Nothing; answers back when no BackHome or backSubSceneComplete does. After BackHome it means nothing.
        backSubSceneComplete, // The type of the sub view that has closed, or the name of the page.
        closeVexa,
        loadReadyFlag, // "true" or "false"; answers IsLoadReady.
        choosemodels, // {"infos": [{"ModelName", "Chinese", coded}]}; the parts of a group that was chosen in the tree, in a view without a scene.
        model, // {"ModelName", "English", "Chinese", coded}, without a scene also more of its row; the selected part.
        MultiSelectionOpen, // Nothing; selectModels has selected several parts, and taps add to them.
        MultiSelectionClose, // Nothing; the beginning of the answer to SelectLayer.
        removeMutiChooseElements, // What model carries, or nothing for all; it left the selection, in a view without a scene.
        RecoverySelectModelNamesToRnMulti, // {"ModelName": names, separated by commas}; undo brought them back into the selection, in a view without a scene.
        addMutiChooseElements, // What model carries; it joined the selection, in a view without a scene.
        ClickBlank, // Nothing; no part is selected any more. In scenes only when the selection of several ends.
        ARBack, // Nothing; the user has left the scan, there is no camera, or the body of a view without a scene has left the room.
        openAR, // Nothing; the body is about to stand in the camera's picture, in a view without a scene. ARBack follows where there is no camera.
        ClickAR, // Never sent: the button for augmented reality was pressed.
        CheckCameraAuth, // Nothing; a scene wants the camera. CheckCameraAuth or UnCheckCameraAuth answers.
        title, // Nothing; a view stands, so a loading screen of the host can go. It also comes for single bones, saved views and the list of joints, and once more from a view of meridians or acupoints when what lay over it, such as the search, closes. A position of the ultrasound that is named by its number brings two: its joint's and its own.
        setUp, // Never sent: the settings button of views without a scene.
        SearchModel, // Nothing; the user wants the browser of models.
        app,
        acu, // {"AcuMessage": a row, coded, "notpoint"}; a chosen acupoint, beside the nerves.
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
        openSearch = 98, // Nothing; the user wants to search, in a product whose search is the host's.
        FoundModel, // Nothing; SelectLayer or AddModelToMultiple has found its parts.
        reset, // Nothing; the view is as at its opening again.
        SaveBookmark, // {"value": the bookmark as JSON, with its picture}, in the upright layout; the host keeps it.
        LoadBookmarkCompleted, // Nothing; the bookmark of ShowBookmark stands, or can't be read.
        talkBackVoice, // A sentence, coded; for hosts that read aloud what was done.
        changeLayerType,
        CloseLayerPanel, // Nothing; the tree of layers has closed.
        OpenLayerPanel, // Nothing; the tree of layers is open.
        LayerParentInfo,
        CancelMultiLayerParentSelect,
        ExitSearch, // {"AppId", "AppName", "AppType", "SearchNo", "ResName", "ResIcon", "ComboCode", "IsCharge"}, after OCR without the last two; the user has chosen this view, and the host opens it: changeSubmodel with AppId.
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
        ShowComment, // Never sent: the user wants the comments on a part.
        StartAudioSearch, // Never sent: the user speaks what to look for, and the host listens.
        EndAudioSearch, // Never sent: no longer.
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
        DownloadCanceled, // Nothing; CancelDownload has given up files that were on their way.
        Loading, // A sentence, coded; something takes a moment.
        CloseLoading, // Nothing; it is done.
        BackHome, // Nothing; the user wants the host's home. The view stays until HomeBack or another view.
        ShowProgress, // Nothing; a view of the ultrasound is coming.
        ShowHelp,
        AnimExit,
    }
}
