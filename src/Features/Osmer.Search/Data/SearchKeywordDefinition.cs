namespace Osmer.Search;

/// <summary>A name that can be suggested, with the other words that find it.</summary>
public sealed record SearchKeywordDefinition(string ResName, string ResType, string KeywordList, string KeywordPinyin, string KeywordCqlszx);
