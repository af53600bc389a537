using Qel;
using Selvane;

namespace Tests.Guards;

// Answers that come late, or never.
public sealed partial class Interruptions
{
    const string LateAnswer = "an answer after the closing", SecondPress = "a second press after silence";
    /// <summary>Longer than any window waits for an answer, and shorter than the game waits for the server.</summary>
    const float Silence = 11;

    /// <summary>Each window asks for what it shows, or something is taken out of it, and it is closed before the answer has come.</summary>
    async Task LeaveBeforeTheAnswer()
    {
        // A window that opens once more brings the bags back.
        var open = Array.FindAll(Windows, static window => window.IsOpen && IsLeft(window) && window is not IInventoryDoor);
        work.Take?.Invoke();
        foreach (var window in open)
        {
            window.Toggle();
            window.Open();
            window.Toggle();
        }
        await Settle();
        foreach (var window in open.Where(static window => window.IsOpen)) Fault(window, $"comes back with a late answer to {name}");
    }

    /// <summary>The realm carries out what is paid for, but nobody hears of it, and so it is pressed again.</summary>
    async Task PressAgainAfterSilence()
    {
        if (work.LayOut is null) return;
        var press = await work.LayOut();
        await Visit.Answered();
        var switches = GameServers.OwnRealm!.Switches;
        switches.Silent = true;
        await press();
        await Game.Seconds(Silence);
        var paid = Owned();
        if (paid.SequenceEqual(owned)) Fault(name, "costs nothing");
        await press();
        await Game.Seconds(0.5);
        owned = Owned();
        if (!owned.SequenceEqual(paid)) Fault(name, $"is paid twice: {Listed(paid)} becomes {Listed(owned)}");
        switches.Silent = false;
        // What was told meanwhile is lost, and is told anew with the next change.
        await Visit.Arrange($"give \"{Ware}\"");
        owned = Owned();
    }

    async Task<Func<Task>> LayOutALetter()
    {
        Visit.InRealm(static world => world.Companion("Ana"));
        if (Scenes.FindComponent<CanvasMailBox>() is { IsOpen: true } canvas)
        {
            var writing = Scenes.FindComponent<CanvasMailCompose>(inactive: true)!;
            canvas.ShowCompose();
            writing.RichToText.SetSilently("Ana");
            writing.RichCurrencyFields[0].SetSilently("100");
            return Press(writing.Send);
        }
        if (Scenes.FindComponent<UISelvaneMailBox>() is { IsVisible: true } box)
        {
            var letter = box.uiDocument!.Root!.Need("compose");
            await Game.Click(box.uiDocument.Root.Need("new-message-button"));
            await Visit.FillIn(letter.Need<UITextField>("recipient"), "Ana");
            await Visit.FillIn(letter.Need("input-currency").FindAll<UITextField>().First(static field => field.IsShown), "100");
            return Press(box.mailCompose.Send);
        }
        await Visit.ClickInMail("ml_tab_compose");
        await Visit.FillIn(Visit.Mail.Need("ml_to"), "Ana");
        await Visit.FillIn(Visit.Mail.Need("ml_cf_coin_in"), "100");
        return () => Game.Click(Visit.Mail.Need("ml_send"));
    }

    /// <summary>The older windows buy whole stacks, which are gone after the first time.</summary>
    async Task<Func<Task>> LayOutAPurchase()
    {
        await Game.Seconds(0.8);
        var stall = new Counter(Visit, QelStallWindow.Instance!);
        await stall.Click(stall.Row("st_shelf", Ware));
        return () => PressAndAgree(stall["st_buy"], () => QelOverlay.IsAsking ? Visit.Above("ov_cnf_yes") : null);
    }

    async Task<Func<Task>> LayOutAnOffer()
    {
        var urn = QelUrnWindow.Instance!;
        await Game.Seconds(0.8);
        await Game.Click(urn.Need("urn_chip_0"));
        return () => PressAndAgree(urn.Need("urn_go"), () => urn.Need("urn_ask") is { IsShown: true } asks ? asks.Need("urn_ask_go") : null);
    }

    async Task PressAndAgree(Element button, Func<Element?> yes)
    {
        await Game.Click(button);
        await Game.Seconds(0.6);
        if (yes() is { } agreed) await Game.Click(agreed);
    }

    static Func<Task> Press(Action button) => () =>
    {
        button();
        return Task.CompletedTask;
    };
}
