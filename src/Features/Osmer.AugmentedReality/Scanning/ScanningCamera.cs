namespace Osmer.AugmentedReality;

/// <summary>Films the room until it sees a card, and tells that card's target. Scanning lasts while its entity is active.</summary>
public sealed class ScanningCamera : Component
{
    /// <summary>The target of the one card that a scan takes.</summary>
    private Entity? found;

    public UserInfo UserInfo => field ??= Entity.AddComponent<UserInfo>();

    public void Start()
    {
        Entity.SetActive(true);
        if (!RoomCamera.Current.RunsFor(this)) RoomCamera.Current.Start(this, UserInfo.ARBackClick);
        UserInfo.Show(UserInfo.difault_text);
    }

    /// <summary>Shows the prompts while the camera rests.</summary>
    public void ShowWithoutCapture()
    {
        RoomCamera.Current.Stop(this);
        Entity.SetActive(true);
        UserInfo.Show(UserInfo.difault_text);
    }

    /// <summary>False when it wasn't scanning.</summary>
    public bool Stop()
    {
        var wasActive = Entity.ActiveSelf;
        Entity.SetActive(false);
        return wasActive;
    }

    protected override void OnEnabled() => RoomCamera.Current.HidesBodies = true;

    protected override void OnUpdate()
    {
        if (found is not null || !RoomCamera.Current.RunsFor(this) || RoomCamera.Current.Seen?.Card is not { } card) return;
        found = new Entity(World, card);
        var target = found.AddComponent<ImageTargetBehaviour>();
        target.OnFind(new TargetEvent(TargetEvent.Found, target));
    }

    protected override void OnDisabled()
    {
        // With the target goes what it still waits for.
        found?.DestroyNow();
        found = null;
        if (ViewerContext.Current.SceneSingleton<RoomCamera>() is not { } camera) return;
        camera.HidesBodies = false;
        camera.Stop(this);
    }
}
