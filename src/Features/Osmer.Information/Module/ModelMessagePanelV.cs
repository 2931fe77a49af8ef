using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The portrait form: a sheet that knows no filter of tabs, and of the lists of videos only the general one.</summary>
public sealed class ModelMessagePanelV : ModelMessagePanel
{
    protected override void OnShown(string modelName)
    {
        if (!ModelControll.AllParts.TryGetValue(modelName, out var part) || !part.isActive) return;
        PanelRect.Of(Entity).LayoutNow();
        RoomFit.KeepInSight(part.Entity);
    }
}
