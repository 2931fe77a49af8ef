using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Chooses how a part looks inside, by its body system, the configuration, or its own colour.</summary>
public sealed class BoneQuova(CuttingConfig config)
{
    private const int Bones = 1;
    private const int Muscles = 3;

    /// <summary>Also the hair.</summary>
    private const int Skin = 12;

    /// <summary>They close the gaps between the lids of a body that is only skin.</summary>
    private const string SkinsEyes = "PF_Eyes_";

    /// <summary>Nothing for clothes: no cut fills them.</summary>
    public SectionMaterial? GetModelType(string name, Mesh mesh)
    {
        return PublicTools.GetModelRmID(name) switch
        {
            Bones => CommonHandle.matHullBone,
            Muscles => CommonHandle.matHullMuscle,
            _ when GetOneSideModelMat(name) => null,
            Skin when !name.StartsWith(SkinsEyes, StringComparison.Ordinal) => CommonHandle.SheetLike(mesh.MeanColour),
            _ => GetVisceraMat(name) ?? config.nerves.LookOf(name) ?? CommonHandle.Like(mesh.MeanColour),
        };
    }

    public bool GetOneSideModelMat(string modelName) => config.sideModel.modelname.Contains(modelName);

    public SectionMaterial? GetVisceraMat(string modelName)
    {
        if (config.data.matList.FindLast(entry => entry.ModelName?.Contains(modelName) == true) is not { } entry) return null;
        var file = CuttingConfig.PathOf($"Resources/Maps/{entry.Mat_A}.png");
        if (File.Exists(file)) return CommonHandle.Like(Vector3.One) with { Picture = Picture.Decode(OrdinaryFile.ReadAllBytes(file)) };
        EngineLog.Error($"The cutting configuration names the picture {file} for {modelName}, which is missing.");
        return null;
    }
}
