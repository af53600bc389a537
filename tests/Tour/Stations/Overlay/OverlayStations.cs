/*
 * Crowds the screen with toasts, errors, gains and questions, and pictures how they share the room
 * with the HUD, the bags and the touch controls. Three stations go through Notify, which raises
 * the same set of notices, and two of them add Challenge for the duel questions. The last station
 * asks four questions at once and answers them by key, one after another, so its pictures depend
 * on the order of asking.
 */
using Qel;
using Selvane;
using static Qel.QelOverlay;

/// <summary>The notices and questions above all windows.</summary>
static class OverlayStations
{
    static readonly string[] finds = ["Small Amrita", "Small Panaka", "Moth Dagger", "Lampwort"];

    [Station]
    static async Task All_notices_at_once(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld");
        QelMinimap.Toggle();
        await visit.TargetPlayer();
        await tour.Seconds(5);
        QelChatDock.Toggle();
        await Notify(tour, visit);
        await tour.Click(visit.Hud.FindByClass("hbar--tgt")!);
        LevelUp(30);
        await tour.Seconds(0.7);
        await tour.Save("overlay/notices");

        await tour.Click(visit.Hud.FindByClass("hbar--tgt")!);
        Challenge();
        await tour.Seconds(1.4);
        await tour.Save("overlay/notices-asking");
    }

    [Station]
    static async Task All_notices_over_the_bags(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenBags();
        await Notify(tour, visit);
        Challenge();
        await tour.Seconds(0.7);
        await tour.Save("overlay/notices-over-a-window");
    }

    [Station(Touch = true)]
    static async Task All_notices_beside_the_thumbs(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await Notify(tour, visit);
        await tour.Seconds(0.7);
        await tour.Save("overlay/notices-by-touch");
    }

    [Station]
    static async Task A_name_is_granted(Tour tour)
    {
        await tour.EnterWorld();
        NameBound("Ember Lord", Resources.Load<Picture>("relief/fire/Fire"), "+12 Fire");
        await tour.Seconds(1);
        await tour.Save("overlay/name");
    }

    static void Challenge()
    {
        // Asks three times with the same text, so that several questions are open together; the
        // empty callback drops the answer.
        for (var i = 0; i < 3; i++) QelAsk.Ask("Ana challenges you to a duel.", null, static (_, _) => { }, 4, "A DUEL", "FIGHT", "REFUSE");
    }

    static async Task Notify(Tour tour, Visit visit)
    {
        // The finds must be in the bags before the loop further down, which looks each of them up
        // with Carried to get its template id.
        foreach (var name in finds) await visit.Receive(name);
        Admin("The realm rests at midnight.");
        await tour.Seconds(2.5);
        // Code 2 comes three times in a row, so the notices have to cope with a repeated error as
        // well as with differing ones.
        foreach (var code in new[] { 2, 2, 2, 14, 17, 19, 12 }) await visit.Hear("ability_error", new() { ["ErrorText"] = code });
        await visit.Hear("error_message", new() { ["ErrorText"] = "NotEnoughCurrency" });
        // The index starts at 0, so the counts run from 1 for Small Amrita to 4 for Lampwort.
        foreach (var (i, name) in finds.Index()) Received(visit.Carried(name).templateId, i + 1);
        foreach (var name in new[] { "Verida", "Dovoz", "Honour" }) ReceivedAmount(name, 1200, Inventory.Instance!.GetCurrency(1)?.Icon);
    }

    [Station]
    static async Task Every_form_of_question(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var dagger = await visit.Receive("Moth Dagger");
        await tour.Seconds(1);
        var rare = SelvaneSettings.Instance!.ItemQualityColor(4);
        var sale = new ConfirmSpec { title = "SELL", yes = "SELL", icon = dagger.Icon, subject = dagger.name, subjectColour = rare, meta = "Dagger" };
        // The rows add up as a real sale would: 12,400 less 620 tax leaves 11,780. Change one and
        // the others must follow.
        Confirm(sale.Money("Price", 1, 12_400, null).Money("Price", 1, 620, "tax").Money("You receive", 1, 11_780, null, strong: true), null);
        // Return has to be held for 2 seconds here, which the hold of 1.2 seconds below leaves
        // unfinished.
        Confirm(new ConfirmSpec { title = "DELETE", message = "It is gone for good.", yes = "DELETE", danger = true, holdSeconds = 2 }, null);
        // The note is worked out from the chosen count: at the opening value of 20 it tells that
        // 40 - 20 = 20 stay.
        AskAmount(new() { icon = dagger.Icon, subject = dagger.name, max = 40, value = 20, note = count => $"{40 - count} stay in the stack" }, null);
        AskAmount(new() { title = "DEPOSIT", max = 2_500_000, value = 123_450, currencyId = 1, magnitudeSteps = true }, null);
        await See("ledger");

        // Not awaited at once, so that the picture can be taken at 1 second, while the key is
        // still down. The hold is awaited afterwards, and Escape then dismisses the question to
        // let the next one up.
        var holding = tour.Hold(Key.Return, 1.2);
        await tour.Seconds(1);
        await tour.Save("overlay/question-held");
        await holding;
        await tour.Press(Key.Escape);
        await See("amount");
        await See("money");

        // Pictures the question now in front, then accepts it with Return; this is what brings up
        // the next one for the following call.
        async Task See(string form)
        {
            await tour.Seconds(1);
            await tour.Save($"overlay/question-{form}");
            await tour.Press(Key.Return);
            await tour.Seconds(0.2);
        }
    }
}
