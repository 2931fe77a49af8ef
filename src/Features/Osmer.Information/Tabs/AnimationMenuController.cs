using Newtonsoft.Json.Linq;

namespace Osmer.Information;

/// <summary>Opens the animation that was chosen in the panel of a view without a scene.</summary>
public sealed class AnimationMenuController
{
    public static AnimationMenuController Instance => ViewerContext.Current.Shared<AnimationMenuController>();

    /// <summary>Off while a courseware page shows a picture of a model.</summary>
    public bool Active { get; private set; } = true;

    public List<Animation> animations { get; private set; } = [];

    public Animation? CurrentAimation { get; private set; }

    public void SetActive(bool active) => Active = active;

    /// <param name="animations">Those between which the user can switch.</param>
    /// <param name="current">The one that plays first.</param>
    /// <param name="muscle">The part that is lit, and whose side moves.</param>
    public void ShowAnimMessage(List<Animation> animations, Animation current, string muscle = "")
    {
        (this.animations, CurrentAimation) = (animations, current);
        if (SceneFeatures.Current.CanOpen<MotionRequest>())
        {
            SceneManagement.instance.SendParaToNextScene("animListData", animations);
            SceneManagement.instance.SendParaToNextScene("chooseModelData", new JObject { ["ModelName"] = muscle });
        }

        SceneFeatures.Current.Open(new MotionRequest(current.am_no, muscle, PPTRkeyMode.CopyPTT));
    }

    public void ShowAnimMessage(Animation current) => ShowAnimMessage([current], current);
}
