namespace Osmer.Authoring;

/// <summary>What the tools try out in other rooms and no command of the host reaches. The list of features, which alone knows them all, answers.</summary>
public interface ITriedRooms
{
    /// <summary>The landmark that is chosen on the one structure in front, however it was opened; nothing in any other view.</summary>
    (string SmName, string Rgb, string Type)? ShownLandmark { get; }

    void ModelSelectEvent(string names);

    void ChallengeExitGame();

    void GetUserBookMarksAndConvert(string mbId);

    /// <summary>Starts the services of the meridians, which ask for their view.</summary>
    BaseService NewAcuService();

    /// <summary>Loads the library of the browser of models.</summary>
    void LoadModelLibrary(Action loaded);

    /// <summary>Asks the server for a view and stores it with what leads to it; calls back only when there is one.</summary>
    IEnumerator<Step?> GetOnlineNoun(string number, Action<veva_noun> found);
}
