using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>The native window with its OpenGL context; it feeds what happens to it into the world.</summary>
public sealed unsafe class SdlWindow : IDisposable
{
    private const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
        | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    /// <summary>The window itself asks for it too.</summary>
    private const string NoOpenGl = "OpenGL 3.3 is missing: the graphics driver lacks it, or isn't installed";

    /// <summary>A session with a screen names it, also to a program that lacks the libraries to reach it.</summary>
    private static string NoScreen => new[] { "DISPLAY", "WAYLAND_DISPLAY" }.Any(name => Environment.GetEnvironmentVariable(name) is { Length: > 0 })
        ? "The screen can't be reached: it is switched off for this account, or the libraries of X are missing (libX11, libXext)"
        : "There is no screen to open a window on";

    /// <summary>How much of a large screen a window takes that grows with it.</summary>
    private const float ScreenShare = 2f / 3f;

    /// <summary>In a smaller window no text could be read.</summary>
    private static readonly (int Width, int Height) LeastSize = (720, 540), LeastUpright = (405, 720);

    private readonly World world;
    private readonly WindowOptions options;
    private readonly SDL_GLContextState* context;
    private readonly Dictionary<ulong, int> fingers = [];
    private readonly MirroredTouches mirrored;
    private readonly GCHandle self;
    private SDL_Window* window;
    private bool hearsText, staysReadable;
    private Vector4? textArea;

    public SdlWindow(World world, WindowOptions options)
    {
        this.world = world;
        this.options = options;
        mirrored = new MirroredTouches(world.Input);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        if (options.Offscreen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), NoScreen);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        window = Open(options.Width, options.Height);
        context = SDL_GL_CreateContext(window);
        Check(context != null, NoOpenGl);
        SDL_GL_MakeCurrent(window, context);
        if (!options.Offscreen) SDL_GL_SetSwapInterval(1);
        Gl = GL.GetApi(name => (nint)SDL_GL_GetProcAddress(name));
        world.Input.Clipboard = new SdlClipboard();
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&OnComing, GCHandle.ToIntPtr(self));
        ReadSize();
    }

    public GL Gl { get; }

    /// <summary>Set when the person closes the window; whoever has to ask him first takes it back.</summary>
    public bool IsClosed { get; set; }

    /// <summary>The language and country that the person prefers, such as "zh_TW"; empty when the system names none.</summary>
    public static string PreferredLocale
    {
        get
        {
            int count;
            var locales = SDL_GetPreferredLocales(&count);
            if (locales == null) return "";
            var locale = count == 0 ? "" : $"{PtrToStringUTF8(locales[0]->language)}_{PtrToStringUTF8(locales[0]->country)}";
            SDL_free(locales);
            return locale.TrimEnd('_');
        }
    }

    public bool IsFullScreen
    {
        get => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(window, value);
    }

    /// <summary>
    /// Tells in a window of the system's own why the program ends. The person's choice of language may not be known yet, and other than Chinese
    /// systems may lack the letters, so only those show both languages. Nothing happens where there is no screen.
    /// </summary>
    public static void TellEnd(string chinese, string english)
    {
        var told = PreferredLocale.StartsWith("zh", StringComparison.Ordinal) ? $"{chinese}\n\n{english}" : english;
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Osmer", told, null);
    }

    /// <summary>Takes in everything that happened since the last call.</summary>
    /// <param name="clockTurned">When the world's clock was turned last, by <see cref="Now"/>; none for a clock that goes its own way.</param>
    public void Pump(double? clockTurned = null)
    {
        FollowTextInput();
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            if (clockTurned is { } turned) world.Input.ToldTime = world.Clock.RealTime + Math.Max(0, e.common.timestamp / 1e9 - turned);
            Take(e);
        }

        world.Input.ToldTime = null;
    }

    /// <summary>Shows what was drawn; with vertical sync this waits for the screen.</summary>
    public void Swap() => SDL_GL_SwapWindow(window);

    /// <summary>Waits until a time since the start of the window system, in seconds.</summary>
    public static void WaitUntil(double seconds)
    {
        var left = seconds - Now;
        if (left > 0) SDL_DelayNS((ulong)(left * 1e9));
    }

    /// <summary>Seconds since the start of the window system.</summary>
    public static double Now => SDL_GetTicksNS() / 1e9;

    /// <summary>Keeps the person from making a landscape window taller than wide, or an upright one wider than tall.</summary>
    public void KeepShape(bool isLandscape)
    {
        // Window managers are told both limits, and not all of them take 0 for none.
        const float longest = 8f;
        if (!options.Offscreen) SDL_SetWindowAspectRatio(window, isLandscape ? 1f : 1f / longest, isLandscape ? longest : 1f);
    }

    /// <summary>
    /// Makes the window as much larger as the person has the system draw its letters, and as suits a large screen, as far as there is room.
    /// From now on it can't become too small to be read.
    /// </summary>
    public void FitScreen()
    {
        if (FindRoom() is not { } room) return;
        // Where a window has more pixels than units, the system has done it.
        var scale = SDL_GetWindowPixelDensity(window) > 1f ? 1f : SDL_GetWindowDisplayScale(window);
        if (options.GrowsWithScreen) scale = MathF.Max(scale, ScreenShare * MathF.Min((float)room.w / options.Width, (float)room.h / options.Height));
        var (width, height) = (Math.Min((int)(options.Width * scale), room.w), Math.Min((int)(options.Height * scale), room.h));
        staysReadable = true;
        KeepReadable(width, height);
        if ((width, height) == (options.Width, options.Height)) return;
        Resize(width, height);
        SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
    }

    public void Resize(int width, int height)
    {
        if (options.Offscreen)
        {
            Reopen(width, height);
        }
        else
        {
            if (staysReadable) KeepReadable(width, height);
            SDL_SetWindowSize(window, width, height);
            SDL_SyncWindow(window);
        }

        ReadSize();
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&OnComing, GCHandle.ToIntPtr(self));
        self.Free();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    /// <summary>
    /// Hears of events while the system still hands them over. Letters that follow a click or a tap may be for the field that it opens,
    /// and what comes before the system knows that somebody listens is lost. Without keys nobody types yet, and listening would bring up
    /// the keyboard on the screen.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnComing(nint owner, SDL_Event* e)
    {
        var mayOpenField = (SDL_EventType)e->type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN
            || ((SDL_EventType)e->type == SDL_EventType.SDL_EVENT_FINGER_DOWN && SDL_HasKeyboard());
        if (mayOpenField && GCHandle.FromIntPtr(owner).Target is SdlWindow { hearsText: false } it) it.hearsText = SDL_StartTextInput(it.window);
        return true;
    }

    private static void Check(bool succeeded, string trouble)
    {
        if (!succeeded) throw new WindowException($"{trouble} ({SDL_GetError()}).");
    }

    private SDL_Window* Open(int width, int height)
    {
        var opened = SDL_CreateWindow(options.Title, width, height, options.Hidden ? Flags | SDL_WindowFlags.SDL_WINDOW_HIDDEN : Flags);
        Check(opened != null, NoOpenGl);
        return opened;
    }

    /// <summary>What lies behind an offscreen window keeps the size that it was made with.</summary>
    private void Reopen(int width, int height)
    {
        var old = window;
        window = Open(width, height);
        Check(SDL_GL_MakeCurrent(window, context), "The resized window can't be drawn into");
        SDL_DestroyWindow(old);
        (hearsText, textArea) = (false, null);
    }

    /// <summary>Whoever wants a smaller window than that gets it, but can't make it smaller still.</summary>
    private void KeepReadable(int width, int height)
    {
        var least = width < height ? LeastUpright : LeastSize;
        SDL_SetWindowMinimumSize(window, Math.Min(least.Width, width), Math.Min(least.Height, height));
    }

    /// <summary>What the screen leaves to the window within its frame.</summary>
    private SDL_Rect? FindRoom()
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room)) return null;
        int top = 0, left = 0, bottom = 0, right = 0;
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        return new SDL_Rect { x = room.x + left, y = room.y + top, w = room.w - left - right, h = room.h - top - bottom };
    }

    /// <summary>A projector may have fewer pixels than the screen before it, or none where the window stood.</summary>
    private void ReturnToScreen()
    {
        const SDL_WindowFlags placed = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;
        if (options.Offscreen) return;
        SDL_SyncWindow(window);
        if ((SDL_GetWindowFlags(window) & placed) != 0 || FindRoom() is not { } room) return;
        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        var (newWidth, newHeight) = (Math.Min(width, room.w), Math.Min(height, room.h));
        var (newX, newY) = (Math.Clamp(x, room.x, room.x + room.w - newWidth), Math.Clamp(y, room.y, room.y + room.h - newHeight));
        if ((newWidth, newHeight) != (width, height)) Resize(newWidth, newHeight);
        if ((newX, newY) != (x, y)) SDL_SetWindowPosition(window, newX, newY);
    }

    private void ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        world.Screen.DisplayScale = MathF.Max(1f, SDL_GetWindowDisplayScale(window));
        world.Screen.Resize(width, height, SDL_GetWindowPixelDensity(window));
        world.PictureChanged = true;
    }

    /// <summary>Window units from the top left become pixels from the bottom left.</summary>
    private Vector2 ToPixels(float x, float y) =>
        new(x * world.Screen.PixelDensity, world.Screen.Height - y * world.Screen.PixelDensity);

    private void Take(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                IsClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                ReadSize();
                break;
            case SDL_EventType.SDL_EVENT_DISPLAY_REMOVED:
            case SDL_EventType.SDL_EVENT_DISPLAY_MOVED:
            case SDL_EventType.SDL_EVENT_DISPLAY_DESKTOP_MODE_CHANGED:
            case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                ReturnToScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                world.PictureChanged = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                world.Focus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                world.Input.ReleaseAll();
                world.Focus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                world.Pause(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                world.Pause(false);
                break;
            default:
                TakeInput(e);
                break;
        }
    }

    private void TakeInput(in SDL_Event e)
    {
        var input = world.Input;
        switch ((SDL_EventType)e.type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.MouseMove(ToPixels(e.motion.x, e.motion.y));
                mirrored.Move(ToPixels(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                TakeButton(e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.WheelTurn(new Vector2(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                if (SdlKeys.Find(e.key.key) is var pressed and not Key.None) input.KeyDown(pressed);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                if (SdlKeys.Find(e.key.key) is var released and not Key.None) input.KeyUp(released);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.Compose(e.edit.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeFinger(e.tfinger, (SDL_EventType)e.type);
                break;
        }
    }

    private void TakeButton(in SDL_MouseButtonEvent e)
    {
        MouseButton button;
        if (e.button == SDL_BUTTON_LEFT) button = MouseButton.Left;
        else if (e.button == SDL_BUTTON_RIGHT) button = MouseButton.Right;
        else if (e.button == SDL_BUTTON_MIDDLE) button = MouseButton.Middle;
        else return;
        var position = ToPixels(e.x, e.y);
        world.Input.MouseMove(position);
        if (button == MouseButton.Left && MirrorsTouches(e.down, position)) return;
        if (e.down) world.Input.MouseDown(button);
        else world.Input.MouseUp(button);
    }

    /// <summary>With the control key the left button plays two fingers, with shift as well four.</summary>
    private bool MirrorsTouches(bool down, Vector2 position)
    {
        if (!down)
        {
            var wasHeld = mirrored.IsHeld;
            mirrored.Release(position);
            return wasHeld;
        }

        var modifiers = SDL_GetModState();
        if ((modifiers & SDL_Keymod.SDL_KMOD_CTRL) == 0) return false;
        mirrored.Press(position, (modifiers & SDL_Keymod.SDL_KMOD_SHIFT) == 0 ? 2 : 4);
        return true;
    }

    private void TakeFinger(in SDL_TouchFingerEvent e, SDL_EventType type)
    {
        var position = new Vector2(e.x * world.Screen.Width, (1 - e.y) * world.Screen.Height);
        var finger = (ulong)e.fingerID;
        if (type == SDL_EventType.SDL_EVENT_FINGER_DOWN)
        {
            // The system's ids are large numbers; the viewer counts fingers from 0.
            var free = 0;
            while (fingers.ContainsValue(free)) free++;
            fingers[finger] = free;
            world.Input.TouchDown(free, position);
        }
        else if (fingers.TryGetValue(finger, out var id))
        {
            if (type == SDL_EventType.SDL_EVENT_FINGER_MOTION)
            {
                world.Input.TouchMove(id, position);
                return;
            }

            fingers.Remove(finger);
            if (type == SDL_EventType.SDL_EVENT_FINGER_CANCELED) world.Input.TouchCancel(id, position);
            else world.Input.TouchUp(id, position);
        }
    }

    private void FollowTextInput()
    {
        var area = world.Input.TextArea;
        if (area is { } place && (area != textArea || !hearsText))
        {
            var density = world.Screen.PixelDensity;
            var rectangle = new SDL_Rect
            {
                x = (int)(place.X / density),
                y = (int)((world.Screen.Height - place.Y - place.W) / density),
                w = (int)(place.Z / density),
                h = (int)(place.W / density),
            };
            SDL_SetTextInputArea(window, &rectangle, 0);
            hearsText = SDL_StartTextInput(window);
        }
        else if (area is null && hearsText && !world.Input.MayOpenField)
        {
            hearsText = false;
            SDL_StopTextInput(window);
        }

        textArea = area;
    }
}
