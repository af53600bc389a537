/*
 * Feeds the overlay, the item card and the loot window with oversized, unknown or changing data
 * and checks that what they show still lies within the screen. The tests run inside
 * Visit.ToTheWorld, bring their data in as server messages, direct calls or events, let some game
 * time pass and then look at the elements. Flood is the long text of the first two tests, and
 * AssertOnScreen is the check shared by all three.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;
using static Qel.QelOverlay;

namespace Tests.Overlay;

/// <summary>Whatever the server and other players send, what is shown stays on the screen.</summary>
public class WildInputTests
{
    /// <summary>
    /// Makes 700 lines and 10,500 characters, in which no size tag is ever closed.
    /// </summary>
    static readonly string Flood = string.Concat(Enumerable.Repeat("<size=400>Lamp\n", 700));

    static void AssertOnScreen(Element element) =>
        Assert.True(element.IsShown && element.Panel!.Root.PanelArea.Holds(element.PanelArea), $"{element} lies at {element.PanelArea}");

    [Fact]
    public void Endless_texts_and_a_thousand_errors_fit() => Visit.ToTheWorld(async visit =>
    {
        // The last six, 994 to 999, carry the long text, each with its own number in front so that
        // no two messages are equal.
        for (var i = 0; i < 1000; i++) PushError(EKind.Refusal, i < 994 ? $"No {i}" : $"{i} {Flood}");
        await visit.Hear("announcement", new() { ["AnnouncementText"] = Flood });
        await visit.Hear("qel_boss_result", new() { ["bossName"] = Flood, ["mvpName"] = Flood });
        Admin(Flood);
        NameBound(Flood, null, Flood);
        Confirm(new ConfirmSpec { title = Flood, message = Flood, subject = Flood, meta = Flood }, null);
        await visit.Game.Seconds(0.8);
        foreach (var name in (string[])["ov_err_0", "ov_err_5", "ov_card", "ov_ticker", "qel_bossloot_toast", "ov_cnf_yes"])
            AssertOnScreen(visit.Above(name));
        await visit.Game.Until(() => visit.Above("ov_nb_box").IsShown);
        await visit.Game.Seconds(1);
        AssertOnScreen(visit.Above("ov_nb_box"));
    });

    [Fact]
    public void A_broken_definition_still_has_its_card() => Visit.ToTheWorld(async visit =>
    {
        const int Unknown = 987_654;
        // The lists disagree in length: four effect types stand beside two names and three values,
        // and three requirements beside no name and one value.
        QelTooltip.ShowItem(new()
        {
            name = Flood, tooltip = Flood, itemType = "Weapon", setId = Unknown, autoattack = Unknown, enchantLeval = 1,
            enchantEffects = { [Unknown] = 1 }, enchantAbilities = { [Unknown] = 1 }, socketSlots = { ["Gem"] = new() { [1] = Unknown } },
            itemEffectTypes = ["CraftsItem", "Bonus", "SocketAbility", "Stat"], itemEffectNames = ["", ""], itemEffectValues = ["x", "1|", "7"],
            itemReqTypes = ["Level", "Race", "Class"], itemReqNames = [], itemReqValues = ["many"],
        }, null);
        await visit.Game.Seconds(0.2);
        AssertOnScreen(Visit.Card);
        Assert.Contains(Visit.Card.FindAll<Label>(), label => label.Text == $"Gem #{Unknown}");
    });

    [Fact]
    public void Of_500_drops_the_one_that_was_pressed_is_taken_although_the_list_changes() => Visit.ToTheWorld(async visit =>
    {
        var window = await visit.SearchCorpse();
        var loot = Inventory.Instance!.loot;
        for (var place = 0; place < 500; place++) loot[place] = new() { itemId = new(place + 1), name = $"Drop {place}" };
        await Relist();
        AssertOnScreen(window.Need("lt_all"));

        ConcurrentQueue<string> asked = [];
        visit.Guest.Asks += asked.Enqueue;
        var row = window.Need("lt_list").Children[1];
        await visit.Game.PointAt(row);
        // Press and release are sent apart, so that place 300 can vanish and the list be rebuilt
        // while the pointer is down.
        await visit.Game.PointAt(row, InputKind.PointerDown);
        loot.Remove(300);
        await Relist();
        await visit.Game.PointAt(row, InputKind.PointerUp);
        await visit.Answered();
        Assert.Single(asked, static request => request.Contains("lootItem"));

        Task Relist()
        {
            // The loot was changed directly in the inventory, so this event has to tell the window
            // about it.
            SelvaneEventSystem.DispatchEvent(EVENTS.LOOT_UPDATE);
            return visit.Game.Frames(3);
        }
    });
}
