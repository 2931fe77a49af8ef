namespace Osmer.Core;

/// <summary>What the machine is, as far as the settings depend on it.</summary>
public sealed class Device
{
    public static Device Current => ViewerContext.Current.Shared<Device>();

    /// <summary>Its memory in megabytes.</summary>
    public int SystemMemorySize { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Its language and country, such as "zh_TW"; empty when it has none.</summary>
    public string Locale { get; set; } = (Environment.GetEnvironmentVariable("LANG") ?? "").Split('.')[0];
}
