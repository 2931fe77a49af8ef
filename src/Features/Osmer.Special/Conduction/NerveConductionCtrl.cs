using Osmer.Module;

namespace Osmer.Special;

/// <summary>Opens the view of a signal's way along the nerves, which the host offers beside its videos.</summary>
public sealed class NerveConductionCtrl : BaseController
{
    private NerveConductionRelationDefinition? _relationDefinition;

    public static NerveConductionCtrl Instance => ViewerContext.Current.Shared<NerveConductionCtrl>();

    public static void SetModelsVisible(IEnumerable<string> showList, bool isShow) =>
        ModelControll.instance?.ApplyOnModels(showList, isShow ? part => part.BecomeSingleDisplay() : part => part.BecomeHide());

    public void IntoShiTuByClickVideoMenu(string? Id)
    {
        _relationDefinition = NerveConductionRelationDefined.GetInstance().GetNerveConductionRelationById(Id);
        if (_relationDefinition is null) osmer_log.error_log("当前id不存在关系" + Id);
        else ViewSwitch.Current.changeSubmodel(_relationDefinition.nounNo);
    }

    public override void Enter()
    {
        base.Enter();
        SetShiTuModelsState();
        UIManager.ShowModule<NerveConductionPanel>();
    }

    public override void Exit()
    {
        base.Exit();
        StructurePanel.Hide<NerveConductionPanel>();
    }

    public override string GetSceneType() => SceneTYPE.NerveConduction;

    /// <summary>The view may have been opened another way; the row of another signal must not mix its parts into it.</summary>
    public void SetShiTuModelsState()
    {
        if (_relationDefinition is not { } row || row.nounNo != PublicData.instance?.vevaNoun?.nounNo) return;
        SetModelsVisible(row.showModelList.Split(','), true);
        if (!string.IsNullOrWhiteSpace(row.cameraParams)) CameraParamsOpera.instance?.ChangeCamera(row.cameraParams);
    }
}
