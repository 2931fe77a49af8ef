using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>What all screens share: the layout, the bars of the device, the root of the panels, and the modules that are open.</summary>
public static partial class UIManager
{
    /// <summary>Holds the panels that belong to no scene.</summary>
    public static Entity? UIParent { get => Now.Root; set => Now.Root = value; }

    /// <summary>The landscape layout is in use.</summary>
    public static bool IsHorizontal { get => Now.IsHorizontal; set => Set(ref Now.IsHorizontal, value); }

    /// <summary>The host has told how the screen is held; a panel that waits for this takes it back.</summary>
    public static bool isReciveLandSpaceMsg { get => Now.IsOrientationTold; set => Now.IsOrientationTold = value; }

    /// <summary>The room at the top that portrait layouts leave to the device, in design units. The toolkit keeps it free, so no panel needs to know.</summary>
    public static float StatusBarHeight { get => Now.StatusBarHeight; set => Set(ref Now.StatusBarHeight, value); }

    public static float BottomKeyBoardBarHeight { get => Now.BottomKeyBoardBarHeight; set => Set(ref Now.BottomKeyBoardBarHeight, value); }

    /// <summary>The row below the status bar that a panel over all others takes for itself in portrait layouts, in design units; all others end below it.</summary>
    public static float TopRow { get => Now.TopRow; set => Set(ref Now.TopRow, value); }

    /// <summary>The packages that scenes use.</summary>
    public static ZUIKPackageManager PackageManager => ViewerContext.Current.Shared<ZUIKPackageManager>();

    public static UiSystem Ui => UiSystem.Of(ViewerContext.Current.World);

    private static State Now => ViewerContext.Current.Shared<State>();

    public static void InitScreenOrientation(bool isH)
    {
        IsHorizontal = isH;
        Ui.DesignSize = isH ? UiSystem.LandscapeSize : UiSystem.PortraitSize;
        FontChooseBtnCom.Restore(Ui);
        ThemeController.instance.SetLayout(isH);
    }

    /// <summary>Puts the root and all below it on the layer of the interface.</summary>
    public static void Initialize()
    {
        if (UIParent is { } root) TransformUtil.SetLayer(root, LayerId.UI);
    }

    /// <summary>Puts a rectangle where another one stands, without its size. It is for panels that take each other's place.</summary>
    [Offered]
    public static void CopyRect(PanelRect org, PanelRect tag)
    {
        tag.Pivot = org.Pivot;
        tag.SetAnchors(org.AnchorMin, org.AnchorMax);
        tag.AnchoredPosition = org.AnchoredPosition;
    }

    /// <summary>A point of the screen in the units in which a panel counts, from the top left. It is for panels that follow the pointer.</summary>
    [Offered]
    public static Vector2 GetPositionbyInput(PanelRect f, Vector3 v) => UiSystem.Of(f.World).FromScreen(v.AsVector2());

    /// <summary>Tells the toolkit what the device keeps for itself: nothing in landscape, and on tall screens as much more as all is drawn larger there.</summary>
    internal static void LeaveRoomToDevice() =>
        Ui.Room.Bars = IsHorizontal ? default : new Sides(0, StatusBarHeight * PublicTools.GetZuikResScale() + TopRow, 0, BottomKeyBoardBarHeight);

    private static void Set<T>(ref T field, T value)
    {
        field = value;
        LeaveRoomToDevice();
    }

    private sealed class State
    {
        public Entity? Root;
        public bool IsHorizontal;
        public bool IsOrientationTold;
        public float StatusBarHeight = 30;
        public float BottomKeyBoardBarHeight;
        public float TopRow;

        /// <summary>Every module, the one shown last at the end.</summary>
        public List<UIPanelProxy> Modules { get; } = [];

        /// <summary>The modules of which only one is visible, the present one at the end.</summary>
        public List<UIPanelProxy> SoloModules { get; } = [];
    }
}
