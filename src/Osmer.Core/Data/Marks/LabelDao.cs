namespace Osmer.Core.Data;

/// <summary>The server's marks. No request holds the frame; each task ends at the beginning of one.</summary>
public interface LabelDao
{
    /// <summary>"0" when the mark was saved, else what the user is to be told.</summary>
    Task<string> saveLabel(MarkerEntity marker);

    /// <summary>None when the server doesn't tell them.</summary>
    Task<List<MarkerClassifyEntity>> getAllMarkerClassify();

    /// <summary>Saves the state of a courseware page, and answers as <see cref="saveLabel"/>.</summary>
    Task<string> SavePptMark(ShotItem shotItem);

    /// <summary>The list of a member's bookmarks of the earlier product, or an empty text.</summary>
    Task<string> getUserOldBookMark(string? mbId);
}
