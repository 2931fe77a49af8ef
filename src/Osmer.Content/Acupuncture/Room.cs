using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;

namespace Osmer.Content.Acupuncture;

/// <summary>What lies between the parts at some place of the body, as blood does in the heart. Elsewhere it is the fat under the skin.</summary>
/// <param name="Key">Its name among the structures of a section; with "_room" behind it, that of its shape in content/body.</param>
internal sealed record Room(string Key, Vector3 Colour, Naming Name, Naming Text)
{
    public const string Group = "rooms", Air = "air", BrainFluid = "brain_fluid";

    /// <summary>Where two of them meet, the first one counts.</summary>
    public static readonly IReadOnlyList<Room> All =
    [
        new("blood", new(0.56f, 0.08f, 0.1f), new("血液", "Blood"), new("充满心的各腔。", "It fills the chambers of the heart.")),
        new(
            "urine", new(0.93f, 0.85f, 0.45f), new("尿液", "Urine"),
            new("膀胱充盈时升到耻骨联合之上，所以针下腹部前要排空。", "A full bladder rises above the pubic bone, which is why it is emptied before the lower abdomen is needled.")),
        new(
            BrainFluid, new(0.72f, 0.85f, 0.93f), new("脑脊液", "Cerebrospinal fluid"),
            new("在脑膜之间包围并托住脑和脊髓。", "Between their membranes it surrounds and carries the brain and the spinal cord.")),
        new(Air, new(0.2f, 0.24f, 0.3f), new("空气", "Air"), new("充满鼻腔、鼻旁窦、口腔、咽喉和气管。", "It fills the nose and its sinuses, the mouth, the throat and the windpipe.")),
        new(
            "eye_fat", new(0.95f, 0.82f, 0.5f), new("眶脂体", "Fat of the orbit"),
            new("眼球后方和周围的软垫，眼肌、血管和神经穿行其中。", "The cushion behind and around the eyeball, through which its muscles, vessels and nerves pass.")),
        new(
            "organ_fat", new(0.9f, 0.76f, 0.48f), new("脏器间脂肪", "Fat between the organs"),
            new("填充胸腔和腹腔里脏器、血管与体壁之间的空隙。", "It fills the gaps between organs, vessels and walls in the chest and the abdomen.")),
    ];

    /// <summary>The places of all rooms, as parts that give way to every other.</summary>
    public static IEnumerable<Part> In(Description body)
    {
        foreach (var (at, room) in All.Index())
        {
            var place = new Blend();
            place.Put(Blend.Join.Add, body.ShapeNamed(room.Key + "_room"), 0);
            if (room.Key == Air) body.Parts.FindAll(HasAir).ForEach(pipe => place.Put(Blend.Join.Add, pipe.Shape, 0));
            yield return new Part(room.Key, place) { Tissue = "fluid", Groups = [Group], Key = "", Layer = at };
        }
    }

    /// <summary>What is described as if it were solid, but has a room inside.</summary>
    public static bool IsIn(Part part) => HasAir(part) || part is { Wall: not null, Name: "bladder" };

    private static bool HasAir(Part part) => part is { Wall: not null, Tissue: "airway" } or { Wall: not null, Name: "pharynx" };
}
