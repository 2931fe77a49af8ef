namespace Osmer.BodyTools;

/// <summary>A level as a server tells it.</summary>
public sealed record ParentChileLevelData(
    string parent_name, string load_model_list, string name, string is_multiple_model, string en_name, string description, string ch_name, int id, string camera_params);
