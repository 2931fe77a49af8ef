namespace Osmer.Ui;

public abstract partial class UiObject
{
    private UiColour? stateColours;

    /// <summary>The colour that a colour tag stands for; none on objects that have no colour of their own.</summary>
    internal virtual UiColour? MainColour
    {
        get => null;
        set
        {
        }
    }

    /// <summary>The interface's layout has changed, or the object came to another interface.</summary>
    internal virtual void OnUiChanged()
    {
    }

    /// <summary>
    /// Goes back to the colours that the object was made with. The program may colour the parts of a button by hand;
    /// that holds until the button's state changes.
    /// </summary>
    internal void RestoreStateColours()
    {
        if (stateColours is { } colours) MainColour = colours;
        if (this is not UiComponent component) return;
        foreach (var child in component.Children)
            if (child.OwnState is null) child.RestoreStateColours();
    }

    /// <summary>Remembers colours that change with the state of a control.</summary>
    internal void KeepStateColours(UiColour colours)
    {
        MainColour = colours;
        if (colours.HasStates) stateColours = colours;
    }

    /// <summary>Reads "T1:number" and "T2:normal-selected-disabled".</summary>
    private void TakeColourFromTag()
    {
        var parts = tag.Split(':');
        if (parts.Length != 2 || parts[0] is not ("T1" or "T2")) return;
        var numbers = parts[1].Split('-').Select(text => int.TryParse(text, out var number) ? number : 0).ToArray();
        var first = numbers[0];
        KeepStateColours(parts[0] == "T1"
            ? UiColour.Role(first)
            : UiColour.States(first, numbers.ElementAtOrDefault(1), numbers.Length > 2 ? numbers[2] : first));
    }
}
