/*
 * Gives the kinds of views as plain text, so that a value read from the column sceneType can be
 * compared with a constant. C# compares strings by exact letters and case, which makes the text on
 * the right the contract with the stored rows, while the name on the left matters to code alone.
 * Constants are copied into the assemblies compiled against them, so a changed value reaches those
 * only when they are built again.
 */
namespace Osmer.Core.Data;

/// <summary>The kinds of views: the values of the column sceneType.</summary>
public static class SceneTYPE
{
    public const string INIT = "INIT";
    /// <summary>
    /// A text of four letters, not a null reference: a row without a value doesn't equal it.
    /// </summary>
    public const string NULL = "NULL";
    public const string ACU = "ACU";
    /// <summary>
    /// Here the text differs from the constant's name: "AcuSystem" matches, "ACUSystem" doesn't.
    /// </summary>
    public const string ACUSystem = "AcuSystem";
    public const string ACU_HIDE_MODEL = "ACU_HIDE_MODEL";
    public const string DrawLine = "DrawLine";
    public const string CFD = "CFD";
    public const string MODELS = "MODELS";
    public const string DetailSystem = "DetailSystem";
    public const string START_STOP = "START_STOP";
    public const string ALL_BONE_SIGN = "ALL_BONE_SIGN";
    public const string ALL_START_STOP = "ALL_START_STOP";
    /// <summary>
    /// Keep the letters as they stand, here and in BONE_STRUCTRURE: rows that carry this text would
    /// no longer match another spelling.
    /// </summary>
    public const string ALL_BONE_STRUCTRURE = "ALL_BONE_STRUCTRURE";
    public const string ALL_BONE_Form = "ALL_BONE_Form";
    /// <summary>
    /// A text, unlike MoudleBtnType.JGCS, which is the number 1 for a button.
    /// </summary>
    public const string JGCS = "JGCS";
    public const string GJYD = "GJYD";
    public const string ISOLATE = "ISOLATE";
    public const string SPLIT = "SPLIT";
    public const string AR = "AR";
    public const string NewEditLabel = "NewEditLabel";
    public const string ShowLabel = "ShowLabel";
    public const string Paint3DMap = "Paint3DMap";
    public const string GLJ_SubScene = "GLJ_SubScene";
    public const string MUSCLE_ANIMATION = "MUSCLE_ANIMATION";
    public const string GUANJIE_ANIMATION = "GUANJIE_ANIMATION";
    public const string JGCS_ANIMATION = "JGCS_ANIMATION";
    public const string GUPEN_ANIMATION = "GUPEN_ANIMATION";
    public const string YOGA_ANIMATION = "YOGA_ANIMATION";
    public const string SPORT_ANIMATION = "SPORT_ANIMATION";
    public const string KF_ANIMATION = "KF_ANIMATION";
    /// <summary>
    /// Compare the whole text: a search for "BONE_SIGN" inside a value would also find
    /// ALL_BONE_SIGN.
    /// </summary>
    public const string BONE_SIGN = "BONE_SIGN";
    public const string CLD = "CLD";
    public const string BONE_STRUCTRURE = "BONE_STRUCTRURE";
    public const string BONE_Form = "BONE_Form";
    public const string ARTERY_SUPPORT = "ARTERY_SUPPORT";
    public const string NERVE_SUPPORT = "NERVE_SUPPORT";
    public const string PSJ = "PSJ";
    public const string KAYA = "KAYA";
    public const string POUMIAN = "POUMIAN";
    public const string TeachPaint = "TeachPaint";
    public const string ZhenJiuMoShi = "ZhenJiuMoShi";
    public const string CirculatorySystem = "CirculatorySystem";
    public const string CranialNerve = "CranialNerve";
    public const string NerveConduction = "NerveConduction";

    /// <summary>A view with neither a scene nor a module: its parts and the main toolbar.</summary>
    public const string PLAIN = "PLAIN";

    public const string DZFX = "DZFX";
    public const string DuanCeng = "DuanCeng";
    public const string exam2d = "exam2d";
    public const string FBX_TOOL = "FBX_TOOL";
    /// <summary>
    /// Also the beginning of OralPouMian, so a test with StartsWith would take both kinds for one.
    /// </summary>
    public const string Oral = "Oral";
    public const string OralPouMian = "OralPouMian";
    public const string ANATOMY_TRAIN = "ANATOMY_TRAIN";
    public const string JMDW001 = "JMDW001";
    public const string JMDW002 = "JMDW002";
    public const string JMDW003 = "JMDW003";
    public const string ACU_ERXUE = "ACU_ERXUE";
    public const string ACU_ERKUO = "ACU_ERKUO";
    public const string ScanModel = "ScanModel";
}
