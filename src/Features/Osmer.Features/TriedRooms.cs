namespace Osmer.Features;

/// <summary>Leads the authors' tools into the rooms that they try out.</summary>
internal sealed class TriedRooms : Authoring.ITriedRooms
{
    public void ModelSelectEvent(string names) => Search.ModelSearch.instance.ModelSelectEvent(names);

    public void ChallengeExitGame() => Module.ChallengeGameControler.Instance.ChallengeExitGame();

    public void GetUserBookMarksAndConvert(string mbId) => Marks.Convert3DMark.MarkConvertController.Instance.GetUserBookMarksAndConvert(mbId);

    public void LoadModelLibrary(Action loaded) => Marks.RightMainController.Instance.InitData(loaded);

    public IEnumerator<Step?> GetOnlineNoun(string number, Action<veva_noun> found) => AugmentedReality.ImageTargetBehaviour.GetOnlineNoun(number, found);
}
