/*
 * Clicks twice on buttons that disappear with the first click and checks that the second one does
 * nothing in the world beneath. The camera looks steeply down at the player, so that there is
 * ground behind the button. A click that got through could walk the player off or change the
 * target, which is why both are compared before and after. The same steps run for each kind of
 * interface, and only the way of finding the button differs.
 */
using Qel;
using Selvane;

namespace Tests.Shared;

/// <summary>What goes with the click in the older windows' HUD: the second half of a double click has the ground below it.</summary>
public class VanishingButtonTests
{
    [Theory]
    [InlineData("documents")]
    [InlineData("canvas")]
    public void Whoever_clicks_twice_on_what_vanishes_keeps_the_target_and_stays(string ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Meadow");
        await visit.Settle();
        var dummy = await visit.Summon("Practice dummy", new(3, 0, 6));
        Visit.LookAt(visit.Player.Position + new Vector3(0, 20, -4), visit.Player.Position);

        await visit.Try("letters 1");
        // The mail button is there only while a letter is unread, so the letter must have arrived
        // before the button is looked for.
        await visit.Game.Until(static () => Mailing.Instance!.HasUnread);
        await visit.Game.Frames(2);
        await DoubleClick(ui == "canvas" ? Visitor.PlaceOf(Find<CanvasNewMail>()) : PlaceOf("MailButton"));
        await visit.Game.Press(Key.Escape);
        await visit.Try("summon Wolf");
        await visit.Game.Until(static () => Door<IPetBarDoor>.Window!.IsPetProfileActive(2));
        await visit.Game.Frames(2);
        await DoubleClick(ui == "canvas" ? Visitor.PlaceOf(Button("Send away")) : PlaceOf("despawn-button"));

        // The point is worked out once by the caller, so both clicks hit the same spot although
        // the button has gone. The target is set anew each time, which keeps the two uses apart.
        async Task DoubleClick(Vector2 at)
        {
            ClientAPI.SetTarget(dummy.Oid);
            var stood = visit.Player.Position;
            await visit.ClickAt(at);
            await visit.Game.Seconds(0.1);
            // Proves that the interface has nothing left at this point. Otherwise the second click
            // might be caught by a button and the test would pass without showing anything.
            Assert.Null(Router.Pick(at));
            await visit.ClickAt(at);
            // Gives the player time to set off, since a wrongly started walk would hardly show in
            // the position right after the click.
            await visit.Game.Seconds(1);
            Assert.Equal((dummy.Oid, stood), (ClientAPI.GetTargetOid(), visit.Player.Position));
        }
    }, new() { Ui = ui });

    [Theory]
    [InlineData("documents")]
    [InlineData("canvas")]
    [InlineData(null)]
    public void The_second_click_on_a_follow_up_that_was_taken_leads_nowhere(string? ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Meadow");
        await visit.Settle();
        // The older HUD.
        if (ui is null) await visit.Game.Press(Key.F7);
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 2));
        ClientAPI.SetTarget(dummy.Oid);
        Visit.LookAt(visit.Player.Position + new Vector3(0, 20, -4), visit.Player.Position);
        visit.UseSlot("Slash");
        // The follow-up exists only after the first blow has been struck, so its slot cannot be
        // looked for earlier.
        await visit.Game.Until(static () => Actions.Instance!.ComboAction is not null);
        // It rests as all others do.
        await visit.Game.Seconds(1);
        var at = ui switch
        {
            "canvas" => Visitor.PlaceOf(Find<CanvasActionBar>().comboSlot!),
            "documents" => Visitor.PlaceOf(Find<UISelvaneActionCombo>().Get<Document>()!.Root!.FindAll<UISelvaneActionBarSlot>().Single()),
            _ => Visitor.PlaceOf(visit.Hud.Descendants.First(static element => element.ViewKey?.EndsWith("/SlotCombo") is true)),
        };
        // Makes sure the slot can be hit at all, so that finding nothing there after the click
        // means it has vanished.
        Assert.NotNull(Router.Pick(at));
        await visit.ClickAt(at);
        // The slot must be gone within 0.2 seconds, soon enough for the second half of a double
        // click. The position is read only after that, so that just the second click is judged.
        await visit.Game.Until(() => Router.Pick(at) is null, seconds: 0.2);
        var stood = visit.Player.Position;
        await visit.ClickAt(at);
        await visit.Game.Seconds(1);
        Assert.Equal((dummy.Oid, stood), (ClientAPI.GetTargetOid(), visit.Player.Position));
    }, new() { Ui = ui, Touch = ui is null });

    static Vector2 PlaceOf(string name) =>
        Visitor.PlaceOf(DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown));

    /// <summary>
    /// These buttons are told apart by their label, and hidden ones with the same words are passed
    /// over. It throws if none is shown.
    /// </summary>
    static CanvasButton Button(string words) =>
        Scenes.FindComponents<CanvasButton>().First(one => one.Object.Box!.IsShown && one.Object.GetInChildren<CanvasLabel>()?.Text == words);
}
