using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>A picture that is filled as far as a slider says. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class PPTImageProgress(UiImage image, UiSlider ProgreesSlider)
{
    [Offered]
    public void ChangeValue() => image.FillAmount = ProgreesSlider.Value;
}
