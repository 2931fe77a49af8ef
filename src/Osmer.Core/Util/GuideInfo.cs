namespace Osmer.Core.Util;

/// <summary>A step of a guided tour. Nothing in this program makes one; it is there for later modules and hosts.</summary>
public sealed record GuideInfo
{
    public int id { get; init; }

    public int nextID { get; init; }

    public string title { get; init; } = "";

    public string guideText { get; init; } = "";

    public string AppId { get; init; } = "";

    public int eventType { get; init; }

    public double EventValue { get; init; }

    public string EventValueInfo { get; init; } = "";

    public int guideType { get; init; }

    public string ResUrl { get; init; } = "";

    public vector4 ResPos { get; init; }

    public string StartEvent { get; init; } = "";

    public string ClickEvent { get; init; } = "";

    public string EndEvent { get; init; } = "";

    public string BPointDoneMsg { get; init; } = "";

    public string BPointSkipMsg { get; init; } = "";
}
