namespace Osmer.Content.Body;

/// <summary>How a tissue takes the light: a material of the model files.</summary>
/// <param name="Tissue">The tissue's name, and the material's.</param>
/// <param name="Roughness">From 0, wet and shining, to 1, chalk.</param>
/// <param name="Fibrous">Made of fibres, along which its texture coordinates run.</param>
public sealed record Finish(string Tissue, double Roughness, bool Fibrous = false)
{
    private const double Usual = 0.5;

    private static readonly Dictionary<string, Finish> Known = new Finish[]
    {
        new("bone", 0.62), new("tooth", 0.3), new("cartilage", 0.42), new("disc", 0.45), new("muscle", 0.46, Fibrous: true),
        new("tendon", 0.42, Fibrous: true), new("ligament", 0.45, Fibrous: true), new("skin", 0.6), new("artery", 0.36), new("vein", 0.36),
        new("nerve", 0.42), new("heart", 0.36), new("liver", 0.32), new("fat", 0.4),
    }.ToDictionary(finish => finish.Tissue);

    public static Finish Of(string tissue) => Known.GetValueOrDefault(tissue) ?? new Finish(tissue, Usual);
}
