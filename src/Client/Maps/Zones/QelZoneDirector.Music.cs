/*
 * Plays two decks of music side by side, one for the open and one for the safe area, and shifts
 * the power between them by how deep the position lies in the safe area. DressDecks fills both
 * decks from the current entry, region and season, and FollowSeason calls it again when the season
 * turns. PlayMusic then ticks both decks each frame, so the lists must be in place before it runs.
 */
using static Qel.QelMusicTable;

namespace Qel;

public sealed partial class QelZoneDirector
{
    const float SeasonCheckSeconds = 60;

    readonly TrackShelf shelf = new();
    Deck outside = null!, safe = null!;
    float duck = 1;
    /// <summary>
    /// Lies so far back that the first check is due at once: at time 0, 0 + 999 is more than 60.
    /// </summary>
    double seasonCheckedAt = -999;

    public Season CurrentSeason { get; private set; }
    /// <summary>0 in the open, 1 deep within the safe area.</summary>
    public float SafeBlend { get; private set; }
    public string SafeKey => safe.Key;
    public float OutsideVolume => outside.Volume;
    public float SafeVolume => safe.Volume;

    Season DecidedSeason => table?.CurrentSeason() ?? Season.None;

    /// <summary>
    /// Null clips are left out and a null list gives an empty text; tracks with the keys a and b
    /// give "a|b|".
    /// </summary>
    public static string KeyOf(QelMusicTable.Clip?[]? list) =>
        string.Concat(list?.OfType<QelMusicTable.Clip>().Select(static clip => $"{clip.track.Key}|") ?? []);

    void DressDecks()
    {
        outside.SetList(OutsideTracks(entry, CurrentSeason));
        safe.SetList(TracksForRegion(entry, CurrentRegion, CurrentSeason));
    }

    void FollowSeason()
    {
        if (Clock.UnscaledTime - seasonCheckedAt <= SeasonCheckSeconds) return;
        seasonCheckedAt = Clock.UnscaledTime;
        if (DecidedSeason == CurrentSeason) return;
        CurrentSeason = DecidedSeason;
        Log.Info($"[Qel Music] season is now {CurrentSeason}; re-dressing the music.");
        if (entry is not null) DressDecks();
    }

    /// <summary>The two decks share the power, so that the music is no softer on the edge.</summary>
    void PlayMusic(QelMusicTable music, Vector3 position)
    {
        var step = Clock.UnscaledStep;
        // Here safe is the entry's own list, not the deck.
        var hasSafeMusic = entry is { safe.Length: > 0 };
        var depth = hasSafeMusic ? OndaraZoneProbe.ActiveField?.SafeBlend(position, music.fadeMetres) ?? 0 : 0;
        // A step of 0.035 s with blendSeconds at 0.35 moves the blend by a tenth. The floor of
        // 0.05 keeps a setting of zero from dividing by zero.
        SafeBlend = Maths.MoveTowards(SafeBlend, depth, step / MathF.Max(blendSeconds, 0.05f));
        duck = Maths.MoveTowards(duck, IsLoading ? 0 : 1, step / MathF.Max(music.duckSeconds, 0.05f));
        var share = hasSafeMusic ? SafeBlend : 0;
        // Power goes with the square of the volume: at a share of 0.5 both decks get 0.71, and the
        // squares still add up to 1.
        outside.Tick(step, MathF.Sqrt(1 - share) * duck * music.volume, music.changeSeconds, pauseAfterSeconds);
        safe.Tick(step, MathF.Sqrt(share) * duck * music.volume, music.changeSeconds, pauseAfterSeconds);
    }
}
