/*
 * Turns a run, the hour of Ruzize or a clear card into the finished words, tones and numbers for
 * the plate. Each of the three Of methods builds a new view that does not change afterwards, and
 * the HUD asks for a fresh one at each paint. The run's texts come from switches whose first
 * matching case wins, so the order of their cases is part of the rules. Nothing is stored here
 * between calls.
 */
using static Qel.QelDungeonClient;

namespace Qel;

/// <summary>All that the plate of a run says at one moment. A tone is the ending of a class, such as "late"; null for the plain look.</summary>
public sealed record RunView
{
    /// <summary>
    /// The lowest admin level that is offered the slaying chip.
    /// </summary>
    const int GameMaster = 3;
    /// <summary>In seconds that are left.</summary>
    const float RunIsLate = 60, RunWarns = 180, HourIsLate = 300, HourWarns = 600;

    public bool IsHour { get; init; }
    /// <summary>The key of its picture; null keeps the one that it has.</summary>
    public string? Art { get; init; }
    public string Title { get; init; } = "";
    public string Meta { get; init; } = "";
    public (string Text, string? Tone) Objective { get; init; }
    /// <summary>
    /// The plate reads the length of both texts, so a view that sets no count needs empty ones
    /// here; a default tuple would hold nulls.
    /// </summary>
    public (string Text, string Word) Count { get; init; } = ("", "");
    public (string Text, string Word, string? Tone) Time { get; init; }
    public bool Beats { get; init; }
    public (float Percent, string? Tone) Fill { get; init; }
    public bool OffersReturn { get; init; }
    public bool OffersSlay { get; init; }

    /// <param name="isQuiet">Nobody is left to fight around the player.</param>
    public static RunView Of(Run run, bool isQuiet = false)
    {
        var left = run.SecondsLeftNow;
        var isBoss = run.phase == "BOSS";
        // This holds in the boss phase as well: at 59 seconds the clock says HURRY and beats,
        // while at 60 it still says LEFT and only warns.
        var isLate = left < RunIsLate;
        var here = run.seats.Count(static seat => seat.here);
        var count = CountOf(run);
        var tier = run.tierName.Length > 0 ? $"  ·  {run.tierName}" : "";
        // The two offers shut each other out: going back is for a player who is away from a
        // running run, and slaying for a Game Master who is in the halls.
        return new()
        {
            Art = ArtOf(run.key),
            Title = $"{(run.name + tier).ToUpperInvariant()}  ·  {here} IN THE HALLS",
            Meta = $"{here} in the halls  ·  {run.seats.Count(static seat => seat.eligible)} with a chest"
                + (!isBoss && run.hasBoss ? "  ·  then the boss" : ""),
            Objective = ObjectiveOf(run, left, isQuiet),
            Count = (count, !isBoss && count.Contains('/') ? "SLAIN" : ""),
            Time = (ClockText.Minutes(left), isLate ? "HURRY" : "LEFT", ToneOf(left, RunIsLate, RunWarns)),
            Beats = isLate,
            Fill = FillOf(run, isLate),
            OffersReturn = run.IsPlayerAway && run.Running,
            OffersSlay = !run.IsPlayerAway && QelWindowSystem.PlayerAdminLevel() >= GameMaster,
        };
    }

    public static RunView Of(RuzizeHour hour)
    {
        var left = hour.SecondsLeftNow;
        // The bar runs down with the time: 900 seconds left of 3600 fill 25 percent. An hourSec
        // below 1 gives an empty bar and avoids a division by zero. No count is set, so the plate
        // turns that part off.
        return new()
        {
            IsHour = true,
            Art = "ruzize",
            Title = "RUZIZE   ·   THE HOUR",
            Meta = "When it ends you are carried home.",
            Objective = (PlaceInRuzize(), null),
            Time = (ClockText.Minutes(left), left < HourIsLate ? "LAST MINUTES" : "LEFT OF THE HOUR", ToneOf(left, HourIsLate, HourWarns)),
            Fill = (hour.hourSec < 1 ? 0 : left * 100 / hour.hourSec, left < HourIsLate ? "late" : null),
        };
    }

    public static RunView Of(ClearCard card)
    {
        var gains = InWords.Joined(" · ", card.verida >= 1 ? $"{QelNum.N(card.verida)} Verida" : "", card.exp >= 1 ? $"{QelNum.N(card.exp)} EXP" : "");
        // Art is left null, so the plate keeps the picture of the run just cleared. The time is
        // how long the run took, not what is left, so it has no tone and does not beat.
        return new()
        {
            Title = InWords.Joined("  ·  ", "THE HALLS ARE CLEARED", gains.ToUpperInvariant()),
            Meta = InWords.Joined("   ·   ", gains, card.mailed ? "part of it went to your mail" : "", "the copy closes in a moment"),
            Objective = !card.eligible ? ("Cleared - you helped, no chest today", null)
                : (card.items.Count > 0 ? "Your chest is opened" : "Cleared - the chest was empty", "good"),
            Time = (ClockText.Minutes(card.seconds), "TIME", null),
            Fill = (100, "done"),
        };
    }

    /// <summary>
    /// The tighter limit is tested first. With 60 and 180, 45 seconds give "late", 120 give "warn"
    /// and 180 give null.
    /// </summary>
    static string? ToneOf(float left, float late, float warn) => left < late ? "late" : left < warn ? "warn" : null;

    /// <summary>
    /// The boss phase comes before the tests of the clock, so a fight with the boss is never told
    /// as sealing or hurry. The clock in turn comes before the tally: with 30 seconds left, even
    /// emptied halls say HURRY. The quiet text needs at least one kill, or it would show before the
    /// player has met anyone.
    /// </summary>
    static (string, string?) ObjectiveOf(Run run, float left, bool isQuiet) => run switch
    {
        { captured: false } => ("The halls are filling…", "dim"),
        { phase: "BOSS", bossFound: false } => ("Something stirs in Hall D…", "dim"),
        { phase: "BOSS", bossDead: true } => ($"{run.bossName} has fallen", "good"),
        { phase: "BOSS" } => ($"Slay {run.bossName}", null),
        _ when left <= 0 => ("The halls are sealing…", "dim"),
        _ when left < RunIsLate => ("HURRY - the halls seal!", "late"),
        { total: >= 1 } when run.killed >= run.total => ("The halls are empty. Go on to the dais", "good"),
        { killed: >= 1 } when isQuiet => ("All quiet here. The dais leads on.", "good"),
        _ => ("Slay the halls' forces", null),
    };

    /// <summary>
    /// While the halls fill, this sets the forces present against those expected, such as "150 /
    /// 199", and stays empty when no number is expected. After that it sets the killed against the
    /// total. The boss phase has a word or a tick instead.
    /// </summary>
    static string CountOf(Run run) => run switch
    {
        { captured: false } => run.expected < 1 ? "" : $"{run.total} / {run.expected}",
        { phase: "BOSS" } => !run.bossFound ? "" : run.bossDead ? "✓" : "BOSS",
        _ => $"{run.killed} / {run.total}",
    };

    /// <summary>
    /// In the halls the bar is the share of the killed: 151 of 199 give about 75.9, and a total of
    /// 0 gives an empty bar instead of a division by zero. Lateness outranks "done" in the tone. A
    /// living boss gets a fixed 8 percent once found, as no health is read here.
    /// </summary>
    static (float, string?) FillOf(Run run, bool isLate) => run switch
    {
        { phase: "BOSS", bossDead: true } => (run is { captured: true, bossFound: false } ? 0 : 100, "done"),
        { phase: "BOSS" } => (run.bossFound ? 8 : 0, "boss"),
        _ => (run.total < 1 ? 0 : run.killed * 100f / run.total, isLate ? "late" : run.total >= 1 && run.killed >= run.total ? "done" : null),
    };

    /// <summary>
    /// A key that is not listed serves as the picture's key itself, in lower case, so a new dungeon
    /// needs a case only when the two differ.
    /// </summary>
    static string ArtOf(string key) => key.ToLowerInvariant() switch
    {
        "vuded" => "vuded-dungeon",
        "zivu" => "zivu-dungeon",
        "dragongrave" => "dragon-grave",
        "horseman" => "horseman-dungeon-1",
        "shambala" => "shambala-dungeon",
        var other => other,
    };

    /// <summary>
    /// The chamber is named only when the player is known, on the mining map and in a chamber with
    /// an id above 0 and a name. If one of these fails, the general title stands.
    /// </summary>
    static string PlaceInRuzize() =>
        QelSafeClient.Player is { } player && QelMineNet.InMiningMap && QelMineNet.ChamberAt(player.Position) is > 0 and var id
        && QelMineNet.Chambers.GetValueOrDefault(id) is { name.Length: > 0 } chamber
            ? chamber.name.ToUpperInvariant()
            : "THE FLUTE'S HOUR";
}
