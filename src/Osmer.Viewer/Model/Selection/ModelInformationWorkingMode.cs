namespace Osmer.Viewer.Models;

/// <summary>How the functions of a view hear about a selection; the modes after the first four only concern the information panel.</summary>
public enum ModelInformationWorkingMode
{
    StandardMode,
    SimpleMode,
    MediumMode,
    ACUMode,
    OnlyText,
    NormalText,
    CanCheckText,
    ImageText,
    ImageTextList,
}
