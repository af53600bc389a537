/*
 * Gives the plant builders their random ranges, level directions and swaying materials, and paints
 * the picture of leaves that Foliage wears. Register ties the name "Plants/Spray" to Spray, and
 * Foliage loads by that same name, so the two strings must match and Register must have run first.
 */
namespace Diya.Art;

/// <summary>Materials and textures that plants share.</summary>
static class Greenery
{
    public static float Between(this Random dice, float from, float to) => from + (to - from) * dice.NextSingle();

    /// <summary>A level direction, in turns of the circle.</summary>
    public static Vector3 Heading(float turns) => Quaternion.About(Vector3.Up, turns * 360) * Vector3.Forward;

    /// <summary>Sprays of leaves on panes, which stir a little.</summary>
    public static Material Foliage()
    {
        var material = Swaying("Foliage", 0.012f);
        material.MainTexture = Resources.Load<Texture>("Plants/Spray");
        material.SetKeyword("_ALPHATEST_ON", true);
        material.Set("_Cutoff", 0.45f);
        return material;
    }

    public static Material Fronds() => Swaying("Fronds", 0.014f);

    public static Material Blades() => Swaying("Blades", 0.1f);

    /// <summary>
    /// Every call makes a new material, so a caller can change its own without touching another's.
    /// </summary>
    static Material Swaying(string name, float strength)
    {
        var material = new Material("Ondara/Plant") { Name = name };
        material.SetKeyword("_WIND_ON", true);
        material.Set("_WindStrength", strength);
        material.Set("_Cull", 0);
        return material;
    }

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker("Plants/Spray", static _ => Spray());

    /// <summary>Leaves that point outwards from a solid heart, the upper ones lighter.</summary>
    static Texture Spray()
    {
        const int Size = 256, Leaves = 420;
        const float Long = 0.050f, Wide = 0.021f;
        var pixels = new Colour[Size * Size];
        // Pixels outside the heart are clear but still grey, so that filtering at the leaves'
        // edges does not mix in black.
        for (var i = 0; i < pixels.Length; i++) pixels[i] = new(0.7f, 0.7f, 0.7f, Off(i % Size, i / Size).Length < 0.24f ? 1 : 0);
        var dice = new Random(8);
        // Counting down paints the outermost leaves first, and the inner ones then cover them. The
        // power crowds leaves towards the rim: the middle one, 210, already lies at 0.65 of the
        // way out.
        for (var leaf = Leaves; leaf > 0; leaf--)
        {
            var turn = dice.Between(0, MathF.Tau);
            // Five lobes, between 0.355 and 0.445 from the middle. With a leaf's 0.050 added that
            // makes 0.495, just inside the picture's edge at 0.5.
            var lobed = 0.40f + 0.045f * MathF.Sin(turn * 5);
            var middle = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * (lobed * MathF.Pow((float)leaf / Leaves, 0.62f));
            var (sin, cos) = MathF.SinCos(turn + dice.Between(-0.9f, 0.9f));
            var light = dice.Between(0.66f, 1) + 0.2f * middle.Y;
            for (var y = Pixel(middle.Y - Long); y <= Pixel(middle.Y + Long); y++)
                for (var x = Pixel(middle.X - Long); x <= Pixel(middle.X + Long); x++)
                {
                    var off = Off(x, y) - middle;
                    // The pixel's place in the leaf's own axes, where 1 is its half length or half
                    // width. The test below then gives a leaf that is widest in its middle and
                    // pointed at both ends.
                    float along = (off.X * cos + off.Y * sin) / Long, across = (off.Y * cos - off.X * sin) / Wide;
                    if (MathF.Abs(across) < 1 - along * along) pixels[y * Size + x] = (Colour.White * (light + 0.1f * along)).WithAlpha(1);
                }
        }
        return Texture.FromPixels(Size, Size, pixels);

        // Off gives a pixel's centre measured from the picture's middle, and Pixel turns such a
        // measure back, held within the picture.
        static Vector2 Off(int x, int y) => new((x + 0.5f) / Size - 0.5f, (y + 0.5f) / Size - 0.5f);
        static int Pixel(float off) => Math.Clamp((int)((off + 0.5f) * Size), 0, Size - 1);
    }
}
