/*
 * Reacts to a click on a tab according to the kind of content behind it. OnTabClick reports the
 * click, then either fills a text or list inside the panel, or hides the content page and starts a
 * scene or a video. For lists, OpenList must first point ModelContentList at the right one, since
 * the Set methods clear and fill whatever it refers to through AddEntry. Scenes are opened through
 * SceneFeatures.Current, and data that goes beside the request is handed over earlier with
 * SendParaToNextScene.
 */
using Osmer.Viewer.Relations;
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>Opens what a tab stands for.</summary>
public partial class ModelMessageFunction
{
    /// <summary>
    /// Goes from the title of a tab to the key that is reported for it. Titles are compared
    /// exactly, so one in another language or with other wording finds nothing, and the default
    /// BuryKey is reported.
    /// </summary>
    private static readonly Dictionary<string, BuryKey> TitleKeys = new()
    {
        ["简介"] = BuryKey.num_vexa_rn_menu_info,
        ["解剖结构"] = BuryKey.num_vexa_rn_menu_jpjg,
        ["形态分部"] = BuryKey.num_vexa_rn_menu_xtfb,
        ["骨性标志"] = BuryKey.num_vexa_rn_menu_gxbz,
        ["视频"] = BuryKey.num_vexa_rn_menu_video,
        ["动作"] = BuryKey.num_vexa_rn_menu_dongzuo,
        ["起止点"] = BuryKey.num_vexa_rn_menu_qzd,
        ["血供"] = BuryKey.num_vexa_rn_menu_xuegong,
        ["神经"] = BuryKey.num_vexa_rn_menu_shenjing,
        ["触诊"] = BuryKey.num_vexa_rn_menu_chuzhen,
        ["小课堂"] = BuryKey.num_vexa_rn_menu_xiaoketang,
        ["功能"] = BuryKey.num_vexa_rn_menu_veva_gongneng,
        ["拉伸"] = BuryKey.num_vexa_rn_menu_veva_lashen,
        ["锻炼"] = BuryKey.num_vexa_rn_menu_veva_duanlian,
        ["冠状面"] = BuryKey.num_vexa_rn_menu_veva_guanzhuangmian,
        ["矢状面"] = BuryKey.num_vexa_rn_menu_veva_shizhuangmian,
        ["纵轴"] = BuryKey.num_vexa_rn_menu_veva_zongzhou,
        ["讲解"] = BuryKey.num_vexa_rn_menu_veva_jiangjie,
        ["常见错误"] = BuryKey.num_vexa_rn_menu_veva_changjiancuowu,
        ["体式功效"] = BuryKey.num_vexa_rn_menu_veva_tishigongxiao,
    };

    /// <summary>
    /// Is null when the view is of another kind; the requests below are then opened with a null
    /// parent.
    /// </summary>
    private AnatomyModelView? ParentView => ModelView as AnatomyModelView;

    /// <summary>Reports that a tab with this title was opened.</summary>
    public virtual void OnMenuClick(string btnTitle) => OnMenuClick(TitleKeys.GetValueOrDefault(btnTitle));

    /// <summary>The group of parts to which a part belongs, comma-separated; a part in no group stands for itself.</summary>
    public string getMuscle(string name) => PartGroups.FindText(name);

    /// <summary>Breaks a long title in the middle.</summary>
    public static string TextChangeLine(string res, int lineCount) => res.Length > lineCount ? res.Insert(res.Length / 2, "\n") : res;

    public void SetNBZJGXTContent(BZJGXTContent data)
    {
        ClearModelContentList();
        // Entries with the same sm_ch_name shrink to the first of them. The landmark scene gets
        // this shortened list as well, so it knows the same entries as the buttons.
        List<BZJGXT> entries = [.. (data.BZJGXTList ?? []).DistinctBy(entry => entry.sm_ch_name)];
        foreach (var entry in entries)
            AddEntry(TextChangeLine(entry.sm_ch_name, isHorizontal ? 10 : 6), entry.img_url, null, () => OpenLandmark(entry, entries));
        CurrentGcomponent.ChangeColor();
    }

    public void SetVideoListContent(VideoListContent data)
    {
        ClearModelContentList();
        foreach (var video in data.vodeoList ?? [])
        {
            AddEntry(
                TextChangeLine(video.title, isHorizontal ? 16 : 10), video.icon_url, new ButtonMenuItemData(video.title, video.icon_url, video.video_url),
                () => PlayVideo(video.title, video.video_url));
        }
        CurrentGcomponent.ChangeColor();
    }

    public void SetAnimationContent(AnimationContent data)
    {
        ClearModelContentList();
        foreach (var animation in data.animationList ?? [])
        {
            // The handler reads data.animationList at the click, not now, so it passes on a list
            // that HandleAnimationContent has put there in the meantime.
            AddEntry(
                animation.am_name, animation.am_icon_url, new ButtonMenuItemData(animation.am_name, animation.am_icon_url, animation.am_no),
                () => OpenAnimation(animation, data.animationList!));
        }
        CurrentGcomponent.ChangeColor();
    }

    public void SetVideoContent(SingleVideoContent data, UiButton itemUI)
    {
        // The tab starts a video and has no page of its own, so it doesn't stay selected.
        itemUI.Selected = false;
        PlayVideo(data.title, data.video_url);
    }

    public void SetSSPContent(SSPContent data, UiButton itemUI)
    {
        itemUI.Selected = false;
        if (isHorizontal) ChooseFirstMenu();
        // The scene gets the whole group of the part, not the part alone; a missing mod_name is
        // looked up as an empty name.
        SceneFeatures.Current.Open(new OriginRequest("START_STOP", ParentView, data, getMuscle(data.mod_name ?? ""), PPTRkeyMode.CopyPTT));
    }

    public void SetGongxueContent(ModelMenu data, UiButton itemUI)
    {
        itemUI.Selected = false;
        if (isHorizontal) ChooseFirstMenu();
        // The whole tab is passed in, so its content is tested again here; with any other kind no
        // scene opens.
        if (data.content is XGSJContent supply)
            SceneFeatures.Current.Open(new SupplyRequest("ARTERY_SUPPORT", ParentView, supply, getMuscle(supply.highModelName)));
    }

    public void SetOralContent(UiButton itemUI)
    {
        itemUI.Selected = false;
        ClearModelContentList();
        // With nothing selected the tab is released and no scene opens. Of several selected
        // structures only the first is used.
        if (currentModelNameList is not [var name, ..]) return;
        if (isHorizontal) ChooseFirstMenu();
        SceneFeatures.Current.Open(new SectionRequest("OralPouMian", name));
    }

    /// <summary>Asks the host to play a video.</summary>
    public void PlayVideo(string title, string video_url) => VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(
        nameof(ReactMessage.SceneReactMessage.videoUrl),
        new JObject { ["videoUrl"] = video_url, ["title"] = title },
        reply => osmer_log.osmer_write_log($"message : {reply}")));

    /// <summary>Opens the animation with this view number.</summary>
    public virtual void ToAnimScene(string am_no, string modelName) =>
        SceneFeatures.Current.Open(new MotionRequest(am_no, modelName, PPTRkeyMode.CopyPTT));

    /// <summary>A muscle's animations are its own and those of its twin on the other side of the body.</summary>
    public void HandleAnimationContent(string muscleName, List<ModelMenu> modelMenus)
    {
        // "X_R" asks for "X_L" and the other way round. "_R" is tested first, each occurrence in
        // the name is replaced, and a name with neither is looked up as an empty string.
        var mirrorName = muscleName.Contains("_R") ? muscleName.Replace("_R", "_L") : muscleName.Contains("_L") ? muscleName.Replace("_L", "_R") : "";
        // Without an animation tab for the twin the tabs stay as they are.
        if (ModelMessageDefined.GetInstance().getMenuWithType(mirrorName, MenuType.animation) is not { } mirror) return;
        if (modelMenus.Find(menu => menu.type == MenuType.animation) is { content: AnimationContent own })
        {
            var others = (mirror.content as AnimationContent)?.animationList ?? [];
            // Animations that both sides have appear once, and the muscle's own come first into
            // the union. The result is written into the content that the tab already holds, so a
            // second run adds nothing. View numbers are sorted as text: "10" comes before "9".
            own.animationList =
            [
                .. (own.animationList ?? []).Union(others, new AnimationListEquality()).OrderBy(animation => animation.am_no, StringComparer.Ordinal),
            ];
            return;
        }
        // The muscle has no animations of its own, so it gets the twin's tab. With three or more
        // tabs and a GN tab in second place it goes to index 2, right behind GN; otherwise to
        // index 1, or to 0 in an empty list.
        modelMenus.Insert(modelMenus is [_, { type: MenuType.GN }, _, ..] ? 2 : Math.Min(1, modelMenus.Count), mirror);
    }

    private void OnTabClick(ModelMenu menu, UiButton tab)
    {
        // A click on the tab that is already chosen closes its content in portrait and does
        // nothing in landscape; neither is reported as an opened tab.
        if (isButtonChoose(tab))
        {
            if (!isHorizontal) setPanelActiveCtrlType(ShowPanelCtrlType.hide);
            return;
        }

        OnMenuClick(tab.Title);
        switch (menu.content)
        {
            case TextContent text:
                SetTextContent(text);
                setPanelActiveCtrlType(ShowPanelCtrlType.show1);
                ChooseMenuList(tab);
                break;
            case BZJGXTContent entries:
                OpenList("ListContent", ShowPanelCtrlType.show2);
                SetNBZJGXTContent(entries);
                ChooseMenuList(tab);
                break;
            case AnimationContent animations:
                OpenList("ListContent2", ShowPanelCtrlType.show4);
                SetAnimationContent(animations);
                ChooseMenuList(tab);
                break;
            case VideoListContent videos:
                OpenList("ListContent3", ShowPanelCtrlType.show5);
                SetVideoListContent(videos);
                ChooseMenuList(tab);
                break;
            case SingleVideoContent video:
                SetVideoContent(video, tab);
                setPanelActiveCtrlType(ShowPanelCtrlType.hide);
                break;
            case SSPContent origin:
                setPanelActiveCtrlType(ShowPanelCtrlType.hide);
                SetSSPContent(origin, tab);
                break;
            case XGSJContent:
                setPanelActiveCtrlType(ShowPanelCtrlType.hide);
                SetGongxueContent(menu, tab);
                break;
            case OralPouMianContent:
                SetOralContent(tab);
                setPanelActiveCtrlType(ShowPanelCtrlType.hide);
                break;
            // A tab without content ends up here too, since null matches none of the type patterns
            // above.
            default:
                ChooseMenuList(tab);
                break;
        }
    }

    private void OpenList(string name, ShowPanelCtrlType page)
    {
        ModelContentList = Part<UiList>(name);
        setPanelActiveCtrlType(page);
    }

    private void AddEntry(string title, string icon, ButtonMenuItemData? data, Action open)
    {
        var entry = (UiButton)ModelContentList.AddItemFromPool();
        (entry.Title, entry.Icon, entry.Name, entry.Data) = (title, icon, title, data);
        entry.Tag = GComponentUtil.GButtonKeyString;
        entry.Alpha = 1f;
        // A button from the pool can still have the handler of its last use, and a click would
        // then open both entries.
        entry.ClearListeners();
        entry.OnClick.Add(open);
    }

    private void OpenLandmark(BZJGXT entry, List<BZJGXT> entries)
    {
        // The receiver has to know these strings, so their spelling, odd as it is, can't be
        // changed here alone. Any other type still opens a request, with an empty scene type.
        var sceneType = entry.type switch
        {
            MenuType.BZ => "BONE_SIGN",
            MenuType.JG => "BONE_STRUCTRURE",
            MenuType.XT => "BONE_Form",
            _ => "",
        };
        // For r 12, g 0 and b 255 this is "12,0,255". The same string goes into the scene
        // parameter and the request, so the two agree.
        var rgb = $"{entry.r},{entry.g},{entry.b}";
        SceneManagement.instance.SendParaToNextScene("chooseBZJGData", rgb);
        SceneFeatures.Current.Open(new LandmarkRequest(sceneType, ParentView, entry.sm_name, rgb, entries, PPTRkeyMode.CopyPTT));
    }

    private void OpenAnimation(Animation animation, List<Animation> all)
    {
        // Parameters are handed over before ToAnimScene opens the request, so that they are there
        // when the scene starts.
        SceneManagement.instance.SendParaToNextScene("animListData", all);
        var modelName = "";
        // With no known structure the animation still opens, with an empty model name and without
        // chooseModelData.
        if (current_model_message_data_list is [var known, ..])
        {
            modelName = (string?)known["ModelName"] ?? "";
            // "X_L" gives "X_R", while a name without "_L" is stored unchanged. The value is
            // written into the shared entry of current_model_message_data_list and stays there
            // after the scene has opened.
            known["MirrorModelName"] = modelName.Replace("_L", "_R");
            SceneManagement.instance.SendParaToNextScene("chooseModelData", known);
        }
        ToAnimScene(animation.am_no, modelName);
    }
}
