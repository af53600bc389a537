/*
 * Keeps one saved record for each player, with the time until which the well is dry and the draws
 * of the day. Draw checks and updates it, Renew clears the day's count, and Count reports that
 * count as JSON.
 */
namespace Tests;

/// <summary>The feature that the realm's README shows: a well that gives a potion once an hour.</summary>
public sealed class Well(World world) : Feature(world)
{
    [Saved("well")]
    sealed record Visits
    {
        public DateTime DryUntil { get; set; }
        public int Today { get; set; }
    }

    [Request("test.WELL", "verb", "draw")]
    void Draw(Player player)
    {
        var mine = player.State<Visits>();
        if (Clock.Calendar < mine.DryUntil) throw new Refusal("The well is dry.");
        // Price and potion are one deal. If it does not close, the record stays as it was and the
        // hour does not begin.
        if (!Ledger.Deal().Take(player, "Verida", 10).Give(player, "Small Amrita").CloseOrTell(player)) return;
        mine.DryUntil = Clock.Calendar.AddHours(1);
        mine.Today += 1;
        player.Tell("well.drawn", new() { ["today"] = mine.Today });
        // Only the message hangs on this timer; DryUntil decides whether the well gives.
        player.After(3600, () => player.Inform("The well has filled."));
    }

    [On] static void Renew(DayTurned day) => day.Player.State<Visits>().Today = 0;

    [Practice("well")] static void Fill(Player player) => player.Forget<Visits>();

    [Route("GET", "/well")]
    SiteAnswer Count(SiteRequest request) => SiteAnswer.Json(new { today = World.Accounts.FindCharacter(request["name"])?.State<Visits>().Today });
}
