namespace Osmer.Core.Data;

/// <summary>A view number that stands for another view.</summary>
public sealed record veva_noun_relation
{
    /// <summary>The view to open instead.</summary>
    public string relationNo { get; set; } = "";

    /// <summary>The view that was asked for.</summary>
    public string nounNo { get; set; } = "";

    /// <summary>"n" for a live relation.</summary>
    public string IsDelete { get; set; } = "";

    public string UpdateTime { get; set; } = "";
}
