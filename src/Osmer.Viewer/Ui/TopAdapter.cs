using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The room that a portrait layout leaves to the device's status bar.</summary>
public sealed class TopAdapter : UiComponent
{
    public const string Package = "CommonPackage";

    /// <summary>The height of the bar in design units, 0 in landscape. The host tells it once, before the first component is made.</summary>
    public static float GetHeight()
    {
        if (UIManager.IsHorizontal) return 0;
        var known = ViewerContext.Current.Shared<State>();
        if (known.ScaleHeight == 0) known.ScaleHeight = UIManager.StatusBarHeight * PublicTools.GetZuikResScale();
        return known.ScaleHeight;
    }

    /// <summary>Makes a list or component as much shorter as the bar is high.</summary>
    public static void FitAdapter(UiObject component) => component.Height -= GetHeight();

    /// <summary>Puts room for the bar first into a component, and moves the component itself or one of its children below it.</summary>
    internal static void Insert(UiComponent into, UiObject target)
    {
        var spacer = UIManager.Ui.Packages.Create<TopAdapter>(Package, nameof(TopAdapter));
        if (target != into) spacer.Name += target.Name;
        into.AddChildAt(spacer, 0);
        spacer.SetRelation(target);
    }

    /// <summary>Lets the target begin where the bar ends.</summary>
    public void SetRelation(UiObject target)
    {
        Height = GetHeight();
        target.Inset(Height, 0);
        osmer_log.osmer_write_log($"{target.Name}--状态栏height----{Height}");
    }

    private sealed class State
    {
        public float ScaleHeight;
    }
}
