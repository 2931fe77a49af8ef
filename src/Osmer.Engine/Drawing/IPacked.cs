namespace Osmer.Engine;

/// <summary>A value in fewer bytes, as the graphics card gets it.</summary>
public interface IPacked<TSelf, TValue> where TSelf : IPacked<TSelf, TValue>
{
    static abstract TSelf Pack(TValue value);

    TValue Unpack();
}
