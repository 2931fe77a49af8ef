using Osmer.Viewer.Marks;

namespace Osmer.Teaching;

/// <summary>Takes the tools and the information of the view in front away while a lesson plays, and brings them back.</summary>
internal sealed class ViewControls
{
    private BaseOsmerScene? scene;
    private bool areShown = true;

    /// <summary>In a view without a scene, structures are told of in the common panel, not by the view's own.</summary>
    private bool hasMessages;

    public void Show(bool isShown)
    {
        if (areShown == isShown) return;
        areShown = isShown;
        foreach (var prop in LoadMarker.Instance.Props) prop.StandAlone(!isShown);
        if (!isShown) scene = FrontView.OwnScene;
        if (scene is null) ShowOlder(isShown);
        else if (!isShown) scene.UiManager.Close();
        // One that is covered shows them itself when it comes back.
        else if (scene == FrontView.OwnScene) scene.UiManager.Open();
    }

    private void ShowOlder(bool isShown)
    {
        var messages = ToolbarFeatures.Current.Messages;
        if (!isShown) hasMessages = messages is { Active: true };
        messages?.SetActive(isShown && hasMessages);
        if (!isShown || !hasMessages) messages?.HidePanelWithForbidHideState();
        // Several have their list.
        else if (FrontView.Current is not { IsMultiSelecting: true } && messages?.message_data is { } selected) messages.ShowModelMessage(selected);
        UIFunction.instance?.SetCanvasesActive(isShown);
    }
}
