/*
 * Writes the ultrasound files of one level from the lessons, the shared body parts and the
 * catalogue.
 */
using Osmer.Content.Motion;
using Osmer.Content.Parts;
using Osmer.Content.Ultrasound;

namespace Osmer.Content.Steps;

/// <summary>Builds the sonograms and what moves beneath the probe.</summary>
internal sealed class UltrasoundStep(Workshop shop, BodyInWork body) : BuildStep(shop)
{
    public override void Run()
    {
        string key = KeyOf(Shop.Source("body"), MovingBody.FolderIn(Shop.Sources), Lessons.FolderIn(Shop.Sources)), product = "ultrasound " + Shop.Level.Name;
        // Both tests come before body.Parts, whose first reading builds the body; without lessons
        // nothing is written or noted in the ledger.
        if (Ledger.Holds(product, key) || Lessons.Read(Shop.Sources) is not { } lessons) return;
        var files = new UltrasoundFiles(Shop.Sources, lessons, body.Parts, new PartList(BodyCatalogue.Read(Shop.Catalogue)!.Parts));
        Ledger.Note(product, key, files.Write(Shop.Packaged(), Shop.Packaged("models", Shop.Level.Name), Shop.Output("cache")));
    }
}
