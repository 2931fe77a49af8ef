using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The checked template of a dropdown's list: it knows where in a copy of its item text and picture lie.</summary>
internal sealed class DropdownTemplate
{
    private const string NotValid = "The dropdown template is not valid. ";

    private readonly int[]? textPath;
    private readonly int[]? imagePath;

    private DropdownTemplate(Entity item, PanelText? text, PanelImage? image)
    {
        item.GetOrAdd<DropdownItem>();
        (textPath, imagePath) = (PathOf(text, item), PathOf(image, item));
    }

    /// <summary>Logs what is wrong with a template, and then gives none.</summary>
    public static DropdownTemplate? Check(PanelRect? template, PanelText? text, PanelImage? image)
    {
        var item = template?.Entity.GetInChildren<PanelToggle>(includeInactive: true)?.Entity;
        var fault = template is null
            ? "The dropdown template is not assigned. The template needs to be assigned and must have a child Entita with a Toggle component serving as the item."
            : FaultOf(template.Entity, item, text, image);
        if (fault is null) return new DropdownTemplate(item!, text, image);
        EngineLog.Error(fault);
        return null;
    }

    public void Fill(DropdownItem item, OptionData option)
    {
        item.text = Follow(item.Entity, textPath)?.Get<PanelText>();
        item.image = Follow(item.Entity, imagePath)?.Get<PanelImage>();
        option.ShowIn(item.text, item.image);
    }

    private static string? FaultOf(Entity template, Entity? item, PanelText? text, PanelImage? image)
    {
        if (item is null || item == template) return NotValid + "The template must have a child Entita with a Toggle component serving as the item.";
        if (item.Parent!.Get<PanelRect>() is null) return NotValid + "The child Entita with a Toggle component (the item) must have a RectTransform on its parent.";
        if (text?.Entity.IsSelfOrBelow(item) == false) return NotValid + "The Item Text must be on the item Entita or children of it.";
        if (image?.Entity.IsSelfOrBelow(item) == false) return NotValid + "The Item Image must be on the item Entita or children of it.";
        return null;
    }

    private static int[]? PathOf(Component? part, Entity item)
    {
        if (part is null) return null;
        var path = new Stack<int>();
        for (var entity = part.Entity; entity != item; entity = entity.Parent!) path.Push(entity.SiblingIndex);
        return [.. path];
    }

    private static Entity? Follow(Entity item, int[]? path) => path?.Aggregate(item, (entity, index) => entity.Children[index]);
}
