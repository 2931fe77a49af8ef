namespace Osmer.Core;

/// <summary>The first step of the start: timer service and system manager on the root object.</summary>
public sealed class LaunchHandler
{
    /// <summary>The next step.</summary>
    public event Action? OnInvokeComplete;

    public bool isComplete { get; private set; }

    /// <summary>Runs the whole chain the first time; every time it ends with closing the modules that aren't permanent.</summary>
    public void Invoke(Entity root)
    {
        if (!isComplete)
        {
            isComplete = true;
            SystemManager.OnInitComplete += OnComplete;
            Tick.Initialize(root);
            SystemManager.Initialize(root);
        }

        ViewerContext.Current.Neighbours.Ui.Clear();
    }

    private void OnComplete()
    {
        SystemManager.OnInitComplete -= OnComplete;
        OnInvokeComplete?.Invoke();
    }
}
