using System.Numerics;
using System.Runtime.CompilerServices;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// The whole 2D interface of a program: one tree of objects over the 3D picture. Pages of the scenes lie below,
/// panels and alerts above them; each of the two has a switch for touches.
/// </summary>
public sealed class UiSystem
{
    public static readonly Vector2 LandscapeSize = new(2048f, 1536f);
    public static readonly Vector2 PortraitSize = new(1080f, 1920f);

    private const float WideFrom = 2560f;

    /// <summary>Pixels of a screen of usual density.</summary>
    private const float Finger = 40f;

    /// <summary>In a low window, as of a phone that lies on its side, the interface keeps a scale at which a finger hits a tool of this height.</summary>
    private const float ToolHeight = 100f;

    private static readonly Vector2 LeastTouchInLandscape = new(88f, 88f);
    private static readonly Vector2 LeastTouchInPortrait = new(112f, 104f);

    private static readonly ConditionalWeakTable<World, UiSystem> Systems = [];

    private readonly World world;
    private readonly UiSurface surface;
    private readonly UiTips tips;
    private readonly Stage stage = new();
    private readonly List<Scroller> moving = [];
    private Vector2 designSize = LandscapeSize;
    private double lastTime;

    /// <param name="world">Whose frames, input and clock the interface follows.</param>
    /// <param name="folder">The folder of panels, icons and theme: content/ui.</param>
    public UiSystem(World world, string folder)
    {
        this.world = world;
        Theme = new UiTheme(Path.Combine(folder, "theme.json"));
        Packages = new UiPackages(this, folder);
        Pointers = new UiPointers(this, world);
        Focus = new UiFocus(this, world);
        Layers = new UiLayers(this);
        Followers = new UiFollowers(this);
        Room = new FreeRoom(this);
        tips = new UiTips(this);
        stage.Ui = this;
        Panels = new UiPanels(this, world);
        stage.AddChild(Ground);
        stage.AddChild(Pages);
        stage.AddChild(Panels.Root);
        Pages.Stretch();
        Panels.Root.Stretch();
        stage.AddChild(Above);
        Above.Stretch();
        Ground.Stretch();
        // These two are as large as the window, all others keep clear of the bars of the device.
        Above.IsFree = Ground.IsFree = true;
        Systems.Add(world, this);
        Theme.Changed += () => stage.Note(Changes.Whole);
        world.Screen.Resized += FitScreen;
        world.InputReady += OnInput;
        world.Layout += () =>
        {
            if (world.MayDraw) Draw();
            else Arrange();
        };
        surface = new UiSurface(this, world);
        FitScreen();
    }

    public UiTheme Theme { get; }

    public UiPackages Packages { get; }

    public UiPointers Pointers { get; }

    public UiFocus Focus { get; }

    public UiLayers Layers { get; }

    /// <summary>What the interface and the device leave free.</summary>
    public FreeRoom Room { get; }

    internal UiFollowers Followers { get; }

    /// <summary>What belongs to the picture itself, such as names beside the body; it lies below all pages and counts from the window's corner.</summary>
    public UiComponent Ground { get; } = new() { Name = "Ground" };

    /// <summary>The pages of all scenes: components are put here, and its touch switch turns them all off.</summary>
    public UiComponent Pages { get; } = new() { Name = "Pages" };

    /// <summary>The panels above the pages: modules, alerts, loading cover, toasts.</summary>
    public UiPanels Panels { get; }

    /// <summary>What lies over everything for a moment: tips and menus.</summary>
    public UiComponent Above { get; } = new() { Name = "Above" };

    /// <summary>Fetches the pictures that no package has.</summary>
    public IPictureSource? Pictures { get; set; }

    /// <summary>The size that panels are made for; the smaller of the two ratios to the window scales them all, unless a low window would make them too small for fingers.</summary>
    public Vector2 DesignSize
    {
        get => designSize;
        set
        {
            if (designSize == value) return;
            designSize = value;
            FitScreen();
            stage.OnUiChanged();
        }
    }

    /// <summary>How much larger than designed those texts are that one reads at length.</summary>
    public float ReadingScale
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            stage.OnUiChanged();
        }
    } = 1f;

    public bool IsPortrait => designSize.Y > designSize.X;

    /// <summary>Whether the window has room for wider panels.</summary>
    public bool IsWide => world.Screen.Width / Scale >= WideFrom;

    /// <summary>Pixels for one design unit.</summary>
    public float Scale { get; private set; } = 1f;

    /// <summary>The window in design units, with the bars of the device.</summary>
    public Vector2 Size => stage.Size;

    private float FingerPixels => Finger * world.Screen.DisplayScale;

    private Vector2 PageCorner => new(Room.Bars.Left, Room.Bars.Top);

    /// <summary>So large is each control for a finger, however small it is drawn.</summary>
    internal Vector2 LeastTouch => Vector2.Max(IsPortrait ? LeastTouchInPortrait : LeastTouchInLandscape, new Vector2(FingerPixels / Scale));

    internal DirtyRegion Dirty { get; } = new();

    /// <summary>Grows with every change that can be seen or touched.</summary>
    internal int Version { get; private set; }

    internal UiComponent Root => stage;

    internal Tweens Tweens => world.Tweens;

    /// <summary>The interface over a world's picture.</summary>
    public static UiSystem Of(World world) => Systems.TryGetValue(world, out var ui) ? ui : throw new InvalidOperationException("This world has no 2D interface.");

    /// <summary>Brings sizes, places and what has to be drawn up to date.</summary>
    public void Update()
    {
        Panels.FollowEntities();
        stage.UpdateLayout();
        if (stage.HasChanged) Version++;
        stage.Refresh(Matrix3x2.CreateScale(Scale), false, Dirty);
    }

    /// <summary>The interface alone as a PNG file, for tests and the gallery.</summary>
    public void SavePicture(string file, Colour ground)
    {
        Draw();
        using var image = surface.Snapshot(ground);
        using var data = image.Encode(SkiaSharp.SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    /// <summary>Draws a part of the interface, as it stands, on a picture of the whole screen.</summary>
    public unsafe void DrawOn(Picture picture, UiObject part)
    {
        Arrange();
        fixed (byte* pixels = picture.Pixels)
        {
            using var drawn = SkiaSharp.SKSurface.Create(
                new SkiaSharp.SKImageInfo(picture.Width, picture.Height, SkiaSharp.SKColorType.Rgba8888, SkiaSharp.SKAlphaType.Premul), (nint)pixels);
            part.Paint(new Painter(drawn.Canvas, Theme), new SkiaSharp.SKRectI(0, 0, picture.Width, picture.Height));
        }
    }

    /// <summary>A screen point, in pixels from the bottom left, in design units from the top left.</summary>
    public Vector2 FromScreen(Vector2 point) => new Vector2(point.X, world.Screen.Height - point.Y) / Scale;

    /// <summary>The same point for a page or a panel, whose corner lies below the bars of the device.</summary>
    public Vector2 PageFromScreen(Vector2 point) => FromScreen(point) - PageCorner;

    public Vector2 ScreenFromPage(Vector2 point) => ToScreen(point + PageCorner);

    public Vector2 ToScreen(Vector2 point) => new(point.X * Scale, world.Screen.Height - point.Y * Scale);

    /// <summary>A rectangle that begins at its top left, in design units, as one of the screen, in pixels from the bottom left.</summary>
    public Rect ToScreen(in Rect box) => new(box.X * Scale, world.Screen.Height - box.Top * Scale, box.Width * Scale, box.Height * Scale);

    /// <summary>
    /// Finds a control for a script by its name or path ("Total/Confire") and tells where to click it, in pixels from
    /// the top left; none when it isn't there or can't be seen.
    /// </summary>
    public Vector2? FindPointOf(string nameOrPath)
    {
        Update();
        var found = stage.Descendants().Where(node => node.IsShown && Matches(node, nameOrPath)).ToList();
        // The topmost one: what was opened last lies above the others.
        var control = found.LastOrDefault(node => node.TakesPointer) ?? found.LastOrDefault();
        if (control is null) return null;
        for (var node = control.Parent; node is not null; node = node.Parent) node.Scroller?.Show(control);
        return control.ToRoot(control.Size / 2f) * Scale;
    }

    internal void Animate(Scroller scroller)
    {
        if (!moving.Contains(scroller)) moving.Add(scroller);
    }

    /// <summary>An object has left the tree: what it covered is drawn anew, and no pointer holds it any more.</summary>
    internal void NoteGone(UiObject gone)
    {
        Dirty.Add(gone.Covered);
        Pointers.Forget(gone);
        Focus.Forget(gone);
    }

    private static bool Matches(UiObject node, string path)
    {
        var at = node;
        var parts = path.Split('/');
        for (var i = parts.Length - 1; i >= 0; i--)
        {
            if (at is null) return false;
            var isTitle = i == parts.Length - 1 && at is UiButton button && button.Title == parts[i];
            if (at.Name != parts[i] && !isTitle) return false;
            at = at.Parent;
        }

        return true;
    }

    private void FitScreen()
    {
        var screen = world.Screen.Size;
        var (across, up) = (screen.X / designSize.X, screen.Y / designSize.Y);
        Scale = MathF.Min(across, IsPortrait ? up : MathF.Max(up, FingerPixels / ToolHeight));
        stage.Size = screen / Scale;
        stage.Note(Changes.Place);
    }

    private void Arrange()
    {
        Update();
        Followers.Follow();
        Update();
        Room.Follow();
    }

    private void Draw()
    {
        Arrange();
        surface.Draw(world.Screen.Width, world.Screen.Height);
    }

    private void OnInput()
    {
        var now = world.Clock.RealTime;
        var seconds = (float)(now - lastTime);
        lastTime = now;
        for (var i = moving.Count - 1; i >= 0; i--)
        {
            moving[i].Advance(seconds);
            if (!moving[i].IsMoving) moving.RemoveAt(i);
        }

        Update();
        Pointers.Read();
        Focus.Read(now);
        tips.Follow(now);
    }

    /// <summary>The top of the tree, as large as the window.</summary>
    private sealed class Stage : UiComponent
    {
    }
}
