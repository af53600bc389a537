using SkiaSharp;

namespace Diya;

/// <summary>
/// The finished picture of panels, kept from frame to frame. Where something changed, only that region is painted again; the rest is shown as it is.
/// </summary>
sealed class UiPicture
{
    readonly Damage damage = new();
    readonly Damage covered = new();
    SKSurface? surface;
    int generation, width, height;

    /// <summary>Elements that changed and whose new region is not marked yet.</summary>
    public List<Element> Restless { get; } = [];

    /// <summary>What was painted by the last update, in pixels.</summary>
    public IReadOnlyList<Rect> Painted => damage.Parts;

    /// <summary>Marks a region of a panel, in its units.</summary>
    public void Spoil(Rect region, Panel panel)
    {
        if (region.IsEmpty) return;
        var scale = panel.PixelsPerUnit;
        var pixels = new Rect(region.X * scale, region.Y * scale, region.Width * scale, region.Height * scale);
        damage.Add(Rect.Intersect(pixels.Grown(1), new(0, 0, width, height)));
    }

    /// <summary>Everything is painted anew when the size is another one, or the graphics context.</summary>
    public void Fit(int newWidth, int newHeight, Func<SKSurface> create)
    {
        if (surface is not null && (width, height) == (newWidth, newHeight) && generation == Gpu.Generation) return;
        surface?.Dispose();
        (width, height, generation) = (newWidth, newHeight, Gpu.Generation);
        surface = create();
        damage.Clear();
        damage.Add(new(0, 0, width, height));
    }

    /// <summary>Paints what changed since the last time; the panels come from the farthest to the nearest. False when that is nothing.</summary>
    public bool Update(List<Panel> panels)
    {
        for (var i = 0; i < Restless.Count; i++) Restless[i].ComeToRest(this);
        Restless.Clear();
        if (damage.IsEmpty) return false;
        var canvas = surface!.Canvas;
        foreach (var part in damage.Parts)
        {
            canvas.Save();
            canvas.ClipRect(part.ToSkia());
            canvas.Clear(SKColors.Transparent);
            foreach (var panel in panels) new ElementPainter(canvas, part).Paint(panel.Root, Pixels(panel));
            canvas.Restore();
        }
        covered.Clear();
        foreach (var panel in panels) Cover(panel.Root, Pixels(panel));
        return true;
    }

    /// <summary>Called when what was painted has been shown.</summary>
    public void Rest() => damage.Clear();

    /// <summary>Shows the whole picture above what a canvas holds.</summary>
    public void Show(SKCanvas canvas)
    {
        foreach (var part in covered.Parts) Show(canvas, part, false);
    }

    /// <summary>Shows what was painted last, on black: nothing else lies there.</summary>
    public void ShowPainted(SKCanvas canvas)
    {
        foreach (var part in damage.Parts) Show(canvas, part, true);
    }

    void Show(SKCanvas canvas, Rect part, bool onBlack)
    {
        canvas.Save();
        canvas.ClipRect(part.ToSkia());
        if (onBlack) canvas.Clear(SKColors.Black);
        canvas.DrawSurface(surface!, 0, 0);
        canvas.Restore();
    }

    static Affine Pixels(Panel panel) => Affine.Turn(0, Vector2.One * panel.PixelsPerUnit);

    /// <summary>Finds the regions in which anything is shown, so that no time is spent on laying empty ones over the world.</summary>
    void Cover(Element element, in Affine parent)
    {
        if (element.Now is { Display: Display.None } or { Opacity: <= 0 } || !element.HasPlace) return;
        var here = parent * element.InParent;
        if (element.PaintsItself || element.Now.Overflow == Overflow.Hidden)
        {
            covered.Add(Rect.Intersect(here.Around(element.Reach), new(0, 0, width, height)));
            return;
        }
        foreach (var child in element.InnerChildren) Cover(child, here);
    }
}
