namespace Osmer.Marks;

/// <summary>The parts of the body by which marks are filtered, in the order of <see cref="MarkerClassifyEntity.BodyParts"/>.</summary>
[Flags]
public enum EnumBodyPart
{
    /// <summary>The whole body, which stands for all.</summary>
    part0 = 1,
    part1 = 2,
    part2 = 4,
    part3 = 8,
    part4 = 16,
    part5 = 32,
    part6 = 64,
    part7 = 128,
    part8 = 256,
}
