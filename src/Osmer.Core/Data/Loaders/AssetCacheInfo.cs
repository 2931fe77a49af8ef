namespace Osmer.Core.Data;

/// <summary>Something that a loader keeps under its name; it stays as long as a tag pins it.</summary>
public sealed class AssetCacheInfo<T>(string name, T? asset) where T : class
{
    private readonly HashSet<byte> _fixedTypeList = [];

    public string name { get; } = name;

    public T? asset { get; } = asset;

    public bool isFixed
    {
        get => _fixedTypeList.Count > 0;
        set
        {
            if (value) AddFixed(0);
            else _fixedTypeList.Clear();
        }
    }

    public void AddFixed(byte type) => _fixedTypeList.Add(type);

    public void RemoveFixed(byte type) => _fixedTypeList.Remove(type);
}
