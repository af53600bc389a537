/*
 * Checks that meshes are bent as their bones, morphs or baked frames ask, by looking for a small
 * flag at chosen pixels. Flag and Skeleton belong together: the bone names and bind poses of the
 * one fit the objects built by the other. The first test moves a bone, sets a morph and changes
 * the skeleton of one SkinRenderer, each step building on the state the last one left. The second
 * needs no bones and has a material blend two rows of a table made by VertexFrames.Bake.
 */
namespace Tests.Graphics;

public class SkinTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 64, Height = 64 };

    /// <summary>A square whose upper edge follows the second bone, one metre up.</summary>
    static Mesh Flag() => new()
    {
        Positions = [new(-0.2f, 0), new(-0.2f, 1), new(0.2f, 1), new(0.2f, 0)],
        Normals = [Vector3.Back, Vector3.Back, Vector3.Back, Vector3.Back], Triangles = [0, 1, 2, 0, 2, 3],
        Weights = [new(0, 1), new(1, 1), new(1, 1), new(0, 1)], BoneNames = ["Root", "Tip"],
        BindPoses = [Matrix.Identity, Matrix.Translation(new(0, -1, 0))],
        Morphs = [new("Tall", [1, 2], [new(0, 0.5f), new(0, 0.5f)])],
    };

    /// <summary>
    /// Tip stands one metre above Root, which is just what its bind pose in Flag takes away again,
    /// so an untouched skeleton leaves the mesh in its modelled shape.
    /// </summary>
    static SceneObject Skeleton(string name)
    {
        var root = new SceneObject(name);
        _ = new SceneObject("Tip", new SceneObject("Root", root)) { LocalPosition = new(0, 1) };
        return root;
    }

    [Fact]
    public void A_skin_follows_its_bones_takes_on_shapes_and_moves_to_another_skeleton() => Play(async game =>
    {
        // White from all sides lights the flag without a lamp, so a bright texel means flag and a
        // dark one means background.
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
        {
            camera.IsOrthographic = true;
            // This is half the height of the view: four metres fall on 64 pixels, which makes the
            // sixteen to a metre used below.
            camera.OrthographicSize = 2;
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Black;
        });
        var body = Skeleton("Body");
        var skin = new SceneObject("Skin", body).Add<SkinRenderer>(skin => (skin.Mesh, skin.Material) = (Flag(), new("Lit")));
        Assert.Empty(skin.FollowBonesOf(body));

        // Sixteen pixels to a metre; the middle of the picture is at 32, 32.
        async Task<bool> Shows(float x, float y)
        {
            await game.Frames(2);
            return Screen.Capture().Texel(32 + (int)(x * 16), 32 + (int)(y * 16)).X > 0.5f;
        }
        Assert.True(await Shows(0, 0.8f));
        Assert.False(await Shows(0, 1.3f));

        body.Find("Root/Tip")!.Position = new(1, 1);
        // The lower edge stays and the upper one moves a metre to the right, so the flag leans. At
        // height 0.9 it reaches from 0.7 to 1.1, and at height 0.8 from 0.6 to 1, which leaves x =
        // 0 empty.
        Assert.True(await Shows(0.85f, 0.9f));
        Assert.False(await Shows(0, 0.8f));
        var baked = new Mesh();
        skin.Bake(baked);
        // Corner 1 hangs on Tip alone: -0.2 plus the metre moved gives 0.8.
        Assert.Equal(new(0.8f, 1), baked.Positions[1]);

        Assert.True(skin.SetMorph("Tall", 100));
        Assert.False(skin.SetMorph("Wide", 100));
        // At 100 the morph adds its full half metre, so the top lies at 1.5, and at height 1.3 the
        // flag reaches from about 0.67 to 1.07.
        Assert.True(await Shows(0.95f, 1.3f));
        skin.SetMorph("Tall", -100);
        skin.Bake(baked);
        // A weight below zero works like zero: the corner is back at height 1 and not pulled down
        // to 0.5.
        Assert.Equal(new(0.8f, 1), baked.Positions[1]);
        Assert.False(await Shows(0.95f, 1.3f));

        var other = Skeleton("Other");
        other.Position = new(-1, -1);
        skin.FollowBonesOf(other);
        // The new Tip stands at (-1, 0), so the flag now reaches from height -1 to 0 around x =
        // -1, and nothing is left at the old skeleton.
        Assert.True(await Shows(-1, -0.2f));
        Assert.False(await Shows(0.85f, 0.9f));
    }, offScreen);

    [Fact]
    public void A_body_of_frames_shows_the_blend_of_two_rows() => Play(async game =>
    {
        new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
        {
            camera.IsOrthographic = true;
            camera.OrthographicSize = 2;
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Black;
        });
        var mesh = Flag();
        var aside = mesh.Positions.Select(place => place + Vector3.Right).ToArray();
        var material = new Material("Qel/VertexAnimated");
        material.Set("_VAT", VertexFrames.Bake([(mesh.Positions, mesh.Normals), (aside, mesh.Normals)]));
        material.Set("_FrameB", 1);
        // Only a face whose normal came through the table looks at this light.
        Ambient.Sky = Colour.Black;
        Ambient.Equator = Colour.Black;
        Ambient.Ground = Colour.Black;
        // Unturned, the sun shines the way the unturned camera looks, straight onto normals that
        // point back at the camera.
        new SceneObject("Sun").Add<Light>(light => light.Shape = LightShape.Sun);
        var renderer = new SceneObject("Body").Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
        // The second row lies one metre, or sixteen pixels, to the right, so a blend of 0.5 puts
        // the middle at 32 + 8 = 40. Eight pixels further on is background, since the flag is only
        // 0.2 metres wide to either side.
        foreach (var (blend, x) in ((float, int)[])[(0, 32), (0.5f, 40), (1, 48)])
        {
            renderer.Overrides.Set("_Blend", blend);
            await game.Frames(2);
            Assert.True(Screen.Capture().Texel(x, 40).X > 0.5f);
            Assert.True(Screen.Capture().Texel(x + 8, 40).X < 0.5f);
        }
    }, offScreen);
}
