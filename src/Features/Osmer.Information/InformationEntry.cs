using Osmer.Module;

namespace Osmer.Information;

/// <summary>Makes the information panel and the tool menu for the scenes that want them, and the panel of the views without a scene.</summary>
public static class InformationEntry
{
    private const string OnlyThese = "only ";
    private const string AllButThese = "without ";

    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddFunction((view, line) => new LeftMenuFunction(view, line.Id, line.IsOn, IsInCourseware(view) && !line.Has("neverPPTMode"))
        {
            isHidePartUI = line.Has(nameof(LeftMenuFunction.isHidePartUI)),
        });
        wiring.Scenes.AddFunction(MakeInformation);
        wiring.Scenes.AddFunction((view, line) => new ViewHintFunction(view, line.Id, line.IsOn, int.Parse(line.Setting)));
        wiring.Panels.Add<ViewHintPanel>();

        var messages = ModelMessageController.Instance;
        ToolbarFeatures.Current.Messages = messages;
        wiring.Panels.Add<ModelMessagePanelH>();
        wiring.Panels.Add<ModelMessagePanelV>();
        wiring.OlderViews.Leaving += messages.HideModelMessagePanel;
        SystemManager.OnHomeBack += messages.HideModelMessagePanel;
        wiring.Scenes.AddScene<SupplyRequest>(request =>
            new ArteryNerveOsmerScene(request.Supply.highModelName, request.SceneType, request.Parent, request.Supply, request.Muscles));
    }

    private static bool IsInCourseware(BaseModelView view) => view.Scene is ViewScene { PptRkeyMode: PPTRkeyMode.None };

    /// <summary>The line may say which kinds of tabs the panel shows, "only text,SSP" or "without GN".</summary>
    private static ModelMessageFunction MakeInformation(BaseModelView view, FunctionLine line)
    {
        var panel = new ModelMessageFunction(view, line.Id, line.IsOn);
        if (line.Setting.StartsWith(OnlyThese, StringComparison.Ordinal)) panel.SetMenuFilter(line.Setting[OnlyThese.Length..].Split(','));
        else if (line.Setting.StartsWith(AllButThese, StringComparison.Ordinal)) panel.SetRemoveMenus(line.Setting[AllButThese.Length..].Split(','));
        return panel;
    }
}
