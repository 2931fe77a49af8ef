namespace Osmer.Viewer.Ui;

/// <summary>By what trigger points are sorted; stored by these names.</summary>
public enum CfdType
{
    area,
    scheme,
    pifu,
}
