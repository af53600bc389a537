using static Diya.Art.HallPlan;

namespace Diya.Art;

/// <summary>Builds one hall, bay by bay, so that each piece gets the light of its own braziers.</summary>
public sealed class Undercroft
{
    /// <summary>In metres.</summary>
    const float HalfPier = 0.8f, HalfDoor = 3.4f, HalfChannel = 1.1f, Plinth = 0.7f, SeenWithin = 75;

    readonly SceneObject root;
    readonly HallPlan hall;
    readonly HallLook look;
    readonly float halfWidth, halfLength, halfNave;

    Undercroft(SceneObject root, HallPlan hall, HallLook look)
    {
        this.root = root;
        this.hall = hall;
        this.look = look;
        halfWidth = hall.Size.X / 2;
        halfLength = hall.Size.Y / 2;
        halfNave = hall.Size.X / 2 - Aisle;
    }

    /// <summary>Builds them below an object that stands unturned at the world's origin.</summary>
    public static void Raise(SceneObject place, IEnumerable<HallPlan> halls, HallLook look, IEnumerable<LandPlan.Building> dressing)
    {
        var all = halls.ToArray();
        foreach (var hall in all) new Undercroft(new(hall.At, place) { LocalPosition = hall.Position }, hall, look).Build(all);
        foreach (var piece in dressing) piece.PutUp(place, piece.Position);
        place.Child("Air").Add<HallAir>(air => air.Look = look);
    }

    void Build(HallPlan[] all)
    {
        Vector3 corner = new(halfWidth + HalfWall, 0, halfLength + HalfWall);
        root.Solid(-corner + Vector3.Down, corner);
        root.Solid(-corner + Vector3.Up * hall.Height, corner + Vector3.Up * (hall.Height + 1));
        for (var z = Bay / 2 - halfLength; z < halfLength; z += Bay)
        {
            // One side's bay, turned about, is the other's.
            foreach (var turn in (float[])[0, 180])
                TempleTown.Put(root, $"Bay {z} {turn}", new(0, 0, z), turn, BuildBay);
            if (z + Bay < halfLength) AddBraziers(z + Bay / 2);
        }
        TempleTown.Put(root, "North", new(0, 0, halfLength), 0, end => BuildEnd(end, hall.OpensNorth, isDark: false));
        TempleTown.Put(root, "South", new(0, 0, -halfLength), 180, end => BuildEnd(end, hall.OpensSouth, hall.IsDarkSouth));
        Piece(root.Child("Bedrock"), works => Bedrock.Build(works.Plain, hall, new(halfWidth, halfLength), all, look.Stone));
        Piece(root.Child("Inlay"), works => Inlay(works, MathF.Min(halfNave - 2.5f, 8)));
        HallLights.Shaft(root.Child("Shaft"), hall.Height, look.Shaft);
    }

    /// <summary>Beyond the haze it is not drawn.</summary>
    void Piece(SceneObject place, Action<Works> build) => Works.Raise(place, look.Stone, (SeenWithin, build), (0, static _ => { }));

    /// <summary>One bay, from the middle of the nave to the wall at +X.</summary>
    void BuildBay(SceneObject bay)
    {
        const float Half = Bay / 2, Behind = 14;
        var top = hall.Height;
        bay.Solid(new(halfWidth - Plinth, 0, -Half), new(halfWidth + HalfWall, top, Half));
        (Vector3 Min, Vector3 Max) Pier(float z) => (new(halfNave - 0.6f, 0, z), new(halfNave + 0.6f, top, z + HalfPier));
        (Vector3 Min, Vector3 Max)[] piers = [Pier(-Half), Pier(Half - HalfPier)];
        foreach (var (min, max) in piers) bay.Solid(min, max);
        var arcade = bay.Child("Arcade");
        // Turned so, what is built along X and looks to -Z stands along the hall and looks into it.
        Piece(arcade, works => works.Turned(90, () => Arcade(works)));
        // With it go those beside it, if the other half of their pier would stay before the player.
        GivesWay.PastArch(bay, arcade, (new(halfNave - 0.6f, 0, -Half - HalfPier), new(halfNave + 0.6f, top, Half + HalfPier)), piers);
        var side = bay.Child("Wall");
        // Behind whoever stands in the corner of one hall, the camera looks along the wall of the next.
        TooClose.Watch(side, Bounds.FromCorners(new(halfWidth - Plinth, 0, -Half), new(halfWidth, top, Half)), IsInHall);
        Piece(side, works => works.Turned(90, () => SideWall(works)));
        // To a camera behind the wall, its plinth would hide the legs of whoever leans on it. It goes with the next one, lest an end stand beside him.
        GivesWay.Past(bay, side, (new(halfWidth + 0.3f, 0, -Bay), new(halfWidth + Behind, top, Bay)));
        Piece(bay.Child("Stone"), works =>
        {
            works.Floor.Paint(look.Floor).Face(new(0, 0, -Half), new(0, 0, Half), new(halfWidth, 0, Half), new(halfWidth, 0, -Half), Vector3.Up);
            works.Turned(90, () => Channel(works));
            Roof(works);
        });
        HallLights.Stream(bay.Child("Stream"), new(halfWidth - 0.9f - 2 * HalfChannel, -Half, 2 * HalfChannel, Bay), look.Stream);
    }

    bool IsInHall(Vector3 place)
    {
        var from = root.LocalPoint(place);
        return MathF.Abs(from.X) < halfWidth && MathF.Abs(from.Z) < halfLength;
    }

    void Arcade(Works works)
    {
        const float Half = Bay / 2, Spring = 4.2f, Deep = 0.6f, Proud = 0.18f;
        var front = halfNave - Deep - Proud;
        var back = halfNave + Deep + Proud;
        var arch = new CuspedArch(Half - HalfPier, Spring, Half, hall.Height, Deep);
        arch.Build(works.Walls, halfNave);
        arch.Line(works.Gilt, halfNave, 0.12f);
        foreach (var side in (float[])[-1, 1])
        {
            var (near, far) = (side * (Half - HalfPier - Proud), side * Half);
            foreach (var (low, high) in new[] { (0, 1.2f), (Spring - 0.6f, Spring) })
                works.Carved.Block(new(MathF.Min(near, far), low, front), new(MathF.Max(near, far), high, back), bottom: low > 0);
        }
        works.Carved.Block(new(-Half, hall.Height - 1.8f, front), new(Half, hall.Height - 0.6f, halfNave), top: false, bottom: true);
    }

    void SideWall(Works works)
    {
        const float Half = Bay / 2;
        var wall = halfWidth;
        var top = hall.Height;
        works.Walls.Face(new(-Half, 0, wall), new(-Half, top, wall), new(Half, top, wall), new(Half, 0, wall), Vector3.Back);
        works.Carved.Block(new(-Half, 0, wall - Plinth), new(Half, 1.2f, wall));
        works.Carved.Block(new(-Half, 4.8f, wall - 0.3f), new(Half, 6, wall), bottom: true);
        works.Niche(new(0, 1.7f, wall - 0.02f), 0.6f, 2.3f);
        foreach (var x in (float[])[-2.4f, -1.5f, 1.5f, 2.4f]) works.Niche(new(x, 1.7f, wall - 0.02f), 0.18f, 0.6f);
    }

    /// <summary>The bed of the stream, and its kerb.</summary>
    void Channel(Works works)
    {
        const float Half = Bay / 2;
        var far = halfWidth - Plinth;
        var near = halfWidth - 0.9f - 2 * HalfChannel;
        works.Plain.Paint(look.Stream * 0.16f);
        works.Plain.Face(new(-Half, 0.02f, near), new(-Half, 0.02f, far), new(Half, 0.02f, far), new(Half, 0.02f, near), Vector3.Up);
        works.Walls.Block(new(-Half, 0, near - 0.25f), new(Half, 0.14f, near));
    }

    void Roof(Works works)
    {
        const float Half = Bay / 2;
        var top = hall.Height;
        works.Walls.Paint(look.Stone * 0.45f);
        works.Walls.Face(new(0, top, -Half), new(0, top, Half), new(halfWidth, top, Half), new(halfWidth, top, -Half), Vector3.Down);
        works.Walls.Paint(look.Stone * 0.7f);
        foreach (var z in (float[])[-Half, Half - 0.5f])
            works.Walls.Block(new(0, top - 0.9f, z), new(halfWidth, top, z + 0.5f), top: false, bottom: true);
    }

    /// <summary>The wall that begins at this object and looks to -Z, with its arch open or blind.</summary>
    void BuildEnd(SceneObject end, bool isOpen, bool isDark)
    {
        var top = hall.Height;
        var arch = new CuspedArch(HalfDoor, Spring: 4, halfNave, top, HalfWall / 2);
        var gap = isOpen ? HalfDoor : 0;
        (Vector3 Min, Vector3 Max)[] walls =
        [
            (new(-halfWidth, 0, 0), new(-gap, top, HalfWall)), (new(gap, 0, 0), new(halfWidth, top, HalfWall)),
            (new(-HalfDoor, 7, 0), new(HalfDoor, top, HalfWall)),
        ];
        foreach (var (min, max) in walls) end.Solid(min, max);
        if (isOpen)
            Piece(end.Child("Sill"), works => works.Floor.Paint(look.Floor)
                .Face(new(-halfWidth, 0, 0), new(-halfWidth, 0, HalfWall), new(halfWidth, 0, HalfWall), new(halfWidth, 0, 0), Vector3.Up));
        var stone = end.Child("Stone");
        GivesWay.PastArch(end, stone, (new(-halfWidth, 0, 0), new(halfWidth, top, HalfWall)), walls);
        Piece(stone, works =>
        {
            arch.Build(works.Walls, HalfWall / 2);
            arch.Line(works.Gilt, HalfWall / 2, 0.3f);
            foreach (var side in (float[])[-1, 1]) Flank(works, side);
            if (!isOpen) FillArch(works, isDark);
        });
        var lamp = new SceneObject("Light", end) { LocalPosition = new(0, 4, -3.5f) };
        lamp.Add<Light>(light =>
        {
            light.Colour = look.Fire;
            light.Intensity = 1.1f;
            light.Range = 13;
        });
    }

    void Flank(Works works, float side)
    {
        var door = side * (HalfDoor + 0.5f);
        var nave = side * halfNave;
        var wall = side * halfWidth;
        works.Walls.Face(new(nave, 0, 0), new(nave, hall.Height, 0), new(wall, hall.Height, 0), new(wall, 0, 0), Vector3.Back);
        works.Carved.Block(new(MathF.Min(door, wall), 0, -0.25f), new(MathF.Max(door, wall), 1.2f, 0));
        foreach (var y in (float[])[2, 4.4f]) works.Niche(new((door + nave) / 2, y, -0.02f), 0.4f, 1.5f);
    }

    /// <summary>Fills a blind arch: unless it is dark, with rows of small flames, fewer in each that lies higher.</summary>
    void FillArch(Works works, bool isDark)
    {
        const float Back = 0.8f, Half = HalfDoor + 1;
        works.Carved.Paint(look.Stone * 0.6f);
        works.Carved.Face(new(-Half, 0, Back), new(-Half, hall.Height, Back), new(Half, hall.Height, Back), new(Half, 0, Back), Vector3.Back);
        works.Floor.Face(new(-Half, 0, 0), new(-Half, 0, Back), new(Half, 0, Back), new(Half, 0, 0), Vector3.Up);
        for (var row = 0; row < 6 && !isDark; row++)
            for (var x = (row - 5) / 2f; x <= (5 - row) / 2f; x++) works.Niche(new(x * 1.05f, 1.3f + 1.1f * row, Back - 0.02f), 0.2f, 0.65f);
    }

    /// <summary>A gilt lotus in two rings, where the light falls.</summary>
    static void Inlay(Works works, float radius)
    {
        const int Petals = 16;
        const float Above = 0.015f;
        foreach (var ring in (float[])[radius, radius * 0.42f]) works.Gilt.FlatRing(ring, ring - 0.12f, Above);
        works.AllRound(Petals, () => works.Gilt.Face(
            new(0, Above, radius * 0.48f), new(-radius * 0.045f, Above, radius * 0.62f), new(0, Above, radius * 0.92f),
            new(radius * 0.045f, Above, radius * 0.62f), Vector3.Up));
    }

    void AddBraziers(float z)
    {
        foreach (var side in (float[])[-1, 1])
            TempleTown.Put(root, $"Brazier {z} {side}", new(side * (halfNave - 1.7f), 0, z), 0, brazier => HallLights.Brazier(brazier, look));
    }
}
