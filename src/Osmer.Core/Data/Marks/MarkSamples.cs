namespace Osmer.Core.Data;

/// <summary>What whoever works on marks tries them with.</summary>
public static class MarkSamples
{
    /// <summary>The packaged mark.</summary>
    public const string ReaderFile = "mk_3443439268_reader.txt";

    extension(LabelDaoImpl)
    {
        /// <summary>A mark with a view and two labels.</summary>
        [Offered]
        public static MarkerEntity getTestMarker() => new()
        {
            title = "这是标题",
            note = "这是解释!",
            nounNo = "SA0000101010",
            width = 100,
            height = 100,
            labels = "臀部,头部",
            iconUrl = ViewerContext.Current.Servers.Resources + "/carouselmap/v130/b2.png",
            markerViews =
            [
                new() { mvSort = 1, mvCameraParams = "(parenet:010101,11010101011)", markerViewLabelList = [Label("标签一"), Label("标签二")] },
            ],
        };

        /// <summary>Writes a text in the place of the packaged mark, for an author to look at.</summary>
        [Offered]
        public static void WriteAnimSubmodelList(string text)
        {
            try
            {
                File.WriteAllText(Path.Combine(ViewerContext.Current.Files.Packaged, ReaderFile), text);
                osmer_log.osmer_write_log("====文本生成成功");
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                osmer_log.error_log($"写入文件失败：{error.Message}");
            }
        }
    }

    private static MarkerViewLabelEntity Label(string name) => new() { cnName = name, introduction = name };
}
