/*
 * Sets the layer of one body system, given by name or by place. Either way the anatomy view in
 * front gets a message, and only without one is the right menu set directly. A name is first
 * turned into a menu id, and an unknown one is logged and changes nothing.
 */
namespace Osmer.Web;

/// <summary>Steps the menu of body systems of the view in front.</summary>
internal static class SystemLayers
{
    /// <summary>The name may be in either language, whichever the viewer speaks.</summary>
    public static void Set(string name, int layer)
    {
        if (FindMenu(name) is not { } id) EngineLog.Error($"The web page names a body system that isn't there: {name}");
        else if (FrontView.Current?.Anatomy is { } view) Send(view, new SystemLevel(id, null, layer));
        else ViewerContext.Current.Neighbours.RightMenu.SetModelLayer(OsmerRightMenuDefined.GetInstance().GetMenuInfo(id)?.RmName ?? "", layer);
    }

    /// <param name="place">In the menu, from 1.</param>
    public static void Set(int place, int layer)
    {
        // The message counts from 0 but the right menu takes the place as given: 3 goes out as 2
        // or stays 3.
        if (FrontView.Current?.Anatomy is { } view) Send(view, new SystemLevel(null, place - 1, layer));
        else ViewerContext.Current.Neighbours.RightMenu.SetModelLayer(place, layer);
    }

    private static void Send(AnatomyModelView view, SystemLevel level) =>
        view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.RightMenu, SceneMessageCMD.SetSystemLevel, level);

    /// <summary>
    /// Asks the database in use before its English twin; the first row wins, and null means neither
    /// has the name.
    /// </summary>
    private static int? FindMenu(string name)
    {
        var shared = PublicData.instance!;
        foreach (var path in (string[])[shared.dbPath, ContentDatabases.EnglishTwin(shared.dbPath)])
        {
            foreach (var row in DatabaseFiles.Current[path].Run(Sql.Statement($"select rm_id from veva_right_menu where rm_name = {name}")))
                return row.Number("rm_id");
        }

        return null;
    }
}
