using Osmer.Ui;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Ui;

/// <summary>Makes its button turn multi-selection on and off, and do nothing else.</summary>
public sealed class EnterMutiClick : Component
{
    protected override void OnCreated() =>
        Entity.Get<PanelButton>()!.OnClick.Set(() => UIFunction.instance?.OpenMultiChoose(ModelControll.instance is { is_multi_Mode: false }));
}
