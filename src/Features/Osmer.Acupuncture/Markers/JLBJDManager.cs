/*
 * Runs the acuBJD markers through MarkerManager, and hands a clicked name to the view's picks as a
 * BJD selection.
 */
namespace Osmer.Acupuncture;

/// <summary>The landmarks from which acupoints are measured.</summary>
public sealed class JLBJDManager(ACUModelView mv, ACUData data) : MarkerManager(mv, data.acuBJD)
{
    public const string JLBJClickString = "JLBJClick";

    public string SelectBJD => Selected;

    public void JLBZClick(string go) => modelView.Picks.Make(JLBJClickString, new OsmerSelectInformation(OsmerSelectType.BJD, go));
}
