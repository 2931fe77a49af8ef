namespace Osmer.Acupuncture;

/// <summary>Lets a developer try the services of the meridians; no scene of the viewer carries it.</summary>
public sealed class TestAcuMsg : Component
{
    public AcuService? acuModule { get; private set; }

    public void OpenKWTM() => acuModule = new AcuService();

    public void CloseKWTM()
    {
        acuModule?.ServiceRemove();
        acuModule = null;
    }
}
