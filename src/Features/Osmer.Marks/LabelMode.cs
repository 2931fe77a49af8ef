namespace Osmer.Marks;

/// <summary>What the label scene is opened for.</summary>
public enum LabelMode
{
    /// <summary>New labels on what a view shows.</summary>
    EditLabelMode = 0,
    ShowLabelMode = 1,

    /// <summary>Changing a mark that was saved.</summary>
    MarkerEditMode = 2,
}
