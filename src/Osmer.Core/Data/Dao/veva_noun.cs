namespace Osmer.Core.Data;

/// <summary>A view: everything that the host or a feature can open by its number.</summary>
public sealed record veva_noun
{
    [PrimaryKey]
    public int id { get; set; }

    /// <summary>The number by which everyone names the view.</summary>
    public string nounNo { get; set; } = "";

    /// <summary>The start camera, a camera text.</summary>
    public string camera_params { get; set; } = "";

    /// <summary>Comma-separated prefixes of the view's part names; a text with "(0.0, 0.0, 0.0)" holds none.</summary>
    public string camParentRot { get; set; } = "";

    public string camParentPos { get; set; } = "";

    /// <summary>The name that people see.</summary>
    public string nounName { get; set; } = "";

    /// <summary>Right-menu ids, comma-separated.</summary>
    public string rm_list { get; set; } = "";

    /// <summary>One group of layers for each right menu, the groups separated by ":".</summary>
    public string rm_layerlist_list { get; set; } = "";

    public string rm_repeat { get; set; } = "";

    /// <summary>The animation asset whose timeline drives the view.</summary>
    public string collection_b { get; set; } = "";

    public string nounType { get; set; } = "";

    /// <summary>The view's parts with their first state.</summary>
    public string submodelList { get; set; } = "";

    /// <summary>In the ultrasound views: the address of the icon.</summary>
    public string cameraDistance { get; set; } = "";

    /// <summary>The first layer of each right menu, in the order of rm_list.</summary>
    public string layer_list { get; set; } = "";

    /// <summary>The assets to load: the urgent list, ":", the other list.</summary>
    public string secondLoad { get; set; } = "";

    /// <summary>Selects the scene class, for example "MODELS".</summary>
    public string sceneType { get; set; } = "";

    public string business_list { get; set; } = "";
    public string function_type { get; set; } = "";

    /// <summary>"n" for a live row.</summary>
    public string is_delete { get; set; } = "";

    public string update_time { get; set; } = "";
}
