namespace Osmer.Viewer.Ui;

/// <summary>One row of a <see cref="BaseList{T, U}"/>, which shows one record. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public abstract class BaseListItem<T> : Component
{
    public T Info { get; private set; } = default!;

    /// <summary>Its place when it was added; it stays when others are removed.</summary>
    public int index { get; set; } = -1;

    /// <summary>To be called after the row has changed its size.</summary>
    public Action? UpdateLayoutAction { get; set; }

    public virtual void Init(T info)
    {
        RemoveEvent();
        Info = info;
        RefreshUI();
    }

    public virtual void UpdateUI() => RefreshUI();

    public abstract void RefreshUI();

    public virtual void AddEvent()
    {
    }

    public virtual void RemoveEvent()
    {
    }
}
