namespace Osmer.Content.Motion;

/// <summary>Checks that muscles do in a movement what is said of them: movers shorten on the way, antagonists are stretched.</summary>
public static class MuscleRoles
{
    /// <summary>Who changes by fewer per cent doesn't take part.</summary>
    private const float Least = 1;

    /// <summary>It narrows an opening around what fills that, and grows no shorter to be seen.</summary>
    private const string Ring = "anal_sphincter";

    /// <summary>A mover may grow longer again towards the end of a wide movement, so the whole way counts.</summary>
    private const int Moments = 4;

    /// <param name="animations">The movements.</param>
    /// <param name="rigged">The parts that they move.</param>
    /// <param name="pelvic">What moves in an exercise for the pelvic floor.</param>
    /// <returns>A sentence for each muscle that plays another role.</returns>
    public static List<string> FindFaults(Animations animations, IReadOnlyList<RiggedPart> rigged, Func<PelvicExercise, IReadOnlyList<RiggedPart>> pelvic)
    {
        var rest = new Pose(animations.Body.Skeleton);
        var rings = animations.Body.NamesOf(Ring, null);
        // The second role are synergists: these may only steady a bone.
        IEnumerable<Func<IEnumerable<string>>> checks =
        [
            .. animations.Movements.Select(movement => Check(movement, shortening: movement.Roles[0], lengthening: movement.Roles[2], () => rigged)),
            .. animations.PelvicExercises.Select(exercise => Check(exercise.Animation, shortening: [.. exercise.Animation.Roles[1].Except(rings)], lengthening: exercise.Animation.Roles[0], () => pelvic(exercise))),
        ];
        return [.. SideBySide.Select(checks, check => check().ToList()).SelectMany(faults => faults)];

        Func<IEnumerable<string>> Check(Animation animation, List<string> shortening, List<string> lengthening, Func<IReadOnlyList<RiggedPart>> moved) => () =>
        {
            var poses = Enumerable.Range(0, Moments + 1).Select(moment => animation.Clip.At(float.Lerp(animation.Start, animation.End, (float)moment / Moments))).ToList();
            var muscles = moved().Where(part => part.Built.Tissue == "muscle").ToLookup(part => part.Built.Name);
            return Faults(shortening, "shorten", -1).Concat(Faults(lengthening, "be stretched", 1));

            IEnumerable<string> Faults(List<string> names, string role, int way) =>
                from name in names
                from muscle in muscles[name]
                let length = new MuscleLength(muscle, rest)
                where length.IsKnown
                let first = length.In(poses[0])
                let most = poses.Max(pose => way * (length.In(pose) / first - 1) * 100)
                where most < Least
                select $"content/motion: {name} should {role} in {animation.Number}, \"{animation.Name.English}\", but changes by {most:0.0} % at most";
        };
    }
}
