using Osmer.Module;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>Sets heart and blood going in the circulation view, and switches its three circulations.</summary>
public sealed class CirculatorySystemCtrl
{
    private const string Blood = "XingZhang_XueYe_ani", Heart = "XYXHXinZang", View = "XYXH001";

    private static readonly string[] HeartWalls = [.. Enumerable.Range(4, 34).Except([12, 30]).Select(number => $"xy_xy_XunHuan_XueYe_xingzang_0{number}")];

    public static CirculatorySystemCtrl Instance => ViewerContext.Current.Shared<CirculatorySystemCtrl>();

    /// <summary>Opens the circulation by itself, with the settings as they are stored. It is for a program that shows nothing else.</summary>
    [Offered]
    public static void Init()
    {
        ComponentConfig.CheckResChange = false;
        ComponentConfig.GetConfig();
        SceneManagement.instance.ChangeView(View);
    }

    public void Enter()
    {
        foreach (var set in (string[])[Blood, Heart]) LoadBlueform.instance?.FindBlueformInstance(set)?.SetActive(true);
        foreach (var blood in LoadBlueform.instance?.GetModelsByBlueformName(Blood) ?? []) blood.Entity.GetOrAdd<BloodPulses>();
        if (LoadBlueform.instance?.FindBlueformInstance(Heart) is { } heart)
        {
            heart.GetOrAdd<HeartBeat>();
            heart.GetOrAdd<HeartValves>();
        }

        UIManager.ShowModule<CirculatorySystemPanel>();
    }

    public void Exit() => StructurePanel.Hide<CirculatorySystemPanel>();

    /// <summary>While the blood within the heart is shown, the front walls are off.</summary>
    public void OnSwitchData(int type, bool isOpen)
    {
        if (ModelControll.instance is not { } registry) return;
        using var batch = PartBatch.Begin();
        foreach (var name in ConditionsDefined.GetInstance().list.FirstOrDefault(row => row.choiceid == $"{type}")?.modellist ?? [])
        {
            if (!registry.currentModelData.TryGetValue(name, out var part)) osmer_log.error_log(name + "->未加载");
            else if (isOpen) part.BecomeDisplay();
            else part.BecomeHide();
        }

        if (type == CirculatorySystemEnum.XYXH3) registry.ApplyOnModels(HeartWalls, isOpen ? wall => wall.BecomeSingleHide() : wall => wall.BecomeSingleDisplay());
    }
}
