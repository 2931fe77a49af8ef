using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;
using ToolGood.Words.Pinyin;

namespace Osmer.Desktop.Host;

/// <summary>Shows the views that can be opened, in groups and each with its picture, and finds them by name or number.</summary>
internal sealed class ViewsPage
{
    /// <summary>The knee stands for all joints of the ultrasound module, whose views get their panel only through its own list.</summary>
    private const string JointList = "JGCS002";

    /// <summary>What lies behind the sign of an exercise.</summary>
    private const float DimmedPicture = 0.3f;

    /// <summary>A list of exercises has no body of its own, and shows a view of its subject.</summary>
    private static readonly Dictionary<string, string> BorrowedPictures = new()
    {
        [SceneTYPE.JMDW001] = "AA0100000N",
        [SceneTYPE.JMDW002] = "AA0100013N",
        [SceneTYPE.JMDW003] = "ACUBW002",
        ["qa2d001"] = "JCMXST016",
        ["qa2d002"] = "QUYU001",
    };

    private readonly HostScreens screens;
    private readonly UiPackages packages;
    private readonly UiInput filter;
    private readonly UiComponent groups;
    private readonly UiObject nothing;
    private readonly LongList list;

    /// <summary>What the search knows a view by, the other language's name too.</summary>
    private readonly ILookup<string, string> otherNames = DBUtils._DBInstance()
        .ExecuteQuery($"select res_name, keyword_list from srch_keyword where res_type in ('model', 'animation', 'acu')").ToLookup(row => row["res_name"], row => row["keyword_list"]);

    private readonly List<(UiComponent Section, UiButton Card, veva_noun View, ViewGroup Group)> cards = [];

    public ViewsPage(UiComponent page, HostScreens screens)
    {
        (this.screens, packages) = (screens, page.Ui!.Packages);
        filter = page.Require<UiInput>("filter");
        groups = page.Require<UiComponent>("groups");
        nothing = groups.Require<UiText>("nothing");
        var views = DBUtils._DBInstance().SelectTableDataByProperty<veva_noun>("veva_noun")
            .Where(view => view is { is_delete: "n", sceneType: not ("NULL" or SceneTYPE.JGCS or SceneTYPE.JGCS_ANIMATION), nounType: not "stage" })
            .Where(view => SceneTable.FindExercise(view.nounNo) is null)
            .Concat(SceneTable.ExerciseNumbers.Select(number => new veva_noun { nounNo = number, sceneType = SceneTYPE.exam2d, nounName = SceneTable.FindExercise(number)! }))
            .Append(new veva_noun { nounNo = JointList, sceneType = SceneTYPE.JGCS, nounName = packages.Branch == "en" ? "Musculoskeletal ultrasound" : "肌骨超声" }).ToList();
        list = LongList.Fill(groups, List(views));
        page.Require<UiButton>("searchAll").OnClick.Add(() => screens.SearchAll(filter.Text.Trim()));
        // The viewer's own choice has the same views once more. In a web page it stays empty.
        if (screens.Preferences.IsDeveloper && Core.ViewerContext.Current.WebPort is null)
            screens.OfferPanel(page.Require<UiButton>("changeView"), Viewer.Ui.Stack.UIPanelType.ChangeView_PC);
        filter.OnChanged.Add(Filter);
        // Where no model has the name, Enter goes on with what the page then offers.
        filter.OnSubmit.Add(() => (cards.Find(entry => entry.Card.Visible).Card ?? page.Require<UiButton>("searchAll")).Click());
    }

    /// <summary>The cards in their groups, each to be made.</summary>
    private IEnumerable<Action> List(List<veva_noun> views)
    {
        var tab = "";
        foreach (var group in ViewGroup.All(Core.ViewerContext.Current.Files, packages.Branch == "en"))
        {
            var held = views.FindAll(group.Holds);
            views.RemoveAll(group.Holds);
            if (held.Count == 0 || (group.IsForDevelopers && !screens.Preferences.IsDeveloper)) continue;
            var section = AddSection(group, group.Tab == tab ? "" : group.Tab);
            tab = group.Tab;
            foreach (var view in held)
            {
                yield return () =>
                {
                    var card = MakeCard(view, group.Icon);
                    section.Require<UiComponent>("cards").AddChild(card);
                    cards.Add((section, card, view, group));
                };
            }
        }
    }

    /// <param name="tab">The heading over this group and those that follow it.</param>
    private UiComponent AddSection(ViewGroup group, string tab)
    {
        var section = packages.Create("host", "ViewGroup");
        section.Require<UiText>("heading").Text = group.Heading;
        (section.Require<UiText>("tab").Text, section.Require<UiText>("tab").Visible) = (tab, tab.Length > 0);
        groups.AddChild(section);
        return section;
    }

    private UiButton MakeCard(veva_noun view, string icon)
    {
        var card = packages.Create<UiButton>("host", "ViewCard");
        (card.Name, card.Title) = (view.nounNo, view.nounName);
        var picture = $"ui://host/views/{BorrowedPictures.GetValueOrDefault(view.nounNo, view.nounNo)}";
        if (packages.FindPicture(picture) is null) card.Icon = icon;
        else card.Require<UiLoader>("picture").Url = picture;
        if (BorrowedPictures.ContainsKey(view.nounNo))
        {
            card.Icon = icon;
            card.Require<UiLoader>("picture").Alpha = DimmedPicture;
        }

        var number = card.Require<UiText>("number");
        (number.Text, number.Visible) = (view.nounNo, screens.Preferences.IsDeveloper);
        card.OnClick.Add(() => Open(view));
        return card;
    }

    private void Open(veva_noun view)
    {
        // An app offers a signal in the menu of its video, by the number of that item.
        if (DBUtils._DBInstance().ExecuteQuery($"select nerveConductionId from nerve_conduction_relation where nounNo = {view.nounNo}") is [var signal, ..])
        {
            screens.Leave("OpenNerveConductionSt", signal["nerveConductionId"]);
            return;
        }

        if (view.nounNo != JointList)
        {
            screens.Leave("changeSubmodel", view.nounNo);
            return;
        }

        // The list waits for this each time. It only lies over the view.
        screens.Host.TellOrientation();
        screens.CloseAndSend("OpenJGCSPanel", "");
    }

    /// <summary>By its name, the name's pinyin or first letters, its number, or another name.</summary>
    private bool IsCalled(veva_noun view, string wanted) =>
        view.nounName.Contains(wanted, StringComparison.OrdinalIgnoreCase) || view.nounNo.StartsWith(wanted, StringComparison.OrdinalIgnoreCase)
        || (wanted.Length > 1 && (WordsHelper.GetPinyin(view.nounName).Contains(TypedLetters.Of(wanted).Replace(" ", ""), StringComparison.OrdinalIgnoreCase)
            || WordsHelper.GetFirstPinyin(view.nounName).Contains(wanted, StringComparison.OrdinalIgnoreCase)
            || otherNames[view.nounName].Any(names => names.Contains(wanted, StringComparison.OrdinalIgnoreCase))));

    private void Filter()
    {
        list.Finish();
        var wanted = filter.Text.Trim();
        foreach (var (_, card, view, group) in cards)
            card.Visible = group.IsCalled(wanted) || IsCalled(view, wanted);
        foreach (var section in cards.GroupBy(entry => entry.Section)) section.Key.Visible = section.Any(entry => entry.Card.Visible);
        nothing.Visible = !cards.Exists(entry => entry.Card.Visible);
        groups.Scroller!.Position = default;
    }
}
