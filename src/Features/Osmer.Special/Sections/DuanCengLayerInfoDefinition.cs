namespace Osmer.Special;

/// <summary>A layer of CT sections: its height, its models, and a camera for each side.</summary>
public sealed record DuanCengLayerInfoDefinition(
    int layer_no, string icon_url, string shuipingmian_y, string ct_model_name, string ct_struct_model_list,
    string duanceng_up_list, string camera_params_up, string duanceng_down_list, string camera_params_down);
