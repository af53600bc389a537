/*
 * Sends debug messages from the realm to the client and counts the scene objects that they draw,
 * to check how long shapes and lines stay.
 */
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class ServerDebugTests
{
    /// <summary>
    /// Copies count under the name of what they were made from, others under their own name.
    /// </summary>
    static int Count(string name) => Scenes.Everything.Count(found => (found.MadeFrom?.Name ?? found.Name) == name);

    static Task Tell(Visit visit, string subtype, Realm.Properties values)
    {
        visit.InRealm(_ => visit.Guest.Tell(subtype, values));
        return visit.Answered();
    }

    [Fact]
    public void Shapes_stay_until_they_are_cleared_and_a_huge_count_costs_one_line() => InTheYard(async visit =>
    {
        var missing = Lines("missing t");
        Realm.Properties shapes = new()
        {
            ["clear"] = false, ["num"] = int.MaxValue, ["o0num"] = int.MaxValue,
            ["t0_0"] = "Sphere", ["p0_0X"] = 1f, ["p0_0Y"] = 2f, ["p0_0Z"] = 3f, ["r0_0"] = 2f,
        };
        await Tell(visit, "DNM_colliders", shapes);
        // Only t0_0 is given, so reading stops at the first gap, t0_1, despite the count of
        // int.MaxValue.
        Assert.Equal(["missing t0_1"], missing);
        await Tell(visit, "DNM_colliders", shapes);
        Assert.Equal(2, Count("Sphere"));
        await Tell(visit, "DNM_colliders", new() { ["clear"] = true });
        Assert.Equal(0, Count("Sphere"));
    });

    [Fact]
    public void A_cone_without_a_target_is_three_lines_that_go_by_themselves() => InTheYard(async visit =>
    {
        // The suffix's length serves as all three coordinates, so the points lie at 0, 2, 3 and 4
        // along one diagonal.
        Realm.Properties cone = [];
        foreach (var point in (string[])["", "RF", "R60", "R300"])
            foreach (var axis in "XYZ") cone[$"loc{axis}{point}"] = (float)point.Length;
        await Tell(visit, "ability_targets_angle", cone);
        Assert.Equal(3, Count("LineObj"));
        await visit.Game.Seconds(25.1);
        Assert.Equal(0, Count("LineObj"));
    });
}
