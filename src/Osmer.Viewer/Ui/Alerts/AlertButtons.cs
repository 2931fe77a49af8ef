namespace Osmer.Viewer.Ui;

/// <summary>Which buttons an alert has.</summary>
public enum AlertButtons
{
    /// <summary>Both answers, and the cross that stands for the second.</summary>
    All,
    BothAnswers,
    ConfirmOnly,
}
