/*
 * Defers building the body until Parts is first read, then hands every reader the same list. The
 * Lazy runs Build on one thread while others wait, and it keeps a failure too, so a failed or
 * cancelled build is thrown again, not retried.
 */
using Osmer.Content.Body;

namespace Osmer.Content.Steps;

/// <summary>The parts of the body, built when the first step asks for them and shared by all.</summary>
internal sealed class BodyInWork
{
    private readonly Workshop shop;
    private readonly CancellationToken cancel;
    private readonly Action? partsBuilt;
    private readonly Lazy<List<BuiltPart>> parts;

    public BodyInWork(Workshop shop, CancellationToken cancel, Action? partsBuilt = null)
    {
        (this.shop, this.cancel, this.partsBuilt) = (shop, cancel, partsBuilt);
        parts = new(Build);
    }

    public List<BuiltPart> Parts => parts.Value;

    private List<BuiltPart> Build()
    {
        var built = Described.By(
            "content/body",
            () => new BodyBuilder(shop.Source("body"), shop.Level, shop.Output("cache"), shop.Steps) { SkeletonBuilt = ShowSkeleton }.Build(cancel));
        // Reached only when the build succeeded, and at most once, since the Lazy runs Build a
        // single time.
        partsBuilt?.Invoke();
        return built;
    }

    private void ShowSkeleton(List<BuiltPart> bones)
    {
        var file = shop.Output("skeleton.glb");
        GlbWriter.Write(file, bones);
        shop.Steps.Tell("skeleton", file);
    }
}
