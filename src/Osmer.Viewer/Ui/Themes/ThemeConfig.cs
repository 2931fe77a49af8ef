using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>The colours of one theme, by their numbers.</summary>
public sealed record ThemeConfig(ThemeType themeType, IReadOnlyList<Colour> colorList);
