/*
 * Gives the authoring tools access to rooms of other features through the one interface
 * ITriedRooms. Apart from ShownLandmark, which looks for the landmark on show, the members pass
 * the call on to the feature concerned.
 */
using Osmer.Special;

namespace Osmer.Features;

/// <summary>Leads the authors' tools into the rooms that they try out.</summary>
internal sealed class TriedRooms : Authoring.ITriedRooms
{
    /// <summary>
    /// A scene of its own is asked first, and counts only with a LandmarkRequest and a
    /// BzjgXtModelView in front. The single view is tried only when there is no such scene, and
    /// needs isSingle and readable data. In other cases the result is null.
    /// </summary>
    public (string SmName, string Rgb, string Type)? ShownLandmark => FrontView.OwnScene switch
    {
        ViewScene { Request: LandmarkRequest request } when FrontView.Current?.Anatomy is BzjgXtModelView view =>
            (view._CurSmName, view._CurRgbHigh, TypeInfoData.OfScene(request.SceneType)?.splitType ?? ""),
        null when BzjgFunctionTypeCtrl.Instance.Single is { isSingle: true } single && JgInfoData.Read(single._bzStr) is { } info => (info.SmName, info.Rgb, info.veva_bzjg.type),
        _ => null,
    };

    public void ModelSelectEvent(string names) => Search.ModelSearch.instance.ModelSelectEvent(names);

    public void ChallengeExitGame() => Module.ChallengeGameControler.Instance.ChallengeExitGame();

    public void GetUserBookMarksAndConvert(string mbId) => Marks.Convert3DMark.MarkConvertController.Instance.GetUserBookMarksAndConvert(mbId);

    /// <summary>
    /// Makes a new service with each call, unlike its neighbours that use a shared instance.
    /// </summary>
    public BaseService NewAcuService() => new Acupuncture.AcuService();

    public void LoadModelLibrary(Action loaded) => Marks.RightMainController.Instance.InitData(loaded);

    public IEnumerator<Step?> GetOnlineNoun(string number, Action<veva_noun> found) => AugmentedReality.ImageTargetBehaviour.GetOnlineNoun(number, found);
}
