/*
 * Binds the body's parts to its skeleton, checks the muscles' roles, then writes exercises, rig,
 * clips and joint markers into one folder. The exercises run first and alone; the other jobs are
 * only listed, and start when they are run side by side at the end. Their paths join into the
 * result.
 */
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
        var pelvic = new PelvicFiles(animations.Body, rigged, parts);
        // This stands before the writing below, so one muscle in a wrong role ends the run before
        // the long job starts.
        if (MuscleRoles.FindFaults(animations, rigged, pelvic.Parts) is { Count: > 0 } faults) throw new ContentException(faults);
        // By far the longest job: it uses all cores, as long as no other keeps them.
        var exercises = new ExerciseFiles(animations.Body, rigged, cache).Write(animations.Exercises, PathOf);
        IEnumerable<Func<IEnumerable<string>>> jobs =
        [
            () => pelvic.Write(animations.PelvicExercises, PathOf),
            Job(RigFile.Set, path => new RigFile(skeleton, rigged).Write(path)),
            .. animations.Analyses.Select(analysis => Job(analysis.ClipSet, path => ClipFile.Write(path, analysis.Clip, skeleton, rigged))),
            .. animations.Movements.Select(movement => Job(movement.ClipSet, path => ClipFile.Write(path, movement.Clip, skeleton, Moved(movement)))),
            Job(JointView.MarkerSet, path => GlbWriter.Write(path, animations.JointViews.ConvertAll(joint => joint.BuildMarker()))),
        ];
        return [.. exercises, .. SideBySide.Select(jobs, job => job()).SelectMany(files => files)];

        IEnumerable<RiggedPart> Moved(Animation movement)
        {
            var shown = movement.Roles.SelectMany(role => role).ToHashSet();
            // Parts outside the muscle set stay in each movement's file; a muscle stays only if
            // one of the movement's roles names it.
            return rigged.Where(part => part.Built.Set != MovingBody.MuscleSet || shown.Contains(part.Built.Name));
        }

        // Calling this writes nothing yet: the function it returns does, and gives its one path as
        // a list to match the pelvic job.
        Func<IEnumerable<string>> Job(string set, Action<string> write) => () =>
        {
            write(PathOf(set));
            return [PathOf(set)];
        };

        string PathOf(string set) => Path.Combine(folder, set + ".glb");
    }
}
