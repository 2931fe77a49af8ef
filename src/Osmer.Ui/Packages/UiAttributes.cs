/*
 * Turns the attributes written on a panel's elements into property values and calls on the objects
 * made for them. The static constructor fills one table through On, group by group. Apply then
 * looks a name up and runs the first setter whose type fits the object. The readers at the end
 * parse the text, and a mistake ends in a UiFormatException that quotes it. The order matters
 * twice: in the table, and among the attributes of an element, since some build on others.
 */
using System.Globalization;
using System.Numerics;

namespace Osmer.Ui;

/// <summary>What can be written on the elements of a panel, and what it sets.</summary>
internal static class UiAttributes
{
    /// <summary>
    /// One name can have several setters, one for each kind of object, kept in the order they were
    /// added. "corner" for instance has one for components, one for images and one for shapes.
    /// </summary>
    private static readonly Dictionary<string, List<(Type Kind, Action<UiObject, string, UiReader> Set)>> Known = [];

    static UiAttributes()
    {
        // The general names go in first. Their setters for UiObject fit every element, so a setter
        // added later under one of these names would never be reached.
        ForObjects();
        ForComponents();
        ForControls();
        ForTexts();
        ForPictures();
    }

    /// <summary>
    /// Runs one setter at most. For "value" on a slider it passes over the entry for UiButton, if
    /// the slider is none, and stops at the one for UiSlider. A name that is unknown and a name
    /// that belongs to other kinds end in the same exception, with the object's class in its
    /// message.
    /// </summary>
    public static void Apply(UiObject target, string name, string value, UiReader reader)
    {
        if (Known.TryGetValue(name, out var setters))
        {
            foreach (var (kind, set) in setters)
            {
                // Derived classes fit too, so a setter for a base class must be added after those
                // for the classes derived from it.
                if (!kind.IsInstanceOfType(target)) continue;
                set(target, value, reader);
                return;
            }
        }

        throw new UiFormatException($"'{name}' can't be written on this element ({target.GetType().Name}).");
    }

    /// <summary>
    /// The invariant culture makes "0.5" mean the same on every computer. Thousands separators are
    /// not allowed, so "1,000" is refused here, while Numbers reads it as 1 and 0.
    /// </summary>
    public static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new UiFormatException($"'{text}' is no number.");

    /// <summary>
    /// Spaces and commas both part the numbers and may be mixed: "4, 8" gives 4 and 8. Empty text
    /// gives an empty array, not an exception, so how many numbers are enough is for the caller to
    /// decide.
    /// </summary>
    public static float[] Numbers(string text) => [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    private static void ForObjects()
    {
        On<UiObject>("name", (node, value, _) => node.Name = value);
        On<UiObject>("tag", (node, value, _) => node.Tag = value);
        On<UiObject>("tip", (node, value, _) => node.Tip = value);
        // One text tells what a tool does: beside its button, and on a page of help.
        On<UiText>("help", (node, value, _) => node.Text = value);
        // Has to stay below the setter for UiText. It fits texts as well, and placed first it
        // would give them a tip in place of their words.
        On<UiObject>("help", (node, value, _) => node.Tip = value);
        On<UiObject>("components", (node, value, _) => node.Components = value);
        On<UiObject>("x", (node, value, _) => node.Across = node.Across.WithStart(Number(value)));
        On<UiObject>("y", (node, value, _) => node.Down = node.Down.WithStart(Number(value)));
        // Sets the same start as "x", just as "top" does for "y"; where both are written, the
        // later one counts.
        On<UiObject>("left", (node, value, _) => node.Across = node.Across.WithStart(Number(value)));
        On<UiObject>("right", (node, value, _) => node.Across = node.Across.WithEnd(Number(value)));
        On<UiObject>("top", (node, value, _) => node.Down = node.Down.WithStart(Number(value)));
        On<UiObject>("bottom", (node, value, _) => node.Down = node.Down.WithEnd(Number(value)));
        On<UiObject>("centre", (node, value, _) => node.Across = node.Across.WithMiddle(Number(value)));
        On<UiObject>("middle", (node, value, _) => node.Down = node.Down.WithMiddle(Number(value)));
        // Width and height go through WithLength because they alone may also be "auto".
        On<UiObject>("w", (node, value, _) => node.Across = WithLength(node.Across, value));
        On<UiObject>("h", (node, value, _) => node.Down = WithLength(node.Down, value));
        On<UiObject>("wide", (node, value, _) => node.WideWidth = Number(value));
        // Changes one axis and keeps the other, so "minw" and "minh" can be written in either
        // order, or one without the other. The greatest sizes below work the same way.
        On<UiObject>("minw", (node, value, _) => node.LeastSize = node.LeastSize with { X = Number(value) });
        On<UiObject>("minh", (node, value, _) => node.LeastSize = node.LeastSize with { Y = Number(value) });
        On<UiObject>("maxw", (node, value, _) => node.MostSize = node.MostSize with { X = Number(value) });
        On<UiObject>("maxh", (node, value, _) => node.MostSize = node.MostSize with { Y = Number(value) });
        On<UiObject>("grow", (node, value, _) => node.Grow = Number(value));
        On<UiObject>("free", (node, value, _) => node.IsFree = YesNo(value));
        On<UiObject>("self", (node, value, _) => node.AlignSelf = Word<Align>(value));
        On<UiObject>("visible", (node, value, _) => node.Visible = YesNo(value));
        On<UiObject>("touch", (node, value, _) => node.Touchable = YesNo(value));
        On<UiObject>("enabled", (node, value, _) => node.Enabled = YesNo(value));
        On<UiObject>("blocks", (node, value, _) => node.Blocks = YesNo(value));
        On<UiObject>("keptclear", (node, value, _) => node.IsKeptClear = YesNo(value));
        On<UiObject>("underlies", (node, value, _) => node.Underlies = YesNo(value));
        // "all" is stored as null, which keeps it apart from every number.
        On<UiObject>("leaves", (node, value, _) => node.Leaves = value == "all" ? null : Number(value));
        On<UiObject>("alpha", (node, value, _) => node.Alpha = Number(value));
        On<UiObject>("rotation", (node, value, _) => node.Rotation = Number(value));
        // One number serves both axes: "2" scales by 2 across and 2 down.
        On<UiObject>("scale", (node, value, _) => node.Scale = new Vector2(Number(value)));
        // Takes the first and the last number, so "0.5" gives (0.5, 0.5) and "0 1" gives (0, 1).
        On<UiObject>("pivot", (node, value, _) => node.Pivot = new Vector2(Numbers(value)[0], Numbers(value)[^1]));
        On<UiObject>("motion", (node, value, _) => node.Way = ReadWay(value));
        // Sets nothing on the object itself but enters it with the followers of the reader's
        // interface. "avoid" is the only word taken, so that a slip of the pen is reported and not
        // passed over.
        On<UiObject>("sheet", (node, value, reader) =>
        {
            if (value != "avoid") throw new UiFormatException($"'{value}' is not avoid.");
            reader.Ui.Followers.KeepClear(node);
        });
        // Works like "sheet", with its own word and its own call to the followers.
        On<UiObject>("near", (node, value, reader) =>
        {
            if (value != "free") throw new UiFormatException($"'{value}' is not free.");
            reader.Ui.Followers.KeepFree(node);
        });
        // The cast cuts off the fraction, so "2.9" becomes 2. The other whole numbers, such as
        // "columns" and "lines", are read the same way.
        On<UiObject>("order", (node, value, _) => node.SortingOrder = (int)Number(value));
    }

    private static void ForComponents()
    {
        On<UiComponent>("flow", (node, value, _) => node.Flow = Word<Flow>(value));
        On<UiComponent>("gap", (node, value, _) => node.Gap = Number(value));
        On<UiComponent>("pad", (node, value, _) => node.Padding = ReadSides(value));
        On<UiComponent>("align", (node, value, _) => node.Align = Word<Align>(value));
        On<UiComponent>("justify", (node, value, _) => node.Justify = Word<Align>(value));
        On<UiComponent>("columns", (node, value, _) => node.Columns = (int)Number(value));
        // Colours are parsed against the reader's theme, so these setters need the reader where
        // most others ignore it.
        On<UiComponent>("fill", (node, value, reader) => node.Fill = UiColour.Parse(value, reader.Theme));
        On<UiComponent>("fillto", (node, value, reader) => node.FillTo = UiColour.Parse(value, reader.Theme));
        On<UiComponent>("edge", (node, value, reader) => node.Edge = UiColour.Parse(value, reader.Theme));
        On<UiComponent>("edgew", (node, value, _) => node.EdgeWidth = Number(value));
        On<UiComponent>("corner", (node, value, _) => node.Corners = ReadCorners(value));
        On<UiComponent>("shadow", (node, value, _) => node.HasShadow = YesNo(value));
        On<UiComponent>("clip", (node, value, _) => node.Clips = YesNo(value));
        // "across" passes true and false, "down" false and true, "both" true twice. This has to be
        // applied before "fade", "bar", "keepend" and "paged", which change the scroller and fail
        // while there is none.
        On<UiComponent>("scroll", (node, value, _) => node.MakeScrollable(value is "across" or "both", value is "down" or "both"));
        On<UiComponent>("fade", (node, value, _) => Scrolling(node).Fade = Number(value));
        On<UiComponent>("bar", (node, value, _) => Scrolling(node).HasBar = YesNo(value));
        On<UiComponent>("keepend", (node, value, _) => Scrolling(node).KeepsEnd = YesNo(value));
        On<UiComponent>("modal", (node, value, _) => node.IsModal = YesNo(value));
        // Only stores the click. The name is handed on when Escape is carried out, so it may
        // belong to an element that has not been read yet.
        On<UiComponent>("escape", (node, value, _) => node.Escape = () => UiLayers.Click(node, value));
        On<UiComponent>("paged", (node, value, _) => Scrolling(node).IsPaged = YesNo(value));
    }

    private static void ForControls()
    {
        On<UiButton>("title", (node, value, _) => node.Title = value);
        On<UiButton>("icon", (node, value, _) => node.Icon = value);
        On<UiButton>("selectedtitle", (node, value, _) => node.SelectedTitle = value);
        On<UiButton>("selectedicon", (node, value, _) => node.SelectedIcon = value);
        On<UiButton>("kind", (node, value, _) => node.Kind = Word<ButtonKind>(value));
        On<UiButton>("repeats", (node, value, _) => node.Repeats = YesNo(value));
        On<UiButton>("mode", (node, value, _) => node.IsMode = YesNo(value));
        On<UiButton>("selected", (node, value, _) => node.Selected = YesNo(value));
        On<UiButton>("boldwhenselected", (node, value, _) => node.BoldWhenSelected = YesNo(value));
        // On a button the value goes to its ring. Sliders, progress bars and rings have their own
        // entries for the same name below.
        On<UiButton>("value", (node, value, _) => node.RingValue = Number(value));
        On<UiInput>("text", (node, value, _) => node.Text = value);
        On<UiInput>("prompt", (node, value, _) => node.Prompt = value);
        On<UiInput>("multiline", (node, value, _) => node.IsMultiline = YesNo(value));
        On<UiInput>("password", (node, value, _) => node.IsPassword = YesNo(value));
        On<UiInput>("length", (node, value, _) => node.MostLetters = (int)Number(value));
        On<UiInput>("type", (node, value, _) => node.Type = value);
        On<UiInput>("wrong", (node, value, _) => node.IsWrong = YesNo(value));
        On<UiSlider>("value", (node, value, _) => node.Value = Number(value));
        On<UiSlider>("least", (node, value, _) => node.Least = Number(value));
        On<UiSlider>("most", (node, value, _) => node.Most = Number(value));
        On<UiSlider>("step", (node, value, _) => node.Step = Number(value));
        On<UiProgress>("value", (node, value, _) => node.Value = Number(value));
        On<UiProgress>("most", (node, value, _) => node.Most = Number(value));
        On<UiProgress>("parts", (node, value, _) => node.Parts = (int)Number(value));
        On<UiRing>("value", (node, value, _) => node.Value = Number(value));
        On<UiTree>("indent", (node, value, _) => node.Indent = Number(value));
        // The value is not looked at; it is enough that the attribute is there.
        On<UiList>("virtual", (node, value, _) => node.MakeVirtual());
        On<UiList>("select", (node, value, _) => node.Selection = Word<SelectionKind>(value));
        // The address is completed while reading, because only the reader can tell what a short
        // one refers to.
        On<UiList>("item", (node, value, reader) => node.ItemAddress = reader.FullAddress(value));
    }

    private static void ForTexts()
    {
        // XML turns a real line break inside an attribute into a space. A backslash followed by n
        // is therefore written for it and changed into a line break here.
        On<UiText>("text", (node, value, _) => node.Text = value.Replace("\\n", "\n"));
        // Looks the type up in the theme first and stores the name of what was found, not the text
        // as written.
        On<UiText>("type", (node, value, reader) => node.Type = reader.Theme.Type(value).Name);
        // Goes through KeepStateColours, as the colour of images and the fill of shapes do,
        // whereas "halo" and the fill of components are plain assignments.
        On<UiText>("colour", (node, value, reader) => node.KeepStateColours(UiColour.Parse(value, reader.Theme)));
        On<UiText>("halo", (node, value, reader) => node.Halo = UiColour.Parse(value, reader.Theme));
        On<UiText>("size", (node, value, _) => node.FontSize = Number(value));
        On<UiText>("reading", (node, value, _) => node.IsForReading = YesNo(value));
        On<UiText>("bold", (node, value, _) => node.Bold = YesNo(value));
        On<UiText>("serif", (node, value, _) => node.Serif = YesNo(value));
        On<UiText>("markup", (node, value, _) => node.Markup = YesNo(value));
        On<UiText>("wrap", (node, value, _) => node.Wraps = YesNo(value));
        On<UiText>("lines", (node, value, _) => node.MaxLines = (int)Number(value));
        On<UiText>("steps", (node, value, _) => node.Steps = Numbers(value));
        On<UiText>("align", (node, value, _) => node.Align = Word<TextAlign>(value));
        On<UiText>("valign", (node, value, _) => node.LineAlign = Word<TextAlign>(value));
    }

    private static void ForPictures()
    {
        // The text is passed on as written, without the reader's FullAddress that "item" of a list
        // goes through.
        On<UiLoader>("src", (node, value, reader) => node.Url = value);
        On<UiImage>("colour", (node, value, reader) => node.KeepStateColours(UiColour.Parse(value, reader.Theme)));
        On<UiImage>("fit", (node, value, _) => node.Fit = Word<PictureFit>(value));
        On<UiImage>("part", (node, value, _) => node.FillKind = Word<FillKind>(value));
        On<UiImage>("amount", (node, value, _) => node.FillAmount = Number(value));
        On<UiImage>("corner", (node, value, _) => node.Corners = ReadCorners(value));
        On<UiShape>("fill", (node, value, reader) => node.KeepStateColours(UiColour.Parse(value, reader.Theme)));
        On<UiShape>("edge", (node, value, reader) => node.Edge = UiColour.Parse(value, reader.Theme));
        On<UiShape>("edgew", (node, value, _) => node.EdgeWidth = Number(value));
        On<UiShape>("corner", (node, value, _) => node.Corners = ReadCorners(value));
    }

    /// <summary>
    /// Adds to the end of the name's list, so the order of these calls decides which setter wins.
    /// The wrapper lets setters for different types share one list; its cast holds because Apply
    /// has tested the type before.
    /// </summary>
    private static void On<T>(string name, Action<T, string, UiReader> set) where T : UiObject
    {
        if (!Known.TryGetValue(name, out var setters)) Known[name] = setters = [];
        setters.Add((typeof(T), (target, value, reader) => set((T)target, value, reader)));
    }

    /// <summary>
    /// NaN is the mark for "auto", so code that reads Length must test with float.IsNaN: comparing
    /// NaN with == is false even against itself. The rest of the place is kept.
    /// </summary>
    private static Place WithLength(in Place place, string value) =>
        place with { Length = value == "auto" ? float.NaN : Number(value) };

    /// <summary>
    /// The scroller has to exist already, so the order in which attributes are applied counts; the
    /// message tells the writer of the panel how to mend it.
    /// </summary>
    private static Scroller Scrolling(UiComponent node) => node.Scroller ?? throw new UiFormatException("Write scroll=\"down\" before it.");

    /// <summary>
    /// The words are matched exactly, in small letters. "fade" gives a zero vector, which has no
    /// direction.
    /// </summary>
    private static Vector2 ReadWay(string value) => value switch
    {
        "left" => UiMotion.FromLeft,
        "right" => UiMotion.FromRight,
        "below" => UiMotion.FromBelow,
        "fade" => Vector2.Zero,
        _ => throw new UiFormatException($"'{value}' is none of left, right, below, fade."),
    };

    /// <summary>
    /// Takes three spellings for each answer, in small letters only: "True" is refused.
    /// </summary>
    private static bool YesNo(string value) => value switch
    {
        "true" or "yes" or "1" => true,
        "false" or "no" or "0" => false,
        _ => throw new UiFormatException($"'{value}' is neither true nor false."),
    };

    /// <summary>
    /// Capitals don't matter, so "centre" finds Align.Centre. Enum.TryParse would also take a
    /// number such as "3", which the test of the first character refuses. Empty text fails in
    /// TryParse already, so value[0] is never read from it.
    /// </summary>
    private static T Word<T>(string value) where T : struct, Enum => Enum.TryParse<T>(value, true, out var found) && !char.IsDigit(value[0])
        ? found
        : throw new UiFormatException($"'{value}' is none of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}.");

    /// <summary>One number for all sides, two for across and down, four for left, top, right, bottom.</summary>
    private static Sides ReadSides(string value) => Numbers(value) switch
    {
        [var all] => new Sides(all),
        [var across, var down] => new Sides(across, down, across, down),
        [var left, var top, var right, var bottom] => new Sides(left, top, right, bottom),
        _ => throw new UiFormatException($"'{value}' must have one, two or four numbers."),
    };

    /// <summary>
    /// Four numbers run clockwise from the top left. Two are refused, unlike with ReadSides,
    /// because they would not say which corners they mean.
    /// </summary>
    private static Corners ReadCorners(string value) => Numbers(value) switch
    {
        [var all] => new Corners(all),
        [var topLeft, var topRight, var bottomRight, var bottomLeft] => new Corners(topLeft, topRight, bottomRight, bottomLeft),
        _ => throw new UiFormatException($"'{value}' must have one or four numbers."),
    };
}
