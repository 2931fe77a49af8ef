namespace Osmer.Viewer.Ui;

/// <summary>One handle for whatever a function puts on the screen, a component or a panel.</summary>
public abstract class UniversalUIComponent
{
    /// <summary>True for a component, false for a panel.</summary>
    public abstract bool IsZUIK { get; }

    public virtual UIGcomponentAgent? agent => null;

    public virtual UIPanelProxy? proxy => null;

    /// <summary>Wanted on the screen, whether or not another one covers it.</summary>
    public abstract bool Active { get; }

    public abstract bool visible { get; set; }

    public abstract void Enable();

    /// <summary>Changes what is seen and nothing else.</summary>
    public virtual void AcutalShow(bool visible) => this.visible = visible;

    public abstract void Show(object? data);

    public virtual void InitData(object? data)
    {
    }

    public abstract void Hide();

    public abstract void ChangeColor();

    public abstract void Dispose();
}
