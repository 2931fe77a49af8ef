namespace Osmer.Core;

/// <summary>The module of trapped nerves, as the bar at the foot of its view and the meridians beside it drive it.</summary>
public interface IEntrapments
{
    /// <summary>The muscles that the nerve supplies are on.</summary>
    bool isShowConnect => false;

    /// <summary>The muscles that trap it are on.</summary>
    bool isShowYingXiangBUwei => false;

    /// <summary>The skin, with its button.</summary>
    bool IsSkinShown
    {
        get => true;
        set { }
    }

    /// <summary>Loads and shows the places where the current nerve is trapped.</summary>
    void ShowKAYAModel()
    {
    }

    /// <summary>Switches the muscles that trap it on or off; their names are comma-separated.</summary>
    void ShowKaYaMuscle(string list)
    {
    }

    /// <summary>Switches the muscles that it supplies on or off.</summary>
    void ShowConnectMuscle(string list)
    {
    }

    /// <summary>Shows the regions that suffer from the current place.</summary>
    void ShowQY()
    {
    }

    /// <summary>Leaves those regions, and tells the host "backKY".</summary>
    void BackKY()
    {
    }

    /// <summary>Leaves the places, and tells the host "backSJ".</summary>
    void BackSJ()
    {
    }
}
