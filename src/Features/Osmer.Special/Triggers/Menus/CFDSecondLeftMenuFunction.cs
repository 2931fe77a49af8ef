namespace Osmer.Special;

/// <summary>The bar beside one trigger point.</summary>
public sealed class CFDSecondLeftMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : TriggerBarFunction(mv, fid, defaultEventActive, "Simple_L");
