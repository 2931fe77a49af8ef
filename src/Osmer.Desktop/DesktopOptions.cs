/*
 * Turns the command line into one record that DesktopProgram reads. TryParse starts from the
 * defaults and goes through the arguments from left to right, replacing the record with a changed
 * copy, so a repeated option counts by its last value. The first argument that it can't use ends
 * the reading with a problem text and no options. What depends on several options together, such
 * as the window size for a phone, is settled only after the last argument.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Osmer.Desktop;

/// <summary>What the command line asks for.</summary>
public sealed record DesktopOptions
{
    /// <summary>
    /// TryParse doesn't read this text, so a new option needs both its line here and a case there.
    /// </summary>
    public const string Usage = """
        run [--script FILE] [--size 1280x720] [--phone|--pad] [--detail full|small] [--data DIR] [--offscreen] [--stats FILE] [--log] [--web] [--gallery]
        run --build [--detail full|small]

          --script FILE   plays a host script; the exit code is 0 only when all that it expects came
          --size WxH      the window's size
          --phone, --pad  what the host says it is; without them the window's shape decides
          --detail LEVEL  how finely the body is built and drawn: full or small
          --data DIR      where settings, databases and downloads are kept
          --offscreen     draws without a screen
          --stats FILE    writes frame times, draw calls and memory as JSON at the end
          --log           prints every message and log line, as a script does; otherwise only errors
          --web           lets a web page on this machine light up parts, through 127.0.0.1:8002
          --gallery       shows every control in every state
          --build         builds all content for both levels of detail, or the one that is named, and ends; then nobody who starts needs to write here
        """;

    /// <summary>
    /// Null lets the clock follow real time; with a script, DesktopProgram advances it by at most
    /// one frame time per turn.
    /// </summary>
    public string? Script { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>The size was asked for, so it stays on any screen.</summary>
    public bool IsSized { get; init; }

    /// <summary>Null lets the window's shape decide.</summary>
    public bool? IsPad { get; init; }

    /// <summary>"full" or "small"; null lets the graphics card decide.</summary>
    public string? Detail { get; init; }

    public string? Data { get; init; }

    public bool Offscreen { get; init; }

    /// <summary>
    /// Naming a file also makes DesktopProgram count an offscreen script's frames as seen, so that
    /// their cost is measured.
    /// </summary>
    public string? Stats { get; init; }

    public bool Gallery { get; init; }

    /// <summary>Only the content is wanted, no window.</summary>
    public bool Build { get; init; }

    public bool Log { get; init; }

    /// <summary>Null keeps the port closed.</summary>
    public int? WebPort { get; init; }

    /// <summary>Somebody sits before the screen.</summary>
    public bool IsForPerson => Script is null && !Offscreen;

    /// <summary>
    /// A named device decides before the size does: --phone with 1280x720 is still portrait, while
    /// 800x800 without a device is landscape.
    /// </summary>
    public bool IsLandscape => IsPad ?? Width >= Height;

    public static bool TryParse(IReadOnlyList<string> arguments, [NotNullWhen(true)] out DesktopOptions? options, [NotNullWhen(false)] out string? problem)
    {
        options = null;
        var read = new DesktopOptions();
        for (var i = 0; i < arguments.Count; i++)
        {
            var name = arguments[i];
            // Empty after the last argument, so the guards below refuse an option whose value is
            // missing.
            var value = i + 1 < arguments.Count ? arguments[i + 1] : "";
            switch (name)
            {
                case "--phone":
                case "--pad":
                    read = read with { IsPad = name == "--pad" };
                    continue;
                case "--offscreen":
                    read = read with { Offscreen = true };
                    continue;
                case "--web":
                    read = read with { WebPort = Web.SocketTest.UsualPort };
                    continue;
                case "--log":
                    read = read with { Log = true };
                    continue;
                case "--build":
                    read = read with { Build = true };
                    continue;
                case "--gallery":
                    read = read with { Gallery = true };
                    continue;
            }

            // The value is used up here, even if it looks like an option: in "--data --log" the
            // folder is "--log".
            i++;
            problem = null;
            switch (name)
            {
                case "--script" when value.Length > 0:
                    read = read with { Script = value };
                    break;
                case "--data" when value.Length > 0:
                    read = read with { Data = value };
                    break;
                case "--stats" when value.Length > 0:
                    read = read with { Stats = value };
                    break;
                case "--detail" when value is "full" or "small":
                    read = read with { Detail = value };
                    break;
                case "--size" when TryParseSize(value, out var width, out var height):
                    read = read with { Width = width, Height = height, IsSized = true };
                    break;
                // Reached only when the guard above has refused the value, as for "1280" or
                // "0x720".
                case "--size":
                    problem = "--size needs a width and a height, such as 1280x720.";
                    return false;
                // Known names with an unfit value land here too, such as "--detail big".
                default:
                    problem = value.Length > 0 ? $"'{name} {value}' is not understood." : $"'{name}' is not understood.";
                    return false;
            }
        }

        // Waits for the whole line because --size may follow --phone or --pad: "--pad" alone gives
        // 1280x960, but "--phone --size 600x900" keeps 600x900.
        if (!read.IsSized && read.IsPad is { } pad) read = pad ? read with { Width = 1280, Height = 960 } : read with { Width = 540, Height = 960 };
        // Unseen scripts play side by side, and only their own viewer asks for the port.
        if (read is { Offscreen: true, Script: not null, WebPort: not null }) read = read with { WebPort = 0 };
        options = read;
        problem = null;
        return true;
    }

    public static bool TryParseSize(string text, out int width, out int height)
    {
        // Set first, because a width that can't be read ends the chain before height is written.
        height = 0;
        var parts = text.Split('x');
        // NumberStyles.None takes digits only, so signs and blanks fail. "1280x720" splits into
        // two parts and passes; "1280x720x2" has three and fails.
        return int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out width) && parts.Length == 2
            && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out height)
            && width is > 0 and <= 16384 && height is > 0 and <= 16384;
    }
}
