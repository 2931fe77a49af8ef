using Osmer.Viewer.Leaving;

namespace Osmer.Teaching;

/// <summary>The pens' bar without a way back, for a view of vessels and nerves.</summary>
public sealed class XueGongSJFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : TeachSubSceneFunction(mv, fid, defaultEventActive, 30)
{
    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        var (name, area) = isHorizontal ? ("XG_SJ_H", UIDisplayArea.Left) : ("XG_SJ", UIDisplayArea.Bottom);
        CurrentGcomponent = UiManager.CreateGcomponentAgent(this, PackageName, name, true, area, Order, AnchorPoint.Null);
    }

    public override void BackBtnAction() => SceneManagement.instance.RemoveScene();
}
