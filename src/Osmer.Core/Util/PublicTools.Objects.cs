/*
 * Shows, hides, destroys and recentres entities, and sends loading progress as a message. The
 * methods act at once on what they are given and keep nothing between calls. fitModel measures and
 * moves in the root's own space, so resetting the root afterwards doesn't undo the centring.
 */
using System.Globalization;
using System.Numerics;

namespace Osmer.Core.Util;

public static partial class PublicTools
{
    /// <summary>Shows the first and hides the second, or the other way round.</summary>
    [Offered]
    public static void ShowOneObject(Entity first, Entity second, bool showsFirst) => ShowOneObject([first], [second], showsFirst);

    [Offered]
    public static void ShowOneObject(IEnumerable<Entity> first, IEnumerable<Entity> second, bool showsFirst)
    {
        foreach (var entity in first) entity.SetActive(showsFirst);
        foreach (var entity in second) entity.SetActive(!showsFirst);
    }

    [Offered]
    public static void DestroyChildObject(Transform parent) => parent.Entity.Children.ToList().ForEach(child => child.Destroy());

    /// <summary>
    /// The first child stays; ToList copies the rest before the first of them is destroyed.
    /// </summary>
    [Offered]
    public static void DestroyChildObjectButOne(Transform parent) => parent.Entity.Children.Skip(1).ToList().ForEach(child => child.Destroy());

    /// <summary>Moves what hangs below the root so that the middle of its drawings lies at the root.</summary>
    [Offered]
    public static void fitModel(Transform root, bool resetsScale, bool resetsPosition, bool keepsRotation, bool turnsHalf)
    {
        List<Vector3> centres = [.. root.Entity.GetAllInChildren<MeshDrawing>().Select(drawing => root.ToLocal(drawing.WorldBounds.Centre))];
        // A plain average, whatever the drawings' sizes: centres at x 2 and 4 give 3, so the
        // children move by -3. Without drawings the divisor 1 avoids dividing by zero, and nothing
        // moves.
        var middle = centres.Aggregate(Vector3.Zero, Vector3.Add) / Math.Max(1, centres.Count);
        foreach (var child in root.Entity.Children) child.Transform.LocalPosition -= middle;
        if (resetsScale) root.LocalScale = Vector3.One;
        if (resetsPosition) root.Position = Vector3.Zero;
        // turnsHalf wins over keepsRotation.
        if (turnsHalf || !keepsRotation) root.Euler = new Vector3(0, turnsHalf ? 180 : 0, 0);
    }

    /// <summary>
    /// The culture is fixed, so 0.456 goes out as "0.46" everywhere; without an instance nothing is
    /// sent.
    /// </summary>
    [Offered]
    public static void SendLoadPressToRn(ReactMessage.FrameWorkMessage message, float fraction) =>
        VexaMessageManager.Instance?.SendMessageToRn(message, fraction.ToString("0.00", CultureInfo.InvariantCulture));
}
