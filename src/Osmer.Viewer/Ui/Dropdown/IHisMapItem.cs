namespace Osmer.Viewer.Ui;

/// <summary>Marks the component of a row of the paint history.</summary>
public interface IHisMapItem;
