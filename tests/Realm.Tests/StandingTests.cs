/*
 * Checks the distances that creatures keep once they fight. Spawn places them relative to where
 * Ann stands at that moment, Hurt provokes them, and Pass lets them move. One test follows a
 * single foe step by step while Ann runs at it; the other looks at a whole pack after it has
 * settled.
 */
namespace Tests;

/// <summary>Where creatures stand in a fight.</summary>
public class StandingTests : RealmTest
{
    Creature Spawn(string name, float x, float z) => World.Spawn(name, place: Ann.Place + new Place(x, 0, z));

    /// <summary>
    /// A single point of damage is enough to set a creature on its attacker.
    /// </summary>
    void Hurt(Thing by, Thing whom) => World.Do(world => world.Get<Combat>().Hurt(by, whom, 1));

    [Theory]
    [InlineData("Temple lion")]
    [InlineData("Vuded Colossus")]
    public void Who_is_met_half_way_stops_there(string name)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        var foe = Spawn(name, 0, 14);
        Hurt(Ann, foe);
        var side = foe.Place.Z;
        // Sixty steps of a tenth of a second make six seconds, in which Ann runs up to 0.5 a step
        // towards the foe.
        for (var step = 0; step < 60; step++)
        {
            // As a player runs, to where a blade reaches.
            if (Combat.Apart(Ann.Place, foe.Place) > 2.5f) Ann.StepTo(Ann.Place + new Place(0, 0, 0.5f));
            Pass(0.1);
            // Checked at each step and with its sign, so a foe that walks through her and out on
            // the other side fails as well.
            Assert.True(foe.Place.Z - Ann.Place.Z > 1.7f, $"It has walked into her: {foe.Place} and {Ann.Place}.");
        }
        Assert.InRange(Combat.Apart(Ann.Place, foe.Place), 1.7f, 2.9f);
    }

    [Theory]
    [InlineData("Temple lion", 3, 1)]
    [InlineData("Temple lion", 9, 1)]
    [InlineData("Stonewarden", 4, 1.4f)]
    public void A_pack_stands_around_its_prey(string name, int count, float apart)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 100");
        // Ann moves before the pack is made, since its places are reckoned from hers.
        Ann.StepTo(World.Home.Map.Places["Market"]);
        // They start only 0.1 apart, almost on top of each other, so the spacing can only come
        // from how they move.
        Creature[] pack = [.. Enumerable.Range(0, count).Select(i => Spawn(name, 0.1f * i, 8))];
        foreach (var one in pack) Hurt(Ann, one);
        Pass(10);
        foreach (var one in pack)
            foreach (var other in pack)
                Assert.True(one == other || Combat.Apart(one.Place, other.Place) >= apart - 0.01f, $"{one.Place} and {other.Place}");
        // All of a pack of three or four must reach her; of nine, seven are enough.
        Assert.True(pack.Count(one => Combat.Apart(one.Place, Ann.Place) <= 2.9f) >= Math.Min(count, 7));
    }
}
