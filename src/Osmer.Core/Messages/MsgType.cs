namespace Osmer.Core;

/// <summary>What the meridian module and the toolbar tell the services of acupuncture.</summary>
public enum MsgType
{
    reset,
    ClickBlank,
    Operate_LoadView,
    Operate_Multiple,
    Operate_HideSelection,
    Acu_openAcuSearch,
    Acu_GetAcuInfo,
    Brash_OpenBrash,
    EmptyJM,
    acu,
    model,
    selectLineName,
    CancelSelectLine,
    boneSize,
    jiegou,
    nerve,
    kaya,
    BackSJ,
    backKY,
    backKWTM,
    cancleNeiBu,
    blank,
    openSearch,
    openModelLib,
}
