using Osmer.Module;

namespace Osmer.Information;

/// <summary>Says what the colours or markers of a view mean, while nothing is selected.</summary>
/// <param name="text">The number of the text.</param>
public sealed class ViewHintFunction(BaseModelView view, FunctionID id, bool isOn, int text) : BaseModelFunction(view, id, isOn)
{
    public int Text => text;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => UiManager.CreateUComponentAgent<ViewHintPanel>(this, this, EventActive, UIDisplayArea.Null, -1);
}
