/*
 * Links nodes both ways, so a tree can be walked down through Children and up through Parent.
 * AddChild sets both links together. Searching, printing, mapping and walking down all rest on
 * All, which yields a node before its descendants, depth first.
 */
using Newtonsoft.Json;

namespace Osmer.Core.Tools;

/// <summary>A node of a tree of values.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class TreeNode<T> where T : notnull
{
    [JsonProperty]
    public T Payload { get; set; } = default!;

    [JsonProperty]
    public TreeNode<T>? Parent { get; set; }

    /// <summary>Nothing until it has had a child.</summary>
    [JsonProperty]
    public List<TreeNode<T>>? Children { get; private set; }

    public bool IsRoot => Parent is null;

    public bool IsLeaf => Children is null;

    /// <summary>This node is among them.</summary>
    public List<TreeNode<T>>? Siblings => Parent?.Children;

    /// <summary>
    /// Counts this node as well; a root gives 0.
    /// </summary>
    public int SiblingCount => Siblings?.Count ?? 0;

    public static TreeNode<T> CopyTransformHierarchy(Transform transform, Func<Transform, T> selector, TreeNode<T>? parentNode = null)
    {
        var node = new TreeNode<T> { Payload = selector(transform) };
        // Linked before the descent, so a selector or later step meets parents ahead of their
        // children.
        parentNode?.AddChild(node);
        foreach (var child in transform.Entity.Children) CopyTransformHierarchy(child.Transform, selector, node);
        return node;
    }

    public void AddChild(TreeNode<T> node)
    {
        (Children ??= []).Add(node);
        node.Parent = this;
    }

    /// <summary>
    /// Find gathers the nodes into a list first, so the action may add children without disturbing
    /// the walk; they aren't visited.
    /// </summary>
    [Offered]
    public void TraverseDown(Action<TreeNode<T>>? action) => Find(_ => true).ForEach(node => action?.Invoke(node));

    [Offered]
    public void TraverseUp(Action<TreeNode<T>> action)
    {
        for (var node = this; node is not null; node = node.Parent) action(node);
    }

    public List<TreeNode<T>> Find(Func<TreeNode<T>, bool> predicate) => [.. All().Where(predicate)];

    [Offered]
    public TreeNode<T> FindRoot() => Parent?.FindRoot() ?? this;

    /// <summary>
    /// The sum binds tighter than ??, and null + 1 stays null, so a root gets 0, its child 1 and a
    /// grandchild 2.
    /// </summary>
    public int GetLevel() => Parent?.GetLevel() + 1 ?? 0;

    public string Print(Func<TreeNode<T>, string> textOf) => string.Concat(All().Select(node => textOf(node) + "\n"));

    [Offered]
    public Dictionary<T, TreeNode<T>> GetTreeNodeMap() => GetTreeNodeMap(payload => payload);

    /// <summary>
    /// Keys must be unique within the subtree, because ToDictionary throws on a duplicate.
    /// </summary>
    public Dictionary<TKey, TreeNode<T>> GetTreeNodeMap<TKey>(Func<T, TKey> selector) where TKey : notnull => All().ToDictionary(node => selector(node.Payload));

    private IEnumerable<TreeNode<T>> All() => (Children ?? []).SelectMany(child => child.All()).Prepend(this);
}
