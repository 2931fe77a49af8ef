using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>Explains something at its first use, in words.</summary>
public class UserTipTextPanel : BasePanel
{
    private PanelText TipContent = null!;
    private PanelButton EnterBtn = null!;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        if (!isResume) RefreshUI();
    }

    public override void RefreshUI() => Tell(UserTipTextPanelController.Instance.Tipstr, UserTipTextPanelController.Instance.HidePanel);

    protected override void BaseAwake()
    {
        base.BaseAwake();
        TipContent = Entity.Find("Total/TipImage/TipText")!.Get<PanelText>()!;
        EnterBtn = Entity.Find("Total/Confire")!.Get<PanelButton>()!;
        PanelRect.Of(Entity).Node.Say(() => TipContent.Text = MultiLanguageSystem.Instance.SayAnew(TipContent.Text));
    }

    protected void Tell(string text, Action done)
    {
        TipContent.Text = text;
        EnterBtn.OnClick.Set(done);
    }
}
