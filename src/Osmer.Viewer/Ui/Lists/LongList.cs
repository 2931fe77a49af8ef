using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Makes the rows of a long list over several frames, for all together take longer than a frame may. Those that fill the window come at once.</summary>
public sealed class LongList
{
    private const int AtOnce = 20, EachFrame = 6;

    private readonly UiObject list;
    private readonly IEnumerator<Action> rows;
    private bool hasMore = true;

    private LongList(UiObject list, IEnumerable<Action> rows)
    {
        (this.list, this.rows) = (list, rows.GetEnumerator());
        Make(AtOnce);
        if (hasMore) Tick.StartTasklingInvoke(MakeRest());
    }

    /// <param name="list">When it goes, no more rows are made.</param>
    /// <param name="rows">Each makes one and puts it into the list.</param>
    public static LongList Fill(UiObject list, IEnumerable<Action> rows) => new(list, rows);

    /// <summary>Makes all that are missing, for whoever looks through them.</summary>
    public void Finish() => Make(int.MaxValue);

    private IEnumerator<Step?> MakeRest()
    {
        while (hasMore && !list.IsDisposed)
        {
            yield return null;
            if (!list.IsDisposed) Make(EachFrame);
        }
    }

    private void Make(int most)
    {
        for (; most > 0 && hasMore; most--)
            if (hasMore = rows.MoveNext()) rows.Current();
    }
}
