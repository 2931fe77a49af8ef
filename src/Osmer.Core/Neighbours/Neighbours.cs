/*
 * Gives the core one place to reach features through interfaces, with no null checks. Each
 * property starts with its own Absent, which has no members and so answers through the interfaces'
 * default bodies. A feature replaces that object by setting the property, and callers that read
 * the property afterwards reach the feature.
 */
namespace Osmer.Core;

/// <summary>What the core needs of the features. A feature puts itself here when it starts; until then its place answers "not there".</summary>
public sealed class Neighbours
{
    /// <summary>
    /// Set this before low-memory mode is switched on: QualityManager hands its timer a method of
    /// the loader that stands here then, and the timer keeps that one.
    /// </summary>
    public IModelLoader Loader { get; set; } = new Absent();
    public ILoadingCover LoadingCover { get; set; } = new Absent();
    public IUserInterface Ui { get; set; } = new Absent();
    public IScenes Scenes { get; set; } = new Absent();
    public IModels Models { get; set; } = new Absent();
    public ISnapshots Snapshots { get; set; } = new Absent();
    public IBookmarks Bookmarks { get; set; } = new Absent();
    public IHostBookmarks HostBookmarks { get; set; } = new Absent();

    public ISlides Slides { get; set; } = new Absent();
    public IMeridianBar MeridianBar { get; set; } = new Absent();
    public IMeridians Meridians { get; set; } = new Absent();
    public IEntrapments Entrapments { get; set; } = new Absent();
    public IPaintBoards PaintBoards { get; set; } = new Absent();
    public ISpokenFeedback SpokenFeedback { get; set; } = new Absent();
    public IPointerOverUi PointerOverUi { get; set; } = new Absent();
    /// <summary>
    /// ComponentConfig and Set write speeds into the object that stands here at that moment;
    /// replacing it carries none of them over.
    /// </summary>
    public ITouchSpeeds TouchSpeeds { get; set; } = new Absent();
    public ITeachingRecorder Recorder { get; set; } = new Absent();
    public ILandmarks Landmarks { get; set; } = new Absent();
    public ILittleMap LittleMap { get; set; } = new Absent();
    public IMainToolbar Toolbar { get; set; } = new Absent();

    public IRightMenu RightMenu { get; set; } = new Absent();

    public ISearch Search { get; set; } = new Absent();
    public ISplashVideo SplashVideo { get; set; } = new Absent();
    /// <summary>
    /// OsmerDisplay checks display numbers against Count, so ResolutionSetting asks for a turn only
    /// while that is above 0.
    /// </summary>
    public IDisplays Displays { get; set; } = new Absent();
    public IFrameBox FrameBox { get; set; } = new Absent();

    /// <summary>Takes the harmless answers that the interfaces give by themselves.</summary>
    private sealed class Absent : IModelLoader, ILoadingCover, IUserInterface, IScenes, IModels, ISnapshots, IBookmarks, IHostBookmarks, ISlides,
        IMainToolbar, IRightMenu, IMeridianBar, IMeridians, IEntrapments, IPaintBoards, ISpokenFeedback, IPointerOverUi, ITouchSpeeds, ITeachingRecorder,
        ILandmarks, ILittleMap, ISearch, ISplashVideo, IDisplays, IFrameBox;
}
