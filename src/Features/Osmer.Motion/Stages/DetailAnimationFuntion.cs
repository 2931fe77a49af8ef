/*
 * Writes a joint's progress into two texts of a slider bar; UiInstance has to run before Show,
 * because it finds those texts.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The bar of one joint in one stage: it tells the angle that the joint has reached.</summary>
public sealed class DetailAnimationFuntion(BaseModelView mv, FunctionID fid, bool defaultEventActive) : SliderBarFunction(mv, fid, defaultEventActive)
{
    private UiText text1 = null!;
    private UiText text2 = null!;

    public override void UiInstance(bool isHorizontal)
    {
        base.UiInstance(isHorizontal);
        gComponent.Require<UiButton>("n16").Visible = false;
        // Unlike n16, this child may be missing.
        gComponent.GetChild("n31")?.Visible = false;
        // The component and the first text inside it share the name n34.
        var value = gComponent.Require<UiComponent>("n34");
        (text1, text2) = (value.Require<UiText>("n34"), value.Require<UiText>("n35"));
    }

    protected override void Show(MotionProgress progress)
    {
        // If either is empty, both texts keep what they showed before.
        if (progress is { Name.Length: > 0, Value.Length: > 0 }) (text1.Text, text2.Text) = (progress.Name + ":", progress.Value);
    }

    protected override void BackBtn() => SceneManagement.instance.SceneBackProcess();
}
