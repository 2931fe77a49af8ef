using System.Runtime.InteropServices;
using System.Text;

namespace Osmer.ModelReader;

/// <summary>
/// Takes from this process, on Linux, whatever the reading of a model doesn't need: a file from a stranger may take it over.
/// It may still read, and write into one folder, but reaches neither network nor other programs.
/// </summary>
internal static unsafe partial class Rights
{
    /// <summary>Ends the arguments of a process that has given up its rights.</summary>
    public const string GivenUp = "confined";

    private const int NoNewPrivileges = 38, Seccomp = 22, FilterMode = 2, PathOnly = 0x200000;
    private const int MakeRuleset = 444, AddRule = 445, RestrictSelf = 446, PathBeneath = 1;

    /// <summary>To write, make and remove files of every kind; to cut them off since the third version.</summary>
    private const ulong Writing = 0x1ff2, Truncating = 0x4000;

    /// <summary>Begins this program anew without those rights, for they can only be taken from the one thread that asks. Comes back where the system can't do that.</summary>
    public static void GiveUp(string folder)
    {
        if (!OperatingSystem.IsLinux() || Control(NoNewPrivileges, 1, 0, 0, 0) != 0) return;
        var isConfined = WriteOnlyIn(folder);
        isConfined |= OpenNoSockets();
        if (isConfined) BeginAnew();
    }

    private static bool WriteOnlyIn(string folder)
    {
        var version = Call(MakeRuleset, null, 0, 1);
        if (version < 1) return false;
        var rights = version < 3 ? Writing : Writing | Truncating;
        var rules = (int)Call(MakeRuleset, &rights, sizeof(ulong), 0);
        var beneath = new Beneath { Rights = rights, Folder = Open(folder, PathOnly) };
        return Call(AddRule, (void*)rules, PathBeneath, (nint)(&beneath)) == 0 && Call(RestrictSelf, (void*)rules, 0, 0) == 0;
    }

    /// <summary>Sockets lead to the network, and to services that would start programs with all rights.</summary>
    private static bool OpenNoSockets()
    {
        const ushort Load = 0x20, IfEqual = 0x15, IfAtLeast = 0x35, Return = 0x06;
        const uint Allowed = 0x7fff0000, Refused = 0x00050001, Ring = 425, OtherNumbers = 0x40000000;
        (uint Machine, uint Socket)? known = RuntimeInformation.ProcessArchitecture switch
        {
            Architecture.X64 => (0xc000003e, 41),
            Architecture.Arm64 => (0xc00000b7, 198),
            _ => null,
        };
        if (known is not var (machine, socket)) return false;
        // The first word of what the filter sees is the number of the call, the second the machine whose numbers it means.
        var steps = stackalloc Step[]
        {
            new(Load, 0, 0, 4), new(IfEqual, 0, 5, machine),
            new(Load, 0, 0, 0), new(IfEqual, 3, 0, socket), new(IfEqual, 2, 0, Ring), new(IfAtLeast, 1, 0, OtherNumbers),
            new(Return, 0, 0, Allowed), new(Return, 0, 0, Refused),
        };
        var filter = new Filter { Length = 8, Steps = steps };
        return Control(Seccomp, FilterMode, (nint)(&filter), 0, 0) == 0;
    }

    private static void BeginAnew()
    {
#pragma warning disable RS0030 // What the system tells has no length.
        var words = Encoding.UTF8.GetString(File.ReadAllBytes("/proc/self/cmdline")).Split('\0')[..^1];
#pragma warning restore RS0030
        nint[] arguments = [.. words.Append(GivenUp).Select(Marshal.StringToCoTaskMemUTF8), 0];
        fixed (nint* all = arguments) Execute("/proc/self/exe", all);
    }

    [LibraryImport("libc", EntryPoint = "syscall")]
    private static partial long Call(long number, void* first, nint second, nint third, nint fourth = 0);

    [LibraryImport("libc", EntryPoint = "prctl")]
    private static partial int Control(int what, nint first, nint second, nint third, nint fourth);

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int way);

    [LibraryImport("libc", EntryPoint = "execv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Execute(string program, nint* arguments);

    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    private struct Beneath
    {
        public ulong Rights;
        public int Folder;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Step(ushort code, byte ifTrue, byte ifFalse, uint value)
    {
        public readonly ushort Code = code;
        public readonly byte IfTrue = ifTrue, IfFalse = ifFalse;
        public readonly uint Value = value;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Filter
    {
        public ushort Length;
        public Step* Steps;
    }
}
