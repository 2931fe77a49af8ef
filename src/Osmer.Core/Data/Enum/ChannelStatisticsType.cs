namespace Osmer.Core.Data;

/// <summary>The moments of which a shop is told. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ChannelStatisticsType
{
    public const int EnterGame = 1;
    public const int CreateRole = 2;
    public const int LevelUp = 3;
    public const int Logout = 4;
    public const int Pay = 5;
    public const int GuideFinish = 6;
    public const int CreateRoleEnter = 7;
}
