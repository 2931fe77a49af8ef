using System.Xml;
using System.Xml.Linq;

namespace Osmer.Engine;

/// <summary>
/// Reads XML that anybody may have written. Each element that is hung into a tree looks at all above it, and to copy one
/// takes a piece of the stack for each: thousands within each other would hold up the program, or end it.
/// </summary>
public static class XmlTree
{
    private const int MostLevels = 200;

    /// <summary>The outermost element; all know their lines.</summary>
    /// <exception cref="XmlException">It is no XML, or nobody can have meant it.</exception>
    public static XElement Read(Stream file) => Read(new Reader(file));

    public static XElement Read(TextReader text) => Read(new Reader(text));

#pragma warning disable RS0030 // The reader counts the levels.
    private static XElement Read(Reader reader) => XElement.Load(reader, LoadOptions.SetLineInfo);
#pragma warning restore RS0030

    private sealed class Reader : XmlTextReader
    {
        public Reader(Stream file) : base(file) => Prepare();

        public Reader(TextReader text) : base(text) => Prepare();

        public override bool Read()
        {
            var isMore = base.Read();
            return Depth <= MostLevels ? isMore : throw new XmlException($"More than {MostLevels} elements lie within each other.", null, LineNumber, LinePosition);
        }

        private void Prepare() => (DtdProcessing, Normalization, WhitespaceHandling) = (DtdProcessing.Prohibit, true, WhitespaceHandling.Significant);
    }
}
