using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>What a saved view shows and today's body can't.</summary>
public static class LeftOut
{
    private const int LeftOutText = 3619;

    /// <summary>Tells the user if there is any.</summary>
    /// <param name="shot">What was saved.</param>
    /// <param name="view">Has opened with it; nothing for one without a scene.</param>
    public static void TellOf(allMarkCompress shot, AnatomyModelView? view)
    {
        if (shot.HasLostWays || (view is not null && shot.mdatas?.Exists(IsMissing) == true)) Tell.TroubleToRead(Tell.Text(LeftOutText));

        bool IsMissing(modelState state) => !view.IsBelongInModelView(state.N) && state.FindStateIndex() is { } index && index != StateLists.Hidden;
    }
}
