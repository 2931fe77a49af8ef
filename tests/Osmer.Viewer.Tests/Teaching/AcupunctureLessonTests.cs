using Osmer.Module;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Acupuncture;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Teaching;

public sealed class AcupunctureLessonTests
{
    [Fact]
    public void A_picked_acupoint_is_played_and_every_pass_begins_without_it()
    {
        using var bench = new AcuBench("AA0100003N");
        UIFunction.Create(bench.World);
        var (recorder, folder) = (RecordPanelController.Instance, PublicData.instance!.filePath + "Lessons");
        recorder.ShowRecordPanel(folder);
        recorder.InitRecord();
        bench.Rest();
        bench.Tap(bench.View.CurrenLoadBlueformSet!.FindDeep("Qiu_ST36")!);
        recorder.StopRecord();

        recorder.ShowPlayPanel(Assert.Single(Directory.GetFiles(folder, "*.xml")));
        var picked = new OsmerSelectInformation(OsmerSelectType.ACUPoint, "Qiu_ST36");
        foreach (var isPicked in new[] { false, true, false }) bench.Scenes.WaitFor(() => bench.View.LastSelection == picked == isPicked);
    }
}
