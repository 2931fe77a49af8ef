namespace Osmer.Authoring;

/// <summary>Tries a group of toggles with three made-up pages. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class SimulationTest(UIToggleManager toggleManager) : Component
{
    private const int Pages = 3;

    [Offered]
    public void CreateToggles() => toggleManager.CreateUIToggleGroup(
        toggleManager.Entity,
        Enumerable.Range(1, Pages).Select(page => new ToggleDefinition(page, $"第{page}页，的撒嘎嘎爱国")),
        toggle => osmer_log.error_log($"click toggle index :{toggle.data} "));
}
