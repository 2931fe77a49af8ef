/*
 * Sets up a running viewer whose database, model file and pictures describe areas on two bones,
 * and reports which parts carry a picture. The constructor fills the tables, writes the files,
 * plugs in the special features and only then opens the view BODY. A test gets a part through Hit,
 * acts on it and reads Painted, which waits for the pictures. One OlderViewBench holds it all, and
 * disposing of the bench disposes of that.
 */
using Osmer.Special;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Loader;
using Osmer.Viewer.Tests.Scene;

namespace Osmer.Viewer.Tests.Special;

/// <summary>A view without a scene whose two bones have a crest that spans both, and a hole; the leg's map is missing.</summary>
internal sealed class AreaBench : IDisposable
{
    public AreaBench()
    {
        // The two crest rows share the colour 1,1,1 across different bones, while the hole has
        // 2,2,2 and no split name. Only 'map' gets a picture below, so 'lost' leads to no file.
        SampleContent.Run(Views.Content.ChinesePath, """
            create table veva_bzjg (id integer, sm_name text, sm_ch_name text, sm_en_name text, model_no text, r text, g text, b text, description text,
                camera_params text, high_r text, high_g text, high_b text, type text, rgb text, split_name text, pengzhuangkuang text, kong_color text, load_model_list text);
            insert into veva_bzjg (sm_name, sm_ch_name, type, rgb, split_name, pengzhuangkuang, kong_color, high_r) values
                ('Arm', 'the "crest"', 'BZ', '1,1,1', 'crest_arm', 'Crest_1', '', 'map'), ('Leg', 'crest', 'BZ', '1,1,1', 'crest_leg', 'Crest_2', '', 'lost'),
                ('Arm', 'hole', 'BZ', '2,2,2', '', 'Hole', '2,2,2', 'map');
            create table veva_model_part (sm_name text, part_name text);
            create table part_mat (part_name text, type text, normal_mat text, higtlight_mat text, translucent_mat text);
            insert into veva_model_part values ('Arm', 'arm'), ('Leg', 'leg');
            insert into part_mat (part_name, type, normal_mat) values ('arm', 'BZ', 'map'), ('leg', 'BZ', 'lost');
            insert into veva_blueform values ('GXBZ', 'Crest_1'), ('GXBZ', 'Crest_2'), ('GXBZ', 'Hole');
            """);
        // These names must match the pengzhuangkuang values and the veva_blueform rows above.
        AddSet("GXBZ", "Crest_1", "Crest_2", "Hole");
        AddPictures("map", "crest_arm", "crest_leg");
        SpecialEntry.PlugIn(new Wiring(Context.Neighbours));
        Views.Open("BODY");
    }

    public OlderViewBench Views { get; } = new();

    /// <summary>The parts with a map, and with a plus those with an overlay.</summary>
    public string Painted
    {
        get
        {
            // Reading while pictures are still under way could miss a part.
            Views.WaitFor(() => !AreaPictures.Current.IsBusy);
            // An arm with both and a leg with only a map would give "+Arm Arm Leg", since '+'
            // sorts before letters in ordinal order. Every part needs a MeshDrawing here.
            return string.Join(' ', ModelControll.AllParts.Values.Select(part => part.Entity.Get<MeshDrawing>()!)
                .SelectMany(drawing => new[] { drawing.Texture is null ? null : drawing.Entity.Name, drawing.Decal is null ? null : "+" + drawing.Entity.Name })
                .OfType<string>().Order(StringComparer.Ordinal));
        }
    }

    private ViewerContext Context => Views.Content.Viewer.Context;

    /// <summary>A part with a tag that its file would give it; "-" is beside the body.</summary>
    public static Entity? Hit(string name, string? tag = null)
    {
        // A name that no part has gives null, and the tag is then dropped without an error.
        var hit = ModelControll.AllParts.GetValueOrDefault(name)?.Entity;
        if (tag is not null) hit?.Tag = tag;
        return hit;
    }

    public void AddSet(string set, params string[] parts) => File.WriteAllBytes(Path.Combine(Context.ModelFolder, set + ".glb"), SampleModel.Glb(parts));

    public void AddPictures(params string[] names)
    {
        foreach (var name in names) SafeFile.Write(Path.Combine(Context.Files.Packaged, "BZJG", Context.Detail, name + ".png"), new Picture(2, 2).ToPng());
    }

    public void Dispose() => Views.Dispose();
}
