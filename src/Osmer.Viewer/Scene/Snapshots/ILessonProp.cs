using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Scene;

/// <summary>What a view shows beside its parts, such as labels, boards or a section. The snapshots of a lesson take it along.</summary>
public interface ILessonProp
{
    /// <summary>The name of its member in a snapshot.</summary>
    string Name { get; }

    /// <summary>Changes whenever there is something new to keep; asked in every frame of a recording.</summary>
    int State { get; }

    /// <summary>It is still being fetched, and a lesson that plays waits for it.</summary>
    bool IsOnItsWay => false;

    /// <summary>Nothing when the view in front can't have it.</summary>
    /// <param name="files">Beside the snapshot, for what is too large to stand in it.</param>
    JToken? Take(LessonFiles files);

    /// <summary>Hears before each <see cref="Show"/> how the body has changed since it was kept.</summary>
    void Follow(BodyChange change)
    {
    }

    /// <summary>Shows what was kept in place of what the view in front has; nothing was kept by older lessons.</summary>
    void Show(JToken? kept, string folder)
    {
    }

    /// <summary>The same when the parts stand in their states, for what is chosen among them.</summary>
    /// <param name="movesBody">The body goes along, as after a click; else it stays where it was put.</param>
    void Choose(JToken? kept, bool movesBody)
    {
    }

    /// <summary>
    /// The picture that lies over the body and is drawn on in its place, in pixels of the screen.
    /// Strokes stay on it, however large it is where the lesson plays.
    /// </summary>
    Rect? Ground => null;

    /// <summary>Makes the scene that alone can show it; nothing when any view does.</summary>
    Func<ShotItem, BaseOsmerScene>? MakeScene => null;

    /// <summary>Stays on the screen while all tools are away, or goes back among them.</summary>
    void StandAlone(bool isAlone)
    {
    }
}
