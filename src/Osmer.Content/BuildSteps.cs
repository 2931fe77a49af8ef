using Osmer.Content.Body;

namespace Osmer.Content;

/// <summary>Runs the steps of a build side by side, so that those which can use only one core keep no other idle, and tells how far they are together.</summary>
internal sealed class BuildSteps(IProgress<BuildProgress>? progress) : IProgress<BodyProgress>
{
    /// <summary>How much of a first build the meshes of the body are.</summary>
    private const double MeshShare = 0.7;

    private readonly List<Task> steps = [];
    private double meshes;
    private int finished;
    private volatile bool hasTold;

    /// <summary>The quick steps are over long before the meshes, and count only as far as these have come.</summary>
    private double Fraction => meshes * (MeshShare + (1 - MeshShare) * finished / Math.Max(1, steps.Count));

    /// <summary>Each has a thread of its own: waiting on one of the pool, it would keep a core from the work that it hands out.</summary>
    public Task Start(Action step, params Task[] after)
    {
        steps.Add(Task.Factory.StartNew(() =>
        {
#pragma warning disable RS0030 // No frame waits for the content build.
            foreach (var earlier in after) earlier.GetAwaiter().GetResult();
#pragma warning restore RS0030
            step();
            Interlocked.Increment(ref finished);
            // A build with nothing to do stays silent.
            if (hasTold) Tell("");
        }, TaskCreationOptions.LongRunning));
        return steps[^1];
    }

    /// <summary>Waits for all. What authors have to mend is told together; of other faults it throws that of the step which was started first.</summary>
    public async Task EndAsync()
    {
        await Task.WhenAll(steps).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        // A step that waited for a faulty one fails with the same words.
        var faults = steps.Select(step => step.Exception?.GetBaseException()).OfType<ContentException>().SelectMany(error => error.Faults).Distinct().ToList();
        if (faults.Count > 0) throw new ContentException(faults);
        foreach (var step in steps) await step;
    }

    /// <param name="doing">What begins now.</param>
    /// <param name="skeleton">The file of the bones, when they have just been built.</param>
    public void Tell(string doing, string? skeleton = null) => Tell(new BuildProgress(Fraction, doing) { Skeleton = skeleton });

    /// <summary>Tells authors what is wrong in their files, though the build goes on without it.</summary>
    public void Warn(IReadOnlyCollection<string> faults)
    {
        if (faults.Count > 0) Tell(new BuildProgress(Fraction, "", [.. faults.Order(StringComparer.Ordinal)]));
    }

    public void Report(BodyProgress body)
    {
        meshes = (double)body.Done / body.Total;
        Tell(new BuildProgress(Fraction, body.Part, body.Warnings));
    }

    private void Tell(BuildProgress news)
    {
        hasTold = true;
        progress?.Report(news);
    }
}
