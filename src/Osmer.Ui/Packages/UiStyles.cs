using System.Xml.Linq;

namespace Osmer.Ui;

/// <summary>The shared looks that elements take by name: attributes, and the parts of a control.</summary>
internal sealed class UiStyles(Func<XDocument> read)
{
    private XDocument? document;
    private Dictionary<string, XElement> styles = [];

    /// <summary>The style and those that it builds on, the most general one first.</summary>
    public List<XElement> Find(string name)
    {
        Read();
        var chain = new List<XElement>();
        for (var next = name; next is not null; next = (string?)chain[0].Attribute("like"))
            chain.Insert(0, styles.GetValueOrDefault(next) ?? throw new UiFormatException($"There is no style '{next}'."));
        return chain;
    }

    /// <summary>Takes the styles as they are written now.</summary>
    public void Read()
    {
        var now = read();
        if (now == document) return;
        styles = now.Root!.Elements("style").ToDictionary(style => (string)style.Attribute("name")!);
        document = now;
    }
}
