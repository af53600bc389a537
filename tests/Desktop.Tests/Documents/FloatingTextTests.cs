/*
 * Feeds combat and chat events to the floating texts and reads the result from the labels of the
 * panels under "Screen". Each test goes through BesideAFoe, which settles a world with the
 * "documents" interface and meets a foe, then dispatches with Happens or Says. Frames have to pass
 * between an event and its assertion, since the tests read the labels only after the controller
 * has had time to draw. The controller is one shared instance, looked up anew at each access.
 */
using Selvane;

namespace Tests.Documents;

public class FloatingTextTests
{
    static UISelvaneFloatingMobPanelController Texts => UISelvaneFloatingMobPanelController.Instance!;
    static IReadOnlyList<Element> Panels => Texts.Get<Document>()!.Root!.Need("Screen").Children;

    /// <summary>
    /// Hidden panels are left out, while a displayed panel with an empty label still yields an
    /// empty string. The result therefore also counts the panels in use.
    /// </summary>
    static string[] Shown(string label) => [.. Panels.Where(panel => panel.Displayed).Select(panel => panel.Need<Label>(label).Text)];

    static void Happens(string kind, SelvaneObjectNode? to, string value, string claim = "", string piece = "") =>
        SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, kind, "", to is null ? "" : $"{new OID(to.Oid)}", value, claim, "", "", piece, "slash");

    static void Says(SelvaneObjectNode who, string line) =>
        SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SAY, line, who.Name, "1", $"{new OID(who.Oid)}");

    static void BesideAFoe(Func<Visit, SelvaneObjectNode, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await body(visit, await visit.MeetFoe(new(1, 0, 3)));
    }, new() { Ui = "documents" });

    [Fact]
    public void Each_number_borrows_a_panel_for_its_time_and_the_oldest_gives_way() => BesideAFoe(async (visit, foe) =>
    {
        // Everything below is counted after a restart of the controller, so its panels have to
        // come back from being switched off.
        Texts.Enabled = false;
        Texts.Enabled = true;
        Happens("CombatBuffGained", foe, "Swift");
        Happens("CombatDamage", visit.Player, "7");
        Happens("CombatHeal", visit.Player, "9");
        await visit.Game.Frames(2);
        // Three events give two texts: a displayed panel for the buff would add a third entry
        // here, if only an empty one.
        Assert.Equal(["- 7", "+ 9"], Shown("combat"));

        for (var blow = 0; blow < 49; blow++) Happens("CombatDamage", foe, $"{blow}");
        await visit.Game.Frames(2);
        // With the two before, 51 numbers compete for 50 panels. Blows 0 to 47 fill the free ones,
        // and blow 48 takes the panel of "- 7", the oldest, which stands first; "+ 9" keeps the
        // second.
        Assert.Equal((50, "48", "+ 9"), (Panels.Count, Shown("combat")[0], Shown("combat")[1]));
        await visit.Game.Seconds(2.2);
        Assert.Empty(Shown("combat"));

        var wall = new SceneObject("Wall") { Position = foe.Position }.Add<ClaimObject>();
        var claims = (WorldBuilder.Instance ?? new SceneObject("Builder").Add<WorldBuilder>()).Claims;
        // A hit on a building names no target: the wall is found as piece 12 of claim 3. The piece
        // "x" is no number and must end in neither a text nor an exception, so just one panel
        // shows, with an empty name.
        claims.Add(new() { id = 3, claimObjects = { [12] = wall } });
        Happens("CombatDamage", null, "40", claim: "3", piece: "12");
        Happens("CombatDamage", null, "41", claim: "3", piece: "x");
        await visit.Game.Frames(2);
        Assert.Equal(["40", ""], [.. Shown("combat"), .. Shown("name")]);
    });

    [Fact]
    public void A_speaker_has_one_bubble_of_plain_words_which_goes_with_them() => BesideAFoe(async (visit, foe) =>
    {
        Says(foe, "first");
        Says(foe, "<size=900>" + string.Concat(Enumerable.Repeat("word ", 2000)));
        await visit.Game.Frames(2);
        var bubble = Assert.Single(Panels, panel => panel.Displayed).Need<Label>("chat");
        Assert.True(bubble.IsPlain);
        // The second line replaces the first in the same bubble. Its size tag stays ordinary text,
        // and 2000 words are cut to a handful of lines.
        Assert.InRange(bubble.Text.Split('\n').Length, 4, 5);

        await visit.Dismiss(foe);
        await visit.Game.Until(() => Shown("chat").Length == 0, seconds: 4);
    });

    [Fact]
    public void Without_the_pool_everybody_has_a_plate_of_their_own() => BesideAFoe(async (visit, _) =>
    {
        Texts.Enabled = false;
        // Set while the controller is off, so that the change is in place when it starts again.
        Texts.UseNewCombatTexts = false;
        Texts.Enabled = true;
        var ana = await visit.Bring("Ana", new(-1, 0, 3));
        await visit.Change(ana, ("guildName", "<b>Lamp"));
        Happens("CombatDodged", ana, "Dodged");
        await visit.Game.Frames(2);
        var plate = Assert.Single(Panels, panel => panel.Need<Label>("name").Text == "Ana");
        // The guild name gets angle brackets around it, and its own tag must not turn into markup.
        // The dodge is written on the same plate, not on a panel borrowed for it.
        Assert.Equal(("<<b>Lamp>", true, "Dodged"),
            (plate.Need<Label>("tag").Text, plate.Need<Label>("tag").IsPlain, plate.Need<Label>("combat").Text));

        visit.InRealm(world => world.Companion("Ana").Leave(atOnce: true));
        // The plate has to leave the tree, and not merely be hidden, once its player is gone.
        await visit.Game.Until(() => plate.Parent is null);
    });
}
