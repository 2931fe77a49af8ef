namespace Osmer.Special;

/// <summary>Finds trigger points by the complaint.</summary>
public sealed class CFDSchemeFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : TriggerTreeFunction(
    mv, fid, defaultEventActive, new(CfdType.scheme, "SchemeList", TitleText: 4201, CrumbText: 4210, SceneMessageCMD.OpenPlan, SceneMessageCMD.ShowSchemeTriggerList, "方案检索:"));
