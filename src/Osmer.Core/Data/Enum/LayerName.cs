namespace Osmer.Core.Data;

/// <summary>The names of the render layers. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class LayerName
{
    public const string Default = "Default";
    public const string IgnoreRaycast = "Ignore Raycast";
    public const string IgnoreRender = "IgnoreRender";
    public const string Surface = "Surface";
    public const string Content = "Content";
    public const string Guide = "Guide";
    public const string UI = "UI";
    public const string SystemAlert = "SystemAlert";
    public const string Model = "Model";
    public const string ModelViewOne = "ModelViewOne";
    public const string ModelViewTwo = "ModelViewTwo";
    public const string ModelViewThree = "ModelViewThree";
    public const string LittleMap = "LittleMap";
    public const string Ult = "Ult";
    public const string Login = "Login";
}
