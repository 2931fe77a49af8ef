using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>A function that lets hands pull parts aside, and knows which have left their place.</summary>
public interface IPulledParts
{
    IEnumerable<Model> Pulled { get; }

    /// <summary>Grows whenever a hand, undo or redo has moved parts.</summary>
    int MoveCount { get; }

    /// <summary>Where a part stood before it was pulled.</summary>
    Vector3 HomeOf(Model part);

    /// <summary>Notes where these parts are at home, as they are about to be put elsewhere.</summary>
    void NoteHomes(IEnumerable<Model> parts);

    void PutAllBack();
}
