using Osmer.Content.Figures;
using Osmer.Content.Motion;

namespace Osmer.Content.Steps;

/// <summary>Builds the bodies that move, with the people and things of the exercises.</summary>
internal sealed class MotionStep(Workshop shop, BodyInWork body, Lazy<Animations?> animations) : BuildStep(shop)
{
    public override void Run()
    {
        string key = KeyOf(Shop.Source("body"), MovingBody.FolderIn(Shop.Sources), Figure.FolderIn(Shop.Sources)) + string.Concat(ExerciseFiles.RoleColours), product = "motion " + Shop.Level.Name;
        if (Ledger.Holds(product, key) || animations.Value is not { } all) return;
        var cache = Shop.Output("cache");
        // They take as long as all rigs, and need no part of the body.
        var people = Task.Run(() => ExerciseFiles.BuildPeople(all.Body, cache));
        var parts = body.Parts;
#pragma warning disable RS0030 // No frame waits for the content build.
        people.GetAwaiter().GetResult();
#pragma warning restore RS0030
        Shop.Steps.Tell("motion");
        Ledger.Note(product, key, MotionFiles.Write(Shop.Packaged("models", Shop.Level.Name), all, parts, cache));
    }
}
