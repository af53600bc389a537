/*
 * Follows slash commands from the chat field to their effect: a notice on screen, a refusal in the
 * log, a request to the realm or a changed guild. Asked records the requests by name, so it has to
 * be called before the commands it should catch. Found sets up a guild for the tests that leave
 * one or invite to it.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Talk;

public class CommandTests
{
    /// <summary>
    /// The subscription starts here, so earlier requests are missing from the queue. It fills while
    /// the test goes on, which a concurrent queue permits.
    /// </summary>
    static ConcurrentQueue<string> Asked(Visit visit)
    {
        ConcurrentQueue<string> asked = [];
        visit.Guest.Asks += asked.Enqueue;
        return asked;
    }

    [Fact]
    public void A_game_master_previews_the_notices() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("admin 5");
        foreach (var (typed, shown) in new[]
        {
            ("/qel levelup 57", "57"), ("/qel admin", "Preview of the admin crawl."), ("/qel received 1301 3", "Small Amrita"),
            ("/qel board Lamps at nine", "Lamps at nine"), ("/qel confirm", "Preview of the confirmation panel."),
        })
        {
            await visit.Say(typed);
            // Waits for the notice itself, since the preview may take some frames to appear.
            await visit.Game.Until(() => IsShownAbove(shown), what: $"{typed} shows");
        }
        // Answers the confirmation that the last preview left open; its callback then writes the
        // line awaited below.
        await visit.Decline();
        await visit.Game.Until(() => visit.ChatLines.Contains("Preview: declined."));

        QelChatDock.OpenAndFocus();
        await visit.Game.Until(() => Router.IsTyping);
        await visit.Game.Type("/qel go Qel_MainWorld");
        await visit.Game.Press(Key.Return);
        // Both conditions count: the new scene can be active before its world is ready.
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_MainWorld" && GameWindow.IsWorldReady);

        // Leaves out the chat's own panels, where the same words could stand as a written line and
        // pass for the notice.
        static bool IsShownAbove(string words) => Panel.TopDown
            .Where(panel => !panel.Name.EndsWith("(Chat)", StringComparison.Ordinal))
            .SelectMany(panel => panel.Root.FindAll<Label>())
            .Any(label => label.IsShown && label.ShownText.Contains(words, StringComparison.OrdinalIgnoreCase));
    });

    [Fact]
    public void Each_order_of_somebody_without_rights_is_sent_once_and_refused() => Visit.ToTheWorld(async visit =>
    {
        var asked = Asked(visit);
        foreach (var line in (string[])["/mute Ana 5", "/unmute Ana", "/mutes", "/admininfo hear me"])
        {
            // Like lines close together can merge in the log, and then Skip(before) would find no
            // new one; the pause keeps the refusals apart.
            await visit.Game.Seconds(5);
            var before = visit.ChatLines.Length;
            await visit.Say(line);
            Assert.Equal("system", Assert.Single(QelChatDock.Instance!.History.Filtered().Skip(before)).Chan);
        }
        await visit.Say("/mute \"Ana 5");
        // Four orders were sent, one request each. The fifth, with its unclosed quote, must not
        // reach the realm, or the count would be five.
        Assert.Equal(4, asked.Count(what => what == "sv.GLOBAL_CHAT"));
    }, new() { Prepare = realm => realm.Companion("Ana") });

    [Fact]
    public void The_standard_words_reach_the_realm_as_their_requests() => Visit.ToTheWorld(async visit =>
    {
        var asked = Asked(visit);
        await visit.Try("party Ana");
        // /leave needs a party to leave; otherwise the empty member list at the end would prove
        // nothing.
        await visit.Game.Until(() => SelvaneGroup.Instance!.Members.Count > 0);
        foreach (var line in (string[])["/orient", "/probe", "/purchaseSkillPoint", "/leave", "/arena 5"]) await visit.Say(line);

        Assert.Contains(visit.ChatLines, line => line.StartsWith("Player Position: (", StringComparison.Ordinal));
        Assert.Contains(Scenes.FindComponents<GroundMark>(), mark => mark.Object.Parent?.Name.Contains("BuildingGridProbe") is true);
        // Asks that both names are among the requests; others may be there too.
        Assert.Superset(new HashSet<string> { "combat.PURCHASE_SKILL_POINT", "arena.joinQueue" }, asked.ToHashSet());
        Assert.Empty(SelvaneGroup.Instance!.Members);
    }, new() { Prepare = realm => realm.Companion("Ana") });

    [Theory]
    [InlineData("/gquit")]
    [InlineData("/gdisband")]
    public void A_guild_is_left_by_a_word(string word) => Visit.ToTheWorld(async visit =>
    {
        await Found(visit);
        await visit.Say(word);
        // The realm's answer takes time, and a cleared guild name may be either null or an empty
        // string.
        await visit.Game.Until(() => visit.Player.Properties.GetValueOrDefault("guildName").Boxed is null or "");
    });

    [Fact]
    public void The_target_is_invited_to_the_guild_only_from_the_own_faction() => Visit.ToTheWorld(async visit =>
    {
        await Found(visit);
        var ana = await visit.Bring("Ana", new(0, 0, 3));
        ClientAPI.SetTarget(ana.Oid);
        // The factions differ, 1 against 2, and Answered waits before the command so that the
        // client can judge by the new values.
        await visit.SetOwn(("faction", 1));
        visit.InRealm(realm => realm.Companion("Ana").Set(new() { ["faction"] = 2 }));
        await visit.Answered();
        // Names nobody, so the invitation goes to the current target, which is why Ana was
        // targeted above.
        await visit.Say("/ginvite");
        Assert.Contains("Cannot invite: players from other factions cannot join your guild.", visit.ChatLines);

        visit.InRealm(realm => realm.Companion("Ana").Set(new() { ["faction"] = 1 }));
        await visit.Answered();
        await visit.Say("/ginvite");
        // The refusal was about faction alone: with both at 1, the same command brings her into
        // the guild.
        await visit.Game.Until(() => ana.Properties.GetValueOrDefault("guildName").Boxed is "Lotus Eaters");
    });

    /// <summary>
    /// Gives level and money before the guild is asked for, and returns once its name has reached
    /// the player's properties, so callers can use the guild at once.
    /// </summary>
    static async Task Found(Visit visit)
    {
        await visit.Try("level 40");
        await visit.Try("give Verida 5000000");
        await visit.Say("/gcreate Lotus Eaters");
        await visit.Game.Until(() => visit.Player.Properties.GetValueOrDefault("guildName").Boxed is "Lotus Eaters");
    }
}
