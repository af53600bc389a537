/*
 * Draws a chamber as a small map of markers for its stone, its veins and the player. Paint builds
 * a projection from metres to layout units, walks the markers in order, and places each on an
 * element from planPool. Elements are reused between paints, and those left over are hidden.
 * Markers appear only inside Ruzize, for a chamber that is not the camp, and once the root has a
 * large enough box; otherwise the pool is hidden and a line of text may take its place.
 */
using static Qel.QelMineNet;
using static Qel.Ruzize;

namespace Qel;

/// <summary>The selected chamber from above, north at the top: its stone, its veins, and the player.</summary>
sealed class ChamberPlan(Element root, IResources resources) : ResourcesPart(root, resources)
{
    /// <summary>In layout units: what the outermost markers keep clear on both sides together, and the least plan that is drawn.</summary>
    const float PlanMargins = 68, SmallestPlan = 40;

    /// <summary>In metres, so that a few veins close together do not fill the plan.</summary>
    const float LeastSpan = 8;

    /// <summary>
    /// Grows to the most markers drawn so far and does not shrink. An element's index is its
    /// marker's place in the sequence, not a vein's identity.
    /// </summary>
    readonly List<Element> planPool = [];

    readonly record struct Marker(string Class, Vector3 Place, float Width, float Height, Colour? Tint = null, float? Opacity = null);

    public void Paint(Chamber? room)
    {
        var hollow = InRuzize && room is { IsCamp: false } chamber ? chamber : null;
        var used = 0;
        if (hollow is not null && Root.Box is { Width: > SmallestPlan, Height: > SmallestPlan })
        {
            var toPlan = Projection(hollow, Root.Box.Size);
            foreach (var marker in MarkersOf(hollow)) Place(used++, marker, toPlan(marker.Place));
        }
        foreach (var spare in planPool.Skip(used)) spare.Displayed = false;

        Need("rs_plan_empty").Displayed = hollow is null || !VeinsOf(hollow).Any();
        SetPlain("rs_plan_empty", InRuzize ? "No veins wake here." : $"{WakesToday(room)}The veins show themselves inside Ruzize.");
    }

    /// <summary>
    /// Fits the stone and veins into the box with one scale for both axes. In a box of 468 by 268,
    /// a spread of 20 m by 4 m gives min(400 / 20, 200 / 8) = 20 units a metre, so a place 5 m east
    /// of the middle lands 100 units right of centre.
    /// </summary>
    static Func<Vector3, Vector2> Projection(Chamber hollow, Vector2 size)
    {
        // The stone keeps the list from being empty, on which Min and Max would throw.
        var places = VeinsOf(hollow).Select(static vein => vein.pos).Append(hollow.stone).ToList();
        var (west, east) = (places.Min(static place => place.X), places.Max(static place => place.X));
        var (south, north) = (places.Min(static place => place.Z), places.Max(static place => place.Z));
        var scale = MathF.Min(
            (size.X - PlanMargins) / MathF.Max(east - west, LeastSpan), (size.Y - PlanMargins) / MathF.Max(north - south, LeastSpan));
        // Z is subtracted the other way round, because north must go up while layout Y grows
        // downwards.
        return place => size / 2 + new Vector2(place.X - (west + east) / 2, (south + north) / 2 - place.Z) * scale;
    }

    static IEnumerable<Marker> MarkersOf(Chamber hollow)
    {
        yield return new("rs__plan-ring", hollow.stone, 140, 140);
        yield return new("rs__plan-stone", hollow.stone, 36, 48);
        foreach (var vein in VeinsOf(hollow)) yield return MarkerOf(vein);
        // The player does not take part in the fit of the scale, and appears only when standing in
        // the chamber that is drawn.
        if (Here() == hollow.id && QelSafeClient.Player is { } player) yield return new("rs__plan-you", player.Position, 26, 26);
    }

    static Marker MarkerOf(NodeDef vein)
    {
        // A vein without a known state is drawn like a dark one, as a small dot without a tint.
        if (StateOf(vein.id) is not { st: not StDark } state) return new("rs__plan-dark", vein.pos, 12, 12);
        var width = state.var == VarNormal ? 24f : 32f;
        return new("rs__plan-vein", vein.pos, width, width * 4 / 3, Tint(FamilyOf(state.fam)), state.st == StBusy ? 0.5f : 1);
    }

    void Place(int index, Marker marker, Vector2 at)
    {
        // Indices come in one by one from 0, so one new element is always enough.
        if (index == planPool.Count)
        {
            planPool.Add(new() { IgnoresPointer = true });
            Root.Add(planPool[index]);
        }
        var mark = planPool[index];
        // Each property is written anew, even a null tint, since the element may have served
        // another kind of marker before.
        SetVariant(mark, "", marker.Class);
        // The marker is centred on its point: 36 by 48 at (100, 100) starts at (82, 76).
        mark.PlaceAt(new(at.X - marker.Width / 2, at.Y - marker.Height / 2, marker.Width, marker.Height));
        mark.Style.Tint = marker.Tint;
        mark.Style.Opacity = marker.Opacity;
        mark.Displayed = true;
    }

    /// <summary>"Jade wakes today in Moss, Echo and Star Hollow. ", for the crystal of the selected chamber; empty without one.</summary>
    static string WakesToday(Chamber? room)
    {
        if (FamilyOf(RuzizeFamilyToday(room?.id ?? 0)) is not { } family) return "";
        var names = Hollows.Where(hollow => FamilyIn(hollow) == family).Select(static hollow => hollow.name);
        return names.Where(static name => name.Length > 0).ToArray() switch
        {
            [] => "",
            [var only] => $"{family.name} wakes today in {only}. ",
            [.. var first, var last] => $"{family.name} wakes today in {string.Join(", ", first.Select(Bare))} and {last}. ",
        };

        // Drops the ending from all names but the last, so the word is said once. The test for
        // more than 0 keeps a name that would otherwise become empty.
        static string Bare(string name) => name.LastIndexOf(" Hollow", StringComparison.Ordinal) is > 0 and var end ? name[..end] : name;
    }
}
