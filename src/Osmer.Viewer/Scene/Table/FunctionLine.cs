namespace Osmer.Viewer.Scene;

/// <summary>One function in the scene table. <paramref name="Setting"/> is a word that the function's feature understands.</summary>
public sealed record FunctionLine(string Class, FunctionID Id, bool IsOn = true, string Setting = "")
{
    /// <summary>For functions that only some scenes of a kind have.</summary>
    public Func<ViewScene, bool>? When { get; init; }

    /// <summary>It belongs to the scene, also where it stands among the functions of a view.</summary>
    public bool IsOfScene { get; init; }

    /// <summary>Without it nothing would be seen, so the scene doesn't open.</summary>
    public bool IsEssential { get; init; }

    private string[] Switches { get; init; } = [];

    /// <summary>The same line with switches of the function set, each named as the function names it.</summary>
    public FunctionLine With(params string[] switches) => this with { Switches = [.. Switches, .. switches] };

    public bool Has(string name) => Switches.Contains(name);
}
