/*
 * Names the numbers under which the search's texts are stored; Of looks the text up at each call.
 */
namespace Osmer.Search;

/// <summary>The numbers of the search's texts.</summary>
internal static class SearchTexts
{
    /// <summary>
    /// InLanguage sends this text to the server as fyParam.
    /// </summary>
    public const int Language = 85;
    /// <summary>
    /// The texts 86 to 90 are also compared with a result's SearchType in Sorted; one that matches
    /// none gets place 0.
    /// </summary>
    public const int Videos = 86;
    public const int Structures = 87;
    public const int Models = 88;
    public const int Landmarks = 89;
    public const int Animations = 90;
    public const int ThisView = 91;
    public const int AcuPrompt = 92;
    public const int ModelPrompt = 93;
    public const int AllPrompt = 94;
    public const int NothingFound = 98;
    public const int History = 99;
    public const int Hot = 100;
    public const int Male = 2800;
    public const int Female = 2801;
    public const int Other = 2802;
    public const int Vessels = 2803;
    public const int Silent = 2805;
    public const int PointsElsewhere = 2806;
    public const int StructuresElsewhere = 2807;

    public static string Of(int number) => MultiLanguageSystem.Instance.GetTxtContent(number);
}
