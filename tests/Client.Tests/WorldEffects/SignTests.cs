/*
 * Runs the game client in a realm and checks which effects stand in the scene after something in
 * the world has changed: marks on the target, arrivals, level rises, critical bursts, and the
 * totem with its countdown label. Each test works inside ToTheWorld, changes the world through the
 * visit or dispatches a combat event, lets game time pass and then looks effects up by name with
 * Shown. Brings joins these steps for effects that run out by themselves, and waits for their end
 * so that nothing left over can spoil the next check.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.WorldEffects;

/// <summary>The marks of the target, arrivals, levels, critical hits and the totem.</summary>
public class SignTests
{
    const string Mark = "FX_selector_", Arrival = "FX_mob_" + QelPlayerSpawnFx.AppearFx, LevelUp = "FX_levelup_";
    const string Critical = "FX_mob_" + QelCritFx.Fx;

    /// <summary>Whether an effect starts at the services' next look; it is over when this is.</summary>
    static async Task<bool> Brings(Visit visit, Task change, string effect)
    {
        await change;
        await visit.Game.Seconds(0.4);
        // Taken before the wait below, as that ends when the effect is gone and a look after it
        // would find nothing.
        var isShown = Shown(effect).Length > 0;
        await visit.SeesNoMore(effect);
        return isShown;
    }

    /// <summary>
    /// Both ids go out as sixteen hexadecimal digits filled up with zeros, so 255 is sent as
    /// 00000000000000ff.
    /// </summary>
    static void Report(string kind, SelvaneObjectNode by, SelvaneObjectNode on, int ability) =>
        SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, kind, $"{by.Oid:x16}", $"{on.Oid:x16}", "5", "", $"{ability}");

    [Fact]
    public void The_mark_tells_what_is_targeted_and_sounds_once_for_each_choice() => ToTheWorld(async visit =>
    {
        var foe = await visit.Summon("Practice dummy", new(0, 0, 4));
        var townsman = await visit.Summon("Tollan", new(2, 0, 4));
        await visit.Download(QelOndaraSelector.MonsterFx, QelOndaraSelector.AttackFx, QelOndaraSelector.NpcFx);
        async Task<string> Marks()
        {
            await visit.Game.Frames(11);
            // The common start of the names is cut off, which leaves UFX_MON01 of
            // FX_selector_UFX_MON01. No mark gives an empty string and two are joined by a blank,
            // so each comparison also checks how many there are.
            return string.Join(' ', Shown(Mark).Select(mark => mark.Name[Mark.Length..]));
        }

        ClientAPI.SetTarget(foe.Oid);
        Assert.Equal("UFX_MON01", await Marks());
        Assert.Empty(foe.SceneObject!.GetAllInChildren<GroundMark>());
        Assert.Single(Shown("SFX_selector"));
        // Somebody else's attack on the same target leaves the mark as it is; the player's own
        // turns it, even when it misses.
        Report("CombatMissed", townsman, foe, 1);
        Assert.Equal("UFX_MON01", await Marks());
        Report("CombatMissed", visit.Player, foe, 1);
        Assert.Equal("UFX_MON02", await Marks());
        // The turn from MON01 to MON02 belongs to the same choice, so no second sound may have
        // started.
        Assert.Single(Shown("SFX_selector"));

        await visit.Change(foe, ("deadstate", true));
        Assert.Equal("", await Marks());
        // The foe is chosen while still dead, so the mark has to come when the deadstate is
        // lifted, without a new choice.
        ClientAPI.SetTarget(foe.Oid);
        await visit.Change(foe, ("deadstate", false));
        Assert.StartsWith("UFX_MON", await Marks());

        ClientAPI.SetTarget(townsman.Oid);
        Report("CombatDamage", visit.Player, townsman, 1);
        Assert.Equal("UFX_NPC", await Marks());
        ClientAPI.SetTarget(visit.Player.Oid);
        Assert.Equal("", await Marks());
    });

    [Fact]
    public void The_own_character_appears_at_its_arrival_after_a_long_jump_and_when_it_rises() => ToTheWorld(async visit =>
    {
        await visit.HasArrived();
        await visit.ChangeCharacter("Bea");
        await visit.Sees(Arrival);
        await visit.SeesNoMore(Arrival);
        Task Jump(float metres)
        {
            // Jumps start from the guest's present place and add up: 20, then 30, then back to 0.
            // The second ends 30 metres from the start without an effect, so the length of the
            // single jump decides, and its limit lies between 20 and 30.
            visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, metres)));
            return visit.Answered();
        }

        Assert.False(await Brings(visit, Jump(20), Arrival));
        Assert.False(await Brings(visit, Jump(10), Arrival));
        Assert.True(await Brings(visit, Jump(-30), Arrival));
        Assert.False(await Brings(visit, visit.Change(visit.Player, ("deadstate", true)), Arrival));
        Assert.True(await Brings(visit, visit.Change(visit.Player, ("deadstate", false)), Arrival));
    });

    /// <summary>
    /// The rows differ from the first in what hides the effect: level 2 still appears but level 3
    /// does not, and at 45 metres even level 0 stays unseen.
    /// </summary>
    [Theory]
    [InlineData("Devi", 2, 3, true)]
    [InlineData("Chiro", 3, 3, false)]
    [InlineData("Chiro", 0, 45, false)]
    public void Others_appear_unless_they_are_game_masters_or_far(string name, int adminLevel, float away, bool appears) =>
        ToTheWorld(async visit =>
        {
            await visit.HasArrived();
            // Not awaited here, because Brings has to look shortly after the arrival ends.
            var coming = visit.Bring(name, new(0, 0, away), (_, companion) => companion.Set("adminLevel", adminLevel));
            Assert.Equal(appears, await Brings(visit, coming, Arrival));
        });

    [Fact]
    public void A_rise_is_shown_once_and_a_level_that_is_first_seen_is_none() => ToTheWorld(async visit =>
    {
        var coming = visit.Bring("Chiro", new(0, 0, 3));
        Assert.False(await Brings(visit, coming, LevelUp));
        // Brings has already awaited this task; awaiting it again merely hands over the same
        // companion.
        Assert.True(await Brings(visit, visit.Change(await coming, ("level", 99)), LevelUp));
        Assert.False(await Brings(visit, visit.Change(await coming, ("level", 98)), LevelUp));

        await visit.Change(visit.Player, ("level", 2));
        var chakra = Skills.Instance!.PlayerSkills[QelLevelUpFx.ChakraSkills[0]];
        Assert.Same(visit.Player.SceneObject, (await visit.Sees(LevelUp)).Parent);
        // The skill rises while the effect of the level still plays, which must not add a second
        // one. After that has ended, the next rise of the skill shows its own.
        chakra.currentLevel++;
        await visit.Game.Seconds(0.4);
        Assert.Single(Shown(LevelUp));
        await visit.SeesNoMore(LevelUp);
        chakra.currentLevel++;
        await visit.Sees(LevelUp);
    });

    [Fact]
    public void Only_a_players_critical_skill_bursts_on_the_foe() => ToTheWorld(async visit =>
    {
        const int Skill = 8001, PlainBlow = 7;
        var foe = await visit.Summon("Practice dummy", new(0, 0, 4));
        var other = await visit.Bring("Chiro", new(2, 0, 2));
        await visit.Change(visit.Player, ("combat.autoability", PlainBlow));
        await visit.Download(QelCritFx.Fx);
        List<int> heard = [];
        QelCritFx.PlayerCrit += heard.Add;
        Task<bool> Bursts(SelvaneObjectNode by, SelvaneObjectNode on, int ability)
        {
            Report("CombatDamageCritical", by, on, ability);
            // The report has already gone out, so there is no change left to await.
            return Brings(visit, Task.CompletedTask, Critical);
        }

        Assert.True(await Bursts(visit.Player, foe, Skill));
        Assert.False(await Bursts(visit.Player, foe, PlainBlow));
        Assert.True(await Bursts(other, foe, Skill));
        Assert.False(await Bursts(foe, visit.Player, Skill));
        // The four reports raise PlayerCrit twice, first with 8001 and then with 0.
        Assert.Equal([Skill, 0], heard);
    });

    [Fact]
    public void A_totem_is_seen_to_come_to_call_and_to_go() => ToTheWorld(async visit =>
    {
        await visit.Summon("Kalia Tundera", new(0, 0, 2));
        await visit.Try("totem 11");
        await visit.Sees("FX_Guda_PFX_APP01");
        await visit.Game.Seconds(2.5);
        // Nothing may be there after 2.5 seconds, which proves that the call follows the arrival
        // with a delay.
        Assert.Empty(Shown("FX_Guda_PFX_Recall"));
        await visit.Sees("FX_Guda_PFX_Recall");
        await visit.Sees("FX_Guda_PFX_RVT");
        await visit.Game.Until(() => Shown("Kalia Tundera").Length == 1);
    });

    [Fact]
    public void A_totem_counts_down_in_its_owners_name_whatever_that_holds() => ToTheWorld(async visit =>
    {
        // From here on only the test sets that clock.
        await visit.Game.Until(() => QelServerClock.Known);
        var totem = await visit.Summon("Guda", new(0, 0, 4));
        // The end is an object because the property is tried as a number and as text. Null stands
        // for a label that is missing as well as for one that is not active.
        async Task<(string Text, Colour Ink)?> Shows(object end, string owner = "")
        {
            await visit.Change(totem, (QelGudaTotemFx.EndProperty, end), (QelGudaTotemFx.OwnerProperty, owner));
            // The server's clock stands still for the label's next look.
            for (var frame = 0; frame < 9; frame++)
            {
                QelServerClock.Feed(1_000_000, 0, 0, 0, 0);
                await visit.Game.Frames();
            }
            return totem.SceneObject!.Get<QelGudaTotemFx>()!.Timer is { Object.Active: true } label ? (label.Text, label.Colour) : null;
        }

        Assert.Equal(("01:31", QelGudaTotemFx.TimerInk), await Shows(1_090_500L));
        Assert.Equal(("01:00", QelGudaTotemFx.TimerLate), await Shows("1059500"));
        // No label for text that is no number, an end one second past, one seven hours ahead, and
        // a value from which the clock cannot be subtracted without overflow.
        foreach (var end in (object[])["soon", 999_000, 1_000_000L + 7 * 3_600_000, long.MinValue]) Assert.Null(await Shows(end));
        const string Hostile = "<size=900>Eve";
        // The owner's name must come out escaped, or its size tag would act on the label.
        Assert.Equal($"<size=80%><color=#D8CCB0>{RichText.Escape(Hostile)}</color></size>  01:31", (await Shows(1_090_500L, Hostile))?.Text);
    });
}
