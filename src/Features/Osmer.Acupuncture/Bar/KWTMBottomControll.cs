namespace Osmer.Acupuncture;

/// <summary>The bar of an acupuncture scene; its panel calls it directly. Hiding and fading are the information panel's business there.</summary>
public sealed class KWTMBottomControll : KWTMBottomBar;
