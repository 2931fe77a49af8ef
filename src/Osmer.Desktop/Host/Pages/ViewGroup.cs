using Osmer.Core.Data;

namespace Osmer.Desktop.Host;

/// <summary>Views that stand under one heading; the icon is for those without a picture.</summary>
internal sealed record ViewGroup(string Chinese, string English, string Icon, Predicate<veva_noun> Holds, bool IsForDevelopers = false)
{
    /// <summary>The man's whole body for hosts that want no library, search and saving. Beside the complete one it would only puzzle.</summary>
    private const string PlainBody = "VEVA0001";

    /// <summary>What people also look for when they want the views of this group.</summary>
    public string OtherWords { get; init; } = "";

    /// <summary>In the order in which they are shown. A view belongs to the first that holds it.</summary>
    public static readonly ViewGroup[] All =
    [
        new("全身", "The whole body", "models", view => view.nounNo is "JCMXST001M" or "JCMXST001F"),
        new("人体系统", "Body systems", "organs", view => view.sceneType is "MODELS" or "DetailSystem" && view.nounNo.StartsWith("JCMXST")),
        new("人体部位", "Body regions", "skeleton", view => view.sceneType is "MODELS" && view.nounNo.StartsWith("QUYU")),
        new("练习题", "Questions", "exam", view => view.sceneType == SceneTYPE.exam2d) { OtherWords = "练习 考试 测验 测试 习题 做题 问题 exam exercise quiz practice test" },
        new("经络腧穴", "Meridians and acupoints", "meridian", view => view.sceneType is "ACU" or "AcuSystem" or "ACU_ERXUE" or "ACU_ERKUO" or "ANATOMY_TRAIN"),
        new("运动", "Movement", "play", view => view.sceneType is "DZFX" or "GJYD" || view.sceneType.EndsWith("_ANIMATION")),
        new("专题", "Special topics", "book", view => view.nounNo is not (PlainBody or "XIAOREN" or "ZHUANGTAI") && view.sceneType != "FBX_TOOL"),
        new("测试视图", "Test views", "settings", _ => true, IsForDevelopers: true),
    ];

    /// <summary>Whether its heading or another of its words is meant.</summary>
    public bool IsCalled(string wanted) => wanted.Length > 1 && $"{Chinese} {English} {OtherWords}".Contains(wanted, StringComparison.OrdinalIgnoreCase);

    public static ViewGroup Of(veva_noun view) => All.First(group => group.Holds(view));
}
