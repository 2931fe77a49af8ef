namespace Osmer.Special;

/// <summary>What the host sends to open one structure: its row, and the view to show it in.</summary>
public sealed record JgInfoData(veva_bzjg veva_bzjg, veva_noun veva_noun)
{
    /// <summary>The parts of the view.</summary>
    public List<string> PartNames => [.. Json.ParseObject(veva_noun.submodelList)?.Properties().Select(part => part.Name) ?? []];

    /// <summary>The body has at least one of them.</summary>
    public bool HasKnownPart => PartNames.Exists(part => SubmodelDefined.GetInstance().GetDefByName(part) is not null);

    public string SmName => veva_bzjg.sm_name.Length > 0 ? veva_bzjg.sm_name : PartNames[0];

    public string Rgb => veva_bzjg.rgb.Length > 0 ? veva_bzjg.rgb : $"{veva_bzjg.r},{veva_bzjg.g},{veva_bzjg.b}";

    /// <summary>Nothing when the text names no structure or no parts; that is logged.</summary>
    public static JgInfoData? Read(string text)
    {
        try
        {
            if (Json.Read<JgInfoData>(text) is { veva_bzjg: not null, veva_noun: not null, PartNames.Count: > 0 } read) return read;
        }
        catch (Newtonsoft.Json.JsonException error)
        {
            osmer_log.error_log(error.Message);
        }

        EngineLog.Error("A structure can't be opened: expected veva_bzjg, and veva_noun with parts in its submodelList.");
        return null;
    }
}
