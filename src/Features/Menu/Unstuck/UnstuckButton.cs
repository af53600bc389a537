/*
 * Translates the state of an UnstuckCast into the look of one button, and a press into a new cast.
 * It keeps no copy of that state: from Opened on, Paint reads it ten times a second, and the sweep
 * asks for the remaining share itself.
 */
namespace Qel;

/// <summary>The menu's button for the <see cref="UnstuckCast"/>, with the seconds until it can be pressed again.</summary>
sealed class UnstuckButton
{
    const float PaintMs = 100;

    readonly UnstuckCast cast;
    readonly Element button, sweep;

    public UnstuckButton(Element root, Wiring wiring, UnstuckCast cast)
    {
        this.cast = cast;
        button = root.Need<Button>("util_unstuck");
        sweep = QelHudFx.AttachCooldownSweep(root.Need("util_unstuck_cd"), () => cast.ShareLeft,
            accent: static () => QelHudFx.EmberDrift(0.5f, 1));
        wiring.Tap(button, () =>
        {
            // The painted look may be a tenth of a second old, and CanBegin also requires a
            // player, which Paint does not check.
            if (!cast.CanBegin) return;
            QelMainMenu.Close();
            cast.Begin();
        });
    }

    public void Opened(Wiring wiring)
    {
        Paint();
        wiring.Every(button, PaintMs, Paint);
    }

    void Paint()
    {
        var isBlocked = cast.IsBlocked;
        var count = button.Need<Label>("util_unstuck_n");
        // Read before it is overwritten below: when the count has just ended, the sweep needs one
        // more repaint to clear.
        var wasCounting = count.Displayed;
        button.Classes.Set("util__b--casting", cast.State == Unstuck.Casting && !isBlocked);
        button.Classes.Set("util__b--cooling", cast.State == Unstuck.Cooling && !isBlocked);
        button.Classes.Set("util__b--blocked", isBlocked);
        button.Enabled = cast.State == Unstuck.Ready && !isBlocked;
        button.Need("util_unstuck_no").Displayed = isBlocked;
        count.Displayed = cast.State != Unstuck.Ready && !isBlocked;
        count.Text = count.Displayed ? $"{MathF.Ceiling(cast.SecondsLeft)}" : "";
        if (count.Displayed || wasCounting) sweep.Repaint();
    }
}
