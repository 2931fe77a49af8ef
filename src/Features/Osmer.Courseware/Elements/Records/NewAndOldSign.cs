namespace Osmer.Courseware.PPTPlayer;

/// <summary>What a sign is called now and what it was called before. Nothing in this program makes one; it is for tools that bring old decks up to date.</summary>
public sealed record NewAndOldSign
{
    public string fy_name_new { get; set; } = "";

    public string struct_name_new { get; set; } = "";

    public string app_type_new { get; set; } = "";

    public string app_id_new { get; set; } = "";

    public string fy_name_old { get; set; } = "";

    public string struct_name_old { get; set; } = "";

    public string app_id_old { get; set; } = "";

    public string app_type_old { get; set; } = "";

    public string platform_old { get; set; } = "";
}
