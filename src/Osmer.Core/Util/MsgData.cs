namespace Osmer.Core.Util;

/// <summary>How a download stands: code "0" while it runs, with a percentage, and "-1" with a message when it has failed.</summary>
public sealed record MsgData(string code, string Progress = "", string msg = "", string fileName = "");
