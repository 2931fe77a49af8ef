using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Adds the view of an exercise for the pelvic floor, and its two records.</summary>
internal sealed class PelvicRows(AnimationRows rows)
{
    private const int Hidden = 0;

    /// <summary>Key points are counted from the end of the frames of rest.</summary>
    private const int FramesPerSecond = 24, FramesOfRest = 10;

    public void Add(PelvicExercise exercise)
    {
        var animation = exercise.Animation;
        var box = exercise.ShowsFigure ? rows.Framing.OfFigure(animation) : PelvicExercise.Pelvis;
        var muscles = string.Join(' ', animation.Roles.SelectMany(role => role));
        rows.AddView(animation, "GUPEN_ANIMATION", muscles, exercise.Planes.ToDictionary(plane => plane, _ => Hidden), [exercise.PlaneSet], box);
        rows.AddRecord(animation with { Angle = null }, [], [(animation.Number, animation.Number)], box);
        AddRecord(exercise, box);
        if (exercise.Staged.Length > 0)
            rows.AddView(animation with { Number = exercise.Staged, ClipSet = exercise.Staged }, "DZFX", muscles, [], [animation.Number], box, AnimationRows.StageKind);
    }

    /// <summary>The earlier one comes first; the other way round the number would run against the movement.</summary>
    private static string KeyPoint(Animation animation, int moment)
    {
        var time = animation.Clip.Moments[moment].Time;
        return animation.Angle is { } angle ? $"{(int)MathF.Round(time * FramesPerSecond) - FramesOfRest}#{angle.At(animation.Clip, time)}" : "";
    }

    private void AddRecord(PelvicExercise exercise, Bounds box)
    {
        var (animation, angle) = (exercise.Animation, exercise.Animation.Angle);
        var range = angle?.Range(animation.Clip, animation.Start, animation.End);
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
            ["am_start_text"] = KeyPoint(animation, 1),
            ["am_end_text"] = KeyPoint(animation, 2),
            ["shizhuangmian_model_name"] = exercise.Planes[0],
            ["guanzhuangmian_model_name"] = exercise.Planes[1],
            ["shuipingmian_model_name"] = exercise.Planes[2],
            ["url"] = "ui://panels/" + exercise.Drawing,
            ["tpose"] = animation.Number,
        });
    }

    private string Listed(List<string> muscles) => string.Join(',', muscles.Select(name => rows.InView(name, AnimationRows.StillPrefix)));
}
