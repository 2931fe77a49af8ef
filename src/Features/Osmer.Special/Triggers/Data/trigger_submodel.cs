namespace Osmer.Special;

/// <summary>A trigger point. With all muscles shown, <paramref name="hide_muscle"/> stay away; without them, <paramref name="height_muscle"/> stay.</summary>
public sealed record trigger_submodel(
    int trigger_id, string en_name, string ch_name, string tenton_quyu, string camera_params, string trigger_no, string noun_no, string hide_muscle, string height_muscle);
