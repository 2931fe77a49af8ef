namespace Osmer.Core;

/// <summary>The player of decks, as the views in its pages know it.</summary>
public interface ISlides
{
    /// <summary>A page is open on which no body is seen.</summary>
    bool HidesBody => false;

    /// <summary>Takes an enlarged view back into its frame; false when no deck is open.</summary>
    bool ShrinkModel() => false;

    /// <summary>One step back, which may ask the user whether to leave; false when no deck is open.</summary>
    bool GoBack() => false;
}
