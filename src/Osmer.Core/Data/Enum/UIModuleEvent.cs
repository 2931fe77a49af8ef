namespace Osmer.Core.Data;

/// <summary>What a module tells those who listen to it. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class UIModuleEvent
{
    public const string OnGetPanelData = "OnGetPanelData";
    public const string OnOpen = "OnOpen";
    public const string OnBack = "OnBack";
    public const string OnClose = "OnClose";
    public const string OnDestory = "OnDestory";
    public const string OnSelect = "OnSelect";
    public const string OnComplete = "OnComplete";
    public const string OnTimeout = "OnTimeout";
    public const string OnChanged = "OnChanged";
    public const string OnUIGridChildNumChanger = "OnUIGridChildNumChanger";
}
