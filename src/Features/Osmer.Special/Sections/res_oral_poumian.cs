namespace Osmer.Special;

/// <summary>A model of a structure of the mouth that is cut in one plane.</summary>
public sealed record res_oral_poumian(string sm_name, string model_name, string model_type, string camera_params)
{
    public const string Coronal = "冠状面", Sagittal = "矢状面", Transverse = "横断面";

    public static res_oral_poumian Read(RowMap row) => new(row.Text("sm_name"), row.Text("model_name"), row.Text("model_type"), row.PlainText("camera_params"));
}
