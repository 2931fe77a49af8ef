/*
 * Holds the described body against the English texts about it. Meant turns a text into names of
 * parts by going through the lines of Words, with Counted filling in series such as ribs or
 * vertebrae. The first test cuts the "from … to …" out of a description with Joined, measures with
 * Gap whether the part reaches all that is named, and looks for ends that lie on some other bone.
 * The second asks whether the bones named for an origin or insertion wear a patch from
 * Attachments. Both read the content folder afresh and change nothing in it, so a fault is mended
 * in the body, in the text or in Words.
 */
using System.Collections.Concurrent;
using System.IO.Enumeration;
using System.Numerics;
using System.Text.RegularExpressions;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;

namespace Osmer.Content.Tests;

/// <summary>Muscles and ligaments begin and end where their own texts say: "From … to …" is read as people read it, and measured on the described body.</summary>
public sealed partial class EndsTests
{
    /// <summary>Millimetres between what a text joins. Muscles are described full and give way to their neighbours, so they may stop a little earlier.</summary>
    private const float LigamentGap = 1.5f, MuscleGap = 3;

    /// <summary>An end within the first distance of a bone lies on it; within the second of another, it may be meant for that.</summary>
    private const float On = 2, Beside = 4;

    /// <summary>How texts speak of places, and the parts of content/body that they mean; a slash parts two of which one will do. The first line that fits counts.
    /// After + stands what a muscle goes through, as the tendon by which it ends; after ~ what it may hold on to as well, for its text isn't more exact.</summary>
    private const string Words = """
        coronoid process of the (jaw|mandible)|angle of the (jaw|mandible)|angle and ramus of the mandible|ramus of the mandible|neck of the mandible|head of the mandible|mental spine of the mandible|jaw|mandible: mandible
        disc of the joint: jaw_disc
        spine of the sphenoid|pterygoid (fossa|hamulus)|sphenoid: sphenoid
        pharyngeal raphe: ~atlas ~axis
        mandibular fossa|articular tubercle|mastoid process|temporal bone: temporal
        (?<!ulnar |radial )styloid process(?! of the radius): temporal
        zygomatic arch: zygoma/temporal
        zygomatic bone: zygoma
        temporal fossa: temporal parietal frontal sphenoid
        occipital bone|occipital condyle|nuchal line|foramen magnum|clivus|jugular process: occipital
        hyoid bone: hyoid
        thyroid cartilage: thyroid_cartilage
        canine fossa|maxilla: maxilla
        acromion|coracoid process|glenoid cavity|(spine|angle|border|hollow front) of the scapula|scapula: scapula
        radial styloid process|styloid process of the radius|tuberosity of the radius|radius: radius
        ulnar styloid process|olecranon|coronoid process|tuberosity of the ulna|ulna(?!r): ulna
        epicondyle: humerus/femur
        greater tubercle|lesser tubercle|deltoid tuberosity|humerus: humerus
        first costal cartilage: rib_cartilage_1
        fifth to seventh costal cartilage: rib_cartilage_5 rib_cartilage_6 rib_cartilage_7
        upper six costal cartilages: rib_cartilage_1 rib_cartilage_2 rib_cartilage_3 rib_cartilage_4 rib_cartilage_5 rib_cartilage_6
        lower six costal cartilages: rib_cartilage_7 rib_cartilage_8 rib_cartilage_9 rib_cartilage_10
        costal cartilages (\d+) to (\d+): rib_cartilage_{}
        clavicle: clavicle
        manubrium|xiphoid process|sternum: sternum
        ribs (\d+) to (\d+): rib_{}
        first rib: rib_1
        second rib: rib_2
        lower six ribs: rib_7 rib_8 rib_9 rib_10 rib_11 rib_12
        upper eight or nine ribs: rib_1 rib_2 rib_3 rib_4 rib_5 rib_6 rib_7 rib_8
        lower eight ribs: rib_5 rib_6 rib_7 rib_8 rib_9 rib_10 rib_11 rib_12
        last rib: rib_12
        atlas: atlas
        axis|dens: axis
        [CTL]\d+ (to|and) [CTL]\d+: {spine}
        lower six thoracic and all lumbar vertebrae: T7 T8 T9 T10 T11 T12 L1 L2 L3 L4 L5
        all thoracic vertebrae: T1 T2 T3 T4 T5 T6 T7 T8 T9 T10 T11 T12
        upper lumbar vertebrae: L1 L2
        lumbar vertebrae: L1 L2 L3 L4 L5
        sacrotuberous ligament: sacrotuberous_ligament
        sacrum: sacrum
        coccyx: coccyx
        scaphoid: scaphoid
        triquetral: triquetrum
        by way of the pisiform: +pisiform
        pisiform: pisiform
        hamate: hamate
        capitate: capitate
        lunate: lunate
        trapezium: trapezium
        flexor retinaculum: wrist_retinaculum
        first metacarpal: metacarpal_thumb
        second metacarpal: metacarpal_index
        second and third metacarpals: metacarpal_index metacarpal_middle
        third metacarpal: metacarpal_middle
        fourth metacarpal: metacarpal_ring
        fifth metacarpal: metacarpal_little
        proximal phalanx of the thumb: proximal_thumb
        distal phalanx of the thumb: distal_thumb
        proximal phalanx of the little finger: proximal_little
        middle phalanges of the fingers: middle_index middle_middle middle_ring middle_little
        distal phalanges of the four fingers: distal_index distal_middle distal_ring distal_little
        expansion of the little finger: proximal_little
        expansion of the index finger: proximal_index
        iliac (crest|spine|fossa)|ilium: ilium
        symphysis: pubis/pubic_symphysis
        pubic (crest|tubercle)|pubis: pubis
        (ramus|tuberosity) of the ischium|ischium|ischial (tuberosity|spine): ischium
        by way of( the)? patella( and patellar ligament)?: +patella +patellar_ligament
        patella: patella
        by the calcaneal tendon: +calcaneal_tendon
        by the tendon of triceps: +triceps_tendon
        by the iliotibial tract: +iliotibial_tract
        iliotibial tract: iliotibial_tract
        (tuberosity|condyle) of the tibia|soleal line|tibial tuberosity|medial malleolus|tibia: tibia
        lateral malleolus|fibula: fibula
        condyles? of the femur|linea aspera|trochanter|adductor tubercle|gluteal tuberosity|trochanteric fossa|fovea|femur: femur
        sustentaculum tali|calcaneal tuberosity|calcaneus: calcaneus
        talus: talus
        navicular: navicular
        cuboid: cuboid
        medial cuneiform bone: cuneiform_medial
        base of the first metatarsal: metatarsal_1
        third metatarsal: metatarsal_3
        fourth metatarsal: metatarsal_4
        fifth metatarsal: metatarsal_5
        second to fourth metatarsals?( bases)?: metatarsal_2 metatarsal_3 metatarsal_4
        proximal phalanx of the great toe: proximal_toe_1
        distal phalanx of the great toe: distal_toe_1
        proximal phalanx of the little toe: proximal_toe_5
        distal phalanges of the four lesser toes: distal_toe_2 distal_toe_3 distal_toe_4 distal_toe_5
        middle phalanges of the four lesser toes: middle_toe_2 middle_toe_3 middle_toe_4 middle_toe_5
        (extensor expansions of the|index|ring|little) finger: ~*_index ~*_middle ~*_ring ~*_little
        extensor tendons of the second to fourth toes|four lesser toes|its toe|cuneiform bones: ~*toe* ~cuneiform* ~metatarsal* ~cuboid
        obturator membrane: ~pubis ~ischium ~ilium
        interosseous membrane: leg_membrane/forearm_membrane
        rib below|to the ribs|lower ribs|, ribs|angles of the ribs: ~rib*
        transverse process|vertebrae|spines: ~C* ~T* ~L* ~atlas ~axis ~rib*
        anular ligament: ~radius
        intertrochanteric: ~femur
        """;

    /// <summary>
    /// From top to bottom without a gap, for Counted takes a stretch of it by the places of its two
    /// ends. The first two go by their names, not as C1 and C2.
    /// </summary>
    private static readonly string[] Spine = ["atlas", "axis", "C3", "C4", "C5", "C6", "C7", .. Enumerable.Range(1, 12).Select(i => $"T{i}"), "L1", "L2", "L3", "L4", "L5"];

    /// <summary>
    /// Static fields are set in the order written, so Content must stay before Folder, which is
    /// built from it.
    /// </summary>
    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content"), Folder = Path.Combine(Content, "body");

    /// <summary>
    /// Two rules for a muscle or ligament: it comes near enough to all that its text joins, and
    /// none of its ends lies on a bone that the text doesn't allow. Parts whose text has no "from …
    /// to …", or names nothing that Words knows, are passed over.
    /// </summary>
    [Fact]
    public void Muscles_and_ligaments_touch_all_that_their_texts_join_and_end_on_no_other_bone()
    {
        var (body, names) = (Description.Read(Folder).Described, PartNames.Read(Folder));
        // A lookup rather than a dictionary: a name without a row gives an empty sequence instead
        // of an exception, and several rows may share a name.
        var texts = TableDraft.Of(Content).Chinese.Keys.Single(table => table.Name == "veva_submodel").Rows.ToLookup(row => row["sm_name"], row => row["sm_description@en"]);
        var parts = body.Parts.FindAll(part => !part.Groups.Contains("female")).ToDictionary(part => part.Name);
        var bones = parts.Values.Where(part => part.Tissue == "bone").ToList();
        // Both are filled from several threads at once, hence the concurrent bag here and
        // Interlocked for the count below.
        var (faults, read) = (new ConcurrentBag<string>(), 0);
        Parallel.ForEach(parts.Values.Where(part => part.Tissue is "muscle" or "ligament"), part =>
        {
            // Without a text or a match this is an empty string, from which Meant gets nothing, so
            // the part is left at the next check.
            var said = Joined().Match(texts[names.All(part, 'L')[0].Name].FirstOrDefault("")).Value;
            var meant = Meant(said);
            if (meant.Joined.Count == 0) return;
            Interlocked.Increment(ref read);
            // What a muscle goes through counts as its own flesh: with "by the calcaneal tendon"
            // it is enough that the tendon touches the bone. A name in Words that the body lacks
            // throws here or in the loop below.
            List<Part> flesh = [part, .. meant.Through.Select(name => parts[name])];
            foreach (var name in meant.Joined)
            {
                // The names joined must all be reached, but of those parted by a slash the nearest
                // will do: "zygoma/temporal" is met by touching either.
                var gap = name.Split('/').Min(bone => flesh.Min(own => Gap(own.Whole, parts[bone].Whole)));
                if (gap > (part.Tissue == "ligament" ? LigamentGap : MuscleGap)) faults.Add($"{part.Name} stops {gap:0.0} mm before {name}: {said}");
            }

            // May hold patterns such as "*toe*" beside plain names, so it is matched by expression
            // below, and only its plain names are measured.
            string[] allowed = [.. meant.Joined.SelectMany(name => name.Split('/')), .. meant.Through, .. meant.Perhaps];
            // For an end, finds the nearest bone, sparing the exact distance to those whose bounds
            // are already more than On away. An end 1 mm from a bone not allowed is a fault if the
            // nearest allowed part is 5 mm off, but not if it is 3.5 mm off, within Beside. A part
            // without such ends adds an empty string, which the assertion filters out.
            faults.Add(string.Join(
                '\n',
                from end in part.Whole.Ends
                let bone = bones.MinBy(bone => bone.Shape.Bounds.Away(end) > On ? float.MaxValue : bone.Shape.Distance(end))!
                where bone.Shape.Distance(end) < On && !Array.Exists(allowed, some => FileSystemName.MatchesSimpleExpression(some, bone.Name))
                where allowed.Where(parts.ContainsKey).Min(name => parts[name].Whole.Distance(end)) > Beside
                select $"{part.Name} ends on {bone.Name} at {end:0}: {said}"));
        });
        Assert.Empty(faults.Where(fault => fault.Length > 0).Order());
        // Guards against passing for nothing: if the table, the expression or Words no longer
        // fitted the texts, few parts would be measured and no fault found.
        Assert.True(read > 150, $"Only {read} texts tell what they join.");
    }

    /// <summary>A bone that a text names wears the colour of the muscle.</summary>
    [Fact]
    public void Every_bone_that_the_text_of_an_origin_or_insertion_names_has_its_patch()
    {
        var (body, names) = (Description.Read(Folder).Described, PartNames.Read(Folder));
        var written = TableDraft.Of(Content).Chinese.Keys.Single(table => table.Name == Attachments.Table);
        // Files the names of the parts that wear a patch under the aid's name without its last
        // section, so that "Q_a_1" and "Q_a_2" both come under "Q_a".
        var worn = new Attachments(written, Content, body, names).Aids.Where(aid => !aid.IsLine).ToLookup(aid => aid.Name[..aid.Name.LastIndexOf('_')], aid => aid.Site.Part.Name);
        // An end with no patch at all is passed over; once it has one, all bones that its text
        // joins need theirs, or one of those parted by a slash. The whole text is read here,
        // without Joined, and what Meant puts under Through or Perhaps isn't asked for.
        Assert.Empty(
            from row in written.Rows
            from end in new[] { (Text: "start_desc@en", Mark: "Q_"), (Text: "stop_desc@en", Mark: "H_") }
            let wearing = worn[end.Mark + row["muscle"].Replace('*', 'L')].ToHashSet()
            from name in Meant(row[end.Text]).Joined
            where wearing.Count > 0 && !name.Split('/').Any(wearing.Contains)
            select $"{row["en_name"]}: {name} has no patch, though its text says \"{row[end.Text]}\"");
    }

    /// <summary>
    /// Goes through Words from top to bottom and takes out of the text what a line has found, so
    /// that later lines can't find it again. "second and third metacarpals" must therefore stand
    /// before "third metacarpal", which would otherwise take its half and leave the second one
    /// unread. A place named twice is listed twice, which does no harm to the tests.
    /// </summary>
    private static (List<string> Joined, List<string> Through, List<string> Perhaps) Meant(string said)
    {
        var meant = (Joined: new List<string>(), Through: new List<string>(), Perhaps: new List<string>());
        foreach (var line in Words.Split('\n', StringSplitOptions.TrimEntries))
        {
            // Splits at the last ": ", with the expression before it and the names behind it.
            var at = line.LastIndexOf(": ", StringComparison.Ordinal);
            // The brackets put around the expression are group 1, so its own groups begin at 2;
            // Counted relies on that. There is no word boundary at the end, so "clavicle" finds
            // "clavicles" too.
            said = Regex.Replace(said, $@"\b({line[..at]})", found =>
            {
                // The first character chooses the list and is then trimmed off.
                foreach (var name in line[(at + 2)..].Split(' ').SelectMany(name => Counted(name, found)))
                    (name[0] switch { '+' => meant.Through, '~' => meant.Perhaps, _ => meant.Joined }).Add(name.TrimStart('+', '~'));
                // The mark left behind keeps the words on both sides from closing up into a new
                // place.
                return "…";
            }, RegexOptions.IgnoreCase);
        }

        return meant;
    }

    /// <summary>All parts of a series between the two that a text names: {} stands for their numbers, {spine} for vertebrae.</summary>
    private static IEnumerable<string> Counted(string name, Match found)
    {
        if (!name.Contains('{')) return [name];
        if (name != "{spine}")
        {
            // Skips the whole match and the brackets added by Meant, which leaves the two numbers.
            // "ribs 3 to 5" gives 3 and 5, and a range of 5 - 3 + 1 = 3 numbers: rib_3, rib_4 and
            // rib_5.
            int[] ends = [.. found.Groups.Values.Skip(2).Select(group => int.Parse(group.Value))];
            return Enumerable.Range(ends[0], ends[1] - ends[0] + 1).Select(number => name.Replace("{}", number.ToString()));
        }

        // "C1 to C4" gives the places 0 and 3, and the slice from 0 up to but not including 4:
        // atlas, axis, C3, C4. "and" is read like "to", so vertebrae in between are included.
        int[] places = [.. Regex.Matches(found.Value, @"[CTL]\d+").Select(one => Array.IndexOf(Spine, one.Value switch { "C1" => "atlas", "C2" => "axis", var other => other }))];
        return Spine[places[0]..(places[1] + 1)];
    }

    /// <summary>How far two shapes are apart: between them the sum of both distances is as small as their gap.</summary>
    private static float Gap(Shape one, Shape other)
    {
        // Searches coarsely, then finely: the middles of 12 × 12 × 12 cells are tried, and from
        // the best 8 the search walks downhill. Several starts are needed because one walk may
        // settle in a hollow that isn't the deepest.
        const int Steps = 12, Tries = 8;
        // Touching must stay below LigamentGap and MuscleGap: the search stops early once it is
        // reached, which then can't change a verdict.
        const float Reach = 8, Touching = 0.5f, Finest = 0.2f;
        Bounds a = one.Bounds.Grown(Reach), b = other.Bounds.Grown(Reach);
        Vector3 low = Vector3.Max(a.Min, b.Min), size = Vector3.Min(a.Max, b.Max) - low;
        // The bounds are grown by 8 mm on both sides, so shapes whose bounds are 16 mm or more
        // apart along an axis share no room and count as endlessly far.
        if (MathF.Min(size.X, MathF.Min(size.Y, size.Z)) <= 0) return float.PositiveInfinity;
        var seeds = from x in Enumerable.Range(0, Steps)
                    from y in Enumerable.Range(0, Steps)
                    from z in Enumerable.Range(0, Steps)
                    select low + size * new Vector3(x + 0.5f, y + 0.5f, z + 0.5f) / Steps;
        var best = float.PositiveInfinity;
        foreach (var seed in seeds.OrderBy(Sum).Take(Tries))
        {
            var (point, sum) = (seed, Sum(seed));
            // Tries a step both ways along the three axes and goes to the best point if it is
            // better than the present one; if not, it halves the step, until that is 0.2 mm or
            // less.
            for (var step = size.Length() / Steps; step > Finest && sum > Touching;)
            {
                var next = new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ }.SelectMany(way => new[] { point + way * step, point - way * step }).MinBy(Sum);
                if (Sum(next) < sum) (point, sum) = (next, Sum(next));
                else step /= 2;
            }

            best = MathF.Min(best, sum);
            if (best < Touching) break;
        }

        return best;

        // Inside a shape the distance counts as 0. Otherwise a point 5 mm deep in one and 4 mm
        // from the other would add up to -1 and hide the gap.
        float Sum(Vector3 point) => MathF.Max(one.Distance(point), 0) + MathF.Max(other.Distance(point), 0);
    }

    /// <summary>
    /// Takes as little as it can: "Runs from the ulna to the lunate, which it holds." gives "from
    /// the ulna to the lunate". A semicolon is never crossed, and a full stop ends the phrase only
    /// before a space, a line break or the end.
    /// </summary>
    [GeneratedRegex(@"\bfrom [^;]*? to [^;]*?(?=;|\. |\.$|\.\n|, which|$)", RegexOptions.IgnoreCase)]
    private static partial Regex Joined();
}
