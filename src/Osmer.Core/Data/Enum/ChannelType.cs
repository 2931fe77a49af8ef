namespace Osmer.Core.Data;

/// <summary>The shops through which the program is handed out.</summary>
public static class ChannelType
{
    public const string guest = "guest";
    public const string zuk = "zuk";
    public const string zuk_review = "zuk_review";
    public const string org = "org";
}
