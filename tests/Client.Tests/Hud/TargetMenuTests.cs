/*
 * Drives the menu of actions on the target frame in a running client and checks what each action
 * brings about in the HUD, the chat, or the social, guild and trade state. Choose is the shared
 * path: it opens the menu and clicks one action, so a test sets a target first and then waits for
 * the outcome. Two tests start with Ana as a companion through WithAna, while the last one meets a
 * stranger at a distance.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class TargetMenuTests
{
    static readonly Arrival WithAna = new() { Prepare = realm => realm.Companion("Ana") };

    /// <summary>
    /// Needs a target set beforehand, or the first wait cannot succeed. The verb is the tail of the
    /// button's name, so "party" clicks tgt_act_party. The check at the end holds that a choice
    /// also closes the menu, so that the next call can open it with the same click.
    /// </summary>
    static async Task Choose(Visit visit, string verb)
    {
        await visit.Game.Until(() => visit.Hud.Need("hud_target").IsShown);
        await visit.Game.Frames(2);
        await visit.Game.Click(visit.Hud.FindByClass("hbar--tgt")!);
        await visit.Game.Seconds(0.6);
        await visit.Game.Click(visit.Hud.Need($"tgt_act_{verb}"));
        Assert.False(visit.Hud.Need("hud_tgt_social").Displayed);
    }

    [Fact]
    public void Who_invites_a_target_wears_the_crown_and_can_befriend_and_challenge_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.World.GetMobNodes().Exists(node => node.Name == "Ana"));
        ClientAPI.SetTarget(visit.World.GetMobNodes().Find(node => node.Name == "Ana")!.Oid);
        await Choose(visit, "party");
        await visit.Game.Until(() => visit.Hud.Need("hud_crown").IsShown);
        // The guest has joined no guild in this test, so the menu must not offer the invitation.
        Assert.False(visit.Hud.Need("tgt_act_add_guild").Displayed);
        await Choose(visit, "add_friend");
        await visit.Game.Until(() => SelvaneSocial.Instance!.Friends.Count == 1);
        await Choose(visit, "duel");
        await visit.Game.Until(() => visit.Rail.Need("duel_timer").IsShown);
        // Ana leaves in the middle of the duel, and the timer must go with her.
        visit.InRealm(world => world.FindPlayer("Ana")!.Leave());
        await visit.Game.Until(() => !visit.Rail.Need("duel_timer").IsShown);
    }, WithAna);

    [Fact]
    public void A_target_nearby_is_whispered_to_asked_into_the_guild_and_traded_with() => Visit.ToTheWorld(async visit =>
    {
        visit.InRealm(world => world.Companion("Belan"));
        // The guest has to be in a guild before add_guild can be chosen, so Belan recruits first.
        await visit.Try("as Belan recruit");
        await visit.Agree();
        await visit.Try("guild rank 0");
        visit.InRealm(world => world.SetDown(world.Companion("Ana"), visit.Guest.Place + new Realm.Place(1, 0, 0)));
        await visit.Game.Until(() => visit.World.GetMobNodes().Exists(node => node.Name == "Ana"));
        ClientAPI.SetTarget(visit.World.GetMobNodes().Find(node => node.Name == "Ana")!.Oid);

        await Choose(visit, "whisper");
        await visit.Game.Until(() => Router.IsTyping);
        await visit.Game.Type("psst");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => visit.ChatLines.Any(line => $"{line}".Contains("[to Ana]: psst")));
        QelChatDock.CloseDock();
        await Choose(visit, "add_guild");
        await visit.Game.Until(() => SelvaneGuild.Instance!.Members.Any(member => member.name == "Ana"));
        await visit.Game.Until(() => !visit.Hud.Need("tgt_act_add_guild").Displayed);
        await Choose(visit, "trade");
        await visit.Game.Until(() => SelvaneTrade.Instance!.TradePartnerOid is not null);
    }, WithAna);

    [Fact]
    public void A_trade_with_somebody_far_away_is_refused() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Twelve units are too far for a trade, though the stranger can still be targeted.
        var other = await visit.Meet("Bodies/Man/Traveller", new(0, 0, 12), 180, ("combat.userflag", true), ("qelPatron", 1));
        ClientAPI.SetTarget(other.Oid);
        await Choose(visit, "trade");
        Assert.Equal("Target is too far away", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
        Assert.Equal(1, visit.Hud.Need("hud_target").Need(QelPatronTag.ChipName).UserData);
    });
}
