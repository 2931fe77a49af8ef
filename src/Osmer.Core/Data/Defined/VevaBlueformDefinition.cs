namespace Osmer.Core.Data;

/// <summary>Says that a loadable asset contains a part.</summary>
public sealed record VevaBlueformDefinition(string blueform_name, string model_name);
