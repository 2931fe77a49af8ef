/*
 * Extends the common structure panel with the name of the present view, a hint for as long as no
 * definition is chosen, and a reaction to the system's back signal.
 */
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Names the stations on a signal's way as they are tapped.</summary>
public sealed class NerveConductionPanel : StructurePanel
{
    protected override string MissingText => "传导解释_未配置";

    public override void RefreshUI()
    {
        base.RefreshUI();
        Part("Hint").SetActive(_def is null);
        // A noun that isn't found empties the title; without a present noun the former text stays.
        if (PublicData.instance?.vevaNoun is { } row) Part("Way").Get<PanelText>()!.Text = SceneManagement.instance.GetNounDBData(row.nounNo)?.nounName ?? "";
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        SystemManager.OnGameBack += OnBackClick;
    }

    protected override void BaseOnDisable()
    {
        SystemManager.OnGameBack -= OnBackClick;
        base.BaseOnDisable();
    }
}
