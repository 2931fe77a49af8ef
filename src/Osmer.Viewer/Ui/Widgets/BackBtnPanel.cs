using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>A back button that does what it was last told.</summary>
public sealed class BackBtnPanel : BasePanel
{
    private Action? BackBtnAction;

    [Offered]
    public void RegistAction(Action? action) => BackBtnAction = action;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Entity.FindDeep("BackBtn")!.Get<PanelButton>()!.OnClick.Set(() => BackBtnAction?.Invoke());
    }
}
