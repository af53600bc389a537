/*
 * Draws rain as one unchanging mesh that all instances share. The mesh holds random numbers and
 * corner signs instead of real positions, so placing and moving the drops is left to the shader.
 * Collect passes it the current colour, strength, fall and floor through this renderer's
 * overrides.
 */
namespace Diya;

/// <summary>Rain around whoever looks. Its drops burst on a level floor, if there is one.</summary>
public sealed class Rain : Renderer
{
    const int Drops = 2000, Bursts = 400;

    static readonly ShaderProperty colour = "_Color", strength = "_Strength", fall = "_Fall", floor = "_Floor", floorLevel = "_FloorLevel";
    static Mesh? drops;

    /// <summary>0 for none, 1 for a downpour.</summary>
    public float Strength { get; set; }
    /// <summary>Where the drops fall, in metres a second.</summary>
    public Vector3 Fall { get; set; } = new(0.6f, -9, 0);
    public Colour Colour { get; set; } = new(0.7f, 0.76f, 0.85f, 0.4f);
    /// <summary>Seen from above, X and Z, and its height.</summary>
    public Rect Floor { get; set; }
    public float FloorLevel { get; set; }

    /// <summary>
    /// The mesh's positions are only numbers from 0 to 1 and say nothing of where rain is seen, so
    /// a box 100 km wide around the object stands in for them.
    /// </summary>
    public override Bounds Bounds => new(Object.Position, Vector3.One * 1e5f);

    protected internal override void OnCreated() => Material ??= new Material("Rain");

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (Strength <= 0 || from.IsMirrored) return;
        Overrides.Set(colour, Colour);
        Overrides.Set(strength, Strength);
        // W carries 0.07 of the fall's speed, about 0.63 for the default.
        Overrides.Set(fall, new Vector4(Fall.X, Fall.Y, Fall.Z, Fall.Length * 0.07f));
        // Passes two opposite corners, not a corner and a size.
        Overrides.Set(floor, new Vector4(Floor.X, Floor.Y, Floor.Right, Floor.Bottom));
        Overrides.Set(floorLevel, FloorLevel);
        list.Add(this, drops.Live() ?? (drops = Make()), Matrix.Identity);
    }

    static Mesh Make()
    {
        // The fixed seed makes a mesh that is built again repeat the same numbers.
        var dice = new Random(3);
        var all = Drops + Bursts;
        var places = new Vector3[all * 4];
        var corners = new Vector2[all * 4];
        var kinds = new Colour[all * 4];
        var triangles = new int[all * 6];
        for (var i = 0; i < all; i++)
        {
            // All four corners get this same place, so a quad has no area until its Uv signs
            // spread it.
            var place = new Vector3(dice.NextSingle(), dice.NextSingle(), dice.NextSingle());
            // Green tells the kinds apart: 0 for the first 2000 quads, 1 for the last 400.
            var kind = new Colour(dice.NextSingle(), i < Drops ? 0 : 1, 0);
            for (var corner = 0; corner < 4; corner++)
            {
                places[i * 4 + corner] = place;
                // Corners 0 to 3 become (-1, -1), (-1, 1), (1, 1) and (1, -1), going round the
                // quad as the triangle order expects.
                corners[i * 4 + corner] = new(corner is 0 or 1 ? -1 : 1, corner is 0 or 3 ? -1 : 1);
                kinds[i * 4 + corner] = kind;
            }
            int[] order = [0, 1, 2, 0, 2, 3];
            for (var k = 0; k < 6; k++) triangles[i * 6 + k] = i * 4 + order[k];
        }
        return new("Rain") { Positions = places, Uv = corners, Colours = kinds, Triangles = triangles };
    }
}
