namespace Osmer.Motion;

/// <summary>The numbers of the texts that the motion scenes put together themselves.</summary>
internal static class MotionText
{
    public const int Joint = 3200, Range = 3201, ListOf = 3202;
    public const int Teach = 4000, EndTeach = 4001, PenOptions = 4002, ClearAll = 4003, Systems = 4004, WorkingMuscles = 4005, Dye = 4007;
    public const int ColourOf = 4008, ThicknessOf = 4009, NoPens = 4010;
    public const int NoJointView = 3900, NoExercise = 4100;

    public static string Get(int number, string filling = "") => MultiLanguageSystem.Instance.GetTxtContent(number).Replace("{0}", filling);
}
