namespace Osmer.Core.Data;

/// <summary>Short codes of languages in the names of files. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class LangType
{
    public const string cn = "cn";
    public const string cn1 = "cn1";
    public const string en = "en";
    public const string th = "th";
    public const string tc = "tc";
    public const string jp = "jp";
    public const string ko = "ko";
    public const string vi = "vi";

    /// <summary>Whether it is the language that file names leave out.</summary>
    public static bool IsDefault(string? lang) => lang is null or "" or cn or cn1;
}
