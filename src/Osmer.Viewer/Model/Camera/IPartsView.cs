using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>A view whose parts can be found by a touch and brought to the middle.</summary>
public interface IPartsView
{
    /// <summary>The part under a point of the screen.</summary>
    Entity? FindClickModelByMousePosition(Vector3 position);

    bool IsBelongInModelView(string name);

    /// <summary>Whether the part is a cut piece.</summary>
    bool IsCutModel(string name);

    /// <summary>The part's centre among the models.</summary>
    Vector3 GetModelPosition(string name);

    /// <summary>Lets hands turn, zoom and move the body, or not.</summary>
    void SetModelOperator(bool isOpen);
}
