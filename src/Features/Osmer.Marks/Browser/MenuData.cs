namespace Osmer.Marks;

/// <summary>One entry of the model library, as its file has it.</summary>
public sealed class MenuData
{
    public int parent_id;
    public string icon_url = "";

    /// <summary>Its group within the tab.</summary>
    public string type_name = "";
    public string app_type = "";

    /// <summary>Its tab.</summary>
    public string fy_name = "";

    /// <summary>Is played in place of opening a view.</summary>
    public string video_url = "";
    public string model_name = "";
    public int type_sort;
    public int id;

    /// <summary>The number of its view.</summary>
    public string app_id = "";
    public string add_time = "";
    public string ab_list = "";
    public string struct_code = "";
    public string fy_name_en = "";
    public string type_name_en = "";
    public string model_name_en = "";
}
