namespace Osmer.Special;

/// <summary>A cranial nerve with the parts of its root, path, distribution and fibres; bit k of <c>xianwei_btns</c> shows entry k of the legend.</summary>
public sealed record CranialNerveDefiniton(
    string cn_name, string en_name, string description, string[] nerveroots, string[] strLuJing, string[] strFenBu, string[] strXianWeiModels, int xianwei_btns);
