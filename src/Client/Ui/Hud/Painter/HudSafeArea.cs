namespace Qel;

/// <summary>Keeps the HUD clear of notches and round corners, where the margins of its layout are not enough.</summary>
static class HudSafeArea
{
    const float SideMargin = 150, TopMargin = 40, FootMargin = 80, BarBottom = -90;

    public static void Keep(Element root, Wiring wiring)
    {
        if (root.Find("qel_hud") is not { } frame) return;
        var bar = root.Find("qel_bar");
        wiring.On<GeometryChange>(root, _ => Apply());
        Apply();

        void Apply()
        {
            var (left, right, top, bottom) = QelHudFx.SafePad(root);
            (left, right) = (MathF.Max(left - SideMargin, 0), MathF.Max(right - SideMargin, 0));
            (top, bottom) = (MathF.Max(top - TopMargin, 0), MathF.Max(bottom - FootMargin, 0));
            (frame.Style.Left, frame.Style.Right, frame.Style.Top, frame.Style.Bottom) = (left, right, top, bottom);
            if (bar is not null) (bar.Style.Left, bar.Style.Right, bar.Style.Bottom) = (left, right, bottom + BarBottom);
        }
    }
}
