/*
 * Lists the panels' names as constants and answers whether a given text is one of the names
 * declared here. The check doesn't need a second list: reflection collects the names of the public
 * fields once, when the class is initialised, and IsHaveField looks them up in that set. A panel
 * added as a public constant is therefore known without further work. Because the set holds field
 * names and callers use the constants' values, the two must be spelled alike for each panel.
 */
namespace Osmer.Core.Data;

/// <summary>The names of the panels.</summary>
public static class UIModuleName
{
    /// <summary>Panels to load before anybody opens them; none so far.</summary>
    public static readonly List<string> PreloadArray = [];

    /// <summary>
    /// The last letter is the layout: "JGCSPanel" with H or V gives this name or JGCSPanelV, and
    /// both are found, while "JGCSPanel" alone is not.
    /// </summary>
    public const string JGCSPanelH = "JGCSPanelH";
    public const string CommonLeftPanelH = "CommonLeftPanelH";
    public const string CommonLeftPanelV = "CommonLeftPanelV";
    public const string TipDialogPanelH = "TipDialogPanelH";
    public const string PPTTipDialogPanelH = "PPTTipDialogPanelH";
    public const string TipDialogPanelV = "TipDialogPanelV";
    public const string JGCSPanelV = "JGCSPanelV";
    public const string RightMainPanelH = "RightMainPanelH";
    public const string RightMainPanelV = "RightMainPanelV";
    /// <summary>
    /// Declared with H only. Code that builds a name from a stem and a layout should ask
    /// IsHaveField first: "RKeyPanel" with V gives "RKeyPanelV", for which the answer is false.
    /// </summary>
    public const string RKeyPanelH = "RKeyPanelH";
    public const string ProgressPanelH = "ProgressPanelH";
    public const string ModelMessagePanelH = "ModelMessagePanelH";
    public const string ModelMessagePanelV = "ModelMessagePanelV";
    public const string AnimationMenuPanelH = "AnimationMenuPanelH";
    public const string CursorModePanelH = "CursorModePanelH";
    public const string CursorModePanelV = "CursorModePanelV";
    public const string JLSearchPanelH = "JLSearchPanelH";
    public const string JLSearchPanelV = "JLSearchPanelV";
    public const string AcuParentPanelH = "AcuParentPanelH";
    public const string AcuParentPanelV = "AcuParentPanelV";
    /// <summary>
    /// The reverse case, declared with V only, so "ChallengeGamePanelH" is not found.
    /// </summary>
    public const string ChallengeGamePanelV = "ChallengeGamePanelV";
    public const string ModelOperatePanelV = "ModelOperatePanelV";
    public const string ModelOperatePanelH = "ModelOperatePanelH";
    public const string OralPoumianPanelH = "OralPoumianPanelH";
    public const string OralPoumianPanelV = "OralPoumianPanelV";
    /// <summary>
    /// A name without a layout letter is looked up as it is; with H added, "CutPanelH" is unknown.
    /// </summary>
    public const string CutPanel = "CutPanel";
    public const string ShotAreaPanel = "ShotAreaPanel";
    public const string LayerGuidePanelV = "LayerGuidePanelV";
    public const string CirculatorySystemPanelH = "CirculatorySystemPanelH";
    public const string CirculatorySystemPanelV = "CirculatorySystemPanelV";
    public const string CranialNervePanelH = "CranialNervePanelH";
    public const string CranialNervePanelV = "CranialNervePanelV";
    public const string DZFXMessagePanelH = "DZFXMessagePanelH";
    public const string DuanCengPanel = "DuanCengPanel";
    public const string ResMenuListView = "ResMenuListView";
    public const string CFDAreaSearchPanel = "CFDAreaSearchPanel";
    /// <summary>
    /// Written Cfd, while its neighbours have CFD. The lookup heeds case, so "CFDModelMessagePanel"
    /// would not be found.
    /// </summary>
    public const string CfdModelMessagePanel = "CfdModelMessagePanel";
    public const string CFDSchemePanel = "CFDSchemePanel";
    public const string NerveConductionPanelH = "NerveConductionPanelH";
    public const string NerveConductionPanelV = "NerveConductionPanelV";
    public const string UpgradeVersionPanel = "UpgradeVersionPanel";
    public const string ACUQiuMenuListPanelH = "ACUQiuMenuListPanelH";
    public const string ACUQiuMenuListPanelV = "ACUQiuMenuListPanelV";
    /// <summary>
    /// Only the final letter is the layout here too. The stems CanvasKWTM, CanvasKWTMBottom,
    /// CanvasKWTMPouMian and CanvasKWTMSearch begin alike, so a comparison by beginning would mix
    /// up their panels.
    /// </summary>
    public const string CanvasKWTMV = "CanvasKWTMV";
    public const string CanvasKWTMH = "CanvasKWTMH";
    public const string CanvasKWTMBottomV = "CanvasKWTMBottomV";
    public const string CanvasKWTMBottomH = "CanvasKWTMBottomH";
    public const string CanvasKWTMPouMianV = "CanvasKWTMPouMianV";
    public const string CanvasKWTMPouMianH = "CanvasKWTMPouMianH";
    public const string CanvasKWTMSearchV = "CanvasKWTMSearchV";
    public const string CanvasKWTMSearchH = "CanvasKWTMSearchH";
    public const string AnimPanelH = "AnimPanelH";
    public const string AnimPanelV = "AnimPanelV";
    public const string UserTipPanelH = "UserTipPanelH";
    public const string UserTipPanelV = "UserTipPanelV";
    public const string RecordPanelH = "RecordPanelH";
    public const string RecordPanelV = "RecordPanelV";
    public const string SLAnimPanelH = "SLAnimPanelH";
    public const string SLAnimPanelV = "SLAnimPanelV";
    /// <summary>
    /// This name is also the beginning of the four that follow. Each is a panel name of its own,
    /// and none has a layout letter.
    /// </summary>
    public const string VideoPlayerPanel = "VideoPlayerPanel";
    public const string VideoPlayerPanelUMP = "VideoPlayerPanelUMP";
    public const string VideoPlayerPanelJH = "VideoPlayerPanelJH";
    public const string VideoPlayerPanelZUIK = "VideoPlayerPanelZUIK";
    public const string VideoPlayerPanelZUIKUMP = "VideoPlayerPanelZUIKUMP";
    public const string XiaoRenPanelH = "XiaoRenPanelH";
    public const string XiaoRenPanelV = "XiaoRenPanelV";
    public const string PaintMapPanelH = "PaintMapPanelH";
    public const string LabelPanelH = "LabelPanelH";
    public const string LabelPanelV = "LabelPanelV";
    public const string GIFSharePanelH = "GIFSharePanelH";
    public const string GIFSharePanelV = "GIFSharePanelV";
    public const string LayerPanelH = "LayerPanelH";
    public const string LayerPanelV = "LayerPanelV";
    public const string ImportImagePanelH = "ImportImagePanelH";
    public const string KFMenuPanelH = "KFMenuPanelH";
    public const string JLMenuPanelH = "JLMenuPanelH";
    public const string VevaModelLibPanelH = "VevaModelLibPanelH";
    public const string MedicalModelLibPanelH = "MedicalModelLibPanelH";
    public const string JGCSModelLibPanelH = "JGCSModelLibPanelH";
    /// <summary>
    /// Doesn't contain the word Panel, so that word can't serve to recognise a panel's name; the
    /// set can.
    /// </summary>
    public const string PPTPlayerScenePage = "PPTPlayerScenePage";
    public const string PPTRKeyPanelH = "PPTRKeyPanelH";
    public const string AnatomyPCMainPanelH = "AnatomyPCMainPanelH";
    public const string AnatomyPCModelPanelH = "AnatomyPCModelPanelH";
    public const string TaVikPCModelPanelH = "TaVikPCModelPanelH";
    public const string GuideTouchPanelH = "GuideTouchPanelH";
    public const string GuideTouchPanelV = "GuideTouchPanelV";
    public const string CFDRightMenuPanelH = "CFDRightMenuPanelH";
    public const string CFDRightMenuPanelV = "CFDRightMenuPanelV";
    /// <summary>
    /// V stands before H here, which changes nothing: the lookup doesn't depend on the order of
    /// declaration.
    /// </summary>
    public const string ZSMXPointUIPanelV = "ZSMXPointUIPanelV";
    public const string ZSMXPointUIPanelH = "ZSMXPointUIPanelH";

    /// <summary>
    /// GetFields without flags returns public fields, constants included, so this private set
    /// leaves itself out. It takes field.Name and reads no values, hence a constant whose text
    /// differed from its name would be found by the name and not by the text.
    /// </summary>
    private static readonly HashSet<string> Names = [.. typeof(UIModuleName).GetFields().Select(field => field.Name)];

    /// <summary>Whether a panel has this name; panels of two layouts have theirs with H and V at the end.</summary>
    public static bool IsHaveField(string panelName) => Names.Contains(panelName);
}
