/*
 * Checks what boxes, sprites, brushes and drawn pictures leave on a canvas by reading single
 * pixels back. Draw makes a small transparent picture, lets the test paint on it and returns a
 * function that reads it. Most expected values follow from the geometry, so a change of size or
 * place in a test needs new pixel positions too.
 */
using SkiaSharp;

namespace Tests.Drawing;

public class BoxTests
{
    static readonly Colour gold = Colour.Parse("#EECE78");

    /// <summary>Draws onto a picture of 100 × 100 pixels at a scale and reads pixels back.</summary>
    static Func<int, int, SKColor> Draw(float scale, Action<SKCanvas> draw)
    {
        var picture = new SKBitmap(100, 100);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(scale);
        draw(canvas);
        return picture.GetPixel;
    }

    /// <summary>
    /// The scales and places are chosen so that edges fall between pixels: 11 × 0.43 is 4.73, and a
    /// border of 2 comes to 0.86 pixels.
    /// </summary>
    [Theory]
    [InlineData(1, 11.3f)]
    [InlineData(0.43f, 11)]
    [InlineData(0.75f, 13)]
    [InlineData(2, 7.25f)]
    public void Lines_lie_on_whole_pixels_at_every_scale(float scale, float place)
    {
        var pixel = Draw(scale, canvas =>
            BoxPainter.Paint(canvas, new(place, place, 20, 20), new() { BorderWidth = new(2), BorderColour = new(gold) }));
        // Reads one row through the middle of the box, which crosses its left and right borders.
        // Only the strengths 0 and 255 may occur: a half-covered pixel would add a third, and a
        // vanished line would leave just 0.
        var strengths = Enumerable.Range(0, 100).Select(x => pixel(x, (int)((place + 10) * scale)).Alpha).Distinct().Order();
        Assert.Equal([0, 255], strengths.Select(strength => (int)strength));
    }

    [Fact]
    public void A_shadow_does_not_shine_through_its_box()
    {
        var look = new BoxLook { Shadows = [new(0, 4, 10, 0, Colour.Black)], Ground = Colour.White.WithAlpha(0.1f) };
        // The small box is hardly larger than the blur of 10, so its shadow is soft all over.
        foreach (var size in new[] { 60, 12 })
        {
            var pixel = Draw(1, canvas => BoxPainter.Paint(canvas, new(20, 20, size, size), look));
            // A tenth of 255 is about 25. A shadow under the ground would raise it.
            Assert.InRange(pixel(20 + size / 2, 20 + size / 2).Alpha, 24, 27);
            Assert.True(pixel(20 + size / 2, 20 + size + 2).Alpha > 100);
            // The shadow is moved down by 4, so it is fainter 6 above the box than 5 below it.
            Assert.True(pixel(20 + size / 2, 14).Alpha < pixel(20 + size / 2, 25 + size).Alpha);
        }
    }

    [Fact]
    public void The_edges_of_a_sprite_keep_their_width()
    {
        // A red frame two pixels wide at the left and one at the other sides, around green.
        var pixels = new byte[8 * 8 * 4];
        for (var i = 0; i < 64; i++)
        {
            // Columns 0, 1 and 7 and rows 0 and 7 are the frame. The blue byte is left at 0.
            var edge = i % 8 is < 2 or 7 || i / 8 is 0 or 7;
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 3]) = edge ? ((byte)255, (byte)0, (byte)255) : ((byte)0, (byte)255, (byte)255);
        }
        var sprite = new Sprite(Texture.FromPixels(8, 8, pixels), border: new(2, 1, 1, 1));
        var pixel = Draw(1, canvas => sprite.Paint(canvas, new(10, 10, 60, 40), Colour.White));
        // The sprite covers 10 to 70 across. Were it stretched as a whole, by 7.5, the left edge
        // would be 15 wide and the right one 7.5, and the pixels at 14 and 67 would be red.
        Assert.Equal((SKColors.Red, SKColors.Lime, SKColors.Lime, SKColors.Red), (pixel(10, 30), pixel(14, 30), pixel(67, 30), pixel(69, 30)));
    }

    [Fact]
    public void A_brush_draws_whole_circles_and_triangles_whose_colours_run()
    {
        var brush = new Brush();
        var pixel = Draw(1, canvas =>
        {
            brush.Begin(canvas, new(0, 0, 100, 100));
            brush.Arc(new(25, 25), 20, 0, 360);
            brush.Stroke(4, gold);
            var mesh = brush.Mesh();
            mesh.Add(new(50, 50), gold);
            mesh.Add(new(100, 50), gold);
            mesh.Add(new(50, 100), gold.WithAlpha(0));
            mesh.Triangle(0, 2, 1);
            brush.Finish();
        });
        // The four outermost points of the circle; (45, 25) is where it begins and ends, so a gap
        // in the stroke would show there.
        foreach (var (x, y) in new[] { (45, 25), (5, 25), (25, 45), (25, 5) }) Assert.True(pixel(x, y).Alpha > 200, $"{x}, {y}");
        Assert.True(pixel(55, 52).Alpha > 220);
        // Gold fades to nothing from y = 50 to y = 100. At 90 about a fifth is left, some 48 of
        // 255.
        Assert.InRange(pixel(52, 90).Alpha, 20, 80);
    }

    [Fact]
    public void The_v_of_a_texture_counts_from_its_foot()
    {
        byte[] redBelowGreen = [255, 0, 0, 255, 0, 255, 0, 255];
        var brush = new Brush();
        var pixel = Draw(1, canvas =>
        {
            brush.Begin(canvas, new(0, 0, 100, 100));
            var white = Colour.White;
            var mesh = brush.Mesh(Texture.FromPixels(1, 2, redBelowGreen));
            // The upper corners have y = 0 and get v = 1, the lower ones v = 0.
            foreach (var (x, y) in new[] { (0, 0), (1, 0), (0, 1), (1, 1) }) mesh.Add(new(x * 100, y * 100), white, new(x, 1 - y));
            mesh.Grid(0, rows: 2, columns: 2);
            brush.Finish();
        });
        // The first pixel in the bytes is the foot of the texture, so red shows at the bottom.
        Assert.Equal((SKColors.Lime, SKColors.Red), (pixel(50, 2), pixel(50, 97)));
    }

    [Fact]
    public void A_drawn_picture_is_drawn_once_for_each_size()
    {
        var sizes = new List<int>();
        // Notes the width in real pixels, which is 20 at scale 1 and 40 at scale 2, whatever the
        // picture's own size of 10.
        var picture = new DrawnPicture(new(10, 10), (canvas, area) => sizes.Add((int)(area.Width * canvas.TotalMatrix.ScaleX)));
        // Going back and forth between the scales shows that both drawings are kept, not just the
        // latest.
        foreach (var scale in new[] { 1, 1, 2, 1, 2 }) Draw(scale, canvas => picture.Paint(canvas, new(5, 5, 20, 20), Colour.White));
        Assert.Equal([20, 40], sizes);
    }
}
