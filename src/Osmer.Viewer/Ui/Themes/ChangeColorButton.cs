using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>
/// A button whose states have names, told by its tag: "GP:Normal-Select". It colours itself by its state.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public class ChangeColorButton : UiButton
{
    public IReadOnlyList<string> commandList { get; private set; } = [];

    public override void ConstructFromResource()
    {
        base.ConstructFromResource();
        if (ColourTag.Read(Tag) is { Kind: ColourTag.Button } tag)
            commandList = tag.Value.Split('-', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        RefreshColor();
    }

    /// <summary>Shows the state that the button is in.</summary>
    public void RefreshColor() => ShownState = null;

    [Offered]
    public void SetStatus(int index) => GComponentUtil.SetStatus(this, index);

    [Offered]
    public void SetStatus(string state)
    {
        for (var i = 0; i < commandList.Count; i++)
        {
            if (commandList[i] != state) continue;
            SetStatus(i);
            return;
        }
    }

    protected override ColourState? OwnState => ShownState is null && Greyed ? ColourState.Disabled : base.OwnState;
}
