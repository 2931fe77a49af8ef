/*
 * Turns one exercise into entries of the tables, all added through the shared AnimationRows. Add
 * chooses the box to frame and the states of the parts, then adds the view, a general record
 * without the angle, and a second record in the table of pelvic exercises that has it. An exercise
 * with a staged number also gets views, records and tree entries for the whole movement and its
 * stages. The names and numbers must match those that PelvicFiles and RigFile write into the model
 * files.
 */
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Adds the view of an exercise for the pelvic floor, and its two records.</summary>
internal sealed class PelvicRows(AnimationRows rows)
{
    private const int Hidden = 0, Faded = 1, Shown = -1;

    /// <summary>Key points are counted from the end of the frames of rest.</summary>
    private const int FramesPerSecond = 24, FramesOfRest = 10;

    public void Add(PelvicExercise exercise)
    {
        var animation = exercise.Animation;
        var box = exercise.ShowsFigure ? rows.Framing.OfFigure(animation) : PelvicExercise.Pelvis;
        var muscles = string.Join(' ', animation.Roles.SelectMany(role => role));
        var states = exercise.Planes.ToDictionary(plane => plane, _ => Hidden);
        // The keys are node names in the exercise's file: RigFile puts its prefix before muscles,
        // and PelvicFiles puts its own before all other parts. A name that comes twice throws
        // here.
        foreach (var name in exercise.Faded) states.Add((rows.Entry(name).Set == MovingBody.MuscleSet ? RigFile.MusclePrefix : PelvicFiles.Prefix) + name, Faded);
        rows.AddView(animation, "GUPEN_ANIMATION", muscles, states, [exercise.PlaneSet], box);
        // The file and its track both bear the exercise's number, hence the pair of equal names.
        // The angle is left out here and goes into the exercise's own record, added next.
        rows.AddRecord(animation with { Angle = null }, [], [(animation.Number, animation.Number)], box);
        AddRecord(exercise, box);
        if (exercise.Staged.Length > 0) AddStages(animation, exercise.Staged, muscles, box);
    }

    /// <summary>The stages stand in the tables that the player without a scene reads.</summary>
    private void AddStages(Animation animation, string number, string muscles, Bounds box)
    {
        var record = rows.Named("veva_anim_info").Rows.First(row => row["am_no"] == number);
        // The stages come in the order of the stage table; stage_no_list only selects them. The
        // rows must therefore stand in order of time, as the whole takes its start from the first
        // and its end from the last. If none is selected, stages[0] throws.
        List<Animation> stages = [.. rows.Named("veva_anim_stage").Rows.Where(row => record["stage_no_list"].Split(',').Contains(row["stage_no"])).Select(row =>
        {
            // A cell such as "1,4" gives the start 1 and the end 4.
            var times = Array.ConvertAll(row["start_end_time"].Split(','), WordLines.Number);
            return animation with { Number = row["stage_no"], Name = new(row["stage_ch_name"], row["stage_ch_name@en"]), Text = new("", ""), Start = times[0], End = times[1] };
        })];
        var parent = 0;
        var whole = animation with
        {
            Number = number,
            Name = new(record["am_ch_name"], record["am_ch_name@en"]),
            Text = new(record["am_description"], record["am_description@en"]),
            Start = stages[0].Start,
            End = stages[^1].End,
        };
        // The whole goes first, so that its place in the tree is known before the stages are
        // added: it is put below 0, and they below the number that AddToTree gave back for it.
        foreach (var one in stages.Prepend(whole).Select(one => one with { ClipSet = number, Angle = null }))
        {
            rows.AddView(one, "DZFX", muscles, Figure(animation), [animation.Number], box, AnimationRows.StageKind);
            // The staged file holds a track but no meshes, so the parts come from the exercise's
            // own set.
            rows.AddRecord(one, [], [(PelvicFiles.StagedTrack, animation.Number)], box);
            var own = rows.AddToTree(one, parent);
            if (one.Number == number) parent = own;
        }
    }

    /// <summary>All that the exercise's own set holds.</summary>
    private Dictionary<string, int> Figure(Animation animation) => rows.Parts
        .Where(part => PelvicFiles.IsOfPelvis(part.Only, part.System, part.Set)
            || PelvicFiles.IsOfFigure(part.Only, part.System, part.Set, part.Tissue))
        .Select(part => PelvicFiles.Prefix + part.Name)
        .Concat(animation.Roles.SelectMany(role => role)).ToDictionary(name => name, _ => Shown);

    /// <summary>The earlier one comes first; the other way round the number would run against the movement.</summary>
    private static string KeyPoint(Animation animation, int moment)
    {
        // At 1.5 seconds the number is 36 - 10 = 26; a moment within the rest gives a negative
        // one.
        var time = animation.Clip.Moments[moment].Time;
        return animation.Angle is { } angle ? $"{(int)MathF.Round(time * FramesPerSecond) - FramesOfRest}#{angle.At(animation.Clip, time)}" : "";
    }

    private void AddRecord(PelvicExercise exercise, Bounds box)
    {
        var (animation, angle) = (exercise.Animation, exercise.Animation.Angle);
        var range = angle?.Range(animation.Clip, animation.Start, animation.End);
        var moments = animation.Clip.Moments;
        // Finds the first step in which the angle changes: with 0, 0, 30, 0 it is 1, and the key
        // points are moments 1 and 2. An angle that never changes makes First throw. Without an
        // angle both texts stay empty, yet the clip still needs two moments, as KeyPoint reads
        // their times.
        var turns = angle is null ? 0 : Enumerable.Range(0, moments.Count - 1).First(moment => angle.At(animation.Clip, moments[moment].Time) != angle.At(animation.Clip, moments[moment + 1].Time));
        rows.Named("veva_gupen_animation").Add(new Dictionary<string, string>
        {
            ["am_no"] = animation.Number,
            ["am_ch_name"] = animation.Name.Chinese,
            ["am_ch_name@en"] = animation.Name.English,
            ["camera_params_L"] = Framing.Camera(box, animation.Seen),
            ["range"] = angle is null ? "" : $"{angle.Joint.Chinese}{range!.Chinese}",
            ["range@en"] = angle is null ? "" : $"{angle.Joint.English}: {range!.English.ToLowerInvariant()}",
            ["am_type_text"] = angle?.Plus.Chinese ?? "",
            ["am_type_text@en"] = angle?.Plus.English ?? "",
            ["description"] = animation.Text.Chinese,
            ["description@en"] = animation.Text.English,
            ["yanchangji_list"] = Listed(animation.Roles[0]),
            ["suoduanji_list"] = Listed(animation.Roles[1]),
            ["am_start_text"] = KeyPoint(animation, turns),
            ["am_end_text"] = KeyPoint(animation, turns + 1),
            ["shizhuangmian_model_name"] = exercise.Planes[0],
            ["guanzhuangmian_model_name"] = exercise.Planes[1],
            ["shuipingmian_model_name"] = exercise.Planes[2],
            ["url"] = "ui://panels/" + exercise.Drawing,
            ["tpose"] = animation.Number,
        });
    }

    private string Listed(List<string> muscles) => string.Join(',', muscles.Select(name => rows.InView(name, AnimationRows.StillPrefix)));
}
