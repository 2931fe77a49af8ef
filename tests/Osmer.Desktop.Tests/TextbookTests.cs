/*
 * Holds the packaged content databases against fixed lists of anatomical names. The tests first
 * play a script, then query the SQLite files through Read and unpack a view's submodelList, a JSON
 * object from part name to state number. One test turns English names into parts and checks their
 * states, another searches the muscles' texts for names that a region lacks, and the last two
 * check only that parts are listed or can be fetched. Faults are gathered as text before the
 * assertion, so one run reports them together.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

/// <summary>What a textbook would print under the name of a view must be in it, whatever becomes of the parts and of the rules that pick them.</summary>
public sealed class TextbookTests
{
    /// <summary>After the view's number and name: what must be seen. After ~ what may be see-through, as it only holds others up; after ! what doesn't belong there. A view of one limb names its side.</summary>
    private const string Promises = """
        JCMXST002 Joints: Anterior cruciate ligament, Medial meniscus ! Linea alba, Iliotibial tract, Thoracolumbar fascia, Epicranial aponeurosis, Retinacula of wrist, Extensor retinacula of ankle
        JCMXST003 Respiratory system: Pharynx, Trachea and bronchi, Upper lobe of left lung ~ Fifth costal cartilage
        JCMXST005 Urinary system: Kidney, Ureter, Male urethra ~ Corpus spongiosum of penis, Glans penis
        JCMXST006 Lymphatic system: Thoracic duct and mediastinal lymph nodes ~ Internal jugular vein, Subclavian vein
        JCMXST007 Endocrine system: Thyroid gland, Suprarenal gland, Pancreas, Testis, Thymus ~ Fifth costal cartilage
        JCMXST010 Female genital system: Uterus (perimetrium), Uterine tube, Ovary, Vagina
        JCMXST011 Sense organs: Tongue, Superior oblique, Auricular cartilage
        JCMXST017 Muscles: Trapezius, Thyroid cartilage, Cricoid cartilage
        GGSJ0001 Bones and nerves: Sciatic nerve, Fifth costal cartilage, Intervertebral disc L4–L5
        GGSJ0002 Bones and nerves: Sciatic nerve, Fifth costal cartilage, Intervertebral disc L4–L5
        SJKY00001 Nerve entrapment: Fifth costal cartilage, Intervertebral disc L4–L5
        XZXT001 Heart and great vessels: Aortic arch, Abdominal aorta, Superior vena cava, Inferior vena cava, Pulmonary trunk
        NEIBU004 Cranial nerves: Optic nerve, Facial nerve, Accessory nerve, Vagus nerve ~ Fifth cervical vertebra
        NEIBU005 Vessels of the brain: Middle cerebral artery, Basilar artery ~ Frontal lobe
        NEIBU006 Meninges: Falx cerebri, Tentorium cerebelli, Corpus callosum
        NEIBU008 Ear (left): Auricular cartilage, Tympanic membrane, Malleus, Cochlea
        NEIBU010 Tongue, palate and pharynx: Tongue, Soft palate ~ Temporal bone, Sphenoid bone, Maxilla, Palatine bone
        NEIBU012 Pleura and pericardium: Ascending aorta, Aortic arch, Pulmonary trunk, Superior vena cava ~ Pleura, Pericardium, Sixth thoracic vertebra
        NEIBU013 Peritoneum: Liver, Spleen, Greater omentum ~ Parietal peritoneum
        NEIBU014 Kidney: Suprarenal gland, Ureter, Abdominal aorta ~ Kidney, Inferior vena cava
        NEIBU015 Bronchial tree: Trachea and bronchi, Thyroid cartilage, Cricoid cartilage ~ Sixth thoracic vertebra, Fifth costal cartilage
        NEIBU016 Anterior abdominal wall: Rectus abdominis, Linea alba ~ Third lumbar vertebra
        GUANJIE002 Knee joint (left): Femur, Medial meniscus, Anterior cruciate ligament, Posterior cruciate ligament ! Capsule of knee joint, Oblique popliteal ligament
        QUYU001 Head and neck: Descending part of trapezius, Sternocleidomastoid, Accessory nerve, Recurrent laryngeal nerve, Subclavian artery, Common carotid artery ~ Sternum
        QUYU002 Chest: Heart, Thymus, Diaphragm, Pectoralis major, Deltoid, Phrenic nerve, Axillary lymph nodes
        QUYU003 Abdomen: Liver, Stomach, Pancreas, Diaphragm, Quadratus lumborum, Iliacus, Psoas major, Inguinal ligament, Spermatic cord ~ Femur
        QUYU004 Back: Trapezius, Latissimus dorsi, Splenius capitis, Levator scapulae, Infraspinatus, Teres major, Accessory nerve, Greater occipital nerve, Thoracodorsal nerve ~ Temporal bone
        QUYU005 Pelvis: Corpus cavernosum of penis, Testis, Epididymis, Ductus deferens, Male urethra, Prostate, Rectum, Sigmoid colon, Psoas major, Third lumbar vertebra ~ Iliotibial tract ! Gluteus maximus
        QUYU005F Female pelvis: Cervix of uterus, Ovary, Rectum, Sigmoid colon, Psoas major, Third lumbar vertebra ~ Iliotibial tract ! Gluteus maximus
        QUYU006 Shoulder (left): Deltoid, Pectoralis major, Pectoralis minor, Coracobrachialis, Long head of biceps brachii, Long head of triceps brachii, Musculocutaneous nerve, Long thoracic nerve ~ Sixth thoracic vertebra
        QUYU007 Upper arm (left): Deltoid, Biceps brachii, Brachialis, Axillary artery, Brachial artery, Radial nerve, Cephalic vein, Basilic vein
        QUYU008 Forearm (left): Brachial artery, Radial artery, Cephalic vein, Basilic vein, Median nerve, Palmar digital branches of median nerve, Palmaris longus, Palmar aponeurosis
        QUYU009 Hand (left): Radial artery, Ulnar artery, Median nerve, Ulnar nerve, Cephalic vein, Basilic vein, Extensor pollicis longus, Abductor pollicis longus
        QUYU0010 Thigh (left): Iliotibial tract, Iliacus, Gluteus maximus, Sartorius, Femoral artery, Great saphenous vein, Sciatic nerve, Obturator nerve, Inguinal lymph nodes
        QUYU0011 Lower leg (left): Soleus, Calcaneal tendon, Tibialis anterior, Great saphenous vein, Saphenous nerve
        QUYU0012 Foot (left): Tibia, Fibula, Calcaneal tendon, Tibialis anterior, Fibularis longus, Extensor hallucis longus, Superficial fibular nerve, Sural nerve, Great saphenous vein, Small saphenous vein
        GJYD0002 Shoulder: ! Linea alba, Iliotibial tract, Thoracolumbar fascia, Epicranial aponeurosis
        GJYD0009 Ankle: ! Linea alba, Iliotibial tract, Thoracolumbar fascia, Epicranial aponeurosis, Extensor retinacula of ankle, Plantar aponeurosis
        """;

    /// <summary>What the texts of a region's muscles name though its view has it not even hidden, after the reason.</summary>
    private const string LeftAside = """
        It would begin or end in the air: QUYU002 Axillary nerve, QUYU002 Inferior vena cava, QUYU002 Lateral pectoral nerve, QUYU002 Medial pectoral nerve, QUYU002 Rectus sheath, QUYU003 Phrenic nerve, QUYU004 Circumflex scapular artery, QUYU004 Suprascapular artery, QUYU004 Thoracodorsal artery, QUYU006 Rectus sheath, QUYU007 Radial recurrent artery, QUYU0010 Obturator artery
        Only the other sex has it: QUYU005 Clitoris, QUYU005 Vagina, QUYU005F Corpus cavernosum of penis
        It is seen with the sense organs: QUYU001 Eyelids, QUYU001 Sclera
        The dome of the diaphragm is meant: QUYU002 Fornix, QUYU003 Fornix
        """;

    /// <summary>
    /// States that count as shown; 1 and 2 are enough only for what stands after ~. The order of
    /// the two fields matters: static initialisers run from top to bottom, and SeeThrough copies
    /// Solid.
    /// </summary>
    private static readonly int[] Solid = [-3, -2, -1, 3], SeeThrough = [.. Solid, 1, 2];

    /// <summary>
    /// Each line of Promises becomes a list of faults, and the test passes when there are none.
    /// Names are looked up exactly as written, so a structure renamed in sm_en_name has to be
    /// renamed in Promises too.
    /// </summary>
    [Fact]
    public async Task Each_view_shows_what_its_name_promises()
    {
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        // A muscle of several heads is one structure with a name of its own.
        var parts = Read("content_en", "SELECT sm_en_name, sm_name, parent FROM veva_submodel").ToList();
        // From a parent's sm_name to the parts below it. Read turns NULL into an empty string, so
        // parts without a parent gather under the empty key.
        var heads = parts.ToLookup(part => part[2], part => part[1]);
        // From an English name to its pieces: the heads if the part has some, otherwise the part
        // itself. Several rows may bear one name, such as a left and a right part, and each adds
        // its own pieces. An unknown name gives an empty sequence instead of an exception.
        var named = parts.ToLookup(part => part[0], part => heads[part[1]].DefaultIfEmpty(part[1]));
        // ToDictionary throws if a view number occurs twice, so each number has one list of parts.
        var views = Read("content_en", "SELECT nounNo, submodelList FROM veva_noun").ToDictionary(view => view[0], view => view[1]);

        Assert.Empty(Promises.Split('\n', StringSplitOptions.TrimEntries).SelectMany(Broken));

        // The faults of one line of Promises. It reads the lookups above, so these have to be
        // filled before the assertion runs it.
        IEnumerable<string> Broken(string promise)
        {
            // The first colon ends the title, and the title's first word is the key of the view.
            // "NEIBU008 Ear (left): Malleus" gives the title "NEIBU008 Ear (left)" and the view
            // NEIBU008, so a title can't hold a colon itself.
            var (title, texts) = (promise[..promise.IndexOf(':')], promise[(promise.IndexOf(':') + 1)..]);
            var states = JsonSerializer.Deserialize<Dictionary<string, int>>(views[title.Split(' ')[0]])!;
            // The strangers are cut off first, so ! has to stand after ~ in a line. In QUYU005
            // this leaves "… ~ Iliotibial tract" for the next cut and "Gluteus maximus" as the
            // stranger.
            var (rest, strangers) = Halves(texts, '!');
            var (seen, sheer) = Halves(rest, '~');
            // A piece in state 2 passes after ~ but fails before it. A stranger may be listed, as
            // long as its state is 0 or 4.
            return Wrong(seen, "isn't shown", state => Solid.Contains(state)).Concat(Wrong(sheer, "isn't there", state => SeeThrough.Contains(state))).Concat(Wrong(strangers, "doesn't belong there", state => state is 0 or 4));

            // Yields a fault for each structure that has no piece left or a piece in the wrong
            // state. All heads and both sides have to be right, unless the title ends in "(left)",
            // which drops pieces with "_R" in their name. The count is asked separately because
            // TrueForAll is true for an empty list. A piece the view doesn't list gets the default
            // 0: a fault for what should be seen, but right for a stranger.
            IEnumerable<string> Wrong(string structures, string fault, Func<int, bool> isRight) =>
                from structure in structures.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                let pieces = named[structure].SelectMany(pieces => pieces).Where(piece => !title.EndsWith("(left)", StringComparison.Ordinal) || !piece.Contains("_R")).ToList()
                where pieces.Count == 0 || !pieces.TrueForAll(piece => isRight(states.GetValueOrDefault(piece)))
                select $"{title}: {structure} {fault}";
        }

        // Without the mark, the whole text comes first and the second half is empty. A line such
        // as GJYD0002, which begins with !, has only a blank before it, and Wrong drops that as an
        // empty entry.
        static (string Before, string After) Halves(string text, char mark) => text.IndexOf(mark) is >= 0 and var at ? (text[..at], text[(at + 1)..]) : (text, "");
    }

    /// <summary>Whoever reads which nerve supplies a muscle looks for it there. Texts of vessels and nerves aren't asked: they tell where these come from and lead to, which is the next region.</summary>
    [Fact]
    public async Task Each_region_has_what_the_texts_of_its_muscles_name()
    {
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        // The category is written in Chinese in the English database too; this one means muscles.
        var muscles = Read("content_en", "SELECT sm_name FROM veva_submodel WHERE right_menu_name = '肌肉'").Select(row => row[0]).ToHashSet();
        var english = Read("content_en", "SELECT sm_name, sm_en_name FROM veva_submodel").ToDictionary(row => row[0], row => row[1]);
        // The texts of both languages count, so a structure named in only one of them is still
        // looked for. A muscle whose texts name nothing gives an empty sequence and no fault.
        var named = new[] { "content", "content_en" }.SelectMany(Named).ToLookup(pair => pair.Muscle, pair => pair.Bearers);
        // Only muscles in a solid state are asked, but a bearer counts as present in any state,
        // even 0 or 4, as only the key is looked up. One bearer is enough where several parts
        // share a name. The report uses the English name of the first one, even if the Chinese
        // text named it.
        var lacks = from view in Read("content_en", "SELECT nounNo, submodelList FROM veva_noun WHERE nounNo LIKE 'QUYU%' AND sceneType = 'MODELS'")
                    let states = JsonSerializer.Deserialize<Dictionary<string, int>>(view[1])!
                    from muscle in states.Where(part => Solid.Contains(part.Value) && muscles.Contains(part.Key))
                    from bearers in named[muscle.Key]
                    where !bearers.Exists(states.ContainsKey)
                    select $"{view[0]} {english[bearers[0]]}";
        // The comparison goes both ways: a new gap fails, and so does an entry of LeftAside that
        // is no longer lacking. The reason up to ": " is cut off, leaving entries such as "QUYU005
        // Vagina", which have to match the select above letter by letter. Several muscles may name
        // the same structure, hence Distinct; LeftAside itself must not repeat an entry.
        Assert.Equal(LeftAside.Split('\n', StringSplitOptions.TrimEntries).SelectMany(line => line[(line.IndexOf(": ", StringComparison.Ordinal) + 2)..].Split(", ")).Order(), lacks.Distinct().Order());

        // The parts that bear each name in a muscle's text. Bones and other muscles are only neighbours that tell its place.
        IEnumerable<(string Muscle, List<string> Bearers)> Named(string language)
        {
            var rows = Read(language, "SELECT sm_name, sm_ch_name, right_menu_name, sm_description FROM veva_submodel").ToList();
            // A group lends its name to each part in its comma-separated list, so a text that
            // names the group is satisfied by any of them.
            var groups = Read(language, "SELECT parent_ch_name, model_list FROM veva_submode_parent").SelectMany(group => group[1].Split(','), (group, part) => (Name: group[0], Part: part));
            // Leaves out bones (骨骼), muscles (肌肉), skin (皮肤) and parts without a category.
            var sought = rows.Where(row => row[2] is not ("骨骼" or "肌肉" or "皮肤" or "")).Select(row => row[0]).ToHashSet();
            // Names of one character would be found nearly everywhere, and an empty one would
            // match at any place, so both are dropped. The lookup ignores case like the pattern
            // below; otherwise a match written in other letters would find no bearers.
            var bearers = rows.Select(row => (Name: row[1], Part: row[0])).Concat(groups).Where(pair => pair.Name.Length > 1).ToLookup(pair => pair.Name, pair => pair.Part, StringComparer.OrdinalIgnoreCase);
            // The longest first: the genitofemoral nerve ends like the femoral one.
            var names = new Regex($@"(?<![a-z])({string.Join('|', bearers.Select(name => Regex.Escape(name.Key)).OrderByDescending(name => name.Length))})(?![a-z])", RegexOptions.IgnoreCase);
            // Yields one pair for each mention. Empty lists are left out, which the caller relies
            // on when it takes the first bearer.
            return from row in rows
                   where muscles.Contains(row[0])
                   from Match name in names.Matches(row[3])
                   let those = bearers[name.Value].Where(sought.Contains).ToList()
                   where those.Count > 0
                   select (row[0], those);
        }
    }

    /// <summary>No part of the skin lies in the region of the pelvis, only clothes do.</summary>
    [Theory]
    [InlineData("QUYU005", "PF_FuBu_L", "PF_TuiBu_L")]
    [InlineData("QUYU005F", "PF_FuBu_L", "PF_TuiBu_L")]
    [InlineData("QUYU007", "PF_JianBu_L", "PF_ZhouBu_L")]
    public async Task The_ring_for_the_skin_covers_all_of_a_region(string view, params string[] skin)
    {
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        // Single fails if the view is missing or there twice, so a mistyped number can't pass.
        var parts = Read("content", $"SELECT submodelList FROM veva_noun WHERE nounNo = '{view}'").Single()[0];
        // Only the keys are compared: a piece of skin that is listed as hidden counts as covered.
        Assert.Empty(skin.Except(JsonSerializer.Deserialize<Dictionary<string, int>>(parts)!.Keys));
    }

    /// <summary>The ring of what a view lists but doesn't fetch would do nothing.</summary>
    [Fact]
    public async Task A_view_that_fetches_a_file_of_its_own_has_all_its_parts_there()
    {
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        // Keyed by the name the loaded set gives itself, which is what secondLoad is compared
        // with. Two sets of one name would throw here.
        var files = Directory.GetFiles(Path.Combine(ProgramRuns.Root, "build", "packaged", "download"), "*.glb").Select(file => PartSet.Load(file)).ToDictionary(file => file.Name);
        // Views whose secondLoad names none of these files, or is NULL and so read as empty,
        // aren't checked.
        var views = Read("content_en", "SELECT secondLoad, nounNo, submodelList FROM veva_noun").Where(view => files.ContainsKey(view[0])).ToList();
        // Without this, the next assertion would pass with nothing checked if no secondLoad
        // matched a file.
        Assert.NotEmpty(views);
        // The states aren't looked at, so hidden parts have to be in the file as well.
        Assert.Empty(
            from view in views
            from part in JsonSerializer.Deserialize<Dictionary<string, int>>(view[2])!.Keys
            where files[view[0]].Find(part) is null
            select $"{view[1]} {part}");
    }

    /// <summary>
    /// Yields the rows of a query as texts, with NULL as an empty string. It is an iterator: the
    /// database is opened when the caller starts to enumerate and closed when that ends, and a
    /// second enumeration would run the query again. Each row is copied into an array of its own,
    /// as the reader moves on.
    /// </summary>
    private static IEnumerable<string[]> Read(string language, string query)
    {
        // Read-only mode makes a missing database an error instead of creating an empty one.
        // Without pooling the file is let go at the end, so no handle is left open when another
        // test starts the program.
        using var content = new SqliteConnection($"Data Source={Path.Combine(ProgramRuns.Root, "build", "packaged", "db", language + ".db")};Mode=ReadOnly;Pooling=False");
        content.Open();
        using var command = content.CreateCommand();
        command.CommandText = query;
        using var row = command.ExecuteReader();
        while (row.Read()) yield return [.. Enumerable.Range(0, row.FieldCount).Select(column => row.IsDBNull(column) ? "" : row.GetString(column))];
    }
}
