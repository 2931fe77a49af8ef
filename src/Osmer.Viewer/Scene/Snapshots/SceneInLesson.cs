using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Scene;

/// <summary>
/// Lets a lesson keep what a scene was opened for that has no number of its own, such as a part alone or a muscle's origin:
/// the request, with which it opens again over the same view.
/// </summary>
public sealed class SceneInLesson : ILessonProp
{
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(new() { Converters = { new ViewBelow(), new StringEnumConverter() } });

    public string Name => "scene";

    /// <summary>What changes is another scene, with which the lesson goes on.</summary>
    public int State => 0;

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>Such a scene is in front, or one whose number would open another kind of scene.</summary>
    public static bool IsInFront => FrontView.OwnScene is { OpenedBy: { } request, tempNoun: var row } && (row is null || !SceneFeatures.Current.OpensTheSame(row, request));

    /// <summary>The number of the view from which it was opened, and with which a lesson begins there.</summary>
    public static string? NumberBelow => Scenes.SystemSceneQueue.FindLast(scene => scene is { tempNoun: not null, IsLeaving: false } && scene != FrontView.OwnScene && !Scenes.isNullScene(scene))?.SceneNoun
        ?? OlderViews.Current.Served ?? OlderViews.Current.Change?.Row.nounNo;

    /// <summary>A snapshot was taken in such a scene, which can be opened again.</summary>
    public static bool IsKeptIn(ShotItem shot) => RequestIn(shot) is not null;

    /// <summary>Opens that scene over the view in front.</summary>
    public static void Open(ShotItem shot)
    {
        if (RequestIn(shot) is var (type, data) && data.ToObject(type, Serializer) is { } request) SceneFeatures.Current.Open(request);
    }

    public JToken? Take(LessonFiles files) => !IsInFront ? null : new JObject
    {
        ["request"] = FrontView.OwnScene!.OpenedBy!.GetType().Name,
        ["data"] = JToken.FromObject(FrontView.OwnScene.OpenedBy, Serializer),
    };

    private static (Type Type, JToken Data)? RequestIn(ShotItem shot) =>
        shot.props?.GetValueOrDefault("scene") is { } kept && kept["data"] is { } data && SceneFeatures.Current.FindRequest((string?)kept["request"] ?? "") is { } type ? (type, data) : null;

    /// <summary>The view from which the scene was opened is the one in front when it opens again.</summary>
    private sealed class ViewBelow : JsonConverter<BaseModelView>
    {
        public override void WriteJson(JsonWriter writer, BaseModelView? value, JsonSerializer serializer) => writer.WriteNull();

        public override BaseModelView? ReadJson(JsonReader reader, Type objectType, BaseModelView? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
            FrontView.Current?.Anatomy;
    }
}
