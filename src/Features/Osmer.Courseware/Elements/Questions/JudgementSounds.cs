namespace Osmer.Courseware;

/// <summary>The sounds for a right and a wrong answer, read once beside the frame; none until then.</summary>
internal sealed class JudgementSounds
{
    private readonly Task<SoundClip?> right = Read("right.ogg");
    private readonly Task<SoundClip?> wrong = Read("wrong.ogg");

    public SoundClip? clipIsTrue => right.IsCompletedSuccessfully ? right.Result : null;

    public SoundClip? clipIsFalse => wrong.IsCompletedSuccessfully ? wrong.Result : null;

    private static Task<SoundClip?> Read(string name)
    {
        var path = Path.Combine(ViewerContext.Current.Files.Packaged, "sounds", name);
        return Task.Run(() =>
        {
            SoundClip? clip = null;
            Guard.Run(() => clip = SoundClip.Read(path), $"reading '{path}'");
            return clip;
        });
    }
}
