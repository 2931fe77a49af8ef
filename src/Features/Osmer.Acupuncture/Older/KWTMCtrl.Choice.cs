/*
 * Packs the state of lines, point, markers and covering into one record and replays it later
 * through the same methods that the menus use. Show waits for the start, chooses everything again
 * and then turns the body if asked. ShowCourse is a step of its own, for it needs the inner course
 * of a line that is already selected.
 */
namespace Osmer.Acupuncture;

/// <summary>Tells what is chosen among lines, points and what lies around them, and chooses the same again.</summary>
public sealed partial class KWTMCtrl
{
    /// <summary>
    /// Null without menus. A covered line is named only when no line is selected; it is then the
    /// entry whose handler is still in hideCovering.
    /// </summary>
    public MeridianChoice? Choice => KWTMUI is not { } menus ? null : new(
        string.Join(',', Items.Where(item => item.currentState != JLState.Black).Select(item => item.lineName)), oldSelectJm?.lineName, thisacuT?.Name,
        lookedAt, menus.LayersOff, isShowGDFCF, isShowBJD, measures.Picked ?? landmarks.Picked, isMarkerLast,
        oldSelectJm is null ? (hideCovering?.Target as JLRightMenuUICtrl)?.lineName : null, isZheDangYinCang, innerCourse.Before);

    public IEnumerable<Step?> Show(MeridianChoice choice, bool movesBody)
    {
        yield return Step.Until(() => start is not { IsDone: false });
        // None of it has moved the picture when it was chosen.
        if (FrontView.Current is { Body: var body }) RoomFit.Of(body.Entity.World)?.KeepFitWhile(body, () => ChooseAgain(choice));
        // Null leaves the body alone, a name looks at that point, and an empty string ends in the
        // reset below.
        if (!movesBody || choice.LookedAt is not { } seen) yield break;
        LookAt(points.GetValueOrDefault(seen)?.theQiu);
        if (seen.Length > 0) yield break;
        TouchController.instance.ResetObject();
        lookedAt = "";
    }

    public IEnumerable<Step?> ShowCourse(CourseChoice before)
    {
        if (neibuxunxingData is not { } course) yield break;
        neibuModelList = NameLists.Split(course);
        innerCourse.GoOn(neibuModelList, before);
        yield return ShotManager.instance.WhenLoaded([.. neibuModelList]);
    }

    private void ChooseAgain(MeridianChoice choice)
    {
        // ShowGDFCF and ShowGDBJ toggle, so they are called only where the state differs.
        if (choice.HasMeasures != isShowGDFCF) ShowGDFCF();
        if (choice.HasLandmarks != isShowBJD) ShowGDBJ();
        PickMarker(choice.Marker);
        // Must precede the point, because selecting a line clears the current one.
        ShowLines(choice);
        if (choice.Point is { } point && points.GetValueOrDefault(point) is { } known)
        {
            if (known != CurrentPoint) ClickQiuModel(known.theQiu);
            KWTMUI?.LayersOff = choice.LayersOff;
        }

        // Selecting a line has reset isMarkerLast, so the marker is picked once more.
        if (choice.IsMarkerLast) PickMarker(choice.Marker);
    }

    /// <summary>The skin over a line may be away also for a point, and is taken away while its line is the selected one.</summary>
    private void ShowLines(MeridianChoice choice)
    {
        var (lines, selected) = (NameLists.Split(choice.Lines), choice.Line ?? choice.CoveredLine);
        foreach (var item in Items)
        {
            // The selected line is made black first, since ClickControllBtn would switch off an
            // entry that is already blue.
            if (item.lineName == selected || !lines.Contains(item.lineName)) item.SetBlack();
            else item.SetHalfBlue();
        }

        // Comes after the loop, whose calls release any covering. With lines "A,B", no selected
        // line and B covered, A turns half blue, B is clicked, its covering is taken away, and B
        // ends half blue with the covering still away.
        Items.Find(item => item.lineName == selected)?.ClickControllBtn();
        if (choice.IsUncovered) ZheDangYinCangBtn();
        if (choice.Line is null) CancelSelectHightJm();
    }

    private void PickMarker(string? name)
    {
        // The record holds one name for both sets, so each set that is switched on is searched; an
        // unknown name picks nothing.
        foreach (var (markers, objects) in new[] { (measures, acuData?.acuGDFCF), (landmarks, acuData?.acuBJD) })
            if (markers.IsOn && objects?.FirstOrDefault(marker => marker.Name == name) is { } found) Pick(markers, found);
    }
}
