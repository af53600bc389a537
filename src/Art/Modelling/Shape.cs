namespace Diya.Art;

/// <summary>The kinds of surfaces, by how light falls on them; each is drawn by a material of its own.</summary>
public enum Matter
{
    /// <summary>Skin, cloth, leather, wood, stone.</summary>
    Dull,
    /// <summary>Polished or wet: eyes, noses, slime.</summary>
    Bright,
    /// <summary>Shines by itself.</summary>
    Glowing,
    /// <summary>Gold, steel, and cloth woven with gold.</summary>
    Metal,
    /// <summary>Living skin.</summary>
    Flesh,
}

/// <summary>The parts of a face that move.</summary>
public enum Feature : byte { None, Lid, Iris }

/// <summary>A point of a surface in the making.</summary>
public record struct Corner(Vector3 Place, Vector3 Normal, byte Slot = 0, Colour Shade = default, BoneWeights Weights = default,
    Vector2 Uv = default, Feature Feature = default);

/// <summary>
/// Collects surfaces and makes a mesh of them. Triangles turn their faces to where their normals point, so nobody has to think of their order.
/// </summary>
public sealed class Shape
{
    readonly List<Corner> corners = [];
    readonly List<int>[] triangles = [[], [], [], [], []];

    /// <summary>Into how many steps each one that is asked for is divided. The same forms then come out smoother.</summary>
    public int Fine { get; init; } = 1;

    /// <summary>
    /// The kinds of matter that it may have; for others it takes the nearest of them. Each kind is drawn by itself, so fewer are faster.
    /// </summary>
    public IReadOnlyList<Matter> Allowed { get; init; } = Enum.GetValues<Matter>();

    /// <summary>Small things are worth their triangles.</summary>
    public bool IsClose => Fine > 1;

    /// <summary>The kind of all surfaces that follow.</summary>
    public Matter Matter { get; set; }

    /// <summary>The colour slot of new corners.</summary>
    public byte Slot { get; set; }

    /// <summary>Multiplies the slot's colour, or stands alone without a slot.</summary>
    public Colour Shade { get; set; } = Colour.White;

    /// <summary>The feature of a face that new corners belong to.</summary>
    public Feature Feature { get; set; }

    /// <summary>Which bones new corners follow.</summary>
    public Func<Vector3, BoneWeights> Follow { get; set; } = static _ => new(0, 1);

    public int Triangles => triangles.Sum(list => list.Count) / 3;
    public IReadOnlyList<Corner> Corners => corners;

    public Shape Paint(string slot, float shade = 1, Matter matter = Matter.Dull) => Paint(ColourSlots.Of(slot), new(shade, shade, shade), matter);
    public Shape Paint(Colour colour, Matter matter = Matter.Dull) => Paint(0, colour, matter);

    Shape Paint(byte slot, Colour shade, Matter matter)
    {
        Slot = slot;
        Shade = shade;
        Matter = Allowed.Contains(matter) ? matter : matter == Matter.Bright && Allowed.Contains(Matter.Metal) ? Matter.Metal : Matter.Dull;
        return this;
    }

    public int Add(Vector3 place, Vector3 normal, Vector2 uv = default) => Add(new Corner(place, normal, Slot, Shade, Follow(place), uv, Feature));

    public int Add(Corner corner)
    {
        corners.Add(corner);
        return corners.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        Vector3 first = corners[a].Place, face = Vector3.Cross(corners[b].Place - first, corners[c].Place - first);
        // Corners that fall together, as at the tip of a cone, leave nothing to see.
        if (face.SquaredLength < 1e-14f) return;
        if (Vector3.Dot(face, corners[a].Normal + corners[b].Normal + corners[c].Normal) < 0) (b, c) = (c, b);
        triangles[(int)Matter].AddRange([a, b, c]);
    }

    /// <summary>Two triangles, split along the shorter way across.</summary>
    public void Square(int a, int b, int c, int d)
    {
        if (Vector3.SquaredDistance(corners[a].Place, corners[c].Place) <= Vector3.SquaredDistance(corners[b].Place, corners[d].Place))
        {
            Triangle(a, b, c);
            Triangle(a, c, d);
        }
        else
        {
            Triangle(a, b, d);
            Triangle(b, c, d);
        }
    }

    /// <summary>Adds all of another shape.</summary>
    public void Add(Shape other)
    {
        var first = corners.Count;
        corners.AddRange(other.corners);
        for (var i = 0; i < triangles.Length; i++) triangles[i].AddRange(other.triangles[i].Select(corner => corner + first));
    }

    /// <summary>Adds what was built since a mark once more, mirrored at the middle, with the bones of the other side.</summary>
    public void Mirror(Action build, Func<int, int> otherBone)
    {
        var firstCorner = corners.Count;
        var firstTriangle = triangles.Select(list => list.Count).ToArray();
        build();
        var shift = corners.Count - firstCorner;
        for (var i = firstCorner; i < firstCorner + shift; i++)
        {
            var corner = corners[i];
            var w = corners[i].Weights;
            corners.Add(corner with
            {
                Place = new(-corner.Place.X, corner.Place.Y, corner.Place.Z),
                Normal = new(-corner.Normal.X, corner.Normal.Y, corner.Normal.Z),
                Weights = new(otherBone(w.Bone0), w.Weight0, otherBone(w.Bone1), w.Weight1, otherBone(w.Bone2),
                    w.Weight2, otherBone(w.Bone3), w.Weight3),
            });
        }
        for (var part = 0; part < triangles.Length; part++)
        {
            var list = triangles[part];
            for (int i = firstTriangle[part], end = list.Count; i < end; i += 3)
                list.AddRange([list[i] + shift, list[i + 2] + shift, list[i + 1] + shift]);
        }
    }

    /// <summary>Builds something in a space of its own and then puts it where it belongs.</summary>
    public void Within(in Matrix place, Action build)
    {
        var first = corners.Count;
        build();
        for (var i = first; i < corners.Count; i++)
            corners[i] = corners[i] with { Place = place.Point(corners[i].Place), Normal = place.Direction(corners[i].Normal).Normalised };
    }

    /// <summary>Lets light fall on everything since a corner as it would on clay that lies just below.</summary>
    public void LightAs(int first, Clay clay, float soft)
    {
        for (var i = first; i < corners.Count; i++)
            if (MathF.Abs(clay.Distance(corners[i].Place)) < 0.03f) corners[i] = corners[i] with { Normal = clay.Normal(corners[i].Place, soft) };
    }

    public void Mark(int corner, Feature feature) => corners[corner] = corners[corner] with { Feature = feature };

    /// <summary>Washes colour over everything since a corner, or up to another one: little light in hollows, blood in the cheeks.</summary>
    public void Tint(int first, Func<Vector3, Colour> wash, int end = int.MaxValue)
    {
        for (var i = first; i < Math.Min(end, corners.Count); i++) corners[i] = corners[i] with { Shade = corners[i].Shade * wash(corners[i].Place) };
    }

    /// <summary>Pushes everything since a corner a little way. Light goes on falling on it as before.</summary>
    public void Bend(int first, Func<Vector3, Vector3> push)
    {
        for (var i = first; i < corners.Count; i++) corners[i] = corners[i] with { Place = corners[i].Place + push(corners[i].Place) };
    }

    /// <summary>
    /// Where somebody who comes from a point touches what has been built so far. Forms cast in large squares lie below their clay, and what
    /// was laid onto that would stand off them. The point itself, when there is nothing that way.
    /// </summary>
    public Vector3 Touch(Vector3 from, Vector3 way)
    {
        var nearest = float.PositiveInfinity;
        foreach (var list in triangles)
            for (var i = 0; i < list.Count; i += 3)
            {
                var a = corners[list[i]].Place;
                Vector3 b = corners[list[i + 1]].Place - a, c = corners[list[i + 2]].Place - a, off = from - a;
                Vector3 across = Vector3.Cross(way, c), aside = Vector3.Cross(off, b);
                var size = Vector3.Dot(b, across);
                if (size == 0) continue;
                float u = Vector3.Dot(off, across) / size, v = Vector3.Dot(way, aside) / size, far = Vector3.Dot(c, aside) / size;
                if (u >= 0 && v >= 0 && u + v <= 1 && far > 0) nearest = MathF.Min(nearest, far);
            }
        return float.IsFinite(nearest) ? from + way * nearest : from;
    }

    /// <summary>Presses everything since a corner down to a floor, as a sole.</summary>
    public void Flatten(int first, float floor)
    {
        for (var i = first; i < corners.Count; i++)
            if (corners[i].Place.Y < floor)
                corners[i] = corners[i] with { Place = new(corners[i].Place.X, floor, corners[i].Place.Z),
                    Normal = (corners[i].Normal + Vector3.Down).Normalised };
    }

    /// <summary>The kinds of matter in use, in the order of the mesh's parts.</summary>
    public Matter[] Matters => [.. Enum.GetValues<Matter>().Where(matter => triangles[(int)matter].Count > 0)];

    public Mesh ToMesh(string name, float size = 1)
    {
        var mesh = new Mesh(name)
        {
            Positions = [.. corners.Select(corner => corner.Place * size)],
            Normals = [.. corners.Select(corner => corner.Normal)],
            Slots = [.. corners.Select(corner => corner.Slot)],
            Colours = [.. corners.Select(corner => corner.Shade)],
            Weights = [.. corners.Select(corner => corner.Weights)],
            Uv = corners.Exists(static corner => corner.Uv != default) ? [.. corners.Select(corner => corner.Uv)] : [],
        };
        mesh.SetParts([.. triangles.Where(list => list.Count > 0).Select(list => list.ToArray())]);
        return mesh;
    }
}
