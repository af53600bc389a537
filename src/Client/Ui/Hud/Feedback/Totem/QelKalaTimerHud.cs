/*
 * Shows how long the totem still runs, as a clock and as a ring that empties. Tick asks TotemWatch
 * four times a second at most and counts down from the last answer in between. It hides the chip
 * when the HUD is not displayed, no totem is known or the time is up. PaintWords and PaintRing
 * touch the elements only where something changed, and DrawRing paints from the frac and arc that
 * PaintRing stored. A tap only sets lineUntil, which the next Tick turns into a visible line.
 */
using Selvane;

namespace Qel;

/// <summary>The chip beside the player's bars that counts down the Guda totem, and says on a tap what the totem does.</summary>
public sealed class QelKalaTimerHud(Element root) : QelHudModule
{
    const float ScanEvery = 0.25f, TapLineSeconds = 4, WarnSeconds = 300, LateSeconds = 60, LeastChange = 0.0005f;
    /// <summary>On the whole HUD while the chip shows.</summary>
    const string MakesRoom = "hud--totem";

    static readonly Colour Edge = Colour.FromBytes(130, 112, 76), Teal = Colour.FromBytes(110, 206, 184);
    static readonly Colour Amber = Colour.FromBytes(255, 190, 92), Coral = Colour.FromBytes(232, 150, 130);

    readonly TotemWatch watch = new();
    Element chip = null!, ring = null!, icon = null!, line = null!;
    Label clock = null!, stack = null!;
    TotemTime? totem;
    /// <summary>
    /// Both in unscaled time, like the now of Tick, whereas the end of the totem is in game time.
    /// </summary>
    double nextScan, lineUntil;
    (long Seconds, int Count) shown;
    float frac;
    Colour arc;

    protected override void Attach(Wiring wiring)
    {
        chip = root.Need("qel_kala_timer");
        ring = root.Need("kala_ring");
        icon = root.Need("kala_icon");
        line = root.Need("kala_line");
        clock = root.Need<Label>("kala_clock");
        stack = root.Need<Label>("kala_stack");
        wiring.PaintStep(ring, DrawRing);
        wiring.Click(chip, OnTap);
        wiring.AtEnd(Hide);
    }

    protected override void Tick(double now)
    {
        var isSeen = QelHudSystem.Instance is { IsDisplayed: true };
        if (isSeen && now >= nextScan) (totem, nextScan) = (watch.Scan(), now + ScanEvery);
        // The end is checked on each tick, so an expired totem goes without waiting for the next
        // scan.
        if (!isSeen || totem is not { } running || running.ExpireAt <= Clock.Time)
        {
            Hide();
            return;
        }
        // Asked for only as the chip appears, so this must stand before Displayed is set.
        if (!chip.Displayed) LateIcon.Show(icon, static () => SelvanePrefabManager.Instance?.GetEffectIconByID(TotemWatch.EffectId));
        chip.Displayed = true;
        line.Displayed = now < lineUntil;
        root.Classes.Add(MakesRoom);
        var left = (float)(running.ExpireAt - Clock.Time);
        PaintWords(left, running.Count, now);
        PaintRing(Maths.Clamp01(left / running.Length), left < LateSeconds ? Coral : left < WarnSeconds ? Amber : Teal);
    }

    void PaintWords(float left, int count, double now)
    {
        // With 200 s left only the warning class is on. With 59 s it gives way to the late one,
        // and the beat is on in the second half of each second.
        clock.Classes.Set("kala__clock--warn", left is >= LateSeconds and < WarnSeconds);
        clock.Classes.Set("kala__clock--late", left < LateSeconds);
        clock.Classes.Set("kala__clock--beat", left < LateSeconds && now % 1 >= 0.5);
        // Rounded up, so 59.2 s reads as 60 and a running totem never shows 0.
        var seconds = (long)MathF.Ceiling(left);
        if ((seconds, count) == shown) return;
        shown = (seconds, count);
        clock.Text = seconds < 3600 ? ClockText.Minutes(seconds) : ClockText.Of(seconds);
        stack.Text = count >= 2 ? $"x{count}" : "";
    }

    void PaintRing(float share, Colour colour)
    {
        // For a ring of 3600 s, a change of 0.0005 is 1.8 s, so the ring is redrawn about every
        // two seconds and not on each tick.
        if (MathF.Abs(share - frac) <= LeastChange && colour == arc) return;
        frac = share;
        arc = colour;
        ring.Repaint();
    }

    void DrawRing(Brush brush)
    {
        var area = ring.ContentArea;
        // The 4 leave room for half of the widest stroke, 8, and for the thin outer line at 3.5
        // with half its width.
        var radius = MathF.Min(area.Width, area.Height) / 2 - 4;
        if (radius <= 0) return;
        brush.Dial(area.Centre, radius, 1, 6, Colour.Black.WithAlpha(0.6f));
        brush.Dial(area.Centre, radius + 3.5f, 1, 1, Edge.WithAlpha(0.9f));
        brush.Dial(area.Centre, radius, frac, 8, arc.WithAlpha(0.35f));
        brush.Dial(area.Centre, radius, frac, 4, arc, LineCap.Round);
    }

    /// <summary>
    /// A second tap closes the line early, since no time is before 0.
    /// </summary>
    void OnTap() => lineUntil = line.Displayed ? 0 : Clock.UnscaledTime + TapLineSeconds;

    /// <summary>
    /// Clears lineUntil as well, so that the line does not come back with the next chip. It runs on
    /// each tick with nothing to show, and may be repeated freely.
    /// </summary>
    void Hide()
    {
        chip.Displayed = false;
        line.Displayed = false;
        lineUntil = 0;
        root.Classes.Remove(MakesRoom);
    }
}
