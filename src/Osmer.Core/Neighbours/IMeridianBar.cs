namespace Osmer.Core;

/// <summary>The meridian module's bottom bar and its picker, which listen in on what the viewer tells the host.</summary>
public interface IMeridianBar
{
    /// <summary>Exactly "true" while the bar listens in.</summary>
    string KWTMKAYABottomState => "";

    /// <summary>Nothing while no view has a bar. Setting it also marks what is switched on in the view.</summary>
    BarChoice? Choice
    {
        get => null;
        set { }
    }

    /// <summary>Takes a message that concerns the bar.</summary>
    void getVexaMsg(VexaMessage message)
    {
    }

    /// <summary>Takes a message that concerns the meridian and acupoint picker.</summary>
    void GetPickerMsg(VexaMessage message)
    {
    }

    void hideShowUI(bool active)
    {
    }

    void clearAllData()
    {
    }

    /// <summary>These parts are switched off now: the bar must not bring them back.</summary>
    void Forget(IReadOnlyCollection<string> parts)
    {
    }
}
