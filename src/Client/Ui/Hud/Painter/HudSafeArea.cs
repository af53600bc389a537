/*
 * Moves the HUD frame and the bar inwards by whatever part of the safe insets the layout's own
 * margins do not cover. Keep applies the insets at once and again at each geometry change of the
 * root. The painter's switches are read inside Apply, so a change to them shows at the next such
 * change or the next call of Keep.
 */
namespace Qel;

/// <summary>Keeps the HUD clear of notches and round corners, where the margins of its layout are not enough.</summary>
static class HudSafeArea
{
    const float SideMargin = 150, TopMargin = 40, FootMargin = 80, BarBottom = -90;

    public static void Keep(Element root, QelHudW7Driver state, Wiring wiring)
    {
        if (root.Find("qel_hud") is not { } frame) return;
        var bar = root.Find("qel_bar");
        wiring.On<GeometryChange>(root, _ => Apply());
        Apply();

        void Apply()
        {
            // A left inset of 200 moves the frame by 50, while one of 132 lies within the margin
            // of 150 and moves nothing.
            var (left, right, top, bottom) = Insets(root, state);
            (left, right) = (MathF.Max(left - SideMargin, 0), MathF.Max(right - SideMargin, 0));
            (top, bottom) = (MathF.Max(top - TopMargin, 0), MathF.Max(bottom - FootMargin, 0));
            frame.Style.Left = left;
            frame.Style.Right = right;
            frame.Style.Top = top;
            frame.Style.Bottom = bottom;
            if (bar is not null)
            {
                bar.Style.Left = left;
                bar.Style.Right = right;
                // A foot inset of 100 leaves 20 over its margin and puts the bar at -70.
                bar.Style.Bottom = bottom + BarBottom;
            }
            if (!state.logSafeArea) return;
            var pixels = Screen.Width / root.Box.Width;
            var given = Insets(root, state);
            Log.Info($"[HUD] safe area  screen {Screen.Width}x{Screen.Height}  root {root.Box.Width:0}x{root.Box.Height:0}"
                + $"  insets px L{given.Left * pixels:0} T{given.Top * pixels:0} R{given.Right * pixels:0} B{given.Bottom * pixels:0}"
                + $"  ->  logical L{left:0} T{top:0} R{right:0} B{bottom:0}");
        }
    }

    /// <summary>In layout units.</summary>
    static (float Left, float Right, float Top, float Bottom) Insets(Element root, QelHudW7Driver state)
    {
        // Without a panel there is no scale to turn the pixels into layout units, so SafePad is
        // used even while simulating.
        if (!state.simulateSafeArea || root.Panel is not { PixelsPerUnit: var pixels }) return QelHudFx.SafePad(root);
        var (left, top, right, bottom) = state.fakeInsets;
        return (left / pixels, right / pixels, top / pixels, bottom / pixels);
    }
}
