namespace Osmer.Viewer.Requests;

/// <summary>What a tab of the information panel opens; each kind of tab has its own.</summary>
public abstract class Content;
