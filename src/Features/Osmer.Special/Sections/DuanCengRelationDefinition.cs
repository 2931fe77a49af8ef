namespace Osmer.Special;

/// <summary>The frame of a CT picture, with the section models above and below it.</summary>
public sealed record DuanCengRelationDefinition(string ct_kuang_name, string duanceng_up_model_name, string duanceng_down_model_name);
