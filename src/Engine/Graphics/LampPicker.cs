using System.Runtime.InteropServices;

namespace Diya;

/// <summary>Up to four points of light that touch something, by their places in the picker's list.</summary>
readonly record struct Lamps(uint Numbers)
{
    public bool IsEmpty => Numbers == 0;
    /// <summary>The first places are taken first.</summary>
    public int Count => Numbers == 0 ? 0 : 4 - System.Numerics.BitOperations.LeadingZeroCount(Numbers) / 8;
    public int this[int rank] => (int)(Numbers >> rank * 8 & 255) - 1;
}

/// <summary>Decides which lights shine on what.</summary>
sealed class LampPicker
{
    /// <summary>The values that decide where a light shines. They are asked for each thing in the picture, so they are read once.</summary>
    readonly record struct Reach(Vector3 Place, float Range, float Intensity, int Mask);

    readonly List<Light> points = [], suns = [];
    readonly List<Reach> reaches = [];
    readonly Vector4[] places = new Vector4[4], colours = new Vector4[4], ways = new Vector4[4];

    public void Begin()
    {
        points.Clear();
        reaches.Clear();
        suns.Clear();
        foreach (var light in Light.All)
        {
            if (light.Intensity <= 0) continue;
            if (light.Shape == LightShape.Sun)
            {
                suns.Add(light);
            }
            else if (points.Count < 255)
            {
                points.Add(light);
                reaches.Add(new(light.Object.Position, light.Range, light.Intensity, light.Mask));
            }
        }
    }

    /// <summary>The brightest sun that shines on a layer, as the direction towards it and its colour.</summary>
    public (Vector4 Way, Vector4 Colour) SunFor(int layer) =>
        Light.SunAmong(suns, layer) is { } sun ? (-sun.Object.Forward, (Vector4)sun.Colour * sun.Intensity) : (Vector3.Up, default);

    /// <summary>The lights that shine strongest on a box.</summary>
    public Lamps Pick(in Bounds bounds, int layer)
    {
        if (points.Count == 0) return default;
        Span<float> strengths = stackalloc float[4];
        Span<uint> numbers = stackalloc uint[4];
        var limit = Math.Clamp(Quality.LightLimit, 0, 4);
        var lights = CollectionsMarshal.AsSpan(reaches);
        for (var i = 0; i < lights.Length; i++)
        {
            ref readonly var light = ref lights[i];
            var squared = bounds.SquaredDistance(light.Place);
            if (squared >= light.Range * light.Range || !Layers.Contains(light.Mask, layer)) continue;
            var away = MathF.Sqrt(squared);
            // A far-reaching lamp farther off matters more than a small one close by, whose light ends anyway.
            var strength = light.Intensity * (light.Range - away) * (light.Range - away);
            var rank = limit;
            while (rank > 0 && strength > strengths[rank - 1]) rank--;
            for (var k = limit - 1; k > rank; k--) (strengths[k], numbers[k]) = (strengths[k - 1], numbers[k - 1]);
            if (rank < limit) (strengths[rank], numbers[rank]) = (strength, (uint)i + 1);
        }
        // In one order, so that things lit alike are known to be.
        var found = numbers.IndexOf(0u);
        numbers[..(found < 0 ? 4 : found)].Sort();
        return new(numbers[0] | numbers[1] << 8 | numbers[2] << 16 | numbers[3] << 24);
    }

    static float Waver(Light light)
    {
        if (light.Flicker <= 0) return 1;
        var time = (float)(Clock.Time % 3600);
        return 1 + light.Flicker * (0.6f * MathF.Sin(time * 9 + light.Id) + 0.4f * MathF.Sin(time * 23 + light.Id * 2));
    }

    public ShaderFeature FeaturesFor(Lamps lamps)
    {
        if (lamps.IsEmpty) return ShaderFeature.None;
        for (var i = 0; i < lamps.Count; i++)
            if (points[lamps[i]].Shape == LightShape.Spot) return ShaderFeature.Lamps | ShaderFeature.Spots;
        return ShaderFeature.Lamps;
    }

    public void Apply(ShaderProgram program, Lamps lamps)
    {
        for (var i = 0; i < lamps.Count; i++)
        {
            var light = points[lamps[i]];
            places[i] = light.Object.Position;
            places[i].W = 1 / MathF.Max(0.01f, light.Range);
            colours[i] = (Vector4)light.Colour * (light.Intensity * Waver(light));
            ways[i] = light.Object.Forward;
            ways[i].W = light.Shape == LightShape.Spot ? MathF.Cos(light.Angle * Maths.Radians / 2) : -2;
        }
        colours.AsSpan(lamps.Count).Clear();
        ShaderProgram.Set(program.LampPlace, places);
        ShaderProgram.Set(program.LampColour, colours);
        if (program.LampWay >= 0) ShaderProgram.Set(program.LampWay, ways);
    }
}
