using Selvane;

namespace Qel;

/// <summary>One of the boons that last for days of the calendar, as it stands for the player at one moment.</summary>
sealed class Boon
{
    const int MostSegments = 30;
    /// <summary>A server may say anything; beyond a century there would be no dates to show.</summary>
    const double SecondsADay = 86_400, MostSeconds = 36_500 * SecondsADay, EndingShare = 0.1;

    /// <summary>The item that grants each effect.</summary>
    static readonly Dictionary<int, int> ItemOfEffect = new() { [220082] = 501570, [221112] = 503807 };

    /// <param name="effect">Null when the player does not hold it.</param>
    public Boon(WallClockEffectConfig.Entry entry, SelvaneEffect? effect)
    {
        static double Sound(double seconds) => double.IsNaN(seconds) ? 0 : Math.Clamp(seconds, 0, MostSeconds);

        Entry = entry;
        Held = effect is not null;
        Sku = ItemOfEffect.GetValueOrDefault(effect?.id ?? entry.effectID);
        Left = TimeSpan.FromSeconds(effect is null ? 0 : Sound(effect.expiration - Clock.Time));
        Days = Math.Max(Math.Max(1, entry.wallClockDurationDays), (int)Math.Round(Sound(effect?.length ?? 0) / SecondsADay));
        Expiry = Clock.UtcNow.ToLocalTime() + Left;
    }

    public WallClockEffectConfig.Entry Entry { get; }
    public bool Held { get; }
    /// <summary>0 when no item is known to grant it.</summary>
    public int Sku { get; }
    public int Days { get; }
    public TimeSpan Left { get; }
    public DateTime Expiry { get; }

    public DateTime Consumed => Expiry.AddDays(-Days);
    public bool IsDue => Held && Left <= TimeSpan.Zero;
    /// <summary>Whether it ends soon, or is due.</summary>
    public bool IsEnding => Held && Share < EndingShare;
    public int Segments => Math.Min(Days, MostSegments);
    public int FilledSegments => !Held || IsDue ? 0 : Math.Clamp((int)Math.Ceiling(Share * Segments - 0.001), 1, Segments);

    public string TimeLeft =>
        !Held ? "NOT HELD"
        : IsDue ? "DUE"
        : Left.TotalHours < 1 ? $"{Math.Max(1, Left.Minutes)}M"
        : Left.TotalDays < 1 ? $"{Left.Hours}H {Left.Minutes}M"
        : $"{Left.Days}D {Left.Hours}H";

    double Share => Math.Min(1, Left.TotalDays / Days);

    /// <summary>The state of each entry, held or not.</summary>
    public static List<Boon> Resolve(WallClockEffectConfig? config, IReadOnlyList<SelvaneEffect> effects) =>
    [
        .. from entry in config?.trackedEffects ?? []
           where entry is not null
           select new Boon(entry, effects.FirstOrDefault(effect => config!.FindMatch(effect) == entry)),
    ];
}
