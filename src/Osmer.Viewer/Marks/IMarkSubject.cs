namespace Osmer.Viewer.Marks;

/// <summary>A view whose marks are about one structure, such as a landmark or a muscle's attachments, and not about the view.</summary>
public interface IMarkSubject
{
    /// <summary>Stands in the mark in place of the view's number.</summary>
    string SubjectName { get; }

    /// <summary>What is lit on it, for the mark's note; nothing keeps the note.</summary>
    string? SubjectNote => null;
}
