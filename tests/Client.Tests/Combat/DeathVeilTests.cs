/*
 * Follows a player through death: the veil that covers the screen, the choice of where to rise,
 * and the feathers that raise the player on the spot. Some tests kill the player in the realm with
 * Die or the "die" command, so that the server takes part. One sets deadstate on the client alone
 * and feeds it the death details by hand. Waiting times are part of what is checked, so the pauses
 * between clicks can't be shortened freely. The last tests settle which of veil, menu and other
 * windows lies in front.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Fights;

public sealed class DeathVeilTests
{
    static string Text(Visit visit, string name) => visit.Veil.Need<Label>(name).Text;

    [Fact]
    public void The_veil_hides_the_hud_and_lets_nobody_rise_in_the_first_three_seconds() => Visit.ToTheWorld(async visit =>
    {
        await visit.Die();
        Assert.False(QelHudSystem.Instance!.IsDisplayed);
        // This click comes too early and must do nothing. The same click after 3.2 seconds, past
        // the three-second lock, brings the player back with full health.
        await visit.Game.Click(visit.Veil.Need("ov_veil_go"));
        await visit.Game.Seconds(3.2);
        // No details of the death have been given here, so the veil falls back on these two texts.
        Assert.Equal(("UNKNOWN", "NO EXP LOST"), (Text(visit, "ov_veil_ask_k"), Text(visit, "ov_veil_exp_t")));
        Assert.True(QelDeathVeil.IsUp);
        await visit.Game.Click(visit.Veil.Need("ov_veil_go"));
        await visit.Game.Until(() => !QelDeathVeil.IsUp, seconds: 2);
        Assert.True(QelHudSystem.Instance.IsDisplayed);
        Assert.Equal(visit.Stat("health-max"), visit.Stat("health"));
    });

    [Fact]
    public void No_question_of_ones_own_lies_over_the_way_back_but_an_invitation_still_waits() => Visit.ToTheWorld(async visit =>
    {
        await visit.Receive("Lampwort", 12);
        await visit.OpenBags();
        // Leaves the question about the split amount open. Death must close it, since it is the
        // player's own, while the invitation asked next has to stay and still be answerable.
        await visit.Choose(visit.Cell("Lampwort"), "SPLIT");
        visit.InRealm(static world => world.Companion("Ana"));
        await visit.Try("as Ana invite");
        await visit.Die();
        Assert.False(visit.Above("ov_cnf_amt").IsShown);
        await visit.Agree();
        // The party forms only if the invitation outlived the death and took the agreement.
        await visit.Game.Until(() => visit.PartyMates is ["Ana"]);
        Assert.False(QelOverlay.IsAsking);
    });

    [Fact]
    public void A_point_that_the_server_does_not_answer_becomes_the_save_point() => Visit.ToTheWorld(async visit =>
    {
        ConcurrentQueue<string> asked = [];
        visit.Guest.Asks += asked.Enqueue;
        // Dead in the client's eyes alone, so that the realm moves nobody; and its refusal is lost.
        visit.Player.SetProperty("deadstate", true);
        await visit.Game.Seconds(3.5);
        // The middle point is blank and gets no button. Buttons count from 0 over the points that
        // remain, so ov_bir_0 is Well and ov_bir_1 is Tower.
        await visit.Hear("qelDeath.info", new() { ["ok"] = "1", ["expLost"] = "1200", ["expPct"] = "2.5", ["points"] = "Well; ;Tower" });
        Assert.Equal("-1,200  (2.5 %)", Text(visit, "ov_veil_exp_v"));
        await visit.Game.Frames(2);
        await visit.Game.Click(visit.Veil.Need("ov_bir_1"));
        Assert.Equal("RESPAWN AT TOWER", Text(visit, "ov_bir_go_t"));
        // Makes the answer to the coming request get lost, so that the client has to help itself.
        await visit.Try("drop");
        await visit.Game.Click(visit.Veil.Need("ov_bir_go"));
        // The fallback must not come too soon: after 5.5 seconds /release is still unsent, and
        // about a second later it has been sent exactly once.
        await visit.Game.Seconds(5.5);
        Assert.DoesNotContain("/release", asked);
        await visit.Game.Seconds(1);
        await visit.Answered();
        Assert.Single(asked, "/release");
        // The realm says again that the player lives.
        await visit.Game.Until(() => !QelDeathVeil.IsUp, seconds: 2);
    });

    [Fact]
    public void A_soulbound_feather_is_used_first() => Visit.ToTheWorld(async visit =>
    {
        // Both kinds share one tier, so 3 free and 2 bound show as x5. One use takes a bound one
        // and leaves 3 and 1.
        var (free, bound) = (await visit.Receive("Silfrijan", 3), await visit.Receive("Silfrijan (soulbound)", 2));
        await visit.Die();
        var tier = visit.Veil.Need("ov_tier_502610");
        // The button may be a label itself, so it is left out and only the texts inside it are
        // compared.
        Assert.Equal(["SILFRIJAN  x5", "refunds 50 %  ·  2 soulbound first"],
            tier.FindAll<Label>().Where(label => label != tier).Select(label => label.Text));
        await visit.Game.Click(tier);
        await visit.Game.Until(() => !QelDeathVeil.IsUp, seconds: 2);
        Assert.Equal((3, 1), (visit.Inventory.GetCountOfItem(free.templateId), visit.Inventory.GetCountOfItem(bound.templateId)));
    });

    [Fact]
    public void A_menu_behind_another_window_keeps_no_veil_from_the_fallen() => Visit.ToTheWorld(async visit =>
    {
        // The menu is open before death and keeps the veil hidden. Once the chronicle window opens
        // over it, the menu still counts as open but must no longer hold the veil back.
        await visit.OpenMenu();
        await visit.Die();
        Assert.False(visit.Veil.Need("ov_veil").IsShown);
        QelChronicleWindow.Open();
        await visit.Game.Frames(2);
        Assert.Equal((true, true), (QelMainMenu.IsOpen, visit.Veil.Need("ov_veil").IsShown));
    });

    [Theory, InlineData(null), InlineData("canvas"), InlineData("documents")]
    public void The_menu_that_the_fallen_open_lies_behind_nothing(string? ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("die");
        // Without a named interface the veil is what lies in the way; with "canvas" or "documents"
        // it is the panel of the death popup.
        bool IsInTheWay() => ui is null
            ? QelDeathVeil.IsUp && visit.Veil.Need("ov_veil").IsShown
            : Scenes.FindComponent<UISelvaneDeathPopup>()!.Get<Document>()!.Root!.Need("death-panel").IsShown;
        await visit.Game.Until(IsInTheWay);
        // The first Escape opens the menu and clears the view, the second closes it and brings the
        // veil or panel back. The two states must therefore be opposite after both presses.
        foreach (var opens in (bool[])[true, false])
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Seconds(0.4);
            Assert.Equal((opens, !opens), (Door<IMainMenuDoor>.Window!.IsOpen, IsInTheWay()));
        }
    }, new() { Ui = ui });
}
