/*
 * Tries things that stand in the world: a shrine, a cellar and an arch. By puts Ann next to one of
 * them on the main map, and the test then sends a request for it. Shrine and cellar take effect
 * some time after the request, so Pass has to run before the outcome is checked.
 */
namespace Tests;

public class ObjectTests : RealmTest
{
    Companion By(string name)
    {
        World.Inhabit<Objects>();
        World.Try(Ann, "go Qel_MainWorld");
        var thing = Ann.Instance.Things.First(thing => thing.Name == name);
        World.Do(world => world.SetDown(Ann, thing.Place + new Place(1, 0, 1)));
        return Ann;
    }

    [Fact]
    public void A_shrine_changes_for_all_once_the_work_is_done_and_for_nobody_who_walks_off()
    {
        By("Shrine of the Ford");
        World.Try(Ben, "go Qel_MainWorld");
        // Walking off is tried first, while Ben has heard no state yet; the other way round an old
        // ShrineLit would be read.
        foreach (var stays in (bool[])[false, true])
        {
            Ann.Ask("sv.INTERACT_WITH_OBJECT", new() { ["objectID"] = 9001, ["state"] = "ShrineLit" });
            if (!stays) Ann.StepTo(Ann.Place + new Place(2, 0, 0));
            Pass(2);
            Assert.Equal(stays ? "ShrineLit" : null, Ben.Last("interactive_object_state")?["state"]);
        }
        World.Try(Ben, "go Yard");
        World.Try(Ben, "go Qel_MainWorld");
        Assert.Equal("ShrineLit", Ben.Heard.Last(static heard => heard.Values.Find<int>("nodeID") == 9001).Values["state"]);
    }

    [Fact]
    public void The_cellar_lets_down_who_is_old_enough_and_pays()
    {
        By("Sealed Cellar");
        void Try() => Ann.Ask("sv.INTERACT_WITH_OBJECT", new() { ["objectID"] = 9003, ["state"] = "" });
        // Refused at first for her level, then for want of Moon Iron. The third try takes 1 of the
        // 2, and moves her once the work is done.
        Try();
        World.Try(Ann, "level 5");
        Try();
        World.Try(Ann, "give Moon Iron 2");
        Try();
        Assert.NotEqual("Qel_Forge", Ann.Instance.Map.Scene);
        Pass(2);
        Assert.Equal(("Qel_Forge", 1), (Ann.Instance.Map.Scene, Ledger.Count(Ann, "Moon Iron")));
    }

    [Fact]
    public void Only_who_stands_in_an_open_way_is_led_through_it()
    {
        By("Sealed Cellar").Ask("sv.CHANGE_INSTANCE", new() { ["instanceID"] = 9004 });
        Ann.Ask("sv.CHANGE_INSTANCE", new() { ["instanceID"] = 9003 });
        Assert.Equal(["You are too far away.", "There is no way there."], Lines(Ann));
        By("Lotus Arch").Ask("sv.CHANGE_INSTANCE", new() { ["instanceID"] = 9004 });
        Assert.Equal(Ann.Instance.Map.Places["Market"], Ann.Place);
    }
}
