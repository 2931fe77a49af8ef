namespace Osmer.Core.Data;

/// <summary>The product codes of the configuration.</summary>
#pragma warning disable CS8981 // Hosts and the configuration know it by this name.
public static class business
{
    public const string anatomy = "anatomy";
    public const string somatrix = "somatrix";
    public const string pcSomatrix = "pcSomatrix";
    public const string tavik = "tavik";
    public const string kwtmInternational = "kwtm.international";
    public const string kwtmInland = "punctara";

    /// <summary>The anatomy product goes by two codes.</summary>
    public static bool IsAnatomy(string? code) => code is anatomy or somatrix;
}
