using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The name and code of one acupoint, set once, and where they stand now.</summary>
internal sealed class Plate
{
    public const float UsualHeight = 46, Margin = 12;

    private const float NameSize = 29, CodeSize = 26, Gap = 10, SecondLine = 34, Bend = 36;

    /// <summary>A name that would make the plate wider than this takes two lines.</summary>
    public Plate(string name, string code, float size, float mostWidth)
    {
        Code = new(code, CodeSize * size);
        Name = Set(name);
        Height = UsualHeight * size;
        if (Width <= mostWidth || !name.Contains(' ')) return;
        Name = Enumerable.Range(0, name.Length).Where(index => name[index] == ' ').Select(index => Set($"{name[..index]}\n{name[(index + 1)..]}")).MinBy(lines => lines.Width)!;
        Height += SecondLine * size;

        Caption Set(string text) => new(text, NameSize * size, serif: true, bold: true, lines: 2);
    }

    public Caption Name { get; }

    public Caption Code { get; }

    public float Height { get; }

    public float CodeStart => Margin + Name.Width + Gap;

    public float Width => CodeStart + Code.Width + Margin;

    /// <summary>The sphere that its leader goes to.</summary>
    public SeenSphere Target { get; set; } = null!;

    /// <summary>The middle of the edge at which the leader begins.</summary>
    public Vector2 Root { get; set; }

    public bool IsAtRight { get; set; }

    /// <summary>From here the leader goes straight to the point.</summary>
    public Leader Leader => new(Root + BendOf(IsAtRight), Target.Place);

    public Rect Box => new(IsAtRight ? Root.X : Root.X - Width, Root.Y - Height / 2, Width, Height);

    /// <summary>How far the leader goes level before it turns to the point.</summary>
    public static Vector2 BendOf(bool isAtRight) => new(isAtRight ? -Bend : Bend, 0);
}
