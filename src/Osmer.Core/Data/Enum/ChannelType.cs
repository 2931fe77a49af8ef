namespace Osmer.Core.Data;

/// <summary>The shops through which the program is handed out. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ChannelType
{
    public const string guest = "guest";
    public const string zuk = "zuk";
    public const string zuk_review = "zuk_review";
    public const string org = "org";
}
