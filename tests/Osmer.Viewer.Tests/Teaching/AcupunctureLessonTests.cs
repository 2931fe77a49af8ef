using Osmer.Module;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Acupuncture;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Teaching;

public sealed class AcupunctureLessonTests
{
    [Fact]
    public void A_picked_acupoint_and_the_anatomy_are_played_and_every_pass_begins_without_them()
    {
        using var bench = new AcuBench("AA0100003N");
        UIFunction.Create(bench.World);
        var (recorder, folder) = (RecordPanelController.Instance, PublicData.instance!.filePath + "Lessons");
        recorder.ShowRecordPanel(folder);
        recorder.InitRecord();
        bench.Rest();
        bench.Tap(bench.View.CurrenLoadBlueformSet!.FindDeep("Qiu_ST36")!);
        bench.View.ChangeToAnatomyState();
        bench.Rest();
        recorder.StopRecord();

        recorder.ShowPlayPanel(Assert.Single(Directory.GetFiles(folder, "*.xml")));
        var picked = new OsmerSelectInformation(OsmerSelectType.ACUPoint, "Qiu_ST36");
        foreach (var (isPicked, isAnatomy) in new[] { (false, false), (true, false), (true, true), (false, false) })
            bench.Scenes.WaitFor(() => (bench.View.LastSelection == picked, bench.View.AnatomyFlag) == (isPicked, isAnatomy));
    }
}
