namespace Osmer.Engine;

/// <summary>A piece of behaviour that lives on an entity; its hooks are called synchronously.</summary>
public abstract class Component
{
    private bool enabled = true;
    private bool created;
    private bool running;

    public Entity Entity { get; private set; } = null!;

    public World World => Entity.World;

    public Transform Transform => Entity.Transform;

    public bool IsDestroyed { get; private set; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Refresh();
        }
    }

    public bool IsActiveAndEnabled => running;

    internal bool FirstFrameDone { get; set; }

    /// <summary>Once, when the component first lives on an active entity.</summary>
    protected virtual void OnCreated()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    /// <summary>Once, before the first <see cref="OnUpdate"/>.</summary>
    protected virtual void OnFirstFrame()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnLateUpdate()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    protected virtual void OnDestroyed()
    {
    }

    /// <summary>Takes over what a clone needs from its template; called before any other hook.</summary>
    protected virtual void CopyFrom(Component source)
    {
    }

    /// <summary>Starts a step routine that ends with this component.</summary>
    public Routine StartRoutine(IEnumerator<Step?> steps) => World.Routines.Start(this, steps);

    public void StopRoutines() => World.Routines.StopAll(this);

    internal void Attach(Entity entity, Component? template)
    {
        Entity = entity;
        if (template is null) return;
        enabled = template.enabled;
        CopyFrom(template);
    }

    internal void CallFirstFrame() => OnFirstFrame();

    internal void CallUpdate() => OnUpdate();

    internal void CallLateUpdate() => OnLateUpdate();

    /// <summary>Brings the hooks in line with the switches of the component and its entity.</summary>
    internal void Refresh()
    {
        if (IsDestroyed || Entity is null) return;
        var active = Entity.ActiveInHierarchy;
        if (active && !created)
        {
            created = true;
            World.Guard(this, "created", OnCreated);
        }

        var shouldRun = active && enabled && !IsDestroyed;
        if (shouldRun == running) return;
        running = shouldRun;
        if (shouldRun)
        {
            World.Components.Add(this);
            World.Guard(this, "enabled", OnEnabled);
        }
        else
        {
            World.Components.Remove(this);
            World.Guard(this, "disabled", OnDisabled);
        }
    }

    internal void End()
    {
        if (IsDestroyed) return;
        if (running)
        {
            running = false;
            World.Components.Remove(this);
            World.Guard(this, "disabled", OnDisabled);
        }

        IsDestroyed = true;
        World.Routines.StopAll(this);
        if (created) World.Guard(this, "destroyed", OnDestroyed);
    }
}
