namespace Osmer.Viewer.Ui;

/// <summary>The colour states of the buttons of one scene or component.</summary>
public sealed class ChangeColorManager;
