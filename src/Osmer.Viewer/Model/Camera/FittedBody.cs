using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>A body as it was last given to be shown, and how the picture is fitted to it.</summary>
/// <param name="body">What hands turn and scale.</param>
internal sealed class FittedBody(Transform body)
{
    /// <summary>Hands that turn a body about what was looked up move the middle of that no farther, in metres.</summary>
    private const float Still = 0.03f;

    public Transform Body => body;

    /// <summary>What holds the parts.</summary>
    public Transform Models { get; } = body.Entity.Children is [var first, ..] ? first.Transform : body;

    /// <summary>The pose for which the picture is fitted.</summary>
    public Matrix4x4 Pose { get; set; } = body.LocalToWorld;

    /// <summary>What somebody saw of it, and is to be seen again.</summary>
    public SeenRoom? Before { get; init => (field, Found) = (value, value?.FoundIn is null ? null : value); }

    /// <summary>The room in whose middle stand some of its parts that were looked up, or will at the end of its way; none once they have been moved from there.</summary>
    public SeenRoom? Found
    {
        get => Goal is not null || FoundAt.Any(point => (Body.ToWorld(point.Own) - point.World).AsVector2().Length() < Still) ? field : null;
        set;
    }

    /// <summary>The parts that were looked up; where a saved view shows them, those that are selected there.</summary>
    public IReadOnlyCollection<Entity>? FoundParts { get; set; }

    /// <summary>What another window and a saved view show of it too: nobody looks at what he has found once it is no longer selected.</summary>
    public SeenRoom? FoundToKeep => FoundParts is null || FoundParts.Any(part => !part.IsGone() && part.Get<Model>() is { isSeleted: true }) ? Found : null;

    /// <summary>Points of its own by which that is known, and where in the world they belong. Hands turn the body about one of them, and leave none when they push it.</summary>
    public IReadOnlyList<(Vector3 Own, Vector3 World)> FoundAt { get; set; } = [(Vector3.Zero, body.Position)];

    /// <summary>Places among its parts, all over what is drawn on and beside them.</summary>
    public Vector3[] Drawn { get; set; } = [];

    public BodyInPicture? Seen { get; set; }

    /// <summary>Another window shows what this one did, whatever was hidden since.</summary>
    public bool IsMeasured { get; set; }

    public Framing Fit { get; set; } = Framing.None;

    public FitState State { get; set; }

    /// <summary>The room for which it was fitted.</summary>
    public PictureRoom Room { get; set; }

    /// <summary>That for which it was fitted until it got this pose, in the same window.</summary>
    public PictureRoom? RoomBefore { get; set; }

    /// <summary>It has left its pose for a way that is to be seen from the beginning.</summary>
    public bool GoesItsWay { get; set; }

    /// <summary>How it will stand at the end of that way.</summary>
    public BodyStance? Goal { get; set; }

    /// <summary>Its window has changed while something moved it, so it is fitted where that ends.</summary>
    public bool IsOnItsWay { get; set; }

    /// <summary>It shows so little that where one part of it is kept in sight, all others are too, as long as no hand has moved it.</summary>
    public bool StaysWhole { get; init; }

    /// <summary>Its pose shows one place from nearby, and no room is to show more of it.</summary>
    public bool IsCloseLook { get; init; }

    /// <summary>The part that is kept in sight.</summary>
    public Entity? Kept { get; set; }

    /// <summary>How far it has moved to the left from names.</summary>
    public float FromNames { get; set; }

    public TextBeside Text => field ??= new(this);

    /// <summary>How it was shown last, unless something lay beside it for a while.</summary>
    public Framing? Shown { get; set; }

    public bool IsSettling => State is FitState.Settling or FitState.SettlingWithoutPanels;

    /// <summary>Panels that stood there at its first fit are away.</summary>
    public bool LacksPanels => State is FitState.FittedWithoutPanels or FitState.SettlingWithoutPanels;

    /// <summary>It moves by itself, and was measured over the whole way of its parts.</summary>
    public bool IsMoving => Seen is { IsWay: true };

    /// <summary>No hand has moved it since it was fitted.</summary>
    public bool IsAsPlaced => !IsMoving && Body.LocalToWorld == Pose;

    /// <summary>Hands have at most turned and moved it since.</summary>
    public bool HasItsSize => IsOnItsWay || MathF.Abs(Body.LocalToWorld.GetDeterminant() / Pose.GetDeterminant() - 1) < 0.001f;
}
