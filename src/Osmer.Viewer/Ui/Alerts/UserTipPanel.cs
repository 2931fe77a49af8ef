using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Explains something at its first use, with a picture.</summary>
public sealed class UserTipPanel : UserTipTextPanel
{
    private const int Order = 3;

    private PanelImage TipImg = null!;

    public override void RefreshUI()
    {
        var controller = UserTipPanelController.Instance;
        depth = Order;
        TipImg.Picture = controller.TipPic;
        Tell(controller.Tipstr, controller.HidePanel);
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        TipImg = Entity.Find("Total/TipImage/img")!.Get<PanelImage>()!;
    }
}
