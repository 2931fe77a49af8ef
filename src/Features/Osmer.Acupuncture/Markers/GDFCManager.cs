/*
 * Feeds the markers of acuGDFCF to MarkerManager, which shows and lights them, and turns a click
 * into a GDFC pick.
 */
namespace Osmer.Acupuncture;

/// <summary>The stretches of the proportional measure.</summary>
public sealed class GDFCManager(ACUModelView mv, ACUData data) : MarkerManager(mv, data.acuGDFCF)
{
    public const string GDFCClickString = "GDFCClick";

    public string SelectGD => Selected;

    public void GDClick(string go) => modelView.Picks.Make(GDFCClickString, new OsmerSelectInformation(OsmerSelectType.GDFC, go));
}
