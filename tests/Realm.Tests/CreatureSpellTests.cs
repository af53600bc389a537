namespace Tests;

/// <summary>What creatures cast, whom a cone reaches, and how long what is called stays.</summary>
public class CreatureSpellTests : RealmTest
{
    Creature Spawn(string name, float x, float z) => World.Spawn(name, place: Ann.Place + new Place(x, 0, z));

    Creature[] Named(string name) => [.. Ann.Instance.Things.OfType<Creature>().Where(creature => creature.Name == name)];

    static bool IsHurt(Thing thing) => thing.Properties.Find<int>("health") < thing.Properties.Find<int>("health-max");

    [Fact]
    public void A_creature_casts_in_a_fight_and_the_wound_carries_its_spell()
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        World.Get<Combat>().Hurt(Ann, Spawn("Stonewarden", 0, 2), 1);
        Pass(12);
        Assert.Single(Ann.Heard, heard => heard.Subtype == "combat_event" && heard.Values.Find<int>("abilityID") == 30010);
    }

    [Fact]
    public void A_cone_reaches_who_stands_before_the_caster()
    {
        World.Try(Ann, "level 20");
        Creature[] foes =
            [Spawn("Practice dummy", 0, 2), Spawn("Practice dummy", 5, 1), Spawn("Practice dummy", 0, -3), Spawn("Practice dummy", 0, 8)];
        World.Try(Ann, "cast Prabeja");
        Pass(2);
        Assert.Equal([true, true, false, false], foes.Select(IsHurt));
    }

    [Fact]
    public void A_totem_calls_three_at_most_and_takes_them_along_and_a_kudu_cannot_stay()
    {
        World.Try(Ann, "totem 50");
        World.Try(Ann, "summon Kudu");
        Pass(44);
        Assert.Equal((3, 1), (Named("Kalia Tundera").Length, Named("Kudu").Length));
        Assert.All(Named("Kalia Tundera"), called => Assert.True(called.IsNear(Named("Guda")[0], 6)));
        Pass(7);
        Assert.Empty(Ann.Instance.Things.OfType<Creature>());
        Assert.False(Ann.Properties.Find<bool>("hasPet"));
    }
}
