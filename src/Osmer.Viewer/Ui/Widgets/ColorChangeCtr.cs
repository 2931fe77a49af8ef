using Osmer.Viewer.Models;

namespace Osmer.Viewer.Ui;

/// <summary>Gives the current part a plain colour. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public static class ColorChangeCtr
{
    [Offered]
    public static void ChangeColor(ModelControll mc, Colour color)
    {
        if (mc.currModel is not { Materials.Normal: { } normal } part || part.Entity.Get<MeshDrawing>() is null) return;
        part.setNormalMat();
        foreach (var drawing in part.Entity.GetAllInChildren<MeshDrawing>()) drawing.Look = normal.Dyed(color);
    }
}
