using System.Xml.Linq;

namespace Osmer.Core.Data;

/// <summary>A table that is an XML file of the configuration package; it is read once for each package, and empty while the file is missing.</summary>
public abstract class PackageTable(string name)
{
    private const string Suffix = ".xml";

    private string Name => name;

    /// <summary>Replaces what is in memory by what the text says.</summary>
    public abstract void Initialize(string xml);

    internal static IEnumerable<XElement> Elements(string xml, string element)
    {
        if (string.IsNullOrWhiteSpace(xml)) return [];
        using var text = new StringReader(xml.TrimStart('\uFEFF'));
        return XmlTree.Read(text).DescendantsAndSelf(element);
    }

    internal static string Text(XElement element, string attribute) => element.Attribute(attribute)?.Value ?? "";

    protected static T Loaded<T>() where T : PackageTable, new()
    {
        var table = ViewerContext.Current.Shared<T>();
        if (!DefinedManager.IsParsed(table.Name, Suffix)) table.Initialize(DefinedManager.GetText(table.Name, Suffix));
        return table;
    }
}
