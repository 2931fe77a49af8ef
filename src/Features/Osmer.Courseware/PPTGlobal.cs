using System.Numerics;

namespace Osmer.Courseware;

/// <summary>What all parts of the player share: its status, the open deck's folder, and where its pages lie on the screen.</summary>
public static class PPTGlobal
{
    public enum PPTStatus
    {
        unziping,
        initial,
        loading,
        play,
        change,
        pause,
        qa,
    }

    /// <summary>In <see cref="PPTPlayer"/> steps drive the elements, in all others time does.</summary>
    public enum PPTEnvironment
    {
        plugin,
        PPTPlayer,
        WeiKePlayer,
        android,
        ios,
        pc,
        demo_pc,
    }

    public static PPTStatus pptStatus { get => Now.Status; set => Now.Status = value; }

    public static PPTEnvironment PPTEnv { get => Now.Environment; set => Now.Environment = value; }

    public static int SLIDE_SUM => Now.PageCount;

    /// <summary>The screen in pixels.</summary>
    public static float SLIDE_WIDTH => ViewerContext.Current.World.Screen.Width;

    public static float SLIDE_Height => ViewerContext.Current.World.Screen.Height;

    /// <summary>A page in design pixels.</summary>
    public static float Set_WIDTH => Now.Design.X;

    public static float Set_Height => Now.Design.Y;

    /// <summary>The deck's folder, with a slash at its end.</summary>
    public static string PPTPath { get => Now.Folder; set => Now.Folder = value.EndsWith('/') ? value : value + "/"; }

    /// <summary>The same folder on the content server.</summary>
    public static string RemotePPTPath { get => Now.RemoteFolder; set => Now.RemoteFolder = value; }

    /// <summary>The folder of the marks that pages show, with a slash at its end.</summary>
    public static string PPTDataPath { get => Now.MarkFolder; set => Now.MarkFolder = value; }

    public static string Osmer_Data_Path { get => Now.DataFolder; set => Now.DataFolder = value; }

    public static string NeedSwitch { get => Now.NeedSwitch; set => Now.NeedSwitch = value; }

    /// <summary>The player's panel; none while no deck is open.</summary>
    public static PPTPlayerPanel_PC? pptPlayerPcPanel { get => Now.Panel; set => Now.Panel = value; }

    /// <summary>The page in design pixels, which a shape crosses when it flies in.</summary>
    public static Rect BgImageRect => new(0, 0, Set_WIDTH, Set_Height);

    /// <summary>The screen is at least as wide as the page.</summary>
    public static bool scaleisHeight => SLIDE_WIDTH / SLIDE_Height >= Set_WIDTH / Set_Height;

    /// <summary>Pixels of the screen for one design pixel.</summary>
    public static float scaleRatio => scaleisHeight ? SLIDE_Height / Set_Height : SLIDE_WIDTH / Set_WIDTH;

    /// <summary>The whole pixels that show the page, from the bottom left; they follow the window's size.</summary>
    public static Rect PageWindow
    {
        get
        {
            var size = Now.Design * scaleRatio;
            return new Rect((int)(SLIDE_WIDTH - size.X) / 2, (int)(SLIDE_Height - size.Y) / 2, (int)size.X, (int)size.Y);
        }
    }

    private static State Now => ViewerContext.Current.Shared<State>();

    public static void InitHW(SlideDoc deck)
    {
        Now.PageCount = deck.slides.Count;
        if (Now.PageCount > 0) Now.Design = new Vector2(deck.width, deck.height);
    }

    [Offered]
    public static void init() => (Osmer_Data_Path, pptStatus, PPTPath) = ("", PPTStatus.unziping, "");

    /// <summary>A shape of the page as its centre, from the screen's centre with y up, and its size.</summary>
    [Offered]
    public static Rect GetPPTShapeWindowinPageScreen(float x, float y, float w, float h)
    {
        var shape = GetPPTShapeWindowinScreen(x, y, w, h);
        return shape with { X = shape.X + (shape.Width - SLIDE_WIDTH) / 2, Y = shape.Y + (shape.Height - SLIDE_Height) / 2 };
    }

    /// <summary>A shape of the page in pixels from the screen's bottom left.</summary>
    public static Rect GetPPTShapeWindowinScreen(float x, float y, float w, float h)
    {
        var (page, scale) = (PageWindow, scaleRatio);
        return new Rect(page.X + scale * x, page.Top - scale * y - scale * h, scale * w, scale * h);
    }

    [Offered]
    public static void ColorLog(string message, string color) => osmer_log.osmer_write_log($"<color={color}>{message}</color>");

    private sealed class State
    {
        public PPTStatus Status;
        public PPTEnvironment Environment = PPTEnvironment.PPTPlayer;
        public int PageCount;
        public Vector2 Design = new(1920, 1080);
        public string Folder = "";
        public string RemoteFolder = "";
        public string MarkFolder = "";
        public string DataFolder = "";
        public string NeedSwitch = "";
        public PPTPlayerPanel_PC? Panel;
    }
}
