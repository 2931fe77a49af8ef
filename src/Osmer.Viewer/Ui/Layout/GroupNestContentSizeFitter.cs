/*
 * Refrash hides the grid, sets its height from the number of children and shows it again after
 * HiddenSeconds. The other arrangements of FitterMoudle are left untouched.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Makes a grid as high as its full rows.</summary>
public sealed class GroupNestContentSizeFitter : PanelPart
{
    private const float HiddenSeconds = 0.2f;

    public FitterMoudle fitterMoudle { get; set; } = FitterMoudle.grid;

    /// <summary>The first child is a template, which doesn't count.</summary>
    public bool IsHasBlueformInChild { get; set; } = true;

    public float size { get; private set; }

    [Offered]
    public void Refrash(int OneLineCount)
    {
        if (fitterMoudle != FitterMoudle.grid) return;
        Entity.SetActive(false);
        var children = Entity.Children;
        osmer_log.error_log($"transform.childCount:{children.Count}");
        // Whole-number division drops a row that isn't full: 8 children with a template and 3 to a
        // line give 7 / 3 = 2 rows. A line count of 0 gives no rows instead of a division by zero.
        var rows = OneLineCount == 0 ? 0 : (children.Count - (IsHasBlueformInChild ? 1 : 0)) / OneLineCount;
        // Takes the last child's wanted height for every row. With no rows the children aren't
        // touched, as there may be none.
        Node.Height = size = rows <= 0 ? 0f : rows * PanelRect.Of(children[^1]).Node.WantedSize.Y;
        World.Tweens.Call(this, HiddenSeconds, () => Entity.SetActive(true));
    }

    protected override void CopyFrom(Component source)
    {
        var template = (GroupNestContentSizeFitter)source;
        (fitterMoudle, IsHasBlueformInChild) = (template.fitterMoudle, template.IsHasBlueformInChild);
    }
}
