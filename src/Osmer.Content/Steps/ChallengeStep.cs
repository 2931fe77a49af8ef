using Osmer.Content.Areas;
using Osmer.Content.Challenge;
using Osmer.Content.Parts;

namespace Osmer.Content.Steps;

/// <summary>Finds the questions of the game: what is plainly seen in the view of each level.</summary>
internal sealed class ChallengeStep(Workshop shop, AreasInWork areas) : BuildStep(shop)
{
    public override void Run()
    {
        string content = Shop.Sources, product = "challenge " + Shop.Level.Name;
        var key = KeyOf([Shop.Source("body"), .. AreaSubjects.Sources(content), .. ChallengeLevels.Sources(content)]);
        if (Ledger.Holds(product, key) || !Directory.Exists(ChallengeLevels.FolderIn(content))) return;
        Ledger.Note(product, key, new ChallengeLevels(content, BodyCatalogue.Read(Shop.Catalogue)!, areas.PartsAndAids()).Write(Shop.Packaged("challenge", Shop.Level.Name)));
    }
}
