namespace Osmer.Core.Data;

/// <summary>The switches of the shaders. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ShaderKeyWord
{
    public const string OUTLINE_OFF = "_OUTLINE_OFF";
    public const string OUTLINE_ON = "_OUTLINE_ON";
    public const string FRESNEL_OFF = "_FRESNEL_OFF";
    public const string FRESNEL_ON = "_FRESNEL_ON";
    public const string GRAY_OFF = "_GRAY_OFF";
    public const string GRAY_ON = "_GRAY_ON";
}
