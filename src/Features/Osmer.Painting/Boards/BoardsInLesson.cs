/*
 * Stores the visible paint boards of the view in front with a lesson and brings them back. Take
 * turns each board into a record that names its picture file. Show compares such records with the
 * boards that hang, takes down those that differ and hangs only what is missing. Follow has to
 * come before Show, which hands the body change on to the store.
 */
using System.Security.Cryptography;
using Newtonsoft.Json.Linq;

namespace Osmer.Painting;

/// <summary>Lets a lesson keep the boards of the view in front; their pictures lie beside its snapshots.</summary>
internal sealed class BoardsInLesson : ILessonProp
{
    private const string Ending = ".board.png";

    private BodyChange change = BodyChange.Since(null);

    public string Name => "boards";

    public int State => Shown.Aggregate(0, (sum, board) => HashCode.Combine(sum, board.Record.drawName, board.Edition));

    /// <summary>
    /// PaintMap3DCtrl decides which plates are active: during an edit only the open board counts,
    /// and hidden boards are left out.
    /// </summary>
    private static List<PaintBoard> Shown => [.. (PaintBoards.Current.InFront?.Store.listPaintable ?? []).Where(board => board.Plate.Entity.ActiveSelf)];

    public JToken? Take(LessonFiles files) => Shown is { Count: > 0 } boards ? JArray.FromObject(boards.ConvertAll(board => Keep(board, files))) : null;

    public void Follow(BodyChange change) => this.change = change;

    public void Show(JToken? kept, string folder)
    {
        var records = kept is null ? [] : Json.Read<List<MarkerDrawEntity>>(Json.TextOf(kept)) ?? [];
        // Without records the boards that hang are taken down, but no controller is made just for
        // that.
        if ((records.Count > 0 ? PaintBoards.Current.OpenInFront() : PaintBoards.Current.InFront)?.Store is not { } store) return;
        store.Change = change;
        foreach (var board in store.listPaintable.Where(board => !records.Exists(record => IsKept(board, record))).ToList()) store.TakeDown(board);
        foreach (var record in records.Where(record => !store.listPaintable.Any(board => IsKept(board, record))))
            Guard.Run(() => store.Hang(record, folder + Path.GetFileName(record.generateImgUrl)), "hanging a board of a lesson");
    }

    /// <summary>
    /// An edit raises the board's Edition and so parts it from its record, even where undo has
    /// brought back the same picture.
    /// </summary>
    private static bool IsKept(PaintBoard board, MarkerDrawEntity record) =>
        board.Kept is { } kept
            && (kept.File, kept.Edition) == (record.generateImgUrl ?? "", board.Edition)
            && kept.Place == record.drawPostion;

    /// <summary>Writes the board's picture once for all snapshots of a lesson that show it so.</summary>
    private static MarkerDrawEntity Keep(PaintBoard board, LessonFiles files)
    {
        if (board.Kept is not { } kept || (kept.Folder, kept.Edition) != (files.Folder, board.Edition))
        {
            var picture = board.Plate.Read();
            // Equal pixels give the same 24 hex digits, so a picture that the lesson has already
            // is found by name.
            kept = (files.Folder, Convert.ToHexStringLower(SHA256.HashData(picture.Pixels))[..24] + Ending, board.Edition, board.Record.drawPostion);
            board.Kept = kept;
            if (!files.Has(kept.File)) files.KeepLarge(kept.File, path => SafeFile.Write(path, picture.ToPng()));
        }

        var record = board.Record.Copy();
        (record.iconUrl, record.generateImgUrl) = ("", kept.File);
        return record;
    }
}
