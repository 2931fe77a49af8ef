/*
 * Spreads slow first-time work over many steps, so that it falls into moments when nobody is busy.
 * MakeReady takes one piece at a time from Pieces, waits until IsStill holds, runs the piece and
 * yields before the next. Both are iterators: nothing happens until the caller steps through them,
 * and Pieces resumes only after its last piece has run.
 */
using System.Numerics;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Models;

namespace Osmer.Desktop.Host;

/// <summary>Makes ready what is slow the first time, such as a tap on the body and the list of models: piece by piece, and while nobody touches anything.</summary>
internal static class FirstUse
{
    /// <summary>Seconds for which nothing must have happened.</summary>
    private const double Stillness = 1.5;

    public static IEnumerator<Step?> MakeReady(UiSystem ui, World world, HostScreens screens, Renderer renderer)
    {
        // Kept across pieces: after a touch at 10.0 the first piece may run from 11.5, and others
        // follow without a new wait while nothing stirs.
        var (mouse, touchedAt) = (Vector2.Zero, 0.0);
        foreach (var piece in Pieces(ui, world, screens, renderer))
        {
            yield return Step.Until(IsStill);
            piece();
            yield return null;
        }

        bool IsStill()
        {
            var now = world.Clock.RealTime;
            // Loading, or having no view open, counts as a touch, so the wait starts over until a
            // view stands ready.
            if (world.Input.IsBusy || world.Input.MousePosition != mouse || world.IsLoading || !screens.HasView) touchedAt = now;
            mouse = world.Input.MousePosition;
            return now - touchedAt >= Stillness;
        }
    }

    private static IEnumerable<Action> Pieces(UiSystem ui, World world, HostScreens screens, Renderer renderer)
    {
        yield return () => BodyHits.Find(new Vector3(world.Screen.Size / 2, 0));
        foreach (var item in new[] { "Screens", "Views", "ViewGroup", "ViewCard" }) yield return () => ui.Packages.Create("host", item).Dispose();
        yield return () => _ = ViewGroup.All(ViewerContext.Current.Files, ui.Packages.Branch == "en").Count();
        yield return () => FillUnseen(HostPages.All[0]);
        foreach (var use in renderer.FirstUses()) yield return use;
        // Filled by the next piece, which has run before the loop below begins. Collecting all
        // pieces beforehand would leave that loop an empty list.
        List<veva_noun> views = [];
        yield return () => views = DBUtils._DBInstance().SelectTableDataByProperty<veva_noun>("veva_noun");
        foreach (var view in views) yield return () => ui.Packages.FindPicture($"ui://host/views/{view.nounNo}");

        void FillUnseen(HostPageEntry entry)
        {
            // Hidden before it is filled and disposed in the same piece; the entry must have a
            // Fill.
            var page = HostFrame.Put(ui, entry.Item, 0);
            page.Visible = false;
            entry.Fill!(page, screens);
            page.Dispose();
        }
    }
}
