namespace Osmer.Viewer.Marks;

/// <summary>Holds the way by which marks reach the server.</summary>
public sealed class LabelCtrl
{
    public static LabelCtrl Instance => ViewerContext.Current.Shared<LabelCtrl>();

    public LabelDao labelDao { get; set; } = new LabelDaoImpl();
}
