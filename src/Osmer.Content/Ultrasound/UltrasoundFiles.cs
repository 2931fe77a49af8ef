/*
 * Places an ultrasound probe for each position of the lessons and writes the models, clips and
 * pictures that show it. Write is the way in: it writes the set of probes first, then the clip of
 * each position, then a picture for each joint. A probe's stand is found on the skin of the
 * described body and then moved to where the body stands. Paths pass through Noted, which gathers
 * the list that Write gives back.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using Osmer.Content.Motion;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Ultrasound;

/// <summary>Writes the probes, the clip of each position and the picture of each joint.</summary>
internal sealed class UltrasoundFiles(string content, Lessons lessons, IReadOnlyList<BuiltPart> built, PartList parts)
{
    private const string ProbeTag = "JGTanTou";
    private const int PictureSize = 480;

    /// <summary>Millimetres that a joint's picture shows.</summary>
    private const float PictureSpan = 230;

    /// <summary>
    /// The skin below has the described posture, so a stand is found on it first and moved by this
    /// afterwards; the other order would seek the skin where it isn't.
    /// </summary>
    private readonly Posture posture = Description.Read(Path.Combine(content, "body")).Posture;
    private readonly Shape skin = new Skin(Description.Read(Path.Combine(content, "body")).Described).Whole;
    /// <summary>
    /// Write hands out this very list, so a second call on the same object would add to it.
    /// </summary>
    private readonly List<string> files = [];

    /// <summary>Gives back the written files.</summary>
    public List<string> Write(string packaged, string models, string cache)
    {
        WriteProbes(Model(Lessons.Set));
        foreach (var position in lessons.Positions)
        {
            // A position that moves its joint takes two files, the rigged parts under MovedSet and
            // the clip under its number; any other takes the clip alone.
            if (position.MovesJoint) WriteMovingJoint(Model(position.MovedSet), Model(position.Number), position, cache);
            else ProbeClip.Write(Model(position.Number), position, skin, posture);
        }

        foreach (var joint in lessons.Joints) DrawJoint(Noted(packaged + Lessons.PictureOf(joint)), joint);
        return files;

        string Model(string set) => Noted(Path.Combine(models, set + ".glb"));
    }

    private string Noted(string path)
    {
        files.Add(path);
        return path;
    }

    private HashSet<string> NamesIn(TableRow joint) => [.. joint.Read("parts", parts.PickView).Select(pick => pick.Part.Name)];

    private void WriteProbes(string path)
    {
        // Both nodes of a position share one place and mesh 0, the single part of the file. They
        // differ in name and in the collider, which the standing probe has and the working one
        // lacks.
        var nodes = GlbDraft.List(lessons.Positions.SelectMany(position => new[] { Node(position, position.StandingProbe, true), Node(position, position.WorkingProbe, false) }));
        GlbWriter.Write(path, [Probe.Part], nodes, Enumerable.Range(0, nodes.Count));
    }

    private JsonObject Node(Position position, string name, bool isTapped)
    {
        var (place, turn) = Probe.InFile(posture.Moved(Probe.Stand(position, position.Stand(skin))));
        return new JsonObject
        {
            ["name"] = name,
            ["mesh"] = 0,
            ["translation"] = GlbDraft.List(place),
            ["rotation"] = new JsonArray(turn.X, turn.Y, turn.Z, turn.W),
            ["extras"] = new JsonObject { ["tag"] = ProbeTag, ["collider"] = isTapped },
        };
    }

    /// <summary>The joint's parts once more and under other names, for those that stand still stay loaded beside them.</summary>
    private void WriteMovingJoint(string rigPath, string clipPath, Position position, string cache)
    {
        var body = new MovingBody(content);
        // UltrasoundRows puts the same prefix before the names in its states, so the new names
        // must change in both places together.
        var rigged = new Rigger(body, built, cache).BindOnly(NamesIn(position.Joint)).ConvertAll(part => part with
        {
            Built = part.Built with { Naming = part.Built.Naming with { Name = Position.MovingPrefix + part.Built.Name, Set = position.MovedSet } },
        });
        // '>' parts the poses and one space parts the entries of a pose; a space beside '>' or a
        // doubled one would give an empty entry.
        var poses = position.Row.Read("moves", moves => moves.Split('>').Select(pose => body.Skeleton.ReadDegrees(pose.Split(' '))).ToList());
        var clip = new Clip(body.Skeleton) { Side = 'L', Moments = { (0, []), (ProbeClip.Begins, []) } };
        // Spreads the poses evenly behind Begins, with the last on Ends: of two poses, the first
        // lies at 1/2 of the way and the second at 2/2. The two empty moments before them keep the
        // joint unchanged until Begins.
        clip.Moments.AddRange(poses.Select((pose, i) => (float.Lerp(ProbeClip.Begins, ProbeClip.Ends, (i + 1f) / poses.Count), pose)));
        new RigFile(body.Skeleton, rigged).Write(rigPath);
        ClipFile.Write(clipPath, clip, body.Skeleton, rigged, position.MovedSet);
    }

    private void DrawJoint(string path, TableRow joint)
    {
        // The joint's first position gives both the probe's stand and the side it is seen from, so
        // a joint without one can't be drawn.
        if (lessons.On(joint) is not [var first, ..]) throw new ContentException(joint.Fault("no", "expected a position on this joint in positions.csv, found none"));
        var (names, stand, view) = (NamesIn(joint), posture.Moved(Probe.Stand(first, first.Stand(skin))), new View("", first.SeenFrom, Vector3.UnitY));
        var picture = new Picture(PictureSize, PictureSize, false);
        Mesh[] meshes = [.. built.Where(part => names.Contains(part.Name)).Select(part => part.Mesh), Probe.At(stand)];
        // 230 mm over 480 pixels makes about 0.48 mm a pixel. The probe's place is turned into the
        // view first, as the picture is drawn in the view's directions.
        picture.Draw(meshes, view, 0, 0, PictureSize, PictureSize, view.Turn(stand.Translation), PictureSpan / PictureSize, float.MaxValue);
        picture.SaveCutOut(path);
    }
}
