namespace Osmer.Acupuncture;

/// <summary>The menus that a bar can return to.</summary>
internal sealed class BarMemory
{
    /// <summary>Of the last acupoint or nerve.</summary>
    public BarMenu? Subject { get; set; }

    public BarMenu? Entrapment { get; set; }

    /// <summary>From which a section or the regions of an entrapment were opened.</summary>
    public BarMenu? BeforeSubPage { get; set; }

    /// <summary>Of a structure of the entrapment model.</summary>
    public BarMenu? Structure { get; set; }

    /// <summary>What was open beside the structure in the other layout, until something else is.</summary>
    public BarChoice? InOtherLayout { get; set; }

    public void ReadAgain() =>
        (Subject, Entrapment, BeforeSubPage, Structure) = (Subject?.ReadAgain(), Entrapment?.ReadAgain(), BeforeSubPage?.ReadAgain(), Structure?.ReadAgain());
}
