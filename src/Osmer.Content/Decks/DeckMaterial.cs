using System.Xml.Linq;
using Osmer.Engine;

namespace Osmer.Content.Decks;

/// <summary>The files that the pages of decks name. A deck may come from anybody, and what is built is handed on, so none is taken from elsewhere.</summary>
/// <param name="folder">Where the decks lie.</param>
internal sealed class DeckMaterial(string folder)
{
    /// <param name="shape">Names the file.</param>
    /// <param name="room">The folder for files of this kind.</param>
    /// <param name="endings">What may follow the name.</param>
    public string PathOf(XElement shape, string room, params IEnumerable<string> endings)
    {
        var name = (string?)shape.Attribute("file") ?? throw PagePainter.Fault(shape, $"a <{shape.Name}> lacks its 'file'");
        return endings.Select(ending => OrdinaryFile.Within(folder, Path.Join(room, name + ending))).FirstOrDefault(File.Exists)
            ?? throw PagePainter.Fault(shape, $"there is no '{name}' in content/courseware/{room}, and nothing is taken from elsewhere");
    }
}
