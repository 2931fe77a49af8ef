using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Scene;

/// <summary>
/// What somebody has chosen in a view and no snapshot holds, as plain data: the view goes on with it when it has been opened anew, and lessons store it.
/// </summary>
public sealed record ViewChoice
{
    /// <summary>Numbers of members would mean others in a later version.</summary>
    private static readonly JsonSerializer Writer = JsonSerializer.Create(new() { Converters = { new StringEnumConverter() } });

    private readonly Func<object?> take;
    private readonly Action<JToken, bool> show;

    private ViewChoice(Func<object?> take, Action<JToken, bool> show) => (this.take, this.show) = (take, show);

    /// <summary>Lessons need no snapshot when it changes: they have steps for that, or show nothing of it, as of what is written in a panel.</summary>
    public bool HasSteps { get; init; }

    /// <summary>Changes with what is chosen.</summary>
    public int State => take()?.GetHashCode() ?? 0;

    /// <param name="take">Gives a record of plain values, which is equal as long as the same is chosen; nothing while there is nothing to choose.</param>
    /// <param name="show">
    /// Shows that in place of what is chosen now, after the parts have been put into their states. What it hears too is whether the body
    /// goes along as after a click, or stays where it was put.
    /// </param>
    public static ViewChoice Of<T>(Func<T?> take, Action<T, bool> show) where T : class => new(take, (kept, movesBody) =>
    {
        if (Json.Read<T>(Json.TextOf(kept)) is { } read) show(read, movesBody);
    });

    public JToken? Take() => take() is { } chosen ? JToken.FromObject(chosen, Writer) : null;

    public void Show(JToken kept, bool movesBody) => show(kept, movesBody);
}
