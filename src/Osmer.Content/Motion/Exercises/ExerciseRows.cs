/*
 * Turns one exercise into rows that gather in the shared AnimationRows; nothing is returned. Add
 * measures the figure once, so that view and record get the same box, and then takes one of two
 * ways. A yoga posture shows the muscle figure with a sentence for each muscle described, anything
 * else shows two people of whom one is visible at first. The introduction comes last on both ways.
 */
using Osmer.Content.Body;
using Osmer.Content.Parts;

namespace Osmer.Content.Motion;

/// <summary>Adds the view, the record and the texts of an exercise.</summary>
internal sealed class ExerciseRows(AnimationRows rows)
{
    private const string Prefix = AnimationRows.StillPrefix;
    private const int Shown = -1, Hidden = 0;
    private const int PrimeMovers = 4, Synergists = 5, MuscleFigure = 9;

    /// <summary>What the colours of the muscles mean, on the muscle figure and where they shine through the skin.</summary>
    private static readonly Naming Legend = new("[muted]蓝色[-]　原动肌\n[muted]绿色[-]　协同肌", "[muted]Blue[-]  prime movers\n[muted]Green[-]  synergists");

    /// <summary>Flesh, hair and equipment reach so far beyond the bones; millimetres.</summary>
    private const float Margin = 40;

    /// <summary>Lengthening, shortening and stabilising in osmer_anim_dye_menu.</summary>
    private static readonly int[] YogaDyeIds = [1, 2, 3];

    public void Add(Exercise exercise)
    {
        var box = rows.Framing.OfFigure(exercise.Animation).Grown(Margin);
        if (exercise.IsYoga) AddPosture(exercise, box);
        else AddPeople(exercise, box);
        var text = exercise.Animation.Text;
        // Only AddPeople builds the menus for prime movers and synergists, so only its exercises
        // get the legend.
        rows.Introduce(exercise.Animation.Number, exercise.IsYoga ? text : new Naming($"{text.Chinese}\n\n{Legend.Chinese}", $"{text.English}\n\n{Legend.English}"));
    }

    private List<string> InView(IEnumerable<string> muscles) => [.. muscles.Select(name => rows.InView(name, Prefix))];

    private void AddPosture(Exercise exercise, Bounds box)
    {
        var animation = exercise.Animation;
        rows.AddView(animation, exercise.SceneType, AnimationRows.Figure, rows.States(AnimationRows.Figure, Prefix), [RigFile.Set], box);
        // Zip pairs by position: the first role gets 1, the second 2, the third 3. A fourth role
        // would be dropped without an error.
        rows.AddRecord(animation, YogaDyeIds.Zip(animation.Roles.Select(InView)), [(ClipFile.TrackName, RigFile.Set)], box);
        foreach (var (muscle, _, text) in exercise.Sentences)
        {
            rows.Named("veva_yoga_description").Add(new Dictionary<string, string>
            {
                ["am_no"] = animation.Number,
                ["am_ch_name"] = animation.Name.Chinese,
                ["jr_name"] = Prefix + muscle,
                ["jr_description"] = $"{rows.Entry(muscle).Chinese}：{text.Chinese}",
                ["jr_description@en"] = $"{rows.Entry(muscle).English} {text.English}",
            });
        }
    }

    /// <summary>The view begins with the figure alone whose button is lit at first.</summary>
    private void AddPeople(Exercise exercise, Bounds box)
    {
        var (animation, first) = (exercise.Animation, exercise.SceneType == "KF_ANIMATION" ? Person.Man : Person.Woman);
        var working = animation.Roles.SelectMany(role => role).ToList();
        var picks = string.Join(' ', working.Prepend(AnimationRows.Bones));
        // Only the keys of States are kept: muscles and companions start at 0 like the second
        // person, and just the first person's five parts get -1. ToDictionary throws on a repeated
        // name, so companions must not repeat a picked structure or a person's part.
        var states = rows.States(picks, Prefix).Keys.Concat(exercise.Companions).Concat(Person.Both.SelectMany(person => person.Parts))
            .ToDictionary(name => name, name => first.Parts.Contains(name) ? Shown : Hidden);
        rows.AddView(animation, exercise.SceneType, picks, states, [Exercise.SkeletonSet, .. Person.Both.Select(person => person.Set)], box);
        (int, List<string>)[] menus =
        [
            .. Person.Both.Select(person => (person.DyeId, person.Parts)),
            (MuscleFigure, InView(working)),
            .. new[] { PrimeMovers, Synergists }.Zip(animation.Roles.Select(role => InView(role.Where(name => rows.Entry(name).Tissue == "muscle")))),
        ];
        // Menu 9 holds the structures of all roles, while 4 and 5 hold just the muscles of the
        // first and second role.
        rows.AddRecord(animation, menus, exercise.Tracks, box, exercise.IsBarefoot ? "tuoxie" : null);
    }
}
