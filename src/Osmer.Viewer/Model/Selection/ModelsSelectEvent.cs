using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>A step that selected parts: what was selected before and after it, and what the user chose.</summary>
public sealed record ModelsSelectEvent(SelectionInformation LastSelection, SelectionInformation CurrentSelection, InputSelectEvent SelectEvent);
