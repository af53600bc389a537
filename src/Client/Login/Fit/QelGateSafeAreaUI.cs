namespace Qel;

/// <summary>
/// Keeps the character screens clear of notches and round corners. A ground marked "qel-safe-bleed" still reaches the screen's edge,
/// on the sides that its further classes name; with "qel-safe-pad" what it holds stays inside.
/// </summary>
public sealed class QelGateSafeAreaUI : Component
{
    /// <summary>How far a ground goes past the edge, in layout units.</summary>
    const float Overshoot = 24;

    public string[] screenNames = ["qel_cs_screen", "qel_cc_screen"];
    /// <summary>Left, top, right and bottom, in layout units.</summary>
    public Vector4 extra;
    /// <summary>Left, top, right and bottom, in pixels, to try another device; all zero for this one.</summary>
    public Vector4 simulateInsets;

    /// <summary>The padding of each ground before anything was added to it.</summary>
    readonly Dictionary<Element, Vector4> basePad = [];
    (Vector4 Insets, int Width, int Height) last;
    /// <summary>Something was not laid out yet at the last pass.</summary>
    bool pending = true;
    Routine? passes;

    protected override void OnEnabled() => passes = Every(0.5f, Pass, first: 0.1f);
    protected override void OnDisabled() => passes?.Stop();

    Vector4 ScreenInsets => simulateInsets == default && Screen.SafeArea is var safe
        ? new(safe.X, Screen.Height - safe.Y - safe.Height, Screen.Width - safe.X - safe.Width, safe.Y)
        : simulateInsets;

    void Pass()
    {
        var now = (ScreenInsets, Screen.Width, Screen.Height);
        if (now == last && !pending || Screen.Width < 1 || Screen.Height < 1) return;
        last = now;
        pending = false;
        foreach (var document in Scenes.FindComponents<Document>())
        {
            if (document.Root is not { Panel: { } panel } root) continue;
            var insets = InUnits(panel.Target is null ? last.Insets : simulateInsets, panel);
            foreach (var screen in screenNames.Select(root.Find).OfType<Element>()) Inset(screen, insets);
        }
    }

    Vector4 InUnits(Vector4 pixels, Panel panel)
    {
        float Units(float side) => MathF.Max(0, side / panel.PixelsPerUnit);
        return new Vector4(Units(pixels.X), Units(pixels.Y), Units(pixels.Z), Units(pixels.W)) + extra;
    }

    void Inset(Element screen, Vector4 insets)
    {
        var style = screen.Style;
        style.Left = insets.X;
        style.Top = insets.Y;
        style.Right = insets.Z;
        style.Bottom = insets.W;
        style.Width = style.Height = Length.Auto;
        foreach (var ground in screen.Descendants.Prepend(screen).Where(element => element.Classes.Has("qel-safe-bleed"))) Bleed(ground, insets);
    }

    void Bleed(Element ground, Vector4 insets)
    {
        var pads = ground.Classes.Has("qel-safe-pad");
        if (pads && !TryMeasure(ground))
        {
            pending = true;
            return;
        }
        bool Bleeds(string side) => ground.Classes.Has("qel-safe-bleed-all") || ground.Classes.Has("qel-safe-bleed-" + side);
        var style = ground.Style;
        var padding = basePad.GetValueOrDefault(ground) + insets;
        Length? Pad(float side, Length? own) => pads ? side : own;
        if (Bleeds("l") || Bleeds("x")) (style.Left, style.PaddingLeft) = (-Overshoot - insets.X, Pad(padding.X, style.PaddingLeft));
        if (Bleeds("t")) (style.Top, style.PaddingTop) = (-Overshoot - insets.Y, Pad(padding.Y, style.PaddingTop));
        if (Bleeds("r") || Bleeds("x")) (style.Right, style.PaddingRight) = (-Overshoot - insets.Z, Pad(padding.Z, style.PaddingRight));
        if (Bleeds("b")) (style.Bottom, style.PaddingBottom) = (-Overshoot - insets.W, Pad(padding.W, style.PaddingBottom));
    }

    bool TryMeasure(Element ground)
    {
        if (basePad.ContainsKey(ground)) return true;
        if (ground.Resolved is not { Width: > 0, Display: Display.Flex } shown) return false;
        basePad[ground] = new(shown.PaddingLeft, shown.PaddingTop, shown.PaddingRight, shown.PaddingBottom);
        return true;
    }
}
