/*
 * Turns the package's XML into time windows by number, each with its stretches and a description
 * that LangDefined translates while the table is read.
 */
using System.Xml.Linq;

namespace Osmer.Core.Data;

/// <summary>The time windows of the configuration package by their number.</summary>
public sealed class SystemTimeDefined() : PackageTable(systemTime)
{
    public const string systemTime = "systemTime";

    /// <summary>
    /// Assigned only once the whole text is read, so a duplicate number throws and leaves the
    /// former windows in place.
    /// </summary>
    private Dictionary<int, SystemTimeDefinition> _list = [];

    public static SystemTimeDefined GetInstance() => Loaded<SystemTimeDefined>();

    /// <exception cref="ArgumentException">Two windows have one number.</exception>
    public override void Initialize(string xml) => _list = Elements(xml, "root").Elements("time").Select(Window).ToDictionary(window => window.id);

    public SystemTimeDefinition? GetSystemTimeDefinition(int id) => _list.GetValueOrDefault(id);

    private static SystemTimeDefinition Window(XElement time) =>
        new(Text(time, "id").ToInt32(), [.. time.Elements("span").Select(Span)], LangDefined.GetText(Text(time, "des")));

    /// <summary>
    /// The cast does not check that the type number has a named member; an end that parses to null
    /// becomes an empty array.
    /// </summary>
    private static SystemTimeSpanDefinition Span(XElement span) => new(
        Text(span, "id").ToInt32(), (SystemTimeType)Text(span, "type").ToInt32(), Text(span, "start").ToIntArray(',') ?? [], Text(span, "end").ToIntArray(',') ?? []);
}
