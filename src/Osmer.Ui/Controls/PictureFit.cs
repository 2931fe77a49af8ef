namespace Osmer.Ui;

/// <summary>How a picture fills its box.</summary>
public enum PictureFit
{
    /// <summary>Whole, as large as fits.</summary>
    Inside,

    /// <summary>Fills the box; what is over is cut off.</summary>
    Cover,
    Stretch,
}
