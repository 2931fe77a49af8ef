namespace Osmer.Core;

/// <summary>The player of decks, as the views in its pages know it.</summary>
public interface ISlides
{
    /// <summary>Takes an enlarged view back into its frame.</summary>
    void ShrinkModel()
    {
    }
}
