using System.Text.RegularExpressions;

namespace Qel;

/// <summary>How long the player may not speak. The server tells it only in a sentence.</summary>
sealed partial class ChatMute
{
    double mutedUntil;

    /// <summary>Rounded up; 0 for a player who may speak.</summary>
    public int MinutesLeft => (int)Math.Max(0, Math.Ceiling(Math.Round(mutedUntil - Clock.UnscaledTime, 3) / 60));

    [GeneratedRegex(@"^You (are|have been) muted for (\d+) (more )?minute", RegexOptions.IgnoreCase)]
    static partial Regex MuteRx { get; }

    public void SetMuted(int minutes) => mutedUntil = minutes >= 1 ? Clock.UnscaledTime + minutes * 60.0 : 0;

    public void ParseMuteSentence(string text)
    {
        if (int.TryParse(MuteRx.Match(text).Groups[2].Value, out var minutes)) SetMuted(minutes);
    }
}
