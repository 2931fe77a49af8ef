/*
 * Walks the objects below rootTransform to log their names, change the look of their meshes or
 * build a tree of names. That tree is kept in treeRootNode, which ConstructTree fills from the
 * scene and ReadTree from a JSON file in the data folder. ConstructTree only logs its result;
 * storing it takes PreserveRefToJson and WriteFile.
 */
using Newtonsoft.Json;

namespace Osmer.Core.Tools;

/// <summary>Prints, paints and stores the objects below a root, for developers.</summary>
public sealed class EntitaTree : Component
{
    public const string TreeFile = "treeNode.json";

    /// <summary>
    /// Writing and reading must share these settings, since objects met again are stored as
    /// references to the first one. Text nested deeper than 512 levels is refused on reading.
    /// </summary>
    private static readonly JsonSerializerSettings KeepingReferences = new() { PreserveReferencesHandling = PreserveReferencesHandling.Objects, MaxDepth = 512 };

    /// <summary>
    /// Falls back to this component's own transform while none is set, or after null is set.
    /// </summary>
    public Transform rootTransform { get => field ?? Transform; set; }

    public PartLook disableMat { get; set; } = PartLook.Own.Faded();

    public PartLook NodeMat { get; set; } = PartLook.Own;

    public TreeNode<string> treeRootNode { get; private set; } = new();

    /// <summary>
    /// Level 3 gives "===|" and level 0 just the bar; a negative level throws.
    /// </summary>
    public static string GetIndent(int n) => new string('=', n) + "|";

    public static string ReadFile(string name) => OrdinaryFile.ReadAllText(Path.Combine(ViewerContext.Current.Files.Data, name));

    [Offered]
    public static void WriteFile(string name, string content) => SafeFile.Write(Path.Combine(ViewerContext.Current.Files.Data, name), content);

    [Offered]
    public static string PreserveRefToJson(object value) => JsonConvert.SerializeObject(value, KeepingReferences);

    public static T PreserveRefFromJson<T>(string text) => JsonConvert.DeserializeObject<T>(text, KeepingReferences) ?? throw new JsonException("The text is empty.");

    [Offered]
    public void Traverse() => rootTransform.Entity.walk(entity => EngineLog.Write(entity.Name));

    /// <summary>
    /// Changes only the look; the objects stay active.
    /// </summary>
    [Offered]
    public void Disable() => Paint(disableMat);

    [Offered]
    public void EanbleRecurise() => Paint(NodeMat);

    [Offered]
    public void ConstructTree()
    {
        treeRootNode = TreeNode<string>.CopyTransformHierarchy(rootTransform, transform => transform.Entity.Name);
        EngineLog.Write(treeRootNode.Print(node => GetIndent(node.GetLevel()) + node.Payload));
    }

    /// <summary>
    /// The present tree stays in place when reading fails, as the assignment comes last.
    /// </summary>
    [Offered]
    public void ReadTree() => treeRootNode = PreserveRefFromJson<TreeNode<string>>(ReadFile(TreeFile));

    private void Paint(PartLook look) => rootTransform.Entity.walk(entity => entity.Get<MeshDrawing>()?.Look = look);
}
