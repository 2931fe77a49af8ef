using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Which muscles make which movement, for whoever looks for a muscle by what it does.</summary>
public sealed class MuscleActions
{
    private const string Source = "relations/actions.csv";

    private readonly List<(TableRow Row, string Muscle, string Told)> told = [];

    /// <summary>Without the file nobody knows.</summary>
    public MuscleActions(string content)
    {
        if (!File.Exists(FileIn(content))) return;
        told =
        [
            .. from row in Table.Open("content/" + Source, FileIn(content)).Rows
               from muscle in row["muscles"].Split(OtherNames.Separator).Select((name, place) => (Name: name, Place: place))
               from action in row["action"].Split(OtherNames.Separator)
               // The strongest is found first, then one after the other.
               select (row, muscle.Name, $"muscle that {string.Concat(Enumerable.Repeat("also ", muscle.Place))}{action}"),
        ];
    }

    public static string FileIn(string content) => Path.Combine(content, Source);

    public IEnumerable<string> Of(string muscle) => told.Where(action => action.Muscle == muscle).Select(action => action.Told);

    /// <param name="known">All English names.</param>
    public IEnumerable<string> FaultsBeside(IReadOnlySet<string> known) => told.Where(action => !known.Contains(action.Muscle)).DistinctBy(action => (action.Row, action.Muscle))
        .Select(action => action.Row.Fault("muscles", $"expected the English names of muscles, found \"{action.Muscle}\""));
}
