/*
 * Reopens saved views of a body after their shot or the body has been altered, and checks what
 * comes back. A test moves or hides parts in the fixture, takes a shot, strips or edits it, and
 * hands it back as JSON, either as a marker through body.Open or through Revert and ShotManager.
 * Heights, looks, pulled parts and logged messages are then read from the view that is open at
 * that moment, so nothing read before the reopening counts.
 */
using System.Numerics;
using Osmer.Content;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Scene;

/// <summary>Views that were saved before the body got another shape and more parts.</summary>
public sealed class EarlierViewTests : IDisposable
{
    private const int LeftOutText = 3619;

    private readonly PartsFixture body = new();

    public EarlierViewTests()
    {
        // The language files are written before a language is chosen. TimesTold compares whole log
        // lines with the text that Tell gives, so the count depends on both.
        LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(ViewerContext.Current.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage("zh");
    }

    private int TimesTold => body.Scenes.Viewer.Log.Count(line => line == Tell.Text(LeftOutText));

    public void Dispose() => body.Dispose();

    /// <summary>The arm had hung 100 mm higher, and a muscle 20.</summary>
    [Theory]
    [InlineData("Arm 100 Head_1 20", null, 0)]
    [InlineData("Arm 400 Head_1 20", null, 300)]
    [InlineData("Arm 400 Leg 15 Rib 15 Head_1 -15", null, 0, 1)] // A body that nobody knows.
    [InlineData("Arm 60 Leg 15 Rib 15 Head_1 -15", null, 0)]
    [InlineData("Arm 400 Leg 15 Rib 15 Head_1 -15", "Arm", 400)]
    [InlineData("Arm 400 Head_1 20", "Arm", 300)]
    [InlineData("Arm 100 Leg 30", "", 0)]
    public void Only_parts_that_a_hand_had_pulled_leave_their_home(string heights, string? pulled, float pulledBy, int timesTold = 0)
    {
        Directory.CreateDirectory(ViewerContext.Current.Files.Packaged + "/earlier");
        // Homes are in millimetres: today's place, then the earlier one where there is one.
        // Without a pulled list, Arm 400 with Head_1 20 is read against the earlier homes 100 and
        // 20, so the arm ends 400 - 100 = 300 mm up and the head at 0.
        File.WriteAllText(ViewerContext.Current.Files.Packaged + "/earlier/homes.csv", "part,today,before\nArm,600 0 0,600 100 0\nLeg,300 0 0\nRib,0 0 0\nHead_1,-300 0 0,-300 20 0\nHead_2,-600 0 0\nToe,0 0 0,-\n");
        // The body is turned before the shot, so the heights come out right only if parts are
        // placed in the body's own space.
        BodyMotion.Turn(body.View.ModelOperatorHandle!.newEntita.Transform, new Vector3(0, 0, -4), 30, 10);
        var words = heights.Split(' ');
        for (var i = 0; i < words.Length; i += 2) body.View.CurrentModelData[words[i]].Transform.LocalPosition += new Vector3(0, float.Parse(words[i + 1]) / 1000, 0);
        // A null text leaves pulled null, and the heights must tell what was moved. An empty text
        // gives an empty list, which says that no part was pulled.
        var shot = body.View.SaveShot();
        (shot.bones, shot.pulled) = (null, pulled?.Split(',', StringSplitOptions.RemoveEmptyEntries).ToList());
        shot.mdatas!.ForEach(part => part.Way = null);

        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot) });
        // Arm 400 with Leg and Rib at 15 and Head_1 at -15 fits neither set of homes. Without a
        // pulled list the arm goes home and the user is told once; with Arm listed it stays 400 mm
        // above today's home.
        Assert.Equal(pulledBy / 1000, Height("Arm"), 0.001f);
        Assert.Equal([0f, 0, 0, 0], new[] { "Leg", "Rib", "Head_1", "Head_2" }.Select(Height));
        Assert.Equal(timesTold, TimesTold);
    }

    [Theory]
    [InlineData("1,0,0,0", 1)]
    [InlineData("0,0,0,0", 0)]
    public void The_user_hears_of_a_part_that_was_shown_and_is_no_more(string flags, int timesTold)
    {
        var shot = body.View.SaveShot();
        // The body has no Tail. A leading 1 makes its loss worth one message, while four zeros
        // pass in silence.
        shot.mdatas!.Add(new modelState { N = "Tail", T = flags });
        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot) });
        Assert.Equal(timesTold, TimesTold);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pulled_part_keeps_its_distance_from_an_arm_that_hangs_lower(bool isMark)
    {
        body.View.CurrentModelData["Arm"].Transform.LocalPosition += new Vector3(0, 0.3f, 0);
        var saved = Json.Write(body.View.SaveShot());

        body.ArmsDrop = 0.05f;
        if (isMark) body.Open(new MarkerEntity { nounNo = "BODY", markData = saved });
        else Revert(saved);
        // The arm was 0.3 m above its home, and that home now lies 0.05 m lower: 0.3 - 0.05 =
        // 0.25. The distance is kept, not the saved height.
        Assert.Equal(0.25f, Height("Arm"), 0.001f);
        Assert.Equal(["Arm"], body.View.Pulled.Keys);
    }

    [Theory]
    [InlineData(true, true, "Arm- Leg Rib- Head_1 Head_2")]
    [InlineData(false, true, "Arm- Leg Rib- Head_1 Head_2")]
    [InlineData(false, false, "Arm- Leg Rib Head_1 Head_2")]
    public void What_a_view_has_got_since_stays_hidden_unless_only_changes_were_saved(bool isMark, bool isWhole, string looks)
    {
        body.Do("Arm Hide beside");
        // A whole shot without Rib brings the part back hidden; in a shot of changes its absence
        // says nothing, so it stays visible.
        var shot = isWhole ? body.View.SaveShot() : ShotManager.instance.SaveShot();
        shot.mdatas!.RemoveAll(part => part.N == "Rib");

        if (isMark) body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot) });
        else Revert(Json.Write(shot));
        Assert.Equal(looks, body.Looks);
        body.View.SetModelVisible("Rib", true);
        Assert.Equal("Rib", body.Look("Rib"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_of_a_few_parts_leaves_the_others_as_the_view_shows_them(bool isMark)
    {
        var shot = body.View.SaveShot();
        // One name out of five counts as a partial list: Arm has no flags and is hidden, and the
        // four unnamed parts stay visible.
        shot.mdatas = [new modelState { N = "Arm" }];
        if (isMark) body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot) });
        else Revert(Json.Write(shot));
        Assert.Equal("Arm- Leg Rib Head_1 Head_2", body.Looks);
    }

    [Fact]
    public void A_view_that_was_saved_empty_says_so()
    {
        var shot = body.View.SaveShot();
        // Entries with a name and no flags count as hidden, so no part is left to see and the
        // NoModel page comes up.
        shot.mdatas = shot.mdatas!.ConvertAll(part => new modelState { N = part.N });
        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot) });
        Assert.NotNull(UiSystem.Of(body.World).Pages.GetChild("NoModel"));
    }

    private float Height(string part) => body.View.CurrentModelData[part].Transform.LocalPosition.Y;

    private void Revert(string saved)
    {
        // RevertShot gets no view as an argument, so the scene has to be open before the shot is
        // applied.
        body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        var shot = allMarkCompress.Parse(saved)!;
        shot.isSpliteMode = true;
        ShotManager.instance.RevertShot(shot);
    }
}
