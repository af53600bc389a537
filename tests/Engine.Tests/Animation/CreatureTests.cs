/*
 * Loads the model of each creature, plays the clips expected of it and then reads its baked vertex
 * texture to find how low the mesh comes in each clip. A missing clip, too many triangles or a
 * body sunk or floating fails with a message that names the culprit.
 */
using Diya.Art;

namespace Tests.Animation;

public class CreatureTests
{
    [Fact]
    public void Every_creature_can_do_what_the_game_asks_of_it_and_stays_above_the_ground() => Play(async game =>
    {
        foreach (var creature in Creatures.All.Values)
        {
            var body = Resources.Load<Template>("Creatures/" + creature.Name)!.Make().Child("Model");
            var player = body.Get<VATPlayer>()!;
            string[] endings = creature.Name is "Dummy" or "Totem" ? ["_STD", "_HIT"] : ["_STD", "_IDL", "_WLK", "_RUN", "_ATK1", "_HIT", "_DIE"];
            foreach (var ending in endings)
                Assert.True(player.Play(creature.Body + ending, false), $"{creature.Name} has no clip {ending}");
            var mesh = body.Get<MeshRenderer>()!.Mesh!;
            Assert.True(mesh.Triangles.Length / 3 <= 2800, $"{creature.Name} has {mesh.Triangles.Length / 3} triangles");
            // The texture has one column for each vertex and one row for each frame of the clips
            // together, so its size must match both counts.
            var frames = body.Get<MeshRenderer>()!.Material!.Texture("_VAT")!;
            Assert.Equal((mesh.VertexCount, player.totalFrames), (frames.Width, frames.Height));
            foreach (var clip in player.clips)
            {
                var lowest = float.PositiveInfinity;
                for (var row = clip.start; row < clip.start + clip.frames; row++)
                    for (var vertex = 0; vertex < frames.Width; vertex++) lowest = MathF.Min(lowest, frames.Texel(vertex, row).Y);
                Assert.True(lowest > -0.12f, $"{clip.name} sinks {-lowest:0.00} m into the ground");
                // A run may stay off the ground throughout; another clip must come within 6 cm of
                // it.
                Assert.True(lowest < 0.06f || clip.name.EndsWith("_RUN"), $"{clip.name} never touches the ground");
            }
        }
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Creatures).Assembly] });
}
