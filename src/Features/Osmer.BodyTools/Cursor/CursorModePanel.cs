using Osmer.BodyTools;

namespace Osmer.Module;

/// <summary>Holds the cursor, and tells it its view.</summary>
public sealed class CursorModePanel : BasePanel
{
    private const int AboveOtherPanels = 100;

    private CursorUIDrag _uiDrag = null!;

    public CursorUIDrag Cursor => _uiDrag;

    /// <summary>A sheet that its selection opens must not bury the grip.</summary>
    public override int depth
    {
        get => base.depth;
        set => base.depth = value + AboveOtherPanels;
    }

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        if (obj is AnatomyModelView view) _uiDrag.anatomyModelView = view;
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        _uiDrag = Entity.Find("CursorBg")!.AddComponent<CursorUIDrag>();
    }
}
