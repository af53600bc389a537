namespace Diya.Art;

/// <summary>The surfaces that most things are made of: sheets, lathed and swept forms, skins drawn over clay.</summary>
public static class Forms
{
    /// <summary>A surface over two shares, 0 to 1 each. Normals come from the surface itself; a closed one meets its own start.</summary>
    public static void Sheet(this Shape shape, int across, int along, Func<float, float, Vector3> surface,
        bool closed = false, bool inside = false, Action<float, float>? paint = null)
    {
        (across, along) = (across * shape.Fine, along * shape.Fine);
        Vector3 Normal(float u, float v)
        {
            const float Step = 0.004f;
            var (u0, u1, v0, v1) = (u - Step, u + Step, v - Step, v + Step);
            if (!closed) (u0, u1) = (MathF.Max(u0, 0), MathF.Min(u1, 1));
            (v0, v1) = (MathF.Max(v0, 0), MathF.Min(v1, 1));
            var side = surface(u1, v) - surface(u0, v);
            // At a pole all corners of a row fall together; just beside it they tell which way is out.
            if (side.SquaredLength < 1e-12f)
            {
                var beside = v < 0.5f ? v + Step : v - Step;
                side = surface(u1, beside) - surface(u0, beside);
            }
            var normal = Vector3.Cross(side * 1000, (surface(u, v1) - surface(u, v0)) * 1000).Normalised;
            return inside ? -normal : normal;
        }
        var columns = closed ? across : across + 1;
        var rows = new int[along + 1, columns];
        for (var row = 0; row <= along; row++)
            for (var column = 0; column < columns; column++)
            {
                float u = (float)column / across, v = (float)row / along;
                paint?.Invoke(u, v);
                rows[row, column] = shape.Add(surface(u, v), Normal(u, v));
            }
        for (var row = 0; row < along; row++)
            for (var column = 0; column < across; column++)
            {
                var next = (column + 1) % columns;
                shape.Square(rows[row, column], rows[row, next], rows[row + 1, next], rows[row + 1, column]);
            }
    }

    /// <summary>A form turned on a lathe about an upright axis through a point: heights and widths from below upwards.</summary>
    public static void Lathe(this Shape shape, Vector3 at, int around, params (float Height, float Width)[] profile) =>
        shape.Lathe(Matrix.Translation(at), around, profile);

    /// <summary>A form turned on a lathe about the upright axis of a place.</summary>
    public static void Lathe(this Shape shape, in Matrix place, int around, params (float Height, float Width)[] profile)
    {
        around *= shape.Fine;
        profile = [.. Finer(profile.Select(ring => new Vector3(ring.Height, ring.Width, 0)).ToArray(), shape.Fine)
            .Select(ring => (ring.X, MathF.Max(0, ring.Y)))];
        var rings = new int[profile.Length, around];
        for (var ring = 0; ring < profile.Length; ring++)
        {
            var below = profile[Math.Max(0, ring - 1)];
            var above = profile[Math.Min(ring + 1, profile.Length - 1)];
            // Outward and across the slope.
            Vector2 slope = new(above.Height - below.Height, below.Width - above.Width);
            for (var i = 0; i < around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var normal = new Vector3(cos * slope.X, slope.Y, sin * slope.X) * 1000;
                if (profile[ring].Width < 1e-4f) normal = new(0, ring == 0 ? -1 : 1, 0);
                rings[ring, i] = shape.Add(place.Point(new(cos * profile[ring].Width, profile[ring].Height, sin * profile[ring].Width)),
                    place.Direction(normal).Normalised);
            }
        }
        for (var ring = 0; ring + 1 < profile.Length; ring++)
            for (var i = 0; i < around; i++)
            {
                var next = (i + 1) % around;
                shape.Square(rings[ring, i], rings[ring, next], rings[ring + 1, next], rings[ring + 1, i]);
            }
    }

    /// <summary>A rope through points, with a thickness at each; it ends in a tip where the thickness is 0.</summary>
    public static void Tube(this Shape shape, int around, float flat, params (Vector3 Place, float Thickness)[] path)
    {
        around *= shape.Fine;
        var thickness = Finer(path.Select(point => new Vector3(point.Thickness, 0, 0)).ToArray(), shape.Fine);
        path = [.. Finer(path.Select(point => point.Place).ToArray(), shape.Fine)
            .Zip(thickness, static (place, thick) => (place, MathF.Max(0, thick.X)))];
        var rings = new int[path.Length, around];
        var side = Vector3.Zero;
        for (var ring = 0; ring < path.Length; ring++)
        {
            var way = (path[Math.Min(ring + 1, path.Length - 1)].Place - path[Math.Max(0, ring - 1)].Place).Normalised;
            side = ring == 0
                ? Vector3.Cross(way, MathF.Abs(way.Z) < 0.8f ? Vector3.Forward : Vector3.Right).Normalised
                : Vector3.ProjectOnPlane(side, way).Normalised;
            var up = Vector3.Cross(way, side);
            var taper = path[Math.Max(0, ring - 1)].Thickness - path[Math.Min(ring + 1, path.Length - 1)].Thickness;
            for (var i = 0; i < around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var outward = side * cos + up * (sin * flat);
                var normal = (side * cos * flat + up * sin).Normalised + way * (taper * 4);
                rings[ring, i] = shape.Add(path[ring].Place + outward * path[ring].Thickness, path[ring].Thickness <= 0 ? way : normal.Normalised);
            }
        }
        for (var ring = 0; ring + 1 < path.Length; ring++)
            for (var i = 0; i < around; i++)
            {
                var next = (i + 1) % around;
                shape.Square(rings[ring, i], rings[ring, next], rings[ring + 1, next], rings[ring + 1, i]);
            }
    }

    /// <summary>A line through the same points with more between them, rounded where it bends.</summary>
    static Vector3[] Finer(Vector3[] line, int steps)
    {
        if (steps == 1) return line;
        var finer = new Vector3[(line.Length - 1) * steps + 1];
        for (var i = 0; i < finer.Length; i++)
        {
            var at = Math.Min(i / steps, line.Length - 2);
            float t = (float)i / steps - at, t2 = t * t, t3 = t2 * t;
            Vector3 from = line[at], to = line[at + 1], before = line[Math.Max(0, at - 1)], after = line[Math.Min(at + 2, line.Length - 1)];
            finer[i] = from * (2 * t3 - 3 * t2 + 1)
                + to * (3 * t2 - 2 * t3) + (to - before) * ((t3 - 2 * t2 + t) / 2) + (after - from) * ((t3 - t2) / 2);
        }
        return finer;
    }

    /// <summary>Directions between those given, all around.</summary>
    static float[] Finer(float[] around, int steps) =>
        [.. around.SelectMany((angle, i) =>
            Enumerable.Range(0, steps).Select(step => angle + step * Maths.Repeat(around[(i + 1) % around.Length] - angle, 360) / steps))];

    /// <summary>Directions all around, evenly spaced, in degrees from the front.</summary>
    public static float[] Around(int count) => [.. Enumerable.Range(0, count).Select(i => i * 360f / count)];

    /// <summary>Directions all around, mirrored from those of one side; 0 is the front.</summary>
    public static float[] Sides(params float[] right) =>
        [.. right, .. right.Reverse().Where(angle => angle is > 0 and < 180).Select(angle => 360 - angle)];

    /// <summary>
    /// Skin over clay along a path: from each point of the path it is felt outwards in every direction. Neighbouring skins that share an
    /// end ring meet without a gap.
    /// </summary>
    /// <param name="soft">Over how wide a stretch the clay's slope is taken: fine forms under few corners would glitter otherwise.</param>
    /// <param name="thick">How far it stands off the clay, as armour does.</param>
    public static void Wrap(this Shape shape, Clay clay, float[] around, float reach, Vector3 front, Vector3[] path,
        float soft = 0.003f, float thick = 0)
    {
        around = Finer(around, shape.Fine);
        path = Finer(path, shape.Fine);
        var rings = new int[path.Length, around.Length];
        for (var ring = 0; ring < path.Length; ring++)
        {
            var way = (path[Math.Min(ring + 1, path.Length - 1)] - path[Math.Max(0, ring - 1)]).Normalised;
            var ahead = Vector3.ProjectOnPlane(front, way).Normalised;
            var side = Vector3.Cross(way, ahead);
            for (var i = 0; i < around.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(around[i] * Maths.Radians);
                var place = clay.Feel(path[ring], ahead * cos + side * sin, reach);
                var normal = clay.Normal(place, soft);
                rings[ring, i] = shape.Add(place + normal * thick, normal);
            }
        }
        for (var ring = 0; ring + 1 < path.Length; ring++)
            for (var i = 0; i < around.Length; i++)
            {
                var next = (i + 1) % around.Length;
                shape.Square(rings[ring, i], rings[ring, next], rings[ring + 1, next], rings[ring + 1, i]);
            }
    }

    /// <summary>A flat figure laid onto clay from the front, a little above it: eyes, brows, lips, marks. The first point is its middle.</summary>
    public static void Inlay(this Shape shape, Clay clay, float above, params Vector2[] points)
    {
        var corners = points.Select(point =>
        {
            var place = clay.Feel(new(point.X, point.Y, 0), Vector3.Forward, 0.3f);
            var normal = clay.Normal(place, 0.006f);
            return shape.Add(place + new Vector3(0, 0, above), normal);
        }).ToArray();
        for (var i = 1; i < corners.Length; i++) shape.Triangle(corners[0], corners[i], corners[i + 1 < corners.Length ? i + 1 : 1]);
    }

    /// <summary>A ribbon laid onto clay from the front: points along its lower and its upper edge in turn.</summary>
    public static int[] InlayRibbon(this Shape shape, Clay clay, float above, params Vector2[] points)
    {
        var corners = points.Select(point =>
        {
            var place = clay.Feel(new(point.X, point.Y, 0), Vector3.Forward, 0.3f);
            return shape.Add(place + new Vector3(0, 0, above), clay.Normal(place, 0.006f));
        }).ToArray();
        for (var i = 0; i + 2 < corners.Length; i++) shape.Triangle(corners[i], corners[i + 1], corners[i + 2]);
        return corners;
    }

    /// <summary>A ball, or a part of one: from the top down to a share of its height.</summary>
    public static void Ball(this Shape shape, Vector3 at, Vector3 size, int around, int rings, float down = 1)
    {
        shape.Sheet(around, rings, (u, v) =>
        {
            var (width, height) = MathF.SinCos((1 - v) * down * MathF.PI);
            var (x, z) = MathF.SinCos(u * MathF.Tau);
            return at + Vector3.Scale(size, new(x * width, height, z * width));
        }, closed: true);
    }

    /// <summary>A boss: a round of metal that looks forwards and swells in its middle.</summary>
    public static void Disc(this Shape shape, Vector3 at, float wide, float high, int around) =>
        shape.Lathe(Matrix.From(at, Quaternion.About(Vector3.Right, 90), Vector3.One), around, (-high * 0.6f, wide),
            (high * 0.35f, wide * 0.86f), (high, wide * 0.45f), (high * 1.15f, 0));

    /// <summary>Closes a skin with a cap: one corner where the clay ends in a direction, joined to a ring around it.</summary>
    public static void Dome(this Shape shape, Clay clay, Vector3 inside, Vector3 way, Vector3 front, float[] around,
        float reach, float opening, int rings, float thick = 0)
    {
        around = Finer(around, shape.Fine);
        rings *= shape.Fine;
        way = way.Normalised;
        var ahead = Vector3.ProjectOnPlane(front, way).Normalised;
        var side = Vector3.Cross(way, ahead);
        int Add(Vector3 place)
        {
            var normal = clay.Normal(place, 0.01f);
            return shape.Add(place + normal * thick, normal);
        }
        var last = new int[around.Length];
        var top = Add(clay.Feel(inside, way, reach));
        for (var ring = 1; ring <= rings; ring++)
        {
            var (tilt, lift) = MathF.SinCos(opening * Maths.Radians * ring / rings);
            var now = new int[around.Length];
            for (var i = 0; i < around.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(around[i] * Maths.Radians);
                now[i] = Add(clay.Feel(inside, way * lift + (ahead * cos + side * sin) * tilt, reach));
            }
            for (var i = 0; i < around.Length; i++)
            {
                var next = (i + 1) % around.Length;
                if (ring == 1) shape.Triangle(top, now[i], now[next]);
                else shape.Square(last[i], last[next], now[next], now[i]);
            }
            last = now;
        }
    }
}
