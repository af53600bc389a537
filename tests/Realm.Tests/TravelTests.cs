/*
 * Checks the ways a character is moved without walking: recall, /stuck, release and the waygate.
 * Each test puts the character somewhere with the go command, triggers the move, lets time pass
 * where the move needs it, and compares the place or instance with the one expected.
 */
namespace Tests;

public class TravelTests : RealmTest
{
    [Fact]
    public void A_recall_takes_home_whoever_stands_still_and_a_step_breaks_it_off()
    {
        foreach (var player in new[] { Ann, Ben })
        {
            World.Try(player, "go Qel_Vedid");
            World.Try(player, "recall");
        }
        // Ben steps after 10 seconds, while the recall still runs. By 21 seconds in all Ann, who
        // stood still, is home.
        Pass(10);
        Ben.StepTo(Ben.Place + new Place(2, 0, 0));
        Pass(11);
        Assert.Equal(("done", World.Home), (Ann.Last("sv.QEL_RECALL")!["state"], Ann.Instance));
        Assert.Equal(("moved", "Qel_Vedid"), (Ben.Last("sv.QEL_RECALL")!["reason"], Ben.Instance.Map.Scene));
        // The beam over him ends with it.
        var beams = Ben.Heard.Where(heard => heard.Text == "Ondara/Status/PFX_Recall" && heard.Values.Need<Oid>("sourceOID").Value == Ben.Id).ToArray();
        // The beam is told twice, first as begun and then as cancelled. Both carry the same ceId,
        // which ties the end to its beginning.
        Assert.Equal([false, true], beams.Select(static beam => beam.Values.Find<bool>("cancel")));
        Assert.Single(beams.Select(static beam => beam.Values["ceId"]).Distinct());
    }

    [Fact]
    public void Whoever_is_stuck_is_set_down_at_the_gate_once_a_minute_but_not_on_a_battlefield()
    {
        // Goes to the place anew on each call, so that standing at the gate afterwards can only
        // come from the command.
        bool IsFreedFrom(string place)
        {
            World.Try(Ann, $"go {place}");
            Ann.Command("/stuck");
            return Ann.Place == Ann.Instance.Gate;
        }

        // This refusal does not use up the minute: the next call, with no time between, is
        // granted.
        Assert.False(IsFreedFrom("Qel_Vedid Altar"));
        Assert.True(IsFreedFrom("Qel_MainWorld Ledge"));
        Assert.False(IsFreedFrom("Qel_MainWorld Ledge"));
        Pass(61);
        Assert.True(IsFreedFrom("Qel_MainWorld Ledge"));
    }

    [Fact]
    public void A_spirit_leaves_the_island_by_its_waygate_and_rises()
    {
        const int ToTheVillage = 17004;
        World.Try(Ann, "go Qel_MainWorld Island");
        World.Try(Ann, "die");
        var island = Ann.Place;
        // Being dead is not enough for the waygate: Ann stays where she fell until she has
        // released her spirit.
        Ann.Ask("sv.INTERACT_WITH_OBJECT", new() { ["profileID"] = ToTheVillage });
        Assert.Equal((island, true), (Ann.Place, Combat.IsDead(Ann)));

        Ann.Command("/releaseToSpirit");
        Ann.Ask("sv.INTERACT_WITH_OBJECT", new() { ["profileID"] = ToTheVillage });
        Assert.Equal((Ann.Instance.Map.Places["Waygate"], false, ""), (Ann.Place, Combat.IsDead(Ann), Ann.Properties.Find<string>("state")));
    }

    /// <summary>By each way that leads to the same place.</summary>
    [Theory]
    [InlineData("Qel_MainWorld Ledge", "/stuck"), InlineData("Qel_MainWorld Ring", "/release")]
    public void Two_who_come_to_the_same_place_stand_beside_each_other(string place, string command)
    {
        foreach (var player in (Companion[])[Ann, Ben])
        {
            player.Answers = Answers.Never;
            World.Try(player, $"go {place}");
            if (command == "/release") World.Try(player, "die");
            player.Command(command);
        }
        Assert.Equal(Ann.Instance.Gate, Ann.Place);
        // Ann comes first and gets the gate itself. Ben must be set down apart from her, but no
        // farther than 3.
        Assert.InRange((Ann.Place - Ben.Place).Length, 0.9f, 3);
    }
}
