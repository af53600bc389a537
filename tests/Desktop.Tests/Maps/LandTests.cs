/*
 * Checks the land of the maps against what their descriptions promise: ground under people and
 * places, effects at their landmarks, ways that are open or closed, scenes raised ahead of time,
 * and walk grids that are kept on disk. Play loads one scene without a screen and runs a plain
 * action in it, so no frame passes while such a test works. Tests that need frames in between call
 * Game.Play or Visit.ToTheWorld themselves.
 */
using Diya.Art;
using Qel;

namespace Tests.Maps;

public class LandTests
{
    /// <summary>
    /// Serves both as the walker's radius and as the distance at which a mark counts as reached.
    /// </summary>
    const float Radius = 0.32f;

    static void Play(string scene, Action body) => Game.Play(async game =>
    {
        await game.Frames(2);
        body();
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = scene });

    /// <summary>The realm knows no slopes and no walls: it puts people wherever the file says.</summary>
    [Theory]
    [InlineData("Qel_MainWorld")]
    [InlineData("Qel_Vedid")]
    [InlineData("Qel_AnakaVedid")]
    [InlineData("Qel_VediVedid")]
    [InlineData("Qel_Sarvatoda")]
    [InlineData("Qel_ZivuDungeon")]
    [InlineData("Qel_Forge")]
    public void Every_place_and_inhabitant_is_on_the_ground(string scene) => Play(scene, () =>
    {
        var map = MapDescription.Of(scene)!;
        Site[] things = [.. map.People, .. map.Spawns, .. map.Portals];
        foreach (var spot in things.Select(static thing => thing.Position).Concat(map.Places.Values))
        {
            // The ray starts 2 above the spot and is 4 long, so it finds ground from 2 above to 2
            // below. Ground that is 1.5 too high is hit here and fails in the next check.
            Assert.True(Physics.Ray(new Ray(spot + Vector3.Up * 2, Vector3.Down), out var floor, 4, triggers: false),
                $"There is no ground at {spot}.");
            Assert.True(MathF.Abs(floor.Point.Y - spot.Y) < 0.1f, $"The ground at {spot} is {floor.Point.Y} high.");
        }
    });

    /// <summary>An effect that waits for the night, or for somebody near, must not wait at the origin.</summary>
    [Fact]
    public void Fireflies_and_flames_stay_where_the_map_has_them() => Play("Qel_MainWorld", () =>
    {
        var map = MapDescription.Of("Qel_MainWorld")!;
        var landmarks = map.Landmarks.Where(static mark => !mark.IsMinor).Select(static mark => mark.Position);
        var fireflies = Scenes.FindComponents<OndaraFieldEffect>().Where(static field => field.effectName == FxScenery.Fireflies);
        // Compares two sequences, so the fireflies must also come in the order of the landmarks.
        Assert.Equal(landmarks, fireflies.Select(static field => field.Effect!.Object.Position));
    });

    /// <summary>
    /// The marks are pairs of X and Z: 0, 0, 0, -62 is a walk from the origin to Z = -62. The first
    /// pair is the start.
    /// </summary>
    [Theory]
    [InlineData("out of the gate and into the court", true, new float[] { 0, 0, 0, -62, 3, -85, -2, -140, 18, -172, 18, -215 })]
    [InlineData("through the market to the shore", true, new float[] { 0, 0, 0, -14, -50, -15, -76, -6 })]
    [InlineData("over the causeway to the temple", true, new float[] { 0, 0, 0, 73 })]
    [InlineData("through the lake to the island", false, new float[] { 160, -20, 160, 104 })]
    [InlineData("into the lake beside the causeway", false, new float[] { 4.9f, 5, 4.9f, 40 })]
    [InlineData("up the ledge", false, new float[] { -66, -140, -66, -168 })]
    [InlineData("over the mountains", false, new float[] { 148, -300, 148, -380 })]
    public void The_land_lets_people_pass_where_it_looks_so(string way, bool isOpen, float[] marks) => Play("Qel_MainWorld", () =>
    {
        var terrain = Scenes.FindComponent<Landscape>()!.Terrain;
        Vector3[] line = [.. marks.Chunk(2).Select(static mark => new Vector3(mark[0], 0, mark[1]))];
        // Starts 0.2 above the terrain, so that the body does not begin inside the ground.
        var walker = new SceneObject("Walker") { Position = line[0] + Vector3.Up * (terrain.HeightAt(line[0].X, line[0].Z) + 0.2f) };
        var body = walker.Add<Mover>(static mover =>
        {
            mover.Radius = Radius;
            mover.Height = 1.8f;
            mover.Centre = Vector3.Up * 0.9f;
        });
        // Each step goes 0.2 towards the mark and 0.15 down, which keeps the body on falling
        // ground. A blocked body uses up its 1000 steps and then tries the next mark, so a closed
        // way ends the loop too.
        foreach (var mark in line[1..])
            for (var step = 0; step < 1000 && (mark - walker.Position).Flat.Length > Radius; step++)
                body.Move((mark - walker.Position).Flat.Normalised * 0.2f + Vector3.Down * 0.15f);
        // The comparison with 1 binds tighter than ==, so this asks whether "arrived within 1 of
        // the last mark" agrees with isOpen.
        Assert.True(isOpen == (line[^1] - walker.Position).Flat.Length < 1, $"The walk {way} ends at {walker.Position}.");
    });

    [Fact]
    public void A_country_that_was_raised_beforehand_is_the_same() => Game.Play(async game =>
    {
        static int CountWalls() => Scenes.FindComponent<Landscape>()!.Object.Find("Buildings")!.GetAllInChildren<BoxCollider>().Count;
        var walls = CountWalls();
        // WorkAhead returns true while work is left. The count within the loop shows that the
        // country raised ahead does not mix with the one in use.
        while (MapScene.WorkAhead("Qel_Vedid", 1))
        {
            Assert.Equal(walls, CountWalls());
            await game.Frames();
        }
        Scenes.LoadNow("Qel_Vedid");
        await game.Frames();
        // Without a single wall the comparisons of the counts would prove nothing.
        Assert.InRange(walls, 1, int.MaxValue);
        Assert.Equal(walls, CountWalls());

        // The hall is still there while its player is on the way, and must not begin the country again.
        Scenes.Load("Qel_Vedid").AllowSceneActivation = false;
        Assert.False(MapScene.WorkAhead("Qel_Vedid", 1));
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Qel_Vedid" });

    [Fact]
    public void A_bake_is_kept_and_made_anew_when_it_is_damaged_or_the_map_has_changed() => Play("Qel_Vedid", () =>
    {
        var map = MapDescription.Of("Qel_Vedid")!;
        var path = WalkGridShelf.PathOf(map);
        var spot = map.Places["Altar"];
        // Fetches the grid anew at each call, so the answer shows whether the kept bake or a fresh
        // one was used.
        bool IsOpen() => WalkGridShelf.Fetch(map) is var grid && grid.IsWalkable(grid.WorldToCell(spot));

        // Only a fresh bake sees the crate.
        Assert.True(IsOpen());
        var crate = new SceneObject("Crate") { Position = spot };
        crate.Add<BoxCollider>(box => box.Size = new(1, 9, 1));
        // The crate stands on the spot, yet the kept bake still calls it open.
        Assert.True(IsOpen());
        // With only its first 200 bytes left the file is no longer usable, so the next fetch bakes
        // again and now finds the crate.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..200]);
        Assert.False(IsOpen());
        // The crate is gone, but the bake made with it is kept and still says closed.
        crate.Active = false;
        Assert.False(IsOpen());
        // A space changes the text of the map but not its meaning. That alone must lead to a new
        // bake, which finds the spot open.
        map.Source += " ";
        Assert.True(IsOpen());
    });

    [Fact]
    public void A_player_arrives_in_the_main_world_and_goes_on_to_a_battlefield() => Visit.ToTheWorld(async visit =>
    {
        foreach (var (scene, place) in new[] { ("Qel_MainWorld", "Court"), ("Qel_AnakaVedid", "Altar") })
        {
            await visit.GoTo(scene, place);
            await visit.Game.Seconds(1);
            Assert.InRange(Vector3.Distance(visit.Player.Position, MapDescription.Of(scene)!.Places[place]), 0, 0.3f);
        }
    });
}
