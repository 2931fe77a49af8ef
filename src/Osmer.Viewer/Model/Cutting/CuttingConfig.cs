using Newtonsoft.Json;

namespace Osmer.Viewer.Models;

/// <summary>Tells which parts have a picture on their cut faces, and which are clothes.</summary>
public sealed class CuttingConfig
{
    public MatData data { get; } = Read<MatData>("Cut/CuttingConfig.json");

    public OneSideModel sideModel { get; } = Read<OneSideModel>("Cut/OneSideModel.json");

    public NerveModel nerves { get; } = Read<NerveModel>("Cut/NerveModel.json");

    public static string PathOf(string file) => Path.Combine(ViewerContext.Current.Files.Packaged, file);

    private static T Read<T>(string file) where T : new()
    {
        try
        {
            return File.Exists(PathOf(file)) ? JsonConvert.DeserializeObject<T>(OrdinaryFile.ReadAllText(PathOf(file))) ?? new T() : new T();
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            EngineLog.Error(error, $"Reading {file}");
            return new T();
        }
    }

    public sealed class MatData
    {
        public List<MatList> matList { get; } = [];
    }

    /// <param name="ModelName">The parts that have this picture.</param>
    /// <param name="Mat_A">Its name in "Resources/Maps".</param>
    /// <param name="Mat_N">The name of its relief there, for drawings that have one.</param>
    public sealed record MatList(List<string>? ModelName, string? Mat_A, string? Mat_N = null);

    /// <summary>Where parts of the brain and the spinal cord are grey inside, and where white.</summary>
    public sealed class NerveModel
    {
        public HashSet<string> greyOutside { get; } = [];
        public HashSet<string> greyInside { get; } = [];
        public HashSet<string> grey { get; } = [];
        public HashSet<string> white { get; } = [];

        public SectionMaterial? LookOf(string name) =>
            greyOutside.Contains(name) ? CommonHandle.matHullBrain
            : greyInside.Contains(name) ? CommonHandle.matHullCord
            : grey.Contains(name) ? CommonHandle.matHullNucleus
            : white.Contains(name) ? CommonHandle.matHullFibres
            : null;
    }

    public sealed class OneSideModel
    {
        public HashSet<string> modelname { get; } = [];
    }
}
