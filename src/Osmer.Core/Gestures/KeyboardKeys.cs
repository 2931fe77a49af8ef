namespace Osmer.Core;

/// <summary>Keys that must all be held together.</summary>
public sealed class KeyboardKeys
{
    public KeyboardKeys()
    {
    }

    public KeyboardKeys(Key ky) => andKeys.Add(ky);

    public List<Key> andKeys { get; } = [];

    [Offered]
    public void add(Key ky) => andKeys.Add(ky);
}
