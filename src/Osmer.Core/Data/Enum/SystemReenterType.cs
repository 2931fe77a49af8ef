namespace Osmer.Core.Data;

/// <summary>Why the program starts over. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum SystemReenterType
{
    Normal = 0,
    Logout = 1,
    LangSetting = 2,
    Network = 3,
}
