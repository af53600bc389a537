/*
 * Projects the four corners of the view into map coordinates, where the picture spans 0 to 1, cuts
 * that outline along each edge in turn, and fills what is left with the picture and then any
 * overlay. The two lists are scratch space that every Draw refills.
 */
namespace Qel;

/// <summary>Draws the picture of a map, turned and cut as a view shows it. Beyond the edge of the map there is nothing.</summary>
public sealed class MapSheet
{
    static readonly Colour mapTint = Colour.White.WithAlpha(0.86f), overlayTint = Colour.White.WithAlpha(0.85f);

    readonly List<Vector2> outline = [], uncut = [];

    public void Draw(Brush brush, OndaraMapCoords coords, MinimapView view, Texture picture)
    {
        // A view not yet laid out has radius 0, by which MetresPerUnit would divide.
        if (view.Radius <= 2) return;
        var side = 2 * view.Radius;
        outline.Clear();
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(side, 0), new(side, side), new(0, side)])
            outline.Add(coords.WorldToMap(view.WorldAt(corner)));
        KeepWhere(static at => at.X);
        KeepWhere(static at => at.Y);
        KeepWhere(static at => 1 - at.X);
        KeepWhere(static at => 1 - at.Y);
        Fill(brush.Mesh(picture), mapTint);
        if (coords.overlayImageNoText is { } overlay) Fill(brush.Mesh(overlay), overlayTint);

        void Fill(BrushMesh mesh, Colour tint)
        {
            // The cut outline stays convex, so a fan of triangles from its first corner covers it.
            foreach (var onMap in outline)
                if (mesh.Add(view.DiscPoint(coords.MapToWorld(onMap)), tint, onMap) is >= 2 and var corner) mesh.Triangle(0, corner - 1, corner);
        }
    }

    /// <summary>Cuts the outline along one edge of the map.</summary>
    void KeepWhere(Func<Vector2, float> depthInside)
    {
        uncut.Clear();
        uncut.AddRange(outline);
        outline.Clear();
        for (var i = 0; i < uncut.Count; i++)
        {
            var (from, to) = (uncut[i], uncut[(i + 1) % uncut.Count]);
            var (here, there) = (depthInside(from), depthInside(to));
            if (here >= 0) outline.Add(from);
            // Depths 0.2 and -0.3 cross at 0.2 / 0.5 = 0.4 of the way. The signs differ here, so
            // the divisor is not zero.
            if (here >= 0 != there >= 0) outline.Add(Vector2.Lerp(from, to, here / (here - there)));
        }
    }
}
