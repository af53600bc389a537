using System.Globalization;

namespace Qel;

/// <param name="Who">The speaker, or a source such as "System".</param>
/// <param name="Oid">The speaker's; 0 when the line tells none.</param>
public sealed record ChatLine(string Chan, string Who, string Text, long Oid = 0)
{
    /// <summary>A source is named in the player's language, a speaker never.</summary>
    public string ShownWho => ChatChannels.IsTalk(Chan) || Oid != 0 ? Who : QelLocalize.T(Who);

    /// <summary>When it came, by the clock on the wall.</summary>
    public string ClockTime { get; } = Clock.Now.ToString("HH:mm", CultureInfo.InvariantCulture);

    /// <summary>When it came, in unscaled seconds.</summary>
    public double At { get; init; } = Clock.UnscaledTime;
}
