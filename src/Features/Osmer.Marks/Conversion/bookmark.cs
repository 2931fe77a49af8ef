namespace Osmer.Marks.Convert3DMark;

/// <summary>A bookmark of the earlier product, as the server lists it.</summary>
#pragma warning disable CS8981 // The name is the earlier product's.
public sealed class bookmark
#pragma warning restore CS8981
{
    public string id = "";
    public string mb_id = "";
    public string add_time = "";
    public string name = "";
    public string icon = "";

    /// <summary>The number of its view.</summary>
    public string appid = "";

    /// <summary>The address of its snapshot.</summary>
    public string mark = "";
    public string first = "";
    public string type = "";
}
