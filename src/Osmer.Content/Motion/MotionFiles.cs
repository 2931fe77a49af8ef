using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Writes the rig, and a file for each clip.</summary>
public static class MotionFiles
{
    /// <summary>Gives back the written files.</summary>
    public static List<string> Write(string folder, Animations animations, IReadOnlyList<BuiltPart> parts, string cache)
    {
        var skeleton = animations.Body.Skeleton;
        var rigged = new Rigger(animations.Body, parts, cache).BindAll();
        new RigFile(skeleton, rigged).Write(PathOf(RigFile.Set));
        foreach (var movement in animations.Movements)
        {
            var shown = movement.Roles.SelectMany(role => role).ToHashSet();
            ClipFile.Write(PathOf(movement.ClipSet), movement.Clip, skeleton, rigged.Where(part => part.Built.Set != MovingBody.MuscleSet || shown.Contains(part.Built.Name)));
        }

        foreach (var analysis in animations.Analyses) ClipFile.Write(PathOf(analysis.ClipSet), analysis.Clip, skeleton, rigged);
        GlbWriter.Write(PathOf(JointView.MarkerSet), animations.JointViews.ConvertAll(joint => joint.BuildMarker()));
        var exercises = new ExerciseFiles(animations.Body, rigged, cache).Write(animations.Exercises, PathOf);
        var pelvic = new PelvicFiles(animations.Body, rigged, parts).Write(animations.PelvicExercises, PathOf);
        return [.. animations.Movements.Concat(animations.Analyses).Select(animation => PathOf(animation.ClipSet)), PathOf(RigFile.Set), PathOf(JointView.MarkerSet), .. exercises, .. pelvic];

        string PathOf(string set) => Path.Combine(folder, set + ".glb");
    }
}
