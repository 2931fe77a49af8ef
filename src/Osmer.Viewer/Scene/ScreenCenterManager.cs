namespace Osmer.Viewer.Scene;

/// <summary>Knows which function has the centre of the screen, and sends it away when another one takes it.</summary>
public sealed class ScreenCenterManager
{
    private BaseFunction? center;

    public bool IsOccupy() => center is not null;

    public void Occupy(BaseFunction fun)
    {
        ClearScreenAndFree();
        center = fun;
    }

    /// <summary>Gives the centre up without being told to.</summary>
    public void Free(BaseFunction fun)
    {
        if (ReferenceEquals(center, fun)) center = null;
    }

    public void ClearScreenAndFree()
    {
        var holder = center;
        center = null;
        holder?.FreeScreenCenterBySystem();
    }
}
