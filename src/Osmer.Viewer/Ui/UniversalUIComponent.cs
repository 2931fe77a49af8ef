namespace Osmer.Viewer.Ui;

/// <summary>One handle for whatever a function puts on the screen, a component or a panel.</summary>
public abstract class UniversalUIComponent
{
    /// <summary>True for a component, false for a panel.</summary>
    public abstract bool IsZUIK { get; }

    /// <summary>Wanted on the screen, whether or not another one covers it.</summary>
    public abstract bool Active { get; }

    public abstract bool visible { get; set; }

    public abstract void Enable();

    public abstract void Show(object? data);

    public abstract void Hide();

    public abstract void ChangeColor();

    public abstract void Dispose();
}
