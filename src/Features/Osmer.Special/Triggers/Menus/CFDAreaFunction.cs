namespace Osmer.Special;

/// <summary>Finds trigger points by the part of the body.</summary>
public sealed class CFDAreaFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : TriggerTreeFunction(
    mv, fid, defaultEventActive, new(CfdType.area, "AreaList", TitleText: 4200, CrumbText: 4202, SceneMessageCMD.OpenPositon, SceneMessageCMD.ShowAreaTrigger, "部位检索:"));
