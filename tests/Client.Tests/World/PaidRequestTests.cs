/*
 * Checks which requests may follow one another while earlier ones are unanswered, against a realm
 * whose line can be slowed or silenced. On a slow line quick purchases all go through; on a silent
 * one a request is refused when an earlier one may still be carried out. Both tests first wait for
 * a heartbeat to come back, since NetworkAPI judges by heartbeats what may still be under way.
 */
using Qel;
using Selvane;

namespace Tests.World;

public class PaidRequestTests
{
    const int DruId = 12001;

    [Fact]
    public void Five_quick_purchases_on_a_long_line_are_five() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 5000");
        await visit.AtTheMerchant();
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        // The delay is longer than the 0.2 seconds between presses, so a purchase leaves before
        // the previous one can have been answered.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(250);
        for (var time = 0; time < 5; time++)
        {
            Assert.True(NpcInteraction.Instance!.PurchaseItemFromMerchant(DruId, 1));
            await visit.Game.Seconds(0.2);
        }
        await visit.Game.Until(() => visit.CountOf("Dru") == 5);
    });

    /// <param name="presses">In seconds after the line has fallen silent.</param>
    [Theory]
    [InlineData("combat.PURCHASE_SKILL_POINT", new[] { 0, 0.3, 2 }, 1)]
    [InlineData("/skillIncrease", new[] { 0, 0.3, 0.6, 2 }, 3)]
    [InlineData("/purchaseItem", new[] { 0, 0.2, 0.4, 0.6, 0.8 }, 5)]
    [InlineData("/purchaseItem", new[] { 0, 0.2, 2, 2.2 }, 2)]
    [InlineData("/abandonQuest", new[] { 0, 0.3, 2 }, 3)]
    public void What_may_still_be_paid_is_not_sent_again(string request, double[] presses, int sent) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        var asked = visit.Overhear(what => what == request);
        var complaints = new List<string?>();
        using var wiring = new Wiring();
        wiring.Event(EVENTS.ERROR_MESSAGE, told => complaints.Add(told.eventArgs?.FirstOrDefault()));
        var switches = GameServers.OwnRealm!.Switches;
        // From here no answer comes, so whatever was sent remains in doubt.
        switches.Silent = true;
        var (start, went) = (Clock.Time, 0);
        foreach (var at in presses)
        {
            // Waits for a moment counted from the start, not for the gap between presses, so that
            // lateness from whole frames does not add up.
            await visit.Game.Seconds(start + at - Clock.Time);
            if (Send()) went++;
        }
        await visit.Game.Seconds(0.3);
        // Sent as the caller sees it, heard by the realm, and refused with a message must agree.
        // Purchases at 0, 0.2, 2 and 2.2 give two sent and two held up.
        Assert.Equal((sent, sent, presses.Length - sent), (went, asked.Count, complaints.Count(static told => told == InFlight.HeldUp)));

        // A heartbeat behind each request tells when the next may go, long before the regular one.
        switches.Silent = false;
        NetworkAPI.AskTheLine();
        await visit.Answered();
        for (var i = 0; i < 2; i++)
        {
            Assert.True(Send());
            await visit.Game.Frames(4);
        }

        // A leading slash marks a command aimed at the player, with "1" as its argument; other
        // names go out as plain requests.
        bool Send() => request[0] == '/' ? NetworkAPI.SendTargetedCommand(visit.Player.Oid, $"{request} 1") : NetworkAPI.SendRequest(request);
    });
}
