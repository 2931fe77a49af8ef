/*
 * Describes scenes as data: each recipe names a scene, its view and the function lines that the
 * view carries. AddTo registers them, mostly together with the scene types that they serve. The
 * fields at the top are lines shared between recipes; where a scene needs a variant, a with
 * expression copies the line and leaves the shared one as it is. A When condition ties a line to
 * certain scenes, and the helpers Landmarks and Scene fill in the expected types and the text for
 * the log.
 */
using static Osmer.Viewer.Scene.CommonLines;
using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Special;

/// <summary>What the scenes of the mouth, of landmarks, origins, skin areas and trigger points consist of.</summary>
internal static class SpecialRecipes
{
    /// <summary>
    /// The recipe of the skin compares the scene's noun with this: a match gets FewTools and the
    /// hint, another noun gets AllTools and no hint.
    /// </summary>
    private const string WholeSkin = "PSJFB001";

    private const int OriginsText = 6000;
    private const int SkinNervesText = 6005;
    /// <summary>
    /// Pairs a scene type with the number of its hint. AddLandmarks makes one conditional line of
    /// each pair, so a scene of type "CLD" gets 6004 and none of the other three.
    /// </summary>
    private static readonly (string Type, int Number)[] LandmarkTexts =
        [("ALL_BONE_Form", 6001), ("ALL_BONE_SIGN", 6002), ("ALL_BONE_STRUCTRURE", 6003), ("CLD", 6004)];

    private static readonly FunctionLine PartsButton = PartsMenu("EmptyLayer").With("isEnableRightMenuBtn");
    private static readonly FunctionLine AllTools = ToolMenu.With("neverPPTMode");
    private static readonly FunctionLine FewTools = AllTools.With("isHidePartUI");
    private static readonly FunctionLine[] Pens = [Pen, PenPanel];
    private static readonly FunctionLine AskingExit = Exit(ExitMode.showTip);
    private static readonly FunctionLine TriggerPanel = On("CFDModelMessageUIFunction", FunctionID.CFDModelMessageUIFunction);

    /// <summary>Its setting, like that of the origins' function, is its currentMessageMode.</summary>
    private static readonly FunctionLine LandmarkMenu = On("BZJGMenuFunction", FunctionID.BZJG, "0");

    public static void AddTo(SceneFeatures scenes)
    {
        scenes.AddRecipe(BodyScene("OralSceneController", [.. SceneTable.BodyTools(), .. LayersOrNot, PreSelection]), "Oral");
        AddLandmarks(scenes);
        AddTriggerPoints(scenes);
        scenes.AddRecipe(Scene("QzdOsmerScene", "ALL_START_STOP", new("QzdModelView", FunctionID.ModelView_Anatomy,
        [
            PartsButton, FewTools, Click, .. Hand, .. Pens, InfoPanel, On("SingleQzdOsmerModelFunction", FunctionID.StartEndPoint, "2"),
            AR, Share, AskingExit, PaintBoards, Pictures, Hint(OriginsText),
        ])), "ALL_START_STOP");
        // The first two lines have opposite conditions, so exactly one set of tools applies to a
        // scene. A change to one condition needs the same change in the other, or a scene would
        // get both sets or none.
        scenes.AddRecipe(Scene("PSJSceneController", "PSJ", new("PSJModelView", FunctionID.PSJ,
        [
            FewTools with { When = scene => scene.SceneNoun == WholeSkin },
            AllTools with { When = scene => scene.SceneNoun != WholeSkin },
            PartsButton, .. Hand, .. Pens, AR, Share, On("PSJClickFunction", FunctionID.PSJ), InfoPanel, LandmarkMenu, AskingExit, PaintBoards, Pictures,
            Hint(SkinNervesText) with { When = scene => scene.SceneNoun == WholeSkin },
        ])), "PSJ");
    }

    private static void AddLandmarks(SceneFeatures scenes)
    {
        // One recipe serves all four landmark types; only the hint at its end differs between
        // them.
        scenes.AddRecipe(
            Landmarks("GXBZJGOsmerScene",
            [
                PartsButton, FewTools, Click, .. Hand, InfoPanel, LandmarkMenu, .. Pens, AR, Share, AskingExit, PaintBoards, Pictures,
                .. LandmarkTexts.Select(text => Hint(text.Number) with { When = scene => scene.SceneType == text.Type }),
            ]),
            "CLD", "ALL_BONE_Form", "ALL_BONE_SIGN", "ALL_BONE_STRUCTRURE");
        // Shared by the two recipes below. The menu is a copy with an empty setting, while
        // LandmarkMenu itself keeps "0". Of the two exits just one applies, since their conditions
        // are each other's negation.
        FunctionLine[] single =
        [
            Click, .. Hand, .. Pens, BackBar, LandmarkMenu with { Setting = "" }, AR,
            Exit(ExitMode.remove) with { When = scene => !IsOnlyView(scene) },
            Exit(ExitMode.removeToModelLib) with { When = IsOnlyView },
        ];
        // Neither this recipe nor the next is registered with a scene type, for the four types
        // already belong to the recipe above.
        scenes.AddRecipe(Landmarks("SingleGxBzjgOsmerScene", single));
        scenes.AddRecipe(Landmarks("SingleBzjgCameraParamsRecordScene", single));
    }

    /// <summary>
    /// Also false when the scene has no request or one of another kind; such a scene gets the exit
    /// with ExitMode.remove.
    /// </summary>
    private static bool IsOnlyView(ViewScene scene) => scene.Request is LandmarkRequest { IsOnly: true };

    private static void AddTriggerPoints(SceneFeatures scenes)
    {
        scenes.AddRecipe(Scene("CFDScene", "CFD", new("CFDModelView", FunctionID.CFD,
        [
            .. Hand, Click, Select, .. Pens, AskingExit, TriggerPanel, On("CFDLeftMenuFunction", FunctionID.CFDLeftMenuFunction),
            On("CFDAreaFunction", FunctionID.CFD), On("CFDSchemeFunction", FunctionID.CFD),
        ])), "CFD");
        // Expects the type "CFD" like the recipe above but isn't registered for it, so the type
        // goes on leading to CFDScene.
        scenes.AddRecipe(Scene("CFDSecondScene", "CFD", new("CFDModelView", FunctionID.CFD,
        [
            .. Hand, .. Pens, Exit(ExitMode.remove), TriggerPanel, On("CFDSecondLeftMenuFunction", FunctionID.CFDSecondLeftMenuFunction),
            On("CFDRightMenuFunction", FunctionID.CFDRightMenuFunction),
        ])));
    }

    /// <summary>
    /// Accepts the four landmark types, one as the expected and three as others. A further type
    /// would have to be added here, in the AddRecipe call of AddLandmarks and, for its hint, in
    /// LandmarkTexts.
    /// </summary>
    private static SceneRecipe Landmarks(string name, FunctionLine[] functions) => new(name, [new("BzjgXtModelView", FunctionID.ModelView_Anatomy, functions)])
    {
        ExpectedType = "ALL_BONE_Form",
        OtherTypes = ["ALL_BONE_SIGN", "ALL_BONE_STRUCTRURE", "CLD"],
        WrongTypeLog = "Scene error :the nonu is not a whole bzjgxt type!",
    };

    /// <summary>
    /// For scenes with a single type, which serves both as the expected one and in the log: "CFD"
    /// gives a text that ends in "is not a CFD type!".
    /// </summary>
    private static SceneRecipe Scene(string name, string type, ViewLine view) =>
        new(name, [view]) { ExpectedType = type, WrongTypeLog = $"Scene error :the nonu is not a {type} type!" };
}
