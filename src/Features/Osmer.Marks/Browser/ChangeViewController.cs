/*
 * Fills a dialog with the views of one library tab and switches the viewer to the one that is
 * clicked. Each Fill runs InitData as a routine, which empties the list, waits for the library and
 * lets AddGroup build a section per group. A click on a card passes through UnsavedWork to Pick,
 * which gives the switch Close to call.
 */
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Relations;
using Stack = Osmer.Viewer.Ui.Stack;

namespace Osmer.Marks;

/// <summary>The desktop's choice of another view, among the basic and the clinical ones; it goes when that view stands.</summary>
public sealed class ChangeViewController : Stack.ViewDialog
{
    private readonly ResRelationDao RelationDao = new ResRelationDaoImpl();
    private Routine? filling;
    private string tab = ModelLibrary.Models;

    private UiComponent listView => Part("listView");

    protected override void OnCreated()
    {
        base.OnCreated();
        Part("Cancel").OnClick.Add(Close);
        Part("Cancel2").OnClick.Add(Close);

        // In a web page the page chooses the views.
        if (World.FindComponent<MainRoot>()?.mainConfig == MainConfig.WebInterface) return;
        Part("Moblib").OnClick.Add(() => Fill(ModelLibrary.Models));
        Part("StructLib").OnClick.Add(() => Fill(ModelLibrary.Structs));
        // The lambda reads the field when it is called, so a refill keeps to the tab last chosen.
        listView.Say(() => Fill(tab));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        filling?.Stop();
    }

    private void Fill(string type)
    {
        tab = type;
        // Without this, a routine still waiting for the library would add its groups beneath those
        // of the newer tab.
        filling?.Stop();
        filling = Tick.StartTasklingInvoke(InitData(type));
    }

    private IEnumerator<Step?> InitData(string type)
    {
        osmer_log.osmer_write_log($"type=={type},初始化模型!");
        listView.RemoveChildren(dispose: true);
        listView.Scroller!.Position = default;
        var empty = (UiComponent)listView.AddChild(UIManager.Ui.Packages.Create(BrowserRow.Package, "NoViews"));
        var library = RelationDao.GetModelLibList();
        // The word appears only if the task is still running after half a second.
        LongAwaited.Tell(empty, () => !library.IsCompleted);
        yield return Step.Of(library);
        empty.RequireController("Server").SelectedPage = "silent";
        // Settles what LongAwaited may have shown: the word stays for a null result and goes for a
        // library that came.
        empty.Visible = library.Result is null;
        foreach (var group in library.Result?[type] ?? []) AddGroup(group);
    }

    private void AddGroup(IGrouping<string, RowMap> group)
    {
        var section = UIManager.Ui.Packages.Create(BrowserRow.Package, "ViewGroup");
        listView.AddChild(section);
        section.Require<UiText>("FyNameTitle").Text = group.Key;
        foreach (var entry in group)
        {
            var card = new ModelCard(section.Require<UiComponent>("ModelList"), entry.Text("model_name"), entry.Text("icon_url"));
            card.Node.OnClick.Add(() => UnsavedWork.Current.AskBefore(() => Pick(entry.Text("app_id"))));
        }
    }

    private void Pick(string view)
    {
        ModelMessageController.Instance.HideModelMessagePanel();
        ViewSwitch.Current.ChangeSubmodelSync(view, Close);
    }

    private UiComponent Part(string name) => (UiComponent)Entity.FindDeep(name)!.Get<PanelRect>()!.Node;
}
