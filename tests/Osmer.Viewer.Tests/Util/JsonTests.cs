/*
 * Checks that JSON is read leniently as to syntax but strictly as to names, with values kept as
 * text.
 */
namespace Osmer.Viewer.Tests.Util;

public class JsonTests
{
    [Fact]
    public void Stored_texts_are_read_as_people_wrote_them()
    {
        // Single quotes and bare keys are accepted, and the time stays the text it was instead of
        // becoming a date. Going deeper from a missing member doesn't throw.
        var node = JsonNode.Parse("{'name':'骨', time:\"2020-01-02T03:04:05Z\", size: 1.50, on: true, gone: null}");
        Assert.Equal("骨", node["name"].Value);
        Assert.Equal("2020-01-02T03:04:05Z", node["time"].Value);
        Assert.Equal("true", node["on"].Value);
        Assert.Equal(1.5f, node["size"].AsFloat);
        Assert.Equal("\"骨\"", node["name"].ToString());
        Assert.Equal("null", StringUtils.ToStr(node["missing"]["deeper"]));
    }

    [Fact]
    public void A_list_envelope_binds_values_as_their_text_and_names_exactly()
    {
        // Msg and Title differ from msg and title only in case and must not overwrite them.
        // Numbers and booleans bind to string members as text, and a null title becomes empty.
        var answer = JsonHelper.FromPageJson<MarkerData>(
            "{\"code\":0,\"msg\":true,\"Msg\":\"other\",\"page\":{\"totalCount\":2,\"list\":[{\"title\":\"a\",\"Title\":\"x\",\"isCollect\":true},{\"title\":null}]}}")!;
        Assert.Equal(("0", "true", "2"), (answer.code, answer.msg, answer.page!.totalCount));
        Assert.Equal(["a", ""], answer.page.list.Select(mark => mark.title));
        Assert.True(answer.page.list[0].isCollect);
        Assert.Empty(answer.List);
        Assert.Equal(["b"], JsonHelper.FromJson<MarkerData>("{\"List\":[{\"title\":\"b\"}]}")!.Select(mark => mark.title));
    }
}
