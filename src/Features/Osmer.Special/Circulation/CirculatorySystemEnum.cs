namespace Osmer.Special;

/// <summary>The numbers of the circulations in the table of choices.</summary>
public static class CirculatorySystemEnum
{
    /// <summary>Through the body, through the lungs, within the heart.</summary>
    public const int XYXH1 = 10001, XYXH2 = 10002, XYXH3 = 10003;
}
