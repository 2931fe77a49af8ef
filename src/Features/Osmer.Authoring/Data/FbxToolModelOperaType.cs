namespace Osmer.Authoring;

/// <summary>What has become of a part in a changed model file.</summary>
public enum FbxToolModelOperaType
{
    Add,
    Split,
    Delete,
}
