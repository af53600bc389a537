/*
 * Measures shadows by reading the brightness of floor pixels out of captured pictures. Each test
 * builds the same scene from LookDown, Shine and Lay, sets the global Quality through Begin, waits
 * for frames and then turns floor positions into pixels with the camera's WorldToScreen. One test
 * compares places inside and outside the shadow, the other follows the shadow's edge while the
 * camera moves.
 */
namespace Tests.Graphics;

/// <summary>A slab hangs over a floor, and the sun stands at a slant.</summary>
public class ShadowTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 160, Height = 120 };

    /// <summary>
    /// The side is measured from the middle, so 1.5 gives a square three metres wide.
    /// </summary>
    static Mesh Square(float side) => new()
    {
        Positions = [new(-side, 0, -side), new(-side, 0, side), new(side, 0, side), new(side, 0, -side)],
        Normals = [Vector3.Up, Vector3.Up, Vector3.Up, Vector3.Up],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    static MeshRenderer Lay(float height, float side) => new SceneObject("Slab") { Position = new(0, height, 0) }
        .Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Square(side);
            renderer.Material = new("Lit");
        });

    /// <summary>
    /// The light moves one metre towards positive x for each metre it falls. A slab at height 3
    /// that reaches from -1.5 to 1.5 therefore darkens the floor from x = 1.5 to 4.5.
    /// </summary>
    static Light Shine() => new SceneObject("Sun") { Forward = new Vector3(1, -1, 0).Normalised }
        .Add<Light>(light => (light.Shape, light.Intensity) = (LightShape.Sun, 0.6f));

    /// <summary>
    /// Fourteen metres up, fourteen back and tilted by 45 degrees, the camera looks straight at the
    /// origin. Its line of sight to the floor at z = 0 passes height 3 at z = -3, in front of the
    /// slab, which begins at -1.5 and so does not cover the places measured.
    /// </summary>
    static Camera LookDown() => new SceneObject("Eye") { Position = new(0, 14, -14), Angles = new(45, 0, 0) }
        .Add<Camera>(camera =>
        {
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Black;
        });

    /// <summary>How bright the floor is at a place.</summary>
    static float At(Camera eye, float x, float z)
    {
        var on = eye.WorldToScreen(new(x, 0, z));
        return Screen.Capture().Texel((int)on.X, (int)on.Y).X;
    }

    static void Begin(ShadowQuality kind, int texels = 1024)
    {
        Quality.Shadows = kind;
        Quality.ShadowDistance = 60;
        Quality.ShadowResolution = texels;
        Quality.ShadowSlices = 2;
    }

    [Theory]
    [InlineData(ShadowQuality.Hard)]
    [InlineData(ShadowQuality.Soft)]
    public void What_stands_in_the_sun_darkens_the_floor_behind_it(ShadowQuality kind) => Play(async game =>
    {
        var eye = LookDown();
        var sun = Shine();
        var slab = Lay(3, 1.5f);
        Lay(0, 20);
        await game.Frames(2);
        // Taken before Begin, this is the brightness of the unshadowed floor that the later
        // readings are held against.
        var bright = At(eye, 3, 0);

        Begin(kind);
        await game.Frames(2);
        Assert.True(At(eye, 3, 0) < bright * 0.75f, "the shadow lies three metres behind the slab");
        foreach (var x in new[] { -4f, 0.5f, 6 }) Assert.Equal(bright, At(eye, x, 0), 0.03f);

        // Each way of losing the shadow is tried alone: remove(false) takes it back, or the next
        // one would find the shadow already gone.
        foreach (Action<bool> remove in new Action<bool>[]
        {
            off => slab.CastsShadow = !off, off => slab.ForcedOff = off, off => slab.Object.Hidden = off,
            off => sun.ThrowsShadows = !off,
        })
        {
            remove(true);
            await game.Frames(2);
            Assert.Equal(bright, At(eye, 3, 0), 0.02f);
            remove(false);
        }
        slab.Object.LooksPast = 1;
        await game.Frames(2);
        Assert.True(At(eye, 3, 0) < bright * 0.75f, "the light does not change because somebody looks past the slab");
        Assert.False(slab.IsVisible);
    }, offScreen);

    [Fact]
    public void Edges_stay_where_they_are_while_the_camera_moves() => Play(async game =>
    {
        var eye = LookDown();
        _ = Shine();
        _ = Lay(3, 1.5f);
        Lay(0, 20);
        // Fewer texels make each one cover more floor, so an edge that jumps from texel to texel
        // would jump further and be easier to notice.
        Begin(ShadowQuality.Hard, texels: 256);
        await game.Frames(2);
        var before = Edge();
        for (var step = 0; step < 6; step++)
        {
            eye.Object.Position += new Vector3(0.11f, 0, 0);
            await game.Frames(1);
            // The comparison is with the first edge and not the previous one, so small shifts add
            // up. The camera travels 0.66 metres in all, and an edge dragged along with it would
            // leave the tolerance of 0.2.
            Assert.Equal(before, Edge(), 0.2f);
        }

        // Where the shadow ends on the floor, in metres.
        float Edge()
        {
            var picture = Screen.Capture();
            // The search starts in the middle of the shadow and goes outwards in steps of two
            // centimetres; by the slant of the sun the edge is due near 4.5.
            for (var x = 3f; x < 7; x += 0.02f)
            {
                var on = eye.WorldToScreen(new(x, 0, 0));
                if (picture.Texel((int)on.X, (int)on.Y).X > 0.75f) return x;
            }
            return 7;
        }
    }, offScreen);
}
