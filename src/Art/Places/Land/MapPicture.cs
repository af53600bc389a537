/*
 * Draws a top view of a finished landscape in two stages. The constructor reads the scene once and
 * keeps the ground texture, the plants and a plain record of each obstacle, so that the painting
 * needs no scene objects afterwards. Paint then sets the canvas and a single shared brush, and
 * Draw lays the layers from the ground upwards, each one covering those before it. All drawing is
 * in world metres, which the canvas turns into pixels.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya.Art;

/// <summary>A country as its maps show it: north up, without text, and dusky, so that bright marks stand out.</summary>
public sealed class MapPicture
{
    const int Pixels = 2048;

    static readonly Colour dusk = Colour.Parse("#252838"), shallows = Colour.Parse("#2F5A6B"), deep = Colour.Parse("#14293B");
    static readonly SKColor road = SKColor.Parse("#A68A66"), paving = SKColor.Parse("#7E7278"), masonry = SKColor.Parse("#C9B694");
    /// <summary>
    /// The eight digits of the ink begin with its alpha, 8C or about 55 per cent, so outlines let
    /// the colour beneath show through.
    /// </summary>
    static readonly SKColor roof = SKColor.Parse("#A55A42"), crown = SKColor.Parse("#2F4A33"), ink = SKColor.Parse("#8C120E14");
    /// <summary>The direction towards the light, which on maps comes from the north-west.</summary>
    static readonly Vector3 sun = new Vector3(-1, 1.3f, 1).Normalised;

    /// <summary>An obstacle, as it is seen from above.</summary>
    readonly record struct Block(SKPoint[] Outline, Vector3 Middle, float Top, bool IsThick);

    readonly Terrain terrain;
    readonly Texture ground;
    readonly IReadOnlyList<Stand> stands;
    readonly Block[] blocks;
    /// <summary>
    /// Both are set only by Paint, and the brush is disposed when it ends, so the drawing methods
    /// work only from within Draw.
    /// </summary>
    SKCanvas canvas = null!;
    SKPaint paint = null!;

    /// <summary>Of a landscape that has its paint, and whose buildings stand. All that belongs to the scene is read here.</summary>
    public MapPicture(Landscape land)
    {
        terrain = land.Terrain;
        ground = land.Paint!;
        stands = land.Stands;
        // A texture unpacks itself when it is first asked.
        _ = ground.Bytes;
        blocks = [.. land.Object.GetAllInChildren<BoxCollider>()
            .Where(static block => block is { IsTrigger: false, Object.Layer: not Layers.IgnoreRays })
            .Select(static block =>
                new Block(Footprint(block), block.Object.WorldPoint(block.Centre), Top(block), MathF.Min(block.Size.X, block.Size.Z) > 2))];
    }

    /// <summary>Paints the map. Any thread may do so.</summary>
    public Texture Paint() => Texture.Draw(Pixels, Pixels, onto =>
    {
        using (paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round })
        {
            canvas = onto;
            Draw();
        }
    });

    void Draw()
    {
        // From here on, X and Y are the world's X and Z.
        canvas.Scale(Pixels / terrain.Side, -Pixels / terrain.Side);
        // The negative scale turns Z upwards. A point at Origin.Y + Side lands on pixel row 0, and
        // one at Origin.Y on row 2048.
        canvas.Translate(-terrain.Origin.X, -terrain.Origin.Y - terrain.Side);
        DrawGround();
        foreach (var way in terrain.Plan.Roads) DrawLine(way.Through, way.Width * 0.7f, road.WithAlpha(150));
        foreach (var square in terrain.Plan.Pavings)
            canvas.DrawRect(square.Frame.X, square.Frame.Y, square.Size.X, square.Size.Y, Fill(paving));
        DrawTrees();
        DrawBuildings();
        foreach (var wall in terrain.Plan.Walls) DrawLine(wall.Through, 1.3f, masonry);
    }

    void DrawGround()
    {
        var side = ground.Width;
        var colours = new uint[ground.Width * ground.Width];
        var metres = terrain.Side / side;
        // Each row writes only its own stretch of the array, so the rows need no lock.
        Parallel.For(0, side, row =>
        {
            for (var column = 0; column < side; column++)
            {
                var at = terrain.Origin + new Vector2(column + 0.5f, row + 0.5f) * metres;
                // The paint's alpha holds lamplight, not transparency, and must not reach the map.
                colours[row * side + column] = Shaded(ground.Texel(column, row), at.X, at.Y).WithAlpha(1).ToBytes();
            }
        });
        var bytes = MemoryMarshal.AsBytes(colours.AsSpan());
        using var image = SKImage.FromPixelCopy(new(side, side, SKColorType.Rgba8888, SKAlphaType.Opaque), bytes);
        // Row 0 of the texture has the least Z, which is this rectangle's top. The flipped canvas
        // brings it to the bottom of the map.
        var all = SKRect.Create(terrain.Origin.X, terrain.Origin.Y, terrain.Side, terrain.Side);
        canvas.DrawImage(image, all, new SKSamplingOptions(SKFilterMode.Linear));
    }

    Colour Shaded(Colour ground, float x, float z)
    {
        // Negative on dry land, so the blends below rely on Lerp keeping its share between 0 and
        // 1.
        var depth = Terrain.WaterLevel - terrain.HeightAt(x, z);
        var water = Colour.Lerp(shallows, deep, depth / 3);
        if (depth > 0.1f) return water;
        // Level ground gets about 0.96, and a slope that faces the light squarely 1.22.
        var light = 0.42f + 0.8f * Vector3.Dot(terrain.NormalAt(x, z), sun);
        // At a depth of 0.05 this is half ground, half water. At 0.1 it is all water, so it meets
        // the early return above without an edge.
        return Colour.Lerp(Colour.Lerp(ground * light, dusk, 0.36f), water, depth * 10);
    }

    void DrawTrees()
    {
        foreach (var stand in stands.Where(static stand => stand.Plant.Shade > 0 && !stand.Plant.IsLow))
            foreach (var (at, _, scale) in stand.Plants)
            {
                var radius = stand.Plant.Shade * scale * 0.55f;
                // The shadow falls to the south-east, away from the light, and goes down before
                // its own crown.
                canvas.DrawCircle(at.X + radius * 0.3f, at.Z - radius * 0.3f, radius, Fill(ink.WithAlpha(70)));
                canvas.DrawCircle(at.X, at.Z, radius, Fill(crown));
            }
    }

    /// <summary>By the blocks that stop people, the lowest first. What is much higher than the ground beside it has a roof.</summary>
    void DrawBuildings()
    {
        const float RoofsFrom = 2.6f;
        foreach (var (corners, middle, top, isThick) in blocks.OrderBy(static block => block.Top))
        {
            // Over a lake the water counts as the ground. A deck 1 m above water 4 m deep measures
            // 1, not 5, and is drawn as paving.
            var isRoofed = top - MathF.Max(terrain.HeightAt(middle.X, middle.Z), Terrain.WaterLevel) > RoofsFrom;
            using var builder = new SKPathBuilder();
            builder.AddPoly(corners);
            using var outline = builder.Detach();
            canvas.DrawPath(outline, Fill(!isRoofed ? paving : isThick ? roof : masonry));
            if (isRoofed) canvas.DrawPath(outline, Stroke(ink, 0.5f));
        }
    }

    static float Top(BoxCollider block) => block.Object.WorldPoint(block.Centre + block.Size / 2).Y;

    /// <summary>
    /// The corners follow one another around the block and turn with it; in another order the
    /// outline would cross itself.
    /// </summary>
    static SKPoint[] Footprint(BoxCollider block)
    {
        SKPoint Corner(float x, float z)
        {
            var at = block.Object.WorldPoint(block.Centre + new Vector3(x * block.Size.X, 0, z * block.Size.Z) / 2);
            return new(at.X, at.Z);
        }

        return [Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1)];
    }

    void DrawLine(Vector2[] through, float width, SKColor colour)
    {
        using var points = new SKPathBuilder();
        points.AddPoly([.. through.Select(static point => new SKPoint(point.X, point.Y))], close: false);
        using var line = points.Detach();
        canvas.DrawPath(line, Stroke(colour, width));
    }

    /// <summary>
    /// Fill and Stroke return the same brush, so use the result before calling either again.
    /// </summary>
    SKPaint Fill(SKColor colour)
    {
        paint.Color = colour;
        paint.IsStroke = false;
        return paint;
    }

    SKPaint Stroke(SKColor colour, float width)
    {
        paint.Color = colour;
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        return paint;
    }
}
