using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>A view whose parts can be pulled aside, with a scene or without.</summary>
internal interface IPulledBody
{
    /// <summary>The part and those that move with it.</summary>
    List<Model> GroupOf(Model part);

    Entity? FindTapped(Vector3 position);

    /// <summary>Marks the part that is held, or none.</summary>
    void Light(Model? part);

    /// <summary>The drag that holds a part must not turn the body too.</summary>
    void LetTurn(bool mayTurn);

    /// <summary>Makes a move a step for undo.</summary>
    void SaveBackEvent(Model part, Vector3 last, Vector3 next);
}
