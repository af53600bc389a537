/*
 * Turns passes into patronage time. EffectOfPass decides whether a pass would start, extend,
 * upgrade or be too low; Preview only reports that, while the two UsePass methods act on it, one
 * for the patron window and one for the bags. Both pay the chests already due, take the pass, and
 * only then call Begin, which changes the Standing. The order matters, because Begin may reset the
 * date of the next chest.
 */
namespace Realm;

// What a pass does: it begins a month, adds one to the same tier, or moves up and gives up what was left.
public sealed partial class Patronage
{
    const string Fresh = "", Extend = "EXTEND", Upgrade = "UPGRADE", Lower = "LowerTier";

    /// <summary>
    /// Levels must lie in the order of their tiers from 1 on, and each pass must be named after its
    /// level.
    /// </summary>
    Definition PassOf(int tier) => World.Book.Find("items", $"{levels[tier - 1].Name} Pass")!;

    (int Vip, int Vvip) PassesIn(Belongings owned)
    {
        // Adds up the stacks in the bags alone: stacks of 2 and 3 count as 5.
        int Count(int pass) => owned.In(Area.Bags).Where(item => item.Template == pass).Sum(static item => item.Count);
        return (Count(PassOf(1).Id), Count(PassOf(HighestTier).Id));
    }

    static int TierAskedFor(Properties request) => request.Word(0) switch
    {
        "1" => 1,
        "2" => HighestTier,
        _ => throw new Refusal("There is no such patronage."),
    };

    /// <summary>In the days of grace there is nothing left to add to or to give up.</summary>
    string EffectOfPass(Player player, int tier)
    {
        var mine = player.State<Standing>();
        if (tier < TierOf(player)) return Lower;
        // A month that ends at this very moment is over, so even the same tier starts afresh.
        // Lower tiers have been sorted out above, which leaves a different tier as an upgrade.
        return mine.Tier == 0 || Clock.Calendar >= mine.Until ? Fresh : tier == mine.Tier ? Extend : Upgrade;
    }

    (long Days, long Chests) LeftOf(Standing mine) => (
        (long)Math.Ceiling((mine.Until - Clock.Calendar).TotalDays),
        (long)Math.Max(0, Math.Ceiling((mine.Until - mine.NextChest).TotalDays / DaysBetweenChests)));

    /// <summary>
    /// If a pass is worth 30 days and 5 are left, extending ends in 35 days; starting or upgrading
    /// ends in 30, and the 5 are gone.
    /// </summary>
    DateTime EndAfterPass(Standing mine, string effect) => (effect == Extend ? mine.Until : Clock.Calendar).AddDays(DaysOfAPass);

    [Request(Subtype, "verb", "activate")]
    void UsePass(Player player, Properties request)
    {
        // Those of the month so far, before a new one takes its place.
        PayDueChests(player);
        var mine = player.State<Standing>();
        var tier = TierAskedFor(request);
        var effect = EffectOfPass(player, tier);
        // Both numbers round up. With 10.2 days left, the next chest in 3 days and 7 between
        // chests, that is 11 days and 2 chests, since 7.2 / 7 is just over 1. An unconfirmed
        // upgrade is answered with "11|2" and takes no pass.
        var left = LeftOf(mine);
        if (effect == Lower) Answer(player, "activate", Lower);
        else if (Ledger.Count(player, PassOf(tier).Name) < 1) Answer(player, "activate", "NoPass");
        else if (effect == Upgrade && !request.Need<string>("data").EndsWith("|confirm", StringComparison.Ordinal))
            Answer(player, "activate", "NeedsConfirm", $"{left.Days}|{left.Chests}");
        else if (!Ledger.Deal().Take(player, PassOf(tier).Name).Close()) Answer(player, "activate", "Failed");
        else Begin(player, tier, effect);
    }

    /// <summary>Out of the bags, where nobody is asked first: so no days can be given up there.</summary>
    [Use("Pass")]
    void UsePass(Player player, Item pass)
    {
        PayDueChests(player);
        // Any pass but that of the highest tier counts as tier 1.
        var tier = pass.Template == PassOf(HighestTier).Id ? HighestTier : 1;
        var effect = EffectOfPass(player, tier);
        if (effect == Lower) throw new Refusal("A VVIP month is running. A VIP pass cannot be used under it; it stays in your bag.");
        if (effect == Upgrade) throw new Refusal("A VIP month is running, and its days would be lost. The VVIP pass stays in your bag.");
        if (!Ledger.Deal().Take(player, pass.Id, 1).CloseOrTell(player)) return;
        Begin(player, tier, effect);
        player.Inform(effect == Extend ? $"{DaysOfAPass} more days added." : "Your month has started. Welcome!");
    }

    void Begin(Player player, int tier, string effect)
    {
        var mine = player.State<Standing>();
        // Due at once, so the first weekly chest is paid further down. Extending leaves the rhythm
        // of the chests as it was.
        if (effect != Extend) mine.Since = mine.NextChest = Clock.Calendar;
        mine.Tier = tier;
        // Reads the old end when extending, so nothing may overwrite Until before this.
        mine.Until = EndAfterPass(mine, effect);
        mine.Months += 1;
        TellOfChange(player);
        // Pay looks up the chest by the tier set above. If it fails, the mark stays false and the
        // next pass tries again.
        if (!mine.WasWelcomed) mine.WasWelcomed = Pay(player, Welcome);
        // PayDueChests tells the state itself when it has paid, so it is told here only otherwise.
        if (!PayDueChests(player)) TellState(player);
        // Last, since it shares a line of the window with the chests.
        Answer(player, "activate", detail: effect);
    }

    [Request(Subtype, "verb", "preview")]
    void Preview(Player player, Properties request)
    {
        var mine = player.State<Standing>();
        var tier = TierAskedFor(request);
        var passes = PassesIn(player.Belongings);
        var effect = EffectOfPass(player, tier);
        // Only an upgrade gives anything up. For a pass that is too low the present end is shown,
        // since nothing would change.
        var (days, lostChests) = effect == Upgrade ? LeftOf(mine) : (0, 0);
        player.Tell("qelPatron.preview", new()
        {
            ["tier"] = tier, ["heldVip"] = passes.Vip, ["heldVvip"] = passes.Vvip, ["would"] = effect == Fresh ? "START" : effect,
            ["loseDays"] = days, ["loseChests"] = lostChests, ["newExpireMs"] = Ms(effect == Lower ? mine.Until : EndAfterPass(mine, effect)),
        });
    }

    /// <summary>
    /// Success is an empty refusal: "ok" follows from it, so a caller cannot send both a reason and
    /// a success.
    /// </summary>
    static void Answer(Player player, string verb, string refusal = "", string detail = "") =>
        player.Tell("qelPatron.result", new() { ["verb"] = verb, ["ok"] = Flag(refusal.Length == 0), ["reason"] = refusal, ["detail"] = detail });
}
