using Osmer.Content.Cards;

namespace Osmer.Content.Steps;

/// <summary>Makes the cards for printing, on which a body stands in augmented reality.</summary>
internal sealed class CardStep(Workshop shop) : BuildStep(shop)
{
    public override void Run()
    {
        string chinese = Shop.Packaged("db", "content.db"), english = Shop.Packaged("db", "content_en.db"), key = KeyOf(chinese, english, Shop.CardPictures);
        if (!Ledger.Holds("cards", key)) Ledger.Note("cards", key, CardFiles.Write(chinese, english, Shop.CardPictures, Shop.Packaged("ARImage")));
    }
}
