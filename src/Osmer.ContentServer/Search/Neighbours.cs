using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>Structures that somebody names only to say what lies beside them: "the tube behind the windpipe", 气管前面的腺体. He means another one.</summary>
internal static partial class Neighbours
{
    /// <summary>The part of a text that names them; null if it has none. Where it hurts is no neighbour.</summary>
    public static string? In(string text) =>
        Complaint().IsMatch(text) ? null
        : Beside().Match(text) is { Success: true } english ? text[(english.Index + english.Length)..]
        : BesideInChinese().Match(text) is { Success: true } chinese ? string.Join(' ', chinese.Groups["near"].Captures.Select(near => near.Value))
        : null;

    [GeneratedRegex(@"\b(?:what|whats|which|organs?|glands?|tubes?|pipes?|bones?|veins?|arter(?:y|ies)|vessels?|nerves?|muscles?|tissue|membrane|layer|cord|sac|bag|pouch|flap|bit|part|piece|things?|ones?|hang(?:s|ing)?|sits?|sitting)\b.*?\b(?:behind|above|below|beneath|under(?:neath)?|next to|beside|alongside|in front of|on top of|over|around|between|(?:on )?(?:either|both|each) sides? of|out of|off|from|into|through|down|attached to|joined to|connected to|near|other than|except|besides|apart from)\b(?! (?:you|me|us|it|there|here)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Beside();

    [GeneratedRegex(@"^(?<near>.+?)(?:[前后上下左右旁侧周外][前后上下]?[面方边侧围]|两[边侧]|之?间|中间|顶上|底下|下|上|挨着|连着|出来)(?=的|那|这|是|有|哪|什么|挂|连|长|夹|像|带|通)(?:.*?[通连接流走伸进][到往向入](?<near>.+))?")]
    private static partial Regex BesideInChinese();

    [GeneratedRegex(@"\b(?:pains?|painful|aches?|hurts?|hurting|sore|numb|swollen|lump|itch(?:y|es)?)\b|[疼痛酸麻胀肿痒]|有个?包")]
    private static partial Regex Complaint();
}
