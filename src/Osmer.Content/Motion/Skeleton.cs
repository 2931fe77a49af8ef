using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>The joints of the body, each behind the one that carries it.</summary>
public sealed class Skeleton
{
    private static readonly string[] Keywords = ["of", "at", "carries", "holds", "sole", "round", "free", "folds"];

    private readonly Dictionary<string, int> places = [];
    private readonly Posture posture;

    private Skeleton(Posture posture) => this.posture = posture;

    public List<Joint> Joints { get; } = [];

    public int this[string name] => places.TryGetValue(name, out var place) ? place : throw new FormatException($"no joint above is called '{name}'");

    /// <param name="file">What is written about the joints.</param>
    /// <param name="parts">The bones where they are described, from which their places are told.</param>
    /// <param name="posture">Takes them to where they stand.</param>
    public static Skeleton Read(string file, IReadOnlyDictionary<string, Part> parts, Posture posture)
    {
        var skeleton = new Skeleton(posture);
        WordLines.Read(file, words => skeleton.Add(words, parts));
        return skeleton;
    }

    /// <summary>The joint that carries a hard part by its own name or, failing that, by one of its groups; -1 when none does.</summary>
    public int Carrier(Part part, char side)
    {
        if (part.Fibrous) return -1;
        var carrier = Joints.FindIndex(joint => joint.Carries.Any(name => name == part.Name || (name is ['*', .. var piece] && part.Name.Contains(piece))));
        if (carrier < 0) carrier = Joints.FindIndex(joint => joint.Carries.Any(part.Groups.Contains));
        return carrier < 0 ? carrier : OnSide(carrier, side);
    }

    /// <summary>The twin of a left joint; joints in the middle are their own.</summary>
    public int OnSide(int joint, char side) => side == 'R' && Joints[joint].Side == 'L' ? joint + 1 : joint;

    /// <summary>What carries the skin at a step of the fold behind a joint: at the first one what the joint hangs on, at the last one itself.</summary>
    public int StepOfFold(int joint, int step) => step <= 0 ? Joints[joint].Parent : step >= SkinFold.Steps ? joint : joint + 2 * step;

    public bool IsSelfOrBelow(int joint, int other) => joint >= 0 && (joint == other || IsSelfOrBelow(Joints[joint].Parent, other));

    /// <summary>The joint with which a limb leaves the trunk; -1 for the trunk's own.</summary>
    public int Limb(int joint) => joint < 0 || Joints[joint].Side is null ? -1 : Limb(Joints[joint].Parent) is >= 0 and var above ? above : joint;

    /// <summary>Whether two joints can hold one tissue: no more than two steps apart, the whole trunk counting as one.</summary>
    public bool AreLinked(int a, int b)
    {
        var steps = 0;
        while (a != b)
        {
            // A joint stands behind its parent.
            if (a < b) (a, b) = (b, a);
            if (Joints[a].Side is not null) steps++;
            a = Joints[a].Parent;
        }

        return steps <= 2;
    }

    /// <summary>The degrees of a line such as "hip 100 knee_R 90".</summary>
    public Dictionary<string, float> ReadDegrees(IEnumerable<string> words) => words.Chunk(2).ToDictionary(pair => Movement(pair[0]), pair => WordLines.Number(pair[^1]));

    /// <summary>The name of a movement, which may tell its side, once some joint has it.</summary>
    public string Movement(string word) => Joints.Exists(joint => joint.Axes.ContainsKey(word is [.. var both, '_', 'L' or 'R'] ? both : word))
        ? word
        : throw new FormatException($"no joint has a movement '{word}'");

    private void Add(string[] words, IReadOnlyDictionary<string, Part> parts)
    {
        var options = words[1..].Where(word => word.Contains('=')).Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        var (centre, bone) = Place(options.GetValueOrDefault("at", ""), parts);
        var axes = options.Where(option => !Keywords.Contains(option.Key)).ToDictionary(option => option.Key, option => Turned(bone, WordLines.Vector(option.Value)));
        var joint = new Joint(words[0], Parent('L'), centre, axes, List("carries", ','))
        {
            Slides = words.Contains("slides"),
            HasBands = words.Contains("bands"),
            Holds = List("holds", ','),
            Round = options.TryGetValue("round", out var round) ? WordLines.Number(round) : float.MaxValue,
            Fold = options.TryGetValue("folds", out var folds) && WordLines.Vector(folds) is var fold ? new(fold.X, fold.Y, fold.Z) : null,
            Free = WordLines.Number(options.GetValueOrDefault("free", "0")),
            Sole = Array.ConvertAll(List("sole", ';'), point => centre + WordLines.Vector(point)),
        };
        if (!words.Contains("sides"))
        {
            Put(joint);
            return;
        }

        PutBoth(joint);
        foreach (var step in joint.Fold?.StepsOf(joint) ?? []) PutBoth(step);

        void PutBoth(Joint left)
        {
            Put(left with { Name = left.Name + "_L", Side = 'L' });
            Put(left.Mirrored(left.Name + "_R", Parent('R')));
        }

        string[] List(string option, char separator) => options.TryGetValue(option, out var list) ? list.Split(separator) : [];

        int Parent(char side) => !options.TryGetValue("of", out var parent) ? -1 : places.TryGetValue(parent, out var middle) ? middle : this[$"{parent}_{side}"];
    }

    /// <summary>A place told from the box of a bone, so that it follows when the bone is moved or made longer.</summary>
    private (Vector3 Place, Part Bone) Place(string text, IReadOnlyDictionary<string, Part> parts)
    {
        if (text.Split(':') is not [var name, var face, var way] || !parts.TryGetValue(name, out var bone))
            throw new FormatException($"expected at=BONE:top:x,y,z with a bone of the body, found '{text}'");
        var box = bone.Shape.Bounds;
        return (posture.Moved(bone, WordLines.Vector(way) + face switch
        {
            "top" => box.Centre with { Y = box.Max.Y },
            "bottom" => box.Centre with { Y = box.Min.Y },
            "middle" => box.Centre,
            _ => throw new FormatException($"expected top, middle or bottom, found '{face}'"),
        }), bone);
    }

    /// <summary>An axis turns with its bone.</summary>
    private Vector3 Turned(Part bone, Vector3 axis) => posture.Moved(bone, axis) - posture.Moved(bone, Vector3.Zero);

    private void Put(Joint joint)
    {
        places[joint.Name] = Joints.Count;
        Joints.Add(joint);
    }
}
