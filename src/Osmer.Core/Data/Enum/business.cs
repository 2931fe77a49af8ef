namespace Osmer.Core.Data;

/// <summary>The product codes of the configuration.</summary>
#pragma warning disable CS8981 // The system calls it so.
public static class business
{
    public const string anatomy = "anatomy";
    public const string somatrix = "somatrix";
    public const string pcSomatrix = "pcSomatrix";
    public const string tavik = "tavik";
    public const string kwtmInternational = "kwtm.international";
    public const string kwtmInland = "punctara";
}
