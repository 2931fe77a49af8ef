namespace Osmer.Core;

/// <summary>The panels and components on the screen, as far as the core starts and ends them.</summary>
public interface IUserInterface
{
    /// <summary>The landscape layout is in use.</summary>
    bool IsHorizontal => false;

    /// <summary>Lets the pages of all scenes take clicks, or none of them.</summary>
    void SetPagesTouchable(bool isTouchable)
    {
    }

    /// <summary>Leaves cursor mode when it is on.</summary>
    void ResetCursorMode()
    {
    }

    /// <summary>Applies a theme: "Black", "Grey" or "White", with "H" for the landscape or "V" for the portrait layout.</summary>
    void SetThemeData(string name)
    {
    }

    /// <summary>Panels hang under this object from now on.</summary>
    void SetRoot(Entity root)
    {
    }

    void Initialize()
    {
    }

    /// <summary>Installs what the components need beyond the toolkit: the common package and the loader of pictures.</summary>
    void InitExtension()
    {
    }

    /// <summary>Closes every module that isn't permanent.</summary>
    void Clear()
    {
    }

    /// <summary>Tells the user in the middle of the screen what could not be done.</summary>
    void ShowAlert(string text)
    {
    }

    /// <summary>Tells the user what keeps the viewer from working; the answer is to try again, or to leave.</summary>
    void AskToRetry(string text, Action retry)
    {
    }

    /// <summary>Tells by a picture that the view shows no part at all, or takes the picture away.</summary>
    void ShowNoModelImage(bool isShown)
    {
    }

    /// <summary>Lets the tool bar take the last step back, or not.</summary>
    void EnableBackStep(bool isPossible)
    {
    }

    /// <summary>Tells the user something in passing.</summary>
    void CreatToast(string text, float fadeTime, ToastKind kind = ToastKind.Note)
    {
    }
}
