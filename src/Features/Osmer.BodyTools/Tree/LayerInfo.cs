using Newtonsoft.Json.Linq;

namespace Osmer.BodyTools;

/// <summary>A node of the layer tree: a group, or as a leaf one part of the body.</summary>
public sealed class LayerInfo
{
    private MenuItemShow _state;

    /// <summary>Reads a node and all below it from their stored form.</summary>
    /// <exception cref="InvalidDataException">It is no node.</exception>
    public LayerInfo(JToken stored, ILayerTree owner, LayerInfo? parent = null)
    {
        if (stored is not JObject node || node["name"] is not JValue { Value: string text }) throw new InvalidDataException($"A node with a name is expected at '{stored.Path}'.");
        (name, LayerFunction, this.parent) = (text.Trim(), owner, parent);
        parentNum = parent is null ? 0 : parent.parentNum + 1;
        children = [.. (node["children"] as JArray ?? []).Select(child => new LayerInfo(child, owner, this))];
    }

    public string name { get; }

    public ILayerTree LayerFunction { get; }

    public LayerInfo? parent { get; }

    public LayerInfo[] children { get; }

    /// <summary>The depth: 0 at the root, which has no row.</summary>
    public int parentNum { get; }

    public bool isSelected { get; internal set; }

    /// <summary>The view has the part, or one of the group, and no cut has taken it away.</summary>
    public bool isExist { get; private set; }

    public bool isExpend { get; set; }

    public bool isLeafNode => children.Length == 0;

    // Looked up each time, for the rows follow the language.
    public ResModelParentDefinition? parentInfo => ResModelParentDefined.GetInstance().GetDefinitionByName(name);

    public SubmodelDefinition? submodelInfo => isLeafNode ? SubmodelDefined.GetInstance().GetDefByName(name) : null;

    public Model? model => LayerFunction.FindPart(name);

    /// <summary>Setting it hands it to all below, and works out that of all above.</summary>
    public MenuItemShow state
    {
        get => _state;
        set
        {
            _state = value;
            DispatchSelect();
            DispatchChildren();
            DispatchParentByChild();
        }
    }

    /// <summary>The nodes that have a row below this one, in their order.</summary>
    public IEnumerable<LayerInfo> Listed() =>
        children.Where(child => child.isExist).SelectMany(child => child.isExpend ? child.Listed().Prepend(child) : [child]);

    /// <summary>The node and all below it in their stored form.</summary>
    public JObject GetObjectData() => new() { ["name"] = name, ["children"] = isLeafNode ? null : new JArray(children.Select(child => child.GetObjectData())) };

    /// <summary>The leaves below it, or itself.</summary>
    public IEnumerable<LayerInfo> Leaves() => isLeafNode ? [this] : children.SelectMany(child => child.Leaves());

    /// <summary>The groups below it.</summary>
    public IEnumerable<LayerInfo> Groups() => children.Where(child => !child.isLeafNode).SelectMany(child => child.Groups().Prepend(child));

    /// <summary>Takes a state without handing it down or touching the selection; those above follow.</summary>
    public void DispatchFromChild(MenuItemShow s)
    {
        _state = s;
        DispatchParentByChild();
    }

    /// <summary>Closes the node and all groups in it.</summary>
    public void Collapse()
    {
        isExpend = false;
        foreach (var child in children) child.Collapse();
    }

    /// <summary>Takes existence, state and selection from the view, each node once, from the leaves up.</summary>
    public void FollowView()
    {
        if (isLeafNode)
        {
            var part = model;
            isExist = part is { IsCutAway: false } && !part.IsGone();
            _state = StateOf(part);
            LayerFunction.selectGroup.ChangeCurrent(this, part is { isSeleted: true });
            return;
        }

        foreach (var child in children) child.FollowView();
        isExist = Array.Exists(children, child => child.isExist);
        _state = StateOfChildren();
        LayerFunction.selectGroup.ChangeCurrent(this, isExist && Array.TrueForAll(children, child => child.isSelected || !child.isExist));
    }

    internal static MenuItemShow StateOf(Model? part) => part is not { isActive: true } ? MenuItemShow.hide : part.isTranslucent ? MenuItemShow.trans : MenuItemShow.show;

    private void DispatchSelect()
    {
        if (isSelected && _state != MenuItemShow.show) LayerFunction.selectGroup.Select(this, false, false);
    }

    private void DispatchChildren()
    {
        if (_state == MenuItemShow.mix) return;
        foreach (var child in children)
        {
            child._state = _state;
            child.DispatchSelect();
            child.DispatchChildren();
        }
    }

    private void DispatchParentByChild()
    {
        for (var above = parent; above is not null; above = above.parent) above._state = above.StateOfChildren();
    }

    private MenuItemShow StateOfChildren()
    {
        var (someShow, someHide) = (false, false);
        foreach (var child in children.Where(child => child.isExist))
        {
            someShow |= child._state != MenuItemShow.hide;
            someHide |= child._state is MenuItemShow.hide or MenuItemShow.mix;
        }

        return !someShow ? MenuItemShow.hide : someHide ? MenuItemShow.mix : MenuItemShow.show;
    }
}
