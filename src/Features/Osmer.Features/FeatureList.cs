/*
 * Runs the entry of each feature in the order of the array, handing all of them the same Wiring
 * around the given neighbours. A new feature takes part once its PlugIn stands in the array.
 */
namespace Osmer.Features;

/// <summary>The list of features.</summary>
public static class FeatureList
{
    /// <summary>
    /// Authoring needs a second argument, hence the lambda; its TriedRooms is made when the entry
    /// runs.
    /// </summary>
    private static readonly Action<Wiring>[] Entries =
    [
        ViewerEntry.PlugIn,
        Web.WebEntry.PlugIn,
        Information.InformationEntry.PlugIn,
        Orientation.OrientationEntry.PlugIn,
        BodyTools.BodyToolsEntry.PlugIn,
        Marks.MarksEntry.PlugIn,
        Search.SearchEntry.PlugIn,
        Teaching.TeachingEntry.PlugIn,
        Painting.PaintingEntry.PlugIn,
        Challenge.ChallengeEntry.PlugIn,
        Courseware.CoursewareEntry.PlugIn,
        Acupuncture.AcupunctureEntry.PlugIn,
        Exams.ExamsEntry.PlugIn,
        Motion.MotionEntry.PlugIn,
        Special.SpecialEntry.PlugIn,
        AugmentedReality.AugmentedRealityEntry.PlugIn,
        wiring => Authoring.AuthoringEntry.PlugIn(wiring, new TriedRooms()),
    ];

    /// <summary>Lets each of them register what it brings; call it before the start.</summary>
    public static void PlugIn(Neighbours neighbours)
    {
        var wiring = new Wiring(neighbours);
        // An exception in one entry leaves those after it unregistered.
        foreach (var entry in Entries) entry(wiring);
    }
}
