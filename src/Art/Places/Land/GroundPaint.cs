namespace Diya.Art;

/// <summary>
/// The colours of a country as seen from above: grass, shores, rock, fields, roads, and the shade of its trees and walls.
/// Alpha falls from 1 where its lamps shine. Painted, their light has no seams, however many there are, and reaches the plants too.
/// </summary>
sealed class GroundPaint
{
    const int Pixels = 1024;

    readonly Colour[] pixels = new Colour[Pixels * Pixels];
    readonly NoiseSheet drifts, tufts;
    readonly Terrain terrain;
    readonly LandPalette palette;
    readonly float metres;

    /// <summary>All that does not depend on what is built there. This takes long, and can be done on any thread.</summary>
    public GroundPaint(Terrain terrain, RoadNet roads, LandPalette palette, IEnumerable<Stand> stands)
    {
        this.terrain = terrain;
        this.palette = palette;
        metres = terrain.Side / Pixels;
        drifts = Noise.Sheet(Pixels, (int)(terrain.Side / 40), 4, terrain.Plan.Seed);
        tufts = Noise.Sheet(Pixels, (int)(terrain.Side / 4), 2, terrain.Plan.Seed + 9);
        var all = new Rect(terrain.Origin.X, terrain.Origin.Y, terrain.Side, terrain.Side);
        Cover(all, Country);
        foreach (var soil in terrain.Plan.Soils) Cover(soil.Frame.Grown(4), (below, spot) => Tilled(below, spot, soil));
        Cover(all, (below, spot) => Trodden(below, spot, roads.DistanceAt(spot.X, spot.Z)));
        foreach (var stand in stands.Where(static stand => stand.Plant.Shade > 0))
            foreach (var plant in stand.Plants) Shade(plant.Position, stand.Plant.Shade * plant.Scale);
    }

    /// <summary>With the shade and the lamps of the buildings, which have to stand. Row 0 lies at the least Z.</summary>
    public Texture Finish(SceneObject buildings)
    {
        foreach (var block in buildings.GetAllInChildren<BoxCollider>(inactive: true)) Shade(block);
        foreach (ref var pixel in pixels.AsSpan()) pixel = pixel.WithAlpha(1);
        foreach (var fire in Lamps.FiresIn(buildings)) Illumine(fire);
        var texture = Texture.FromPixels(Pixels, Pixels, pixels);
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }

    /// <summary>A point of the ground, with two numbers from 0 to 1 that vary over many metres and over few.</summary>
    readonly record struct Spot(float X, float Z, float Drift, float Tuft);

    Colour Country(Colour below, Spot spot)
    {
        float height = terrain.HeightAt(spot.X, spot.Z), steep = 1 - terrain.NormalAt(spot.X, spot.Z).Y;
        var grass = Colour.Lerp(palette.Grass, palette.DryGrass, (spot.Drift - 0.42f) * 2.6f + (spot.Tuft - 0.5f) * 0.6f);
        var strata = 0.86f + 0.14f * MathF.Sin(height * 1.7f + spot.Drift * 9) + 0.3f * (spot.Tuft - 0.5f);
        var land = Colour.Lerp(grass, palette.Rock * strata, (steep - 0.17f + (spot.Tuft - 0.5f) * 0.12f) * 9);
        var aboveWater = height - Terrain.WaterLevel;
        var sand = palette.Sand * Maths.Lerp(0.55f, 1, aboveWater * 6);
        return Colour.Lerp(sand, land, (aboveWater - 0.28f + (spot.Tuft - 0.5f) * 0.2f) * 8);
    }

    Colour Tilled(Colour below, Spot spot, LandPlan.Soil soil)
    {
        var outside = soil.Distance(spot.X, spot.Z);
        var colour = (soil.Colour ?? palette.Earth) * (0.86f + 0.28f * spot.Tuft);
        return soil.Furrows
            ? Colour.Lerp(colour * (0.9f + 0.1f * MathF.Cos(spot.X * MathF.Tau / Terrain.Step)), below, outside + 0.5f)
            : Colour.Lerp(colour, below, outside / 3 + 0.5f + (spot.Tuft - 0.5f) * 2.4f);
    }

    Colour Trodden(Colour below, Spot spot, float outside)
    {
        if (outside > 2) return below;
        // Wheels have left their ruts, and what they threw out lies along the edges.
        var rut = Maths.SmoothStep(1, 0, MathF.Abs(outside + 1.15f) / 0.34f) * (0.6f + 0.8f * spot.Drift);
        var verge = Maths.SmoothStep(1, 0, MathF.Abs(outside + 0.25f) / 0.4f);
        var earth = palette.Earth * (0.98f + 0.24f * spot.Tuft - 0.20f * rut + 0.10f * verge);
        return Colour.Lerp(earth, below, outside * 1.3f + 0.5f + (spot.Tuft - 0.5f) * 1.2f);
    }

    void Shade(Vector3 at, float radius) => Cover(new Rect(at.X, at.Z, 0, 0).Grown(radius), (below, spot) =>
        below * Maths.SmoothStep(0.62f, 1, new Vector2(spot.X - at.X, spot.Z - at.Z).Length / radius * 1.7f - 0.7f));

    void Shade(BoxCollider block)
    {
        const float Reach = 2.4f, CastsFrom = 2;
        if (block.Object.Layer == Layers.IgnoreRays || block.Centre.Y + block.Size.Y / 2 < CastsFrom) return;
        var middle = block.Object.WorldPoint(block.Centre);
        var toBlock = block.Object.ToWorld.Inverse;
        Cover(new Rect(middle.X, middle.Z, 0, 0).Grown(block.Size.Flat.Length / 2 + Reach), (below, spot) =>
        {
            var at = toBlock.Point(new(spot.X, middle.Y, spot.Z));
            var away = (new Bounds(block.Centre, block.Size).ClosestPoint(at) - at).Flat.Length;
            return below * Maths.SmoothStep(0.6f, 1, away / Reach);
        });
    }

    /// <summary>From then on the fire leaves the ground out, which would else have its light twice.</summary>
    void Illumine(Light fire)
    {
        var flame = fire.Object.Position;
        var strength = fire.Intensity * 0.85f;
        fire.Mask &= ~Layers.Mask(Layers.Ground);
        Cover(new Rect(flame.X, flame.Z, 0, 0).Grown(fire.Range), (below, spot) =>
        {
            var way = flame - new Vector3(spot.X, terrain.HeightAt(spot.X, spot.Z), spot.Z);
            var reach = Maths.Clamp01(1 - way.Length / fire.Range);
            var facing = Maths.Clamp01(0.2f + 0.8f * way.Normalised.Y);
            return below.WithAlpha(below.A / (1 + strength * reach * reach * facing));
        });
    }

    void Cover(Rect area, Func<Colour, Spot, Colour> paint)
    {
        const int WorthSharing = 64;
        int Pixel(float off) => Math.Clamp((int)(off / metres), 0, Pixels - 1);
        int left = Pixel(area.X - terrain.Origin.X), right = Pixel(area.Right - terrain.Origin.X);
        int first = Pixel(area.Y - terrain.Origin.Y), last = Pixel(area.Bottom - terrain.Origin.Y);
        if (last - first > WorthSharing) Parallel.For(first, last + 1, PaintRow);
        else for (var row = first; row <= last; row++) PaintRow(row);

        void PaintRow(int row)
        {
            for (var column = left; column <= right; column++)
            {
                float u = (column + 0.5f) / Pixels, v = (row + 0.5f) / Pixels;
                var spot = new Spot(terrain.Origin.X + u * terrain.Side, terrain.Origin.Y + v * terrain.Side, drifts.At(u, v), tufts.At(u, v));
                pixels[row * Pixels + column] = paint(pixels[row * Pixels + column], spot);
            }
        }
    }
}
