using Newtonsoft.Json.Linq;

namespace Osmer.Information;

/// <summary>Opens the animation that was chosen in the panel of a view without a scene.</summary>
public sealed class AnimationMenuController
{
    public event Action<string>? SelectMenuItem;

    public event Action<string>? ShowChinese;

    public static AnimationMenuController Instance => ViewerContext.Current.Shared<AnimationMenuController>();

    /// <summary>Off while a courseware page shows a picture of a model.</summary>
    public bool Active { get; private set; } = true;

    public List<Animation> animations { get; private set; } = [];

    public Animation? CurrentAimation { get; private set; }

    [Offered]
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

    [Offered]
    public void ShowAnimMessage(Animation current) => ShowAnimMessage([current], current);

    /// <summary>Opens the animation that was shown last once more. It is for a menu of animations beside the body.</summary>
    [Offered]
    public void ShowAnimMessage()
    {
        if (CurrentAimation is { } current) ShowAnimMessage(animations, current);
    }

    /// <summary>Leaves the animation, if one is in front.</summary>
    [Offered]
    public static void HideAnimMessagePanel()
    {
        if (SceneManagement.instance.getCurrentScene() is ViewScene { Request: MotionRequest }) SceneManagement.instance.RemoveScene();
    }

    /// <summary>Tells that an entry was chosen.</summary>
    [Offered]
    public void CreateMenuItem(string AnimationMsg)
    {
        EngineLog.Write("AnimationMenuController CreateMenuItem  SelectMenuItem " + AnimationMsg);
        Guard.Raise(SelectMenuItem, AnimationMsg, "what follows the choice of an animation");
    }

    /// <summary>Tells the name of the structure that the menu is about.</summary>
    [Offered]
    public void ShowModelChinese(string chinese) => Guard.Raise(ShowChinese, chinese, "showing the name of a structure");
}
