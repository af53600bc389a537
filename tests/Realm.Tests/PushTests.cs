/*
 * Checks which reports about a pushed creature's landing place the realm accepts. Pushed casts
 * Open Palm at a Mire two units from Ann, Report claims a place for it, and the tests compare
 * where it then stands.
 */
namespace Tests;

public class PushTests : RealmTest
{
    Creature Pushed()
    {
        var ann = Ann;
        var mire = World.Do(world => world.Spawn("Mire", ann.Instance, ann.Place + new Place(0, 0, 2)));
        World.Do(world => world.Get<Spectacle>().Move(ann, mire, world.Book.Find("abilities", "Open Palm")!));
        return mire;
    }

    static void Report(Companion by, Thing victim, Place place)
    {
        // Both requests carry the same place, so neither way may let a wrong report through.
        foreach (var request in (string[])["sv.KNOCKBACK_POSITION", "sv.GOTO"])
            by.Ask(request, new() { ["targetOid"] = victim.Id, ["x"] = place.X, ["y"] = place.Y, ["z"] = place.Z });
    }

    [Fact]
    public void Only_the_casters_first_report_counts_and_it_takes_the_caster_nowhere()
    {
        var mire = Pushed();
        var (start, annsPlace) = (mire.Place, Ann.Place);
        // Ben's report is ignored although it comes first; Ann's +4 counts, and her +5 comes too
        // late.
        Report(Ben, mire, start + new Place(1, 0, 0));
        Report(Ann, mire, start + new Place(0, 0, 4));
        Report(Ann, mire, start + new Place(0, 0, 5));
        Assert.Equal((start + new Place(0, 0, 4), annsPlace), (mire.Place, Ann.Place));
    }

    [Theory]
    [InlineData(0, 30), InlineData(500, 1)]
    public void A_place_beyond_the_push_is_not_believed(float up, float ahead)
    {
        var mire = Pushed();
        var start = mire.Place;
        // One case is too far ahead, the other only 1 ahead but 500 up, so height counts too.
        Report(Ann, mire, start + new Place(0, up, ahead));
        Assert.Equal(start, mire.Place);
    }

    [Fact]
    public void A_victim_of_whom_nothing_is_heard_can_walk_again()
    {
        var mire = Pushed();
        // Refused while the push still awaits its report; three seconds of silence end that wait.
        World.Do(_ => mire.GoTo(mire.Place + new Place(9, 0, 0), 1));
        Assert.False(mire.IsUnderWay);
        Pass(3);
        World.Do(_ => mire.GoTo(mire.Place + new Place(9, 0, 0), 1));
        Assert.True(mire.IsUnderWay);
    }
}
