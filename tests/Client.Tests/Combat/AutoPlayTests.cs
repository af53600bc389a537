using Qel;
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Fights;

public sealed class AutoPlayTests
{
    static AutoPlayHandler Start(Visit visit, AutoPlayMode mode = AutoPlayMode.AbilityPriority)
    {
        var play = visit.Controller.Get<AutoPlayHandler>()!;
        play.mode = mode;
        play.StartAutoPlay();
        return play;
    }

    static bool CoolsDown(SelvaneAbility ability) => Abilities.Instance!.GetCooldown($"{ability.id}", false)?.expiration > Clock.Time;

    [Theory]
    [InlineData(AutoPlayMode.AbilityPriority)]
    [InlineData(AutoPlayMode.NormalAttackPriority)]
    public void One_behind_a_wall_is_given_up_and_the_others_fall(AutoPlayMode mode) => InTheYard(async visit =>
    {
        await visit.Try("level 20");
        Wall(new(0, 2, -1), new(40, 6, 0.3f));
        var walled = await visit.Summon("Practice dummy", new(0, 0, -6));
        SelvaneObjectNode[] mires = [await visit.Summon("Mire", new(1, 0, 8)), await visit.Summon("Mire", new(-1, 0, 13))];
        Start(visit, mode).SetAbilityPriority([]);
        await visit.Game.Until(() => QelAutoTargetBlacklist.IsBlocked(walled.Oid), seconds: 6);
        await visit.Game.Until(() => mires.All(mire => mire.CheckBooleanProperty("deadstate")), seconds: 19);
    });

    [Theory]
    [InlineData(AutoPlayMode.AbilityPriority, "Slash", "Still Water")]
    [InlineData(AutoPlayMode.NormalAttackPriority, "Slash", "Still Water")]
    [InlineData(AutoPlayMode.SupportOnly, "Still Water", "Slash")]
    public void Each_mode_uses_its_own_kind_of_abilities(AutoPlayMode mode, string used, string unused) => InTheYard(async visit =>
    {
        const int Gate = 1;
        await visit.Try("level 20");
        await visit.Master(Gate);
        await visit.Summon("Practice dummy", new(0, 0, 6));
        visit.Listen(EVENTS.COMBAT_EVENT);
        var seen = new HashSet<string>();
        Start(visit, mode);
        for (var second = 0; second < 12; second++)
        {
            await visit.Game.Seconds(1);
            seen.UnionWith(Abilities.Instance!.PlayerAbilities.Where(CoolsDown).Select(ability => ability.name));
        }
        Assert.Contains(used, seen);
        Assert.DoesNotContain(unused, seen);
        Assert.Equal(mode == AutoPlayMode.SupportOnly, !visit.Told(EVENTS.COMBAT_EVENT).Any(args => args[0] == "CombatDamage"));
    });

    [Fact]
    public void A_step_by_hand_ends_it_and_so_does_the_server() => InTheYard(async visit =>
    {
        visit.Listen(AutoPlayHandler.ToggleEvent);
        await visit.Summon("Practice dummy", new(0, 0, 20));
        var play = Start(visit);
        await visit.Game.Seconds(1);
        await visit.Game.Hold(Key.S, 0.1);
        Assert.False(play.IsAutoPlaying);
        await visit.Game.Seconds(3);
        Assert.InRange(visit.Player.Position.Z, 0, 8);

        play.StartAutoPlay();
        await visit.Game.Seconds(0.5);
        QelTuning.AutoPlayOn = false;
        await visit.Game.Seconds(3);
        play.StartAutoPlay();
        await visit.Answered();
        Assert.Equal([["true"], ["false"], ["true"], ["false"]], visit.Told(AutoPlayHandler.ToggleEvent));
        Assert.Equal(0, visit.Struck);
    });
}
