namespace Osmer.Viewer.Scene;

public partial class BaseOsmerScene
{
    private readonly List<PhysicalReturnItem> PhysicalReturnList = [];

    /// <summary>Registers what the back key ends before it leaves the scene, or arms it again.</summary>
    public void PhysicalReturnUpdate(string name, Action? action, bool isNeedExecute)
    {
        var item = PhysicalReturnList.Find(known => known.ExecuteName == name);
        if (item is null) PhysicalReturnList.Add(item = new PhysicalReturnItem(name));
        item.NeedExecute = isNeedExecute;
        item.ExecuteAction = action;
    }

    /// <summary>Whether the back key may leave the scene; if not, it has ended the last thing that was armed.</summary>
    public bool IsRemoveScene()
    {
        if (PhysicalReturnList.FindLast(item => item.NeedExecute) is not { } last) return true;
        last.ExecuteAction?.Invoke();
        last.NeedExecute = false;
        return false;
    }

    public RecordMenuStateData? SaveMenuStates(FunctionID id) => FindMenu(id)?.SaveMenuStates();

    [Offered]
    public List<RecordMenuStateData> SaveAllMenuStates() =>
        [.. UiManager.RecordMenuDic.Values.OfType<BaseModelMenuFunction>().Select(menu => menu.SaveMenuStates()).OfType<RecordMenuStateData>()];

    public void RestoreMenuStates(List<RecordMenuStateData> states)
    {
        foreach (var state in states) RestoreMenuStates(state);
    }

    public void RestoreMenuStates(RecordMenuStateData state) => FindMenu(state.MenuId)?.RestoreMenuStates(state);

    private BaseModelMenuFunction? FindMenu(FunctionID id) => UiManager.RecordMenuDic.GetValueOrDefault(id) as BaseModelMenuFunction;
}
