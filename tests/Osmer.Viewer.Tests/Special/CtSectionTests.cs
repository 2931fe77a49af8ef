/*
 * Checks the lookups over the two CT section tables by writing a few rows into the sample content
 * and reading them back through the two definition classes. The rows are written before the
 * classes are first asked, since the lookups answer from them.
 */
using Osmer.Special;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Special;

/// <summary>The two tables of CT sections, which no view reads yet.</summary>
public sealed class CtSectionTests : IDisposable
{
    private readonly SampleContent content = new(new TestHost());

    public void Dispose() => content.Dispose();

    [Fact]
    public void A_section_between_two_frames_belongs_to_the_earlier_one()
    {
        // Model B is the lower end of F1 and the upper end of F2, which makes its lookup ambiguous
        // on purpose; layer 7 is inserted before layer 3.
        SampleContent.Run(content.ChinesePath, """
            create table duanceng_relation (ct_kuang_name text, duanceng_up_model_name text, duanceng_down_model_name text);
            insert into duanceng_relation values ('F1', 'A', 'B'), ('F2', 'B', 'C');
            create table duanceng_layer_info (layer_no integer, icon_url text, shuipingmian_y text, ct_model_name text, ct_struct_model_list text,
                duanceng_up_list text, camera_params_up text, duanceng_down_list text, camera_params_down text);
            insert into duanceng_layer_info (layer_no, ct_model_name) values (7, 'F2'), (3, 'F1');
            """);
        var frames = DuanCengRelationDefined.GetInstance();
        // B matches both rows and must give F1, the earlier one.
        Assert.Equal(("F1", "C"), (frames.GetInfoByDuanCengModelName("B")?.ct_kuang_name, frames.GetInfoByCtKuangName("F2")?.duanceng_down_model_name));
        Assert.Null(frames.GetInfoByDuanCengModelName("D"));
        // The list keeps the order of the rows and is not sorted by layer_no.
        Assert.Equal([(7, "F2"), (3, "F1")], DuanCengLayerInfoDefined.GetInstance().GetList().Select(layer => (layer.layer_no, layer.ct_model_name)));
    }
}
