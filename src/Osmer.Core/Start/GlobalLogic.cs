namespace Osmer.Core;

/// <summary>The steps of the start, each of which calls the next one.</summary>
public sealed class GlobalLogic
{
    public static LaunchHandler launch => Now.Launch;

    public static InitConfigHandler initConfig => Now.Config;

    public static InitSystemHandler initSystem => Now.System;

    private static GlobalLogic Now => ViewerContext.Current.Shared<GlobalLogic>();

    private LaunchHandler Launch { get; } = new();

    private InitConfigHandler Config { get; } = new();

    private InitSystemHandler System { get; } = new();
}
