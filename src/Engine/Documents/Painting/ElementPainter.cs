using SkiaSharp;

namespace Diya;

/// <summary>
/// Paints trees of elements as far as they reach into some parts of a picture. It goes through the tree once for all parts,
/// so that things of one kind are painted in a row, which the graphics processor does much faster.
/// </summary>
sealed class ElementPainter
{
    static readonly SKSamplingOptions linear = new(SKFilterMode.Linear);

    // For each part the element that is opaque all over it: nothing that is painted before that one can be seen there.
    readonly List<Element?> covers = [];
    // The parts that an element reaches into, for each element on the way down behind those of its parent.
    readonly List<int> reached = [];
    List<Rect> parts = [];
    SKCanvas canvas = null!;
    // Inside a group that is painted for one part alone, the canvas is clipped to it already.
    bool clipped;

    /// <summary>Panels and canvases come from the farthest to the nearest, and the parts do not overlap.</summary>
    public void Paint(SKCanvas on, List<Panel> panels, List<Canvas> canvases, List<Rect> onto)
    {
        canvas = on;
        parts = onto;
        covers.Clear();
        reached.Clear();
        for (var i = 0; i < parts.Count; i++)
        {
            reached.Add(i);
            covers.Add(null);
            for (var panel = panels.Count - 1; panel >= 0 && covers[i] is null; panel--)
                covers[i] = FindCover(panels[panel].Root, panels[panel].ToPixels, parts[i]);
            if (covers[i] is null) Clear(parts[i]);
        }

        var next = 0;
        foreach (var panel in panels)
        {
            while (next < canvases.Count && canvases[next].Input.Order < panel.Order) Paint(canvases[next++]);
            Paint(panel.Root, panel.ToPixels, 1, 0);
        }
        while (next < canvases.Count) Paint(canvases[next++]);
    }

    void Paint(Canvas tree)
    {
        for (var i = 0; i < parts.Count; i++)
        {
            if (covers[i] is not null) continue;
            canvas.Save();
            Clip(parts[i]);
            tree.Drawing.Paint(canvas, parts[i]);
            canvas.Restore();
        }
    }

    /// <summary>Paints one element and all in it, as if it were neither moved nor scaled, turned or faded.</summary>
    public void PaintAlone(SKCanvas on, Element element, in Affine toPixels, Rect area)
    {
        canvas = on;
        parts = [area];
        covers.Add(null);
        reached.Add(0);
        clipped = true;
        PaintByParts(element, toPixels, 1, 0, isGroup: false);
    }

    void Clear(Rect part)
    {
        canvas.Save();
        Clip(part);
        canvas.Clear(SKColors.Transparent);
        canvas.Restore();
    }

    /// <param name="element">With all that is in it.</param>
    /// <param name="parent">From the parent's units to pixels.</param>
    /// <param name="opacity">Of what is above it and could not fade by itself.</param>
    /// <param name="from">Where the parts that the parent reaches begin among all <see cref="reached"/>.</param>
    void Paint(Element element, in Affine parent, float opacity, int from)
    {
        var look = element.Now;
        if (look is { Display: Display.None } or { Opacity: <= 0 } || !element.HasPlace) return;
        var here = parent * element.InParent;
        var to = reached.Count;
        var area = here.Around(element.Reach);
        for (var i = from; i < to; i++)
            if (area.Overlaps(parts[reached[i]])) reached.Add(reached[i]);
        if (reached.Count > to)
        {
            opacity *= look.Opacity;
            if (element.Swing is { Picture: not null } swing) ShowPicture(element, swing, here, opacity, to);
            else PaintAnew(element, here, opacity, to);
        }
        reached.RemoveRange(to, reached.Count - to);
    }

    void PaintAnew(Element element, in Affine here, float opacity, int from)
    {
        var look = element.Now;
        var isGroup = look.Filter != default || opacity < 1 && !(element.Inner.Count == 0 && element.FadesByItself);
        if (isGroup || element.Inner.Count > 0 && look.Overflow == Overflow.Hidden)
        {
            PaintByParts(element, here, opacity, from, isGroup);
            return;
        }
        PaintOwn(element, here, opacity, from);
        PaintChildren(element, here, opacity, from);
    }

    void ShowPicture(Element element, Swing swing, in Affine here, float opacity, int from)
    {
        using var filter = Filters.Make(element.Now.Filter);
        var paint = Paints.FillWith(Colour.White, opacity);
        paint.ImageFilter = filter;
        for (var i = from; i < reached.Count; i++)
        {
            // What is opaque all over this part comes later.
            if (covers[reached[i]] is not null) continue;
            canvas.Save();
            if (!clipped) Clip(parts[reached[i]]);
            Enter(here);
            canvas.DrawImage(swing.Picture!, swing.Area.ToSkia(), linear, paint);
            canvas.Restore();
        }
        paint.ImageFilter = null;
    }

    /// <summary>An element that is shown as one picture, or cuts off its children, does so for each part by itself.</summary>
    void PaintByParts(Element element, in Affine here, float opacity, int from, bool isGroup)
    {
        var wasClipped = clipped;
        var to = reached.Count;
        for (var i = from; i < to; i++)
        {
            var part = reached[i];
            canvas.Save();
            if (!wasClipped) Clip(parts[part]);
            clipped = true;
            reached.Add(part);
            Enter(here);
            if (isGroup) BeginGroup(element, opacity);
            PaintOwn(element, here, isGroup ? 1 : opacity, to);
            var cuts = element.Now.Overflow == Overflow.Hidden;
            if (cuts) BoxLooks.Clip(canvas, element.Box, element.Now);
            if (!cuts || !element.Box.IsEmpty) PaintChildren(element, here, isGroup ? 1 : opacity, to);
            reached.RemoveAt(to);
            canvas.Restore();
            if (isGroup) canvas.Restore();
        }
        clipped = wasClipped;
    }

    void PaintChildren(Element element, in Affine here, float opacity, int from)
    {
        var children = element.Inner;
        for (var i = 0; i < children.Count; i++) Paint(children[i], here, opacity, from);
    }

    void PaintOwn(Element element, in Affine here, float opacity, int from)
    {
        if (!element.PaintsItself) return;
        var area = here.Around(element.OwnReach);
        var to = reached.Count;
        for (var i = from; i < to; i++)
        {
            var part = reached[i];
            if (covers[part] is { } cover)
            {
                if (cover != element) continue;
                covers[part] = null;
            }
            if (!area.Overlaps(parts[part])) continue;
            var clip = !clipped && !parts[part].Holds(area);
            if (clip)
            {
                canvas.Save();
                Clip(parts[part]);
            }
            Enter(here);
            element.PaintOwn(canvas, opacity);
            if (clip) canvas.Restore();
        }
    }

    void Clip(Rect part)
    {
        canvas.ResetMatrix();
        canvas.ClipRect(part.ToSkia());
    }

    /// <summary>Begins a group, which is painted as one picture and shown with this opacity and the element's filter.</summary>
    void BeginGroup(Element element, float opacity)
    {
        using var filter = Filters.Make(element.Now.Filter);
        var paint = Paints.FillWith(Colour.White, opacity);
        paint.ImageFilter = filter;
        canvas.SaveLayer(element.Reach.ToSkia(), paint);
        paint.ImageFilter = null;
    }

    void Enter(in Affine place) => canvas.SetMatrix(new SKMatrix(place.XX, place.YX, place.X, place.XY, place.YY, place.Y, 0, 0, 1));

    /// <summary>The last painted element that is opaque all over a part.</summary>
    static Element? FindCover(Element element, in Affine parent, Rect part)
    {
        var look = element.Now;
        if (look is not { Display: Display.Flex, Opacity: >= 1 }
            || look.Filter != default || element.Swing is not null || !element.HasPlace) return null;
        var here = parent * element.InParent;
        if (!here.IsUpright || !here.Around(element.Reach).Holds(part)) return null;
        if (look.Overflow == Overflow.Visible || here.Around(BoxLooks.Inside(element.Box, look)).Holds(part))
        {
            var children = element.Inner;
            for (var i = children.Count - 1; i >= 0; i--)
                if (FindCover(children[i], here, part) is { } cover) return cover;
        }
        return look.Visibility == Visibility.Visible && here.Around(BoxLooks.OpaqueArea(element.Box, look)).Holds(part) ? element : null;
    }
}
