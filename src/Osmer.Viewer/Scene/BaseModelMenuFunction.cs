namespace Osmer.Viewer.Scene;

/// <summary>A menu of a model view whose state can be recorded and brought back.</summary>
public abstract class BaseModelMenuFunction : BaseModelFunction
{
    protected BaseModelMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive) =>
        UiManager.RegisterMenu(this);

    public abstract RecordMenuStateData? SaveMenuStates();

    public abstract void RestoreMenuStates(RecordMenuStateData record);
}
