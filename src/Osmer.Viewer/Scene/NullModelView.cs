namespace Osmer.Viewer.Scene;

/// <summary>The view of the base scene: it holds its load lists and shows nothing.</summary>
public class NullModelView(BaseOsmerScene scene, string noun, int x, int y, int width, int height)
    : BaseModelView(scene, noun, FunctionID.ModelView_NULL, x, y, width, height);
