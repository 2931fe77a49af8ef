using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>A colour by its role in the theme, one for each state of the control around it, or a colour of its own.</summary>
public readonly record struct UiColour
{
    private readonly short normal;
    private readonly short selected;
    private readonly short disabled;
    private readonly Colour own;

    private UiColour(short normal, short selected, short disabled, Colour own)
    {
        this.normal = normal;
        this.selected = selected;
        this.disabled = disabled;
        this.own = own;
    }

    /// <summary>Whether the colour changes with the state of the control.</summary>
    public bool HasStates => normal != selected || normal != disabled;

    public static UiColour Role(int number) => new((short)number, (short)number, (short)number, default);

    public static UiColour States(int normal, int selected, int disabled) => new((short)normal, (short)selected, (short)disabled, default);

    public static UiColour Own(Colour colour) => new(-1, -1, -1, colour);

    public static implicit operator UiColour(Colour colour) => Own(colour);

    /// <summary>Reads "accent", "icon/onAccent/end" (normal, selected, disabled), the same by numbers, a colour of the parts ("primeMover"), or "#RRGGBB".</summary>
    public static UiColour Parse(string text, UiTheme theme)
    {
        if (text.StartsWith('#')) return Own(Colour.FromHex(text));
        if (Design.PartColour(text) is { } onBody) return Own(onBody);
        var parts = text.Split('/', '-');
        var first = theme.RoleNumber(parts[0]);
        var second = parts.Length > 1 ? theme.RoleNumber(parts[1]) : first;
        return States(first, second, parts.Length > 2 ? theme.RoleNumber(parts[2]) : first);
    }

    public Colour In(UiTheme theme, ColourState state)
    {
        if (normal < 0) return own;
        return theme.Colour(state switch { ColourState.Selected => selected, ColourState.Disabled => disabled, _ => normal });
    }
}
