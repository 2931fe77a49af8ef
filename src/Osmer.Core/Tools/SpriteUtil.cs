using System.Numerics;

namespace Osmer.Core.Tools;

/// <summary>Fits pictures of the scene to the screen.</summary>
[Offered]
public static class SpriteUtil
{
    /// <summary>On a screen that is wider than the design, enlarges the picture until it fills the width.</summary>
    public static void ExtendWidthForFullScreen(MeshDrawing sprite)
    {
        var width = (float)sprite.World.Screen.Width / sprite.World.Screen.Height * DefaultScreenSize.HorizontalY;
        if (width <= DefaultScreenSize.HorizontalX || sprite.Texture is not { } picture) return;
        sprite.Transform.LocalScale = new Vector3(new Vector2(width / picture.Width), 1);
    }
}
