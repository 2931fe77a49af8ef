namespace Osmer.Ui;

/// <summary>Where something stands along one direction.</summary>
public enum TextAlign
{
    Start,
    Centre,
    End,
}
