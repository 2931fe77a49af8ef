namespace Osmer.Core.Data;

/// <summary>A bookmark of the viewer's own panel; the server has it too.</summary>
public sealed record veva_bookmark
{
    /// <summary>Given by the server.</summary>
    public string id { get; set; } = "";
    public string mb_id { get; set; } = "";

    [PrimaryKey]
    public string add_time { get; set; } = "";
    public string name { get; set; } = "";

    /// <summary>A PNG as Base64; in the server's list the address of that text.</summary>
    public string icon { get; set; } = "";

    /// <summary>The number of its view.</summary>
    public string appid { get; set; } = "";

    /// <summary>The snapshot; in the server's list the address of that text.</summary>
    public string mark { get; set; } = "";

    /// <summary>The letter under which the panel lists it.</summary>
    public string? first { get; set; }

    /// <summary>"1" for the user's own, "0" for a fixed one.</summary>
    public string type { get; set; } = "";
}
