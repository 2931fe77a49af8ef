namespace Osmer.Core.Data;

/// <summary>Why the program starts over.</summary>
public enum SystemReenterType
{
    Normal = 0,
    Logout = 1,
    LangSetting = 2,
    Network = 3,
}
