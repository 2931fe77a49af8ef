using Osmer.Content.Areas;
using Osmer.Content.Body;

namespace Osmer.Content.Steps;

/// <summary>What belongs to the parts without being one: areas on them, and aids such as markers. Made when the first step asks for it and shared by all.</summary>
internal sealed class AreasInWork(Workshop shop, BodyInWork body)
{
    private readonly Lazy<AreaSubjects> subjects = new(() => Described.By("content/body", () => new AreaSubjects(shop.Sources)));
    private List<BuiltPart>? partsAndAids;

    public AreaSubjects Subjects => subjects.Value;

    public MeshStore Store => new(shop.Output("cache", "aids"));

    /// <summary>Made once; steps that ask for it start after the body's.</summary>
    public List<BuiltPart> PartsAndAids()
    {
        var areas = Subjects;
        return partsAndAids ??= [.. body.Parts, .. Described.By("content/body", () => areas.BuildAids(body.Parts, Store))];
    }
}
