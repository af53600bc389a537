namespace Diya.Art;

/// <summary>
/// All that somebody wears as one coarse mesh. The colours of each piece are painted into its corners,
/// so that a person at a distance is drawn in three strokes at most, and still looks the same. People who look alike share one.
/// </summary>
sealed class DistantForm
{
    static readonly ShaderProperty[] slotColours = [.. ColourSlots.Properties.Select(name => (ShaderProperty)name)];
    static readonly ShaderProperty tint = "_Color";

    /// <summary>For each piece the colour slots that it uses, and the part of its mesh in which each is found first.</summary>
    static readonly Dictionary<Mesh, (byte Slot, int Part)[]> slotsOfPieces = [];

    static readonly Dictionary<(Detail, int Fingerprint), DistantForm> inUse = [];

    (Detail, int) key;
    int wearers;

    public required Mesh Mesh { get; init; }
    public required Material?[] Materials { get; init; }

    public static bool CanStandInFor(SkinRenderer piece) => piece.Mesh is { } mesh && People.Coarser(mesh, Detail.Far) is not null;

    /// <summary>The form of these pieces, to be given back when it is no longer worn.</summary>
    public static DistantForm Borrow(List<SkinRenderer> pieces, Detail detail)
    {
        var fingerprint = new HashCode();
        foreach (var piece in pieces) AddLooks(piece, ref fingerprint);
        var key = (detail, fingerprint.ToHashCode());
        if (!inUse.TryGetValue(key, out var form)) inUse[key] = form = Of(pieces, detail);
        form.key = key;
        form.wearers++;
        return form;
    }

    public void GiveBack()
    {
        if (--wearers > 0) return;
        inUse.Remove(key);
        Mesh.Destroy();
    }

    static DistantForm Of(List<SkinRenderer> pieces, Detail detail)
    {
        var whole = new Shape();
        Mesh? any = null;
        foreach (var piece in pieces)
        {
            if (piece.Mesh is not { } near || People.Coarser(near, detail) is not var (coarse, matters)) continue;
            Add(whole, coarse, matters, PaletteOf(piece), Shaped(coarse, piece));
            any = coarse;
        }
        var mesh = whole.ToMesh(detail.ToString());
        mesh.BoneNames = any?.BoneNames ?? [];
        mesh.BindPoses = any?.BindPoses ?? [];
        mesh.Drape = any?.Drape;
        return new() { Mesh = mesh, Materials = Surfaces.For(whole.Matters) };
    }

    /// <summary>All that the form takes from a piece: its cut, its build and its colours.</summary>
    public static void AddLooks(SkinRenderer piece, ref HashCode fingerprint)
    {
        fingerprint.Add(piece.Mesh?.Id);
        // What goes both ways is a blink or a glance, which nobody sees from afar.
        for (var i = 0; i < piece.Mesh?.Morphs.Length; i++)
            if (!piece.Mesh.Morphs[i].GoesBothWays) fingerprint.Add(piece.Morph(i));
        foreach (var (slot, part) in SlotsOf(piece.Mesh)) fingerprint.Add(ColourOf(piece, part, slot));
    }

    /// <summary>The corners of a coarse cut, in the build that the worn piece has.</summary>
    static Vector3[] Shaped(Mesh coarse, SkinRenderer piece)
    {
        Vector3[] places = [.. coarse.Positions];
        foreach (var shape in coarse.Morphs)
        {
            var share = Maths.Clamp01(piece.Morph(shape.Name) / 100);
            for (var i = 0; share > 0 && i < shape.Vertices.Length; i++) places[shape.Vertices[i]] += shape.Moves[i] * share;
        }
        return places;
    }

    static void Add(Shape whole, Mesh piece, Matter[] matters, Colour[] palette, Vector3[] places)
    {
        var first = whole.Corners.Count;
        for (var i = 0; i < piece.Positions.Length; i++)
            whole.Add(new Corner(places[i], piece.Normals[i], 0, piece.Colours[i] * palette[piece.Slots[i]], piece.Weights[i]));
        for (var part = 0; part < matters.Length; part++)
        {
            whole.Matter = matters[part];
            var corners = piece.TrianglesOf(part);
            for (var i = 0; i < corners.Length; i += 3) whole.Triangle(first + corners[i], first + corners[i + 1], first + corners[i + 2]);
        }
    }

    static Colour[] PaletteOf(SkinRenderer piece)
    {
        // A coarse cut may use a slot that the fine one does not.
        var palette = slotColours.Select((_, slot) => ColourOf(piece, 0, slot)).ToArray();
        foreach (var (slot, part) in SlotsOf(piece.Mesh)) palette[slot] = ColourOf(piece, part, slot);
        return palette;
    }

    static Colour ColourOf(SkinRenderer piece, int part, int slot)
    {
        if (part >= piece.Materials.Length || piece.Materials[part] is not { } material) return Colour.White;
        Colour Value(ShaderProperty name) =>
            piece.Overrides.Has(name) ? piece.Overrides.Colour(name) : material.Has(name) ? material.Colour(name) : Colour.White;
        if (slot == 0) return Value(tint);
        return Value(tint) * Value(slot == material.Int(ColourSlots.MainSlot) ? ColourSlots.MainColour : slotColours[slot]);
    }

    static (byte Slot, int Part)[] SlotsOf(Mesh? piece)
    {
        if (piece is not { Slots.Length: > 0 }) return [];
        if (!slotsOfPieces.TryGetValue(piece, out var slots)) slotsOfPieces[piece] = slots = FindSlots(piece);
        return slots;
    }

    static (byte Slot, int Part)[] FindSlots(Mesh piece) => [.. (
        from part in Enumerable.Range(0, piece.Parts.Length)
        from corner in piece.TrianglesOf(part).ToArray()
        select (Slot: piece.Slots[corner], part)).DistinctBy(use => use.Slot)];

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        slotsOfPieces.Clear();
        inUse.Clear();
    }
}
