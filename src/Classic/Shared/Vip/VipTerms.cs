using static System.FormattableString;
using static Diya.Translations;

namespace Selvane;

/// <summary>The words for a patron's standing and for what its levels grant.</summary>
public static class VipTerms
{
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    static SelvaneVip? Vip => SelvaneVip.Instance;

    /// <summary>The standing ends by itself.</summary>
    public static bool IsTimed => Vip is { GetTime: not 0 };

    public static bool IsExpired => IsTimed && SecondsLeft <= 0;

    static double SecondsLeft => Vip is { } vip ? vip.GetTimeElapsed - Clock.Time : 0;

    /// <summary>
    /// "3 hours", in the largest unit that has been passed, and rounded up as everywhere; null within the last minute, when it counts as over.
    /// </summary>
    public static string? Span(double seconds) => seconds switch
    {
        > Day => $"{Math.Ceiling(seconds / Day)} {Say("days")}",
        > Hour => $"{Math.Ceiling(seconds / Hour)} {Say("hours")}",
        > Minute => $"{Math.Ceiling(seconds / Minute)} {Say("minutes")}",
        _ => null,
    };

    /// <summary>"Expires in : 3 hours", or "Expired". Nothing for a standing that lasts.</summary>
    public static string TimeLeft(out bool isOver)
    {
        var span = IsTimed ? Span(SecondsLeft) : null;
        isOver = IsTimed && span is null;
        return span is not null ? $"{Say("Expires in :")}{span}" : isOver ? Say("Expired") : "";
    }

    /// <summary>The gain from a level: "10", "+5 %", or both below each other.</summary>
    /// <param name="level">Null for one that does not exist.</param>
    public static string Grants(Vip? level, string bonus)
    {
        if (level is null) return "";
        if (level.bonuses.GetValueOrDefault(bonus) is not { } grant) return "-";
        var number = grant.value != 0 ? Invariant($"{grant.value}") : "";
        var share = grant.percentage == 0 ? "" : Invariant($"{(grant.percentage > 0 ? "+" : "")}{grant.percentage} %");
        return number.Length > 0 && share.Length > 0 ? $"{number}\n&\n{share}" : number + share;
    }

    /// <summary>The card of the player's own level.</summary>
    public static TooltipText Describe()
    {
        var text = new TooltipText();
        if (Vip is not { } vip) return text;
        text.Title = Say(vip.GetName);
        text.Description = Say(vip.GetDescription);
        if (vip.GetMaxPoints > 0) text.Full(Say("Points"), Invariant($"{vip.GetPoints} / {vip.GetMaxPoints}"));
        foreach (var bonus in vip.GetBonuses)
        {
            if (bonus.value != 0) text.Half(Say(bonus.name), Invariant($"{bonus.value}"));
            if (bonus.percentage != 0) text.Half(Say(bonus.name), Invariant($"{bonus.percentage} %"));
        }
        if (TimeLeft(out _) is { Length: > 0 } left) text.Full(left);
        return text;
    }
}
