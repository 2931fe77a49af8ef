/*
 * Tests how the ultrasound module opens, closes and fills its text panel. The first two tests send
 * host commands to a view of another kind and watch what is ended or announced. The last opens an
 * ultrasound view with one muscle and one probe position and reads its tabs. A bench is made
 * within each test because the scene type and the rows differ.
 */
using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

public sealed class UltrasoundPanelTests
{
    [Fact]
    public void Only_the_command_to_close_the_ultrasound_ends_a_later_module_with_it()
    {
        using var bench = new NerveBench("KAYA", "");
        var ends = 0;
        // Stands for a later module and counts how often it is told to end: the home button must
        // leave it at 0, CloseJGCS must bring it to 1.
        JGCSControler.Instance.DirectExitProductAction = () => ends++;
        CommonLeftControler.Instance.OnHomeClicked(null, isShowTip: false);
        Assert.Equal(0, ends);
        bench.Views.Command("CloseJGCS");
        Assert.Equal(1, ends);
    }

    /// <summary>
    /// SetBgGray does not leave the view, so the waiting list still opens and "title" is heard. The
    /// other commands change or leave the view, and the list must not appear over what follows.
    /// </summary>
    [Theory]
    [InlineData("SetBgGray", "", "title")]
    [InlineData("changeSubmodel", "BODY", "")]
    [InlineData("back", "", "")]
    [InlineData("HomeBack", "", "")]
    [InlineData("CloseJGCS", "", "")]
    public void The_list_of_joints_that_waits_for_the_layout_comes_once_and_only_over_its_view(string meanwhile, string data, string heard)
    {
        using var bench = new NerveBench("KAYA", "");
        // Without the message about the layout the list cannot open yet, so both requests below
        // have to wait.
        UIManager.isReciveLandSpaceMsg = false;
        bench.Views.Command("OpenJGCSPanel");
        bench.Views.Command("OpenJGCSPanel");
        bench.Views.Command(meanwhile, data);
        Assert.Equal(heard, Turn());
        // The message comes again, but the wait was used up by the first, even though the list was
        // asked for twice.
        Assert.Equal("", Turn());

        string Turn() => bench.Views.Command("IsLandSpace", """{"value":"true"}""");
    }

    [Fact]
    public void Each_tab_of_a_position_has_its_own_text()
    {
        // The rows form a chain: VIEW has muscle M, M has position TanTou_Am_1, and that position
        // holds one text for each tab.
        using var bench = new NerveBench("JGCS", """
            create table veva_jg_noun_muscle (id integer, jg_muscle_noun text, jg_muscle_no text, jg_muscle_ch_name text, jg_muscle_am_no text, camera_params text);
            insert into veva_jg_noun_muscle (id, jg_muscle_noun, jg_muscle_no, jg_muscle_ch_name) values (1, 'VIEW', 'M', 'muscle');
            create table veva_jg_muscle_tantou (id integer, jg_muscle_no text, jg_tantou_no text, camera_params text);
            insert into veva_jg_muscle_tantou (id, jg_muscle_no, jg_tantou_no) values (1, 'M', 'TanTou_Am_1');
            create table veva_jg_tantou_info (id integer, name text, jg_tantou_no text, jg_descrip_img_url text, jg_description text, jg_shengxiangtu_img_url text,
                jg_shengxiangtu_description text, jg_location_video_url text, default_name text, am_no text);
            insert into veva_jg_tantou_info (id, name, jg_tantou_no, jg_description, jg_shengxiangtu_description, default_name, am_no)
                values (1, 'short axis', 'TanTou_Am_1', 'how to hold it', 'what is seen', 'TanTou_1', '1');
            """, "TanTou_1");
        // As after a tap on the probe.
        bench.Views.Hear(() => CommonLeftControler.Instance.BordcastTanTouMessage(JGCSControler.Instance.currListTanTou![0]));
        bench.Click("BtnBrefInfo");
        Assert.Equal("how to hold it", Said());
        bench.Click("BtnJGCSImage");
        Assert.Equal("what is seen", Said());

        // Reads the panel anew for each tab. Single also fails the test if the panel holds no such
        // text or more than one.
        string Said() => ((UiComponent)bench.Shown("Introduce")!).Descendants().OfType<UiText>().Single(text => text.Name == "Text").Text;
    }
}
