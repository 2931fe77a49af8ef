namespace Osmer.Viewer.Ui;

/// <summary>The words on the buttons of alerts, by the numbers of their texts. Each says what happens, so that nobody has to read the question twice.</summary>
public static class Answers
{
    public const int Cancel = 15;
    public const int Leave = 2000;
    public const int Stay = 2001;
    public const int Delete = 2002;
    public const int Copy = 2003;
    public const int Publish = 2004;
    public const int Keep = 2005;
    public const int Discard = 2006;

    /// <summary>For what can only be read.</summary>
    public const int Understood = 2007;
}
