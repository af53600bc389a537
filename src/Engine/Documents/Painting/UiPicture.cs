using System.Runtime.InteropServices;
using SkiaSharp;

namespace Diya;

/// <summary>
/// The finished picture of panels, kept from frame to frame. Where something changed, only that region is painted again; the rest is shown as it is.
/// </summary>
sealed class UiPicture
{
    readonly Damage damage = new();
    readonly Damage covered = new();
    readonly List<(Rect Area, float Blur)> backdrops = [];
    readonly List<(Element Element, Picture Picture, int Version)> watched = [];
    RenderTarget? target;
    PaintSurface? surface;
    ElementPainter? painter;
    int generation, width, height;

    /// <summary>Elements that changed and whose new region is not marked yet.</summary>
    public List<Element> Restless { get; } = [];

    /// <summary>Elements that are being scaled, turned or faded.</summary>
    public List<Element> Swinging { get; } = [];

    /// <summary>How many pixels were painted since the start, those that were painted twice counting twice.</summary>
    public long PaintedPixels { get; private set; }

    /// <summary>How many pixels are laid over the world in each frame.</summary>
    public float CoveredPixels => covered.Parts.Sum(part => part.Width * part.Height);

    /// <summary>Marks a region of a panel, in its units.</summary>
    public void Spoil(Rect region, Panel panel)
    {
        if (region.IsEmpty) return;
        var scale = panel.PixelsPerUnit;
        var pixels = new Rect(region.X * scale, region.Y * scale, region.Width * scale, region.Height * scale);
        Spoil(pixels.Grown(1));
    }

    /// <summary>Marks a region in pixels.</summary>
    public void Spoil(Rect pixels) => damage.Add(Rect.Intersect(pixels, new(0, 0, width, height)));

    public void SpoilAll() => damage.Add(new(0, 0, width, height));

    /// <summary>Says what to paint into. Everything is painted anew when that is another picture, or the graphics context is another one.</summary>
    public void PaintInto(RenderTarget picture)
    {
        if (target == picture && generation == Gpu.Generation) return;
        Release();
        target = picture;
        width = picture.Width;
        height = picture.Height;
        generation = Gpu.Generation;
        surface = picture.MakeSurface();
        painter = new();
        damage.Clear();
        SpoilAll();
    }

    /// <summary>Gives back what it paints on. When it is used again, it takes a new one.</summary>
    public void Release()
    {
        surface?.Dispose();
        surface = null;
        target = null;
    }

    /// <summary>Has an element painted anew whenever its live picture changes.</summary>
    public void Watch(Element element, Picture picture)
    {
        var at = 0;
        while (at < watched.Count && watched[at].Element != element) at++;
        if (at == watched.Count) watched.Add(default);
        watched[at] = (element, picture, picture.Version);
    }

    void FollowLivePictures()
    {
        for (var i = watched.Count - 1; i >= 0; i--)
        {
            var (element, picture, version) = watched[i];
            // Also the last change, with which a picture ceases to be live.
            if (picture.Version != version && element.Panel?.Picture == this) element.FollowLivePicture();
            if (element.Panel?.Picture != this || element.LivePicture != picture) watched.RemoveAt(i);
        }
    }

    /// <summary>
    /// Paints what changed since the last time; panels and canvases come from the farthest to the nearest. False when that is nothing.
    /// </summary>
    public bool Update(List<Panel> panels, List<Canvas> canvases)
    {
        FollowLivePictures();
        for (var i = Swinging.Count - 1; i >= 0; i--)
            if (!Swinging[i].GoOnSwinging()) Swinging.RemoveAt(i);
        for (var i = 0; i < Restless.Count; i++) Restless[i].ComeToRest();
        Restless.Clear();
        if (damage.IsEmpty) return false;
        painter!.Paint(surface!.Begin(CollectionsMarshal.AsSpan(damage.Parts)), panels, canvases, damage.Parts);
        foreach (var part in damage.Parts) PaintedPixels += (long)(part.Width * part.Height);
        // Whoever shows the picture next must find it finished.
        surface.Finish();
        target!.MarkDrawn();
        covered.Clear();
        backdrops.Clear();
        foreach (var panel in panels) Cover(panel.Root, panel.ToPixels, new(0, 0, width, height));
        foreach (var canvas in canvases) canvas.Drawing.Cover(covered);
        return true;
    }

    /// <summary>While the window is minimised nothing is painted. Elements that have gone meanwhile would be held until it is seen again.</summary>
    public void LetGoOfGone()
    {
        Swinging.RemoveAll(static element => element.Panel is null && !element.GoOnSwinging());
        watched.RemoveAll(static one => one.Element.Panel is null);
        Restless.RemoveAll(static element =>
        {
            if (element.Panel is not null) return false;
            element.ComeToRest();
            return true;
        });
    }

    /// <summary>Called when what was painted has been shown.</summary>
    public void Rest() => damage.Clear();

    /// <summary>Shows the whole picture above what the screen holds.</summary>
    public void Show()
    {
        if (!Gpu.IsSoftware)
            foreach (var (area, blur) in backdrops) Soften(Screen.Surface!.Canvas, area, blur);
        PicturePass.Lay(target!, Screen.Picture!, covered.Parts, PictureBlend.Over);
    }

    static void Soften(SKCanvas canvas, Rect area, float blur)
    {
        canvas.Save();
        canvas.ClipRect(area.ToSkia());
        using var filter = SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp);
        canvas.SaveLayer(new SKCanvasSaveLayerRec { Backdrop = filter });
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>Shows what was painted last in place of what the screen held there, or above it.</summary>
    public void ShowPainted(bool above) =>
        PicturePass.Lay(target!, Screen.Picture!, damage.Parts, above ? PictureBlend.Over : PictureBlend.Replace);

    /// <summary>Finds the regions in which anything is shown, so that no time is spent on laying empty ones over the world.</summary>
    void Cover(Element element, in Affine parent, Rect clip)
    {
        if (element.Now is { Display: Display.None } or { Opacity: <= 0 } || !element.HasPlace) return;
        var here = parent * element.InParent;
        if (element.Now.BackdropBlur > 0) backdrops.Add((here.Around(element.Box), element.Now.BackdropBlur * element.Now.Opacity * here.XX));
        if (element.PaintsItself)
        {
            covered.Add(Rect.Intersect(here.Around(element.Reach), clip));
            return;
        }
        if (element.Now.Overflow == Overflow.Hidden) clip = Rect.Intersect(here.Around(element.Reach), clip);
        foreach (var child in element.Inner) Cover(child, here, clip);
    }
}
