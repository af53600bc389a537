/*
 * Gives the trading windows a common frame: margins within the safe area, room lighting, and
 * questions put to the player through the overlay. Build and Dock prepare the card, and Closed
 * withdraws whatever question is still pending. Confirm and AskAmount each remember the callback
 * they last handed over, since that delegate is the key by which the overlay cancels it.
 */
using Selvane;

namespace Qel;

/// <summary>The base of merchant, smith, vault, trade and stall: their place on the screen, their light, and how they ask.</summary>
public abstract class CommerceWindow<T>(string layout, float order, string suppressor, string hold)
    : FormWindow<T>(layout, order, suppressor, hold), ICounter where T : CommerceWindow<T>
{
    protected const int VeridaId = Coins.VeridaId, DovozId = Coins.DovozId;

    Action<bool>? asking;
    Action<int>? askingAmount;

    protected override string Tag => $"[Qel {Title}]";
    protected override string OffClass => "vt__b--off";
    protected override bool EndsOnTheWay => true;

    /// <summary>The room that a card leaves to the edges of the screen.</summary>
    protected Sides<float> Margins
    {
        get
        {
            var insets = SafeInsets;
            // The wider inset serves both sides, which keeps the card centred: insets of 130 and 0
            // give 170 on each side, and anything up to 120 gives the minimum of 160.
            var side = MathF.Max(MathF.Max(insets.Left, insets.Right) + 40, 160);
            return new(side, MathF.Max(insets.Top + 40, 96), side, MathF.Max(insets.Bottom, 72));
        }
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        if (Root.Find("vt_toast") is { } plaque) Toast = Toast.Float(plaque);
    }

    protected override void Dock()
    {
        // The padding goes on the card's parent, so the card must already be in place when this
        // runs.
        var screen = Card!.Parent!.Style;
        var margins = Margins;
        screen.PaddingLeft = margins.Left;
        screen.PaddingTop = margins.Top;
        screen.PaddingRight = margins.Right;
        screen.PaddingBottom = margins.Bottom;
    }

    protected override void Closed()
    {
        QelOverlay.Cancel(asking);
        QelOverlay.CancelAmount(askingAmount);
    }

    /// <inheritdoc/>
    public void Confirm(QelOverlay.ConfirmSpec question, Action yes)
    {
        // Only one confirmation per window is pending; a new one withdraws the last.
        QelOverlay.Cancel(asking);
        QelTooltip.HideForOtherStack();
        // The callback is stored in the same step that passes it on, because cancelling needs this
        // very delegate.
        QelOverlay.Confirm(question, asking = agreed =>
        {
            // The window may have closed before the answer came, so that is checked now. A refusal
            // never reaches the caller.
            if (agreed && IsOpen) yes();
        });
    }

    /// <inheritdoc/>
    public void AskAmount(QelOverlay.AmountSpec question, Action<int> answer)
    {
        QelOverlay.CancelAmount(askingAmount);
        QelOverlay.AskAmount(question, askingAmount = count =>
        {
            // Zero or less counts as no answer, so the caller only gets positive amounts.
            if (count > 0 && IsOpen) answer(count);
        });
    }

    /// <summary>Whoever has another window in front of him reads it there.</summary>
    protected void SayRefusal(SelvaneEventData error)
    {
        // Speaks only when the first argument is a text that isn't empty, and escapes it so that
        // markup in it is not applied.
        if (IsInSight && error.eventArgs is [{ Length: > 0 } text, ..]) Say(RichText.Escape(text));
    }

    /// <summary>Lets the panes of the card follow it in, one after another.</summary>
    protected static void Arrive(float stepMs, params Element?[] panes)
    {
        // Both times shift by one step per place: with a step of 60, the third pane gets 160 and
        // 560. A missing pane still uses up its place.
        foreach (var (place, pane) in panes.Index()) pane?.PlayIn("pane-in", 40 + place * stepMs, 440 + place * stepMs);
    }

    /// <summary>For a layout that uses "trading/backdrop" and "trading/lights".</summary>
    protected void LightRoom(Colour band)
    {
        QelHudFx.AttachVignette(Piece("vt_scrim"), static () => new(0, 0, 0, 0.5f));
        QelHudFx.AttachSoftPool(Piece("vt_halo"), static () => new(0, 0, 0, 0.72f), aspect: 1.85f);
        QelHudFx.AttachSoftPool(Piece("vt_glow"), static () => new(0.34f, 0.22f, 0.10f, 0.26f), aspect: 2.4f);
        QelHudFx.AttachLinearWash(Piece("vt_lit"), static () => new(0, 0, 0, 0.42f), static () => new(0.10f, 0.07f, 0.05f, 0.45f));
        // The band is the one colour that differs by window; the other lights are fixed.
        QelHudFx.AttachLinearWash(Piece("vt_barlit"), static () => new(0, 0, 0, 0.22f), () => band);
    }

    protected static Colour GarnetBand => new(0.46f, 0.12f, 0.14f, 0.32f);

    protected void SweepFrame() => QelHudFx.AttachFrameSweep(Card!, static () => Colour.FromBytes(226, 186, 112, 175));
}
