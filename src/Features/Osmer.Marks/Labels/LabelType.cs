namespace Osmer.Marks;

/// <summary>The looks of a label's box.</summary>
public enum LabelType
{
    /// <summary>The chosen label of a shown mark.</summary>
    ShowLabelTypeOne = 1,

    /// <summary>Any other label of a shown mark.</summary>
    ShowLabelTypeTwo = 2,

    /// <summary>The chosen one with its description.</summary>
    ShowLabelTypeThree = 3,

    /// <summary>With a button that deletes it.</summary>
    EditLabelTypeFour = 4,
}
