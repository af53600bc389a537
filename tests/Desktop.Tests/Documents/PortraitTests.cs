/*
 * Checks the portraits of the player, the target and the party: their menus, the effects shown on
 * them and the stance given to a target. InTheDocuments waits for the portraits manager before a
 * test begins, because Root is reached through it at each access. The menu tests open a menu on a
 * frame's icon, read it through Entries and Offers, click an entry and wait until the party has
 * changed. Waiting matters, since the realm has to agree before the frames follow.
 */
using Qel;
using Selvane;

namespace Tests.Documents;

public class PortraitTests
{
    static Element Root => Scenes.FindComponent<UISelvanePortraitsManager>()!.uiDocument!.Root!;

    static Element Frame(string name) => Root.Need(name);

    /// <summary>
    /// Menus are searched under the whole root, whichever frame they belong to, and only shown
    /// buttons count. Offers is thus empty when no menu is open.
    /// </summary>
    static Button[] Entries => [.. Root.FindAllByClass("pt-menu").SelectMany(menu => menu.FindAll<Button>()).Where(button => button.IsShown)];
    static string Offers => string.Join(' ', Entries.Select(button => button.Name));

    static async Task OpenMenu(Visit visit, Element frame)
    {
        await visit.Game.Click(frame.Need("Icon"), button: 1);
        await visit.Game.Frames(3);
    }

    static void InTheDocuments(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => Scenes.FindComponent<UISelvanePortraitsManager>() is not null);
        await body(visit);
    }, new() { Ui = "documents" });

    [Fact]
    public void Players_are_invited_one_after_the_other_by_the_menu_of_the_target_and_leave_by_those_of_the_party() => InTheDocuments(async visit =>
    {
        foreach (var name in new[] { "Ana", "Belan" })
        {
            ClientAPI.SetTarget((await visit.Bring(name, new(2, 0, 2))).Oid);
            await visit.Game.Seconds(0.3);
            await OpenMenu(visit, Frame("Target"));
            // The invitation to the group is offered because the target is not in the party yet.
            Assert.Equal("Whisper Trade Duel Info InviteToGroup InviteToFriends", Offers);
            await visit.Game.Click(Entries.First(entry => entry.Name == "InviteToGroup"));
            await visit.Game.Until(() => visit.PartyMates.Contains(name));
        }
        await visit.Game.Seconds(0.3);
        await OpenMenu(visit, Frame("Target"));
        // Belan, the last one invited, is still the target. As a party mate he is offered
        // everything but the invitation to the group.
        Assert.Equal("Whisper Trade Duel Info InviteToFriends", Offers);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(2);
        // Escape closes the menu alone; the target stays until another press.
        Assert.Equal(("", true), (Offers, QelSafeClient.Target is not null));

        var first = Frame("Group-members-container").Children[0];
        // Read before the kick, because the frame can pass to the other member afterwards.
        var kicked = first.Need<Label>("Title").Text;
        await OpenMenu(visit, first);
        await visit.Game.Click(Entries.First(entry => entry.Name == "Kick"));
        await visit.Game.Until(() => !visit.PartyMates.Contains(kicked));
        await OpenMenu(visit, Frame("Player"));
        // In the player's own menu there must be a single entry, the one for leaving. With the
        // party gone, even the first frame has to be hidden.
        await visit.Game.Click(Assert.Single(Entries));
        await visit.Game.Seconds(0.3);
        Assert.False(first.IsShown);
    });

    [Fact]
    public void The_small_faces_of_a_large_party_have_their_menus_too() => InTheDocuments(async visit =>
    {
        await visit.GatherParty("Ana", "Belan", "Chiro", "Devi");
        await visit.Game.Seconds(0.5);
        await OpenMenu(visit, Frame("Group-members-container").Children[3]);
        Assert.Equal("Promote Kick", Offers);
    });

    [Fact]
    public void The_leader_sends_away_whom_the_menu_was_opened_for_though_others_have_moved_up_since() => InTheDocuments(async visit =>
    {
        await visit.GatherParty("Ana", "Belan", "Chiro");
        await visit.Game.Seconds(0.5);
        // Names are noted while all are present, since each departure shifts the places behind it.
        var (first, meant, last) = (visit.PartyMates[0], visit.PartyMates[1], visit.PartyMates[2]);
        await OpenMenu(visit, Frame("Group-members-container").Children[1]);
        // The menu is open for place 1 while place 0 is emptied. Now "meant" stands at 0 and
        // "last" at 1, so a menu that remembered the place would send away the wrong one.
        SelvaneGroup.Instance!.RemoveGroupMember(0);
        await visit.Game.Until(() => !visit.PartyMates.Contains(first));
        await visit.Game.Seconds(0.3);
        await visit.Game.Click(Entries.First(entry => entry.Name == "Kick"));
        await visit.Game.Until(() => visit.PartyMates.Length == 1);
        Assert.Equal([last], visit.PartyMates);
    });

    [Fact]
    public void Three_quick_clicks_on_what_lasts_on_the_player_end_no_more_than_that() => InTheDocuments(async visit =>
    {
        UISelvaneEffectSlot[] Lasting() => [.. Frame("Player").FindAll<UISelvaneEffectSlot>().Where(slot => slot.IsShown)];
        foreach (var effect in new[] { "Iron Skin", "Mending Light", "Clear Water" }) await visit.Try($"effect {effect}");
        await visit.Game.Until(() => Lasting().Length >= 3);
        // Counted and not assumed to be three, because the wait above also allows more.
        var before = Lasting().Length;
        await visit.Game.PointAt(Lasting()[0]);
        // The pointer stays put, and once the first effect ends another can move under it. The
        // remaining clicks must not end that one too.
        await visit.Game.ClickThrice(Input.Pointer);
        await visit.Game.Seconds(0.5);
        Assert.Equal(before - 1, Lasting().Length);
    });

    [Fact]
    public void What_lasts_on_somebody_is_counted_down_from_when_it_began() => InTheDocuments(async visit =>
    {
        var ana = await visit.Bring("Ana", new(2, 0, 2));
        await visit.Try("as Ana effect Iron Skin");
        // Reads the countdown of each effect shown on the target, evaluated anew at each call.
        string[] Times() =>
            [.. Frame("Target").FindAll<UISelvaneEffectSlot>().Where(slot => slot.IsShown).Select(slot => slot.Need<Label>("Countdown-label").Text)];
        ClientAPI.SetTarget(ana.Oid);
        await visit.Game.Seconds(0.5);
        var before = Assert.Single(Times());
        await visit.Game.Seconds(3);
        ClientAPI.ClearTarget();
        await visit.Game.Seconds(0.3);
        ClientAPI.SetTarget(ana.Oid);
        await visit.Game.Seconds(0.3);
        // About 3.6 seconds lie between the readings. A count begun again by choosing the target
        // anew would differ by almost nothing. The last character is the unit and is cut off
        // before parsing.
        Assert.InRange(int.Parse(before[..^1]) - int.Parse(Assert.Single(Times())[..^1]), 3, 5);
    });

    /// <summary>
    /// A null reaction leaves the property unset. Under mark 1 the outcome depends on the time
    /// left: with the same reaction of -1, 8.5 gives the mark and 9.5 gives "enemy". Mark 2 wins
    /// even over a friendly reaction of 5.
    /// </summary>
    [Theory]
    [InlineData("enemy", 5, true, 0, 0)]
    [InlineData("friendly", 5, false, 0, 0)]
    [InlineData("neutral", null, true, 0, 0)]
    [InlineData("pvp-chaotic-mark", -1, false, 1, 8.5)]
    [InlineData("enemy", -1, false, 1, 9.5)]
    [InlineData("pvp-chaotic-mark", -1, false, 1, -12)]
    [InlineData("pvp-chaotic-karma", 5, false, 2, 0)]
    public void The_title_says_what_the_target_is_to_the_player(string stance, int? reaction, bool aggressive, int mark, double left) =>
        InTheDocuments(visit =>
    {
        var node = new SelvaneObjectNode(7, "Ana", ObjectNodeType.User, visit.World);
        if (reaction is { } number) node.SetProperty("reaction", number);
        node.SetProperty("aggressive", aggressive);
        if (mark > 0) node.SetProperty("pvpMark", mark);
        node.SetProperty("pvpMarkTime", 20);
        // Chosen so that this moment plus the 20 seconds of the mark is now plus the time left:
        // 8.5 puts it 11.5 seconds back, and -12 puts it 32 seconds back, when the mark has
        // already run out.
        node.SetProperty("pvpMarkTime_t", (float)(Clock.Time + left - 20));
        Assert.Equal(stance, Portrayed.StanceOf(node));
        return Task.CompletedTask;
    });
}
