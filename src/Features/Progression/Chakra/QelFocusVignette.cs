namespace Qel;

/// <summary>
/// Darkens the screen around a window: little in the middle, most in the corners and at the sides. It lies over the HUD and under every
/// window, takes no input, and is made by the first who wants it shown.
/// </summary>
public sealed class QelFocusVignette : Component
{
    const float SortingOrder = 31500, FadeSeconds = 0.22f, Faintest = 0.003f;
    const float WidestShade = 980;
    const int Segments = 48;

    static readonly Colour ink = new(0.031f, 0.024f, 0.016f);
    static QelFocusVignette? instance;

    Element veil = null!;
    float shown, target, intensity = 1;

    /// <param name="strength">From 0 to 1.</param>
    public static void Show(bool on, float strength)
    {
        if (on && instance.Live() is null) instance = Create();
        if (instance.Live() is not { } vignette) return;
        vignette.target = on ? 1 : 0;
        vignette.intensity = Maths.Clamp01(strength);
        vignette.veil.Repaint();
    }

    static QelFocusVignette Create() => Scenes.Kept.Add("Qel UI Vignette", static made => made.Add<QelFocusVignette>()).Get<QelFocusVignette>()!;

    protected override void OnCreated()
    {
        veil = WindowPanel.Show(Object, "chakra/vignette", "Vignette", SortingOrder).Root!.Need("focus-veil");
        veil.Displayed = false;
        veil.AddPaintStep(Draw);
    }

    protected override void OnFrame()
    {
        if (shown == target) return;
        shown = Maths.MoveTowards(shown, target, Clock.UnscaledStep / FadeSeconds);
        veil.Displayed = shown > Faintest;
        veil.Repaint();
    }

    void Draw(Brush brush)
    {
        var (width, height) = (veil.Box.Width, veil.Box.Height);
        if (width < 8 || height < 8) return;
        var mesh = brush.Mesh();
        var centre = new Vector2(0.5f * width, 0.52f * height);
        mesh.Oval(centre, Vector2.One * 1.02f * centre.Length, Segments,
            (0, Ink(0.06f)), (0.3f, Ink(0.1f)), (0.52f, Ink(0.22f)), (0.72f, Ink(0.4f)), (0.88f, Ink(0.52f)), (1, Ink(0.6f)));

        var shade = MathF.Min(0.34f * width, WidestShade);
        mesh.Across(0, height, (0, Ink(0.34f)), (shade, Ink(0)));
        mesh.Across(0, height, (width - shade, Ink(0)), (width, Ink(0.34f)));
    }

    Colour Ink(float alpha) => ink.WithAlpha(alpha * shown * intensity);
}
