/*
 * Puts the general tools of the viewer through their results: messages, triangles, paths, trees,
 * copies, XML, thumbnails, versions, coded texts and the network check. xUnit builds the class
 * anew for each test case and disposes it afterwards, so no case inherits another's TestViewer.
 * Movement and the network check go on while a test turns that viewer's frames. Link, at the end,
 * is the small record that the copying and XML tests send through the tools.
 */
using System.Numerics;
using Osmer.Core.Tools;

namespace Osmer.Viewer.Tests.Util;

public sealed class ToolboxTests : IDisposable
{
    private readonly TestViewer viewer = new();

    public void Dispose() => viewer.Dispose();

    /// <summary>
    /// The calls are grouped by service and not by time of registration: both listeners of "A" come
    /// before "B", though "B" was added between them. The listener without a number stays silent
    /// when a number is broadcast, and adding one under "A", which already listens with a number,
    /// throws. Once "A" is removed, the 2 reaches "B" alone.
    /// </summary>
    [Fact]
    public void Each_registration_hears_a_broadcast_once_in_the_order_of_the_services()
    {
        var heard = "";
        Messenger.AddListener<int>(MsgType.acu, number => heard += $"a{number} ", "A");
        Messenger.AddListener<int>(MsgType.acu, number => heard += $"b{number} ", "B");
        Messenger.AddListener<int>(MsgType.acu, number => heard += $"A{number} ", "A");
        Messenger.AddListener(MsgType.acu, () => heard += "other kind", "C");
        Assert.Throws<InvalidOperationException>(() => Messenger.AddListener(MsgType.acu, () => { }, "A"));

        Messenger.Broadcast(MsgType.acu, 1);
        Messenger.RemoveModuleMsg("A");
        Messenger.Broadcast(MsgType.acu, 2);
        Assert.Equal("a1 A1 b1 b2 ", heard);
    }

    /// <summary>
    /// The corners are x and y in turn. The unit square is given in both directions, and both must
    /// yield clockwise triangles. The third shape has its notch at (1, 1): filling it would give an
    /// area of 2 instead of 1. Three corners on one line and a mere two corners must give no
    /// triangle at all.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 1, 0, 1, 1, 0, 1)]
    [InlineData(1, 0, 1, 1, 1, 1, 0, 0, 0)]
    [InlineData(1, 0, 0, 2, 1, 0, 2, 1, 1)]
    [InlineData(0, 0, 0, 1, 1, 2, 2)]
    [InlineData(0, 0, 0, 1, 1)]
    public void Clockwise_triangles_cover_a_polygon_and_nothing_of_its_notch(float area, params int[] corners)
    {
        var points = corners.Chunk(2).Select(corner => new Vector2(corner[0], corner[1])).ToArray();
        // Triangulate returns indices into the points, three to a triangle. Each triangle is
        // measured again by Area, whose sign tells the direction: below zero is clockwise, which
        // is why the sum is negated before it is compared.
        var areas = new mTriangulator(points).Triangulate().Chunk(3).Select(triangle => new mTriangulator(triangle.Select(corner => points[corner])).Area()).ToList();
        Assert.All(areas, each => Assert.True(each < 0));
        Assert.Equal(area, -areas.Sum(), 0.001);
    }

    /// <summary>
    /// The path is 0 + 1 + 3 = 4 long, its doubled first corner adding nothing. Halfway is
    /// therefore 2: one along to (6, 0, 0), then one up to (6, 1, 0). A share above 1 stays at the
    /// last corner.
    /// </summary>
    [Fact]
    public void A_mover_follows_its_path_by_length_and_ends_at_the_last_corner()
    {
        var path = viewer.Root.AddComponent<TransPath>();
        foreach (var place in (Vector3[])[new(5, 0, 0), new(5, 0, 0), new(6, 0, 0), new(6, 3, 0)])
        {
            path.pathNodes.Add(new Entity(viewer.World).Transform);
            path.pathNodes[^1].Position = place;
        }

        Assert.Equal([new(5, 0, 0), new(6, 1, 0), new(6, 3, 0)], ((float[])[0, 0.5f, 1.5f]).Select(path.GetPosition));
        path.target = new Entity(viewer.World).Transform;
        path.TestMoveAlongPath();
        // Pause works as a switch: the first call holds the progress at 0 through sixty frames,
        // the second lets the target run to the end, where its entity is switched off.
        path.Pause();
        viewer.Frames(60, 0.25);
        Assert.Equal(0, path.map!.progress);
        path.Pause();
        viewer.Frames(60, 0.25);
        Assert.Equal((new Vector3(6, 3, 0), false), (path.target.Position, path.target.Entity.ActiveSelf));
    }

    [Fact]
    public void A_tree_of_objects_is_printed_stored_and_copied_with_its_references()
    {
        var body = new Entity(viewer.World, "Body");
        // Arguments are evaluated from the inside and from left to right, so Arm exists before
        // Hand and Leg comes last. The printed order below depends on this.
        _ = (new Entity(viewer.World, "Hand", new Entity(viewer.World, "Arm", body)), new Entity(viewer.World, "Leg", body));
        var tree = body.AddComponent<EntitaTree>();
        tree.ConstructTree();
        Assert.Contains("|Body\n=|Arm\n==|Hand\n=|Leg\n", viewer.Log);

        EntitaTree.WriteFile(EntitaTree.TreeFile, EntitaTree.PreserveRefToJson(tree.treeRootNode));
        tree.ReadTree();
        // Being equal isn't enough here: two steps up from Hand must lead to the very root object,
        // so the stored text has to keep references and not repeat the nodes.
        Assert.Same(tree.treeRootNode, tree.treeRootNode.GetTreeNodeMap()["Hand"].Parent!.Parent);

        // The two links point at each other, so a copier that doesn't remember what it has copied
        // would never end. The copy's ring must close on the copy itself, not on the source.
        var ring = new Link { Name = "first", Others = [new Link { Name = "second" }] };
        ring.Others[0].Others.Add(ring);
        var copy = CopyUtil.CopyObject(ring)!;
        Assert.NotSame(ring.Others[0], copy.Others[0]);
        Assert.Equal(("second", copy), (copy.Others[0].Name, copy.Others[0].Others[0]));
    }

    /// <summary>
    /// Saving refuses a path that is taken, so link.xml mustn't exist beforehand. The file is read
    /// after the refused save: had the empty Link got through, the name and the count of 1 would be
    /// gone.
    /// </summary>
    [Fact]
    public void A_record_is_stored_as_XML_and_never_over_another()
    {
        var path = PublicTools.GetRootPath() + "link.xml";
        PublicTools.SaveObject(path, new Link { Name = "股骨", Others = [new()] });
        Assert.Throws<IOException>(() => PublicTools.SaveObject(path, new Link()));
        var read = PublicTools.DeepCopy(PublicTools.Deserialize<Link>(path));
        Assert.Equal(("股骨", 1), (read.Name, read.Others.Count));
    }

    [Fact]
    public void A_thumbnail_keeps_its_colour_and_other_texts_give_none()
    {
        var red = new Picture(8, 8, [.. Enumerable.Repeat<byte[]>([255, 0, 0, 255], 64).SelectMany(pixel => pixel)]);
        // The square of 8 by 8 comes back at exactly the size asked for, 3 by 4, and the pixel
        // read is the one in the last column and row.
        var small = Osmer_DirFiles.Base64ToImg(Osmer_DirFiles.CompressPNG(3, 4, new Texture(red)))!;
        Assert.Equal((3, 4, new Colour(1, 0, 0)), (small.Width, small.Height, small.Picture![2, 3]));
        // The second text is valid Base64 but no image, so null has to come from a failed reading
        // of the picture as well as from a failed decoding.
        Assert.All((string[])["no picture!", "AAAA", ""], text => Assert.Null(Osmer_DirFiles.Base64ToImg(text)));
    }

    /// <summary>
    /// With the dots merely dropped, 2.3.10 would become 2310 and beat 240; here 3 against 4
    /// decides before the 10 is looked at. 3.0 has two numbers to the other's three and counts as
    /// neither larger nor "no lower", although 3 is above 2.
    /// </summary>
    [Theory]
    [InlineData("2.3.10", "2.4.0", false, false)]
    [InlineData("2.4.0", "2.3.10", true, true)]
    [InlineData("2.4.0", "2.4.0", true, false)]
    [InlineData("3.0", "2.4.0", false, false)]
    public void Versions_are_compared_number_by_number(string version, string other, bool isNoLower, bool isLarger) =>
        Assert.Equal((isNoLower, isLarger), (PublicTools.isNoLowerTargetVersion(version, other), PublicTools.version_is_larger(version, other)));

    [Fact]
    public void Texts_are_coded_and_read_back()
    {
        Assert.Equal("[0001FF]a[-]", TextColorUtil.GetColor("a", 0, 1, 255));
        // Removal takes the colour code and its closing mark but must spare other brackets, such
        // as "[b]".
        Assert.Equal("a[b]", TextColorUtil.RemoveColorMark(TextColorUtil.GetOrange("a") + "[b]"));
        // A colour may be given as digits or as a name, and what can't be read turns black. In the
        // same way, the next check gets a text that isn't Base64 back unchanged.
        Assert.Equal(["#FF8000", "#FF0000", "#000000"], ((string[])["#ff8000", "red", "#zz"]).Select(text => PublicTools.Color2Color32(PublicTools.Color322Color(text))));
        Assert.Equal(("股骨", "plain!"), (Base64Helper.Base64Decode(Base64Helper.Base64Encode("股骨")), Base64Helper.Base64Decode("plain!")));
    }

    [Fact]
    public void Without_a_server_the_network_is_not_there()
    {
        viewer.Context.Servers = ServerAddresses.At("http://127.0.0.1:1");
        Api.Init();
        var check = HttpHelper.checkNet();
        // The condition turns a frame each time it is asked, so the check can go on while the test
        // waits. It has to end with false: a check that had failed with an exception would throw
        // when its Result is read.
        Waiting.Until(() => { viewer.Frames(1); return check.IsCompleted; });
        Assert.True(check is { Result: false });
    }

    public sealed class Link
    {
        public string Name = "";

        public List<Link> Others { get; set; } = [];
    }
}
