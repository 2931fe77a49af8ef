using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The name and code of one acupoint, set once, and where they stand now.</summary>
internal sealed class Plate(string name, string code, float size)
{
    public const float UsualHeight = 46, Margin = 12;

    private const float NameSize = 29, CodeSize = 26, Gap = 10;

    public Caption Name { get; } = new(name, NameSize * size, serif: true, bold: true);

    public Caption Code { get; } = new(code, CodeSize * size);

    public float Height => UsualHeight * size;

    public float CodeStart => Margin + Name.Width + Gap;

    public float Width => CodeStart + Code.Width + Margin;

    /// <summary>The sphere that its leader goes to.</summary>
    public SeenSphere Target { get; set; } = null!;

    /// <summary>The middle of the edge at which the leader begins.</summary>
    public Vector2 Root { get; set; }

    public bool IsAtRight { get; set; }

    public Rect Box => new(IsAtRight ? Root.X : Root.X - Width, Root.Y - Height / 2, Width, Height);
}
