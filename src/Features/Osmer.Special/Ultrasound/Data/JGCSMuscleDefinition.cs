namespace Osmer.Special;

/// <summary>A muscle or tendon of a joint, with the camera that looks at it.</summary>
public sealed record JGCSMuscleDefinition(int id, string jg_muscle_noun, string jg_muscle_no, string jg_muscle_ch_name, string jg_muscle_am_no, string camera_params);
