namespace Osmer.Information;

/// <summary>Which buttons of the tool menu may be used in this scene.</summary>
public record struct InitBtnStatus(bool Cut, bool Split, bool Cursor, bool Mark, bool SignSave);
