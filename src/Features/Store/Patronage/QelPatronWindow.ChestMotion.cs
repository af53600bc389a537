/*
 * Moves the chest through a single job, wobbling, which both the idle Wiggle and PopChest start by
 * way of Wobble. PopChest raises chestBusy, wobbles harder and ends in Burst, which shows the
 * effects, deals the cells and lowers the flag; until then wiggles and further pops are ignored.
 * ChestTicks(true) starts the timers, and ending them also puts the chest back at rest.
 */
namespace Qel;

// The chest that wobbles and bursts, and the cells that are dealt out of it. All of it is play: nothing is asked for or given.
public sealed partial class QelPatronWindow
{
    const float FirstWiggleMs = 3000, WiggleEveryMs = 6000, WobbleStepMs = 16, FirstDealtMs = 80, DealtEveryMs = 55;

    static readonly Colour VipBurst = new(0.95f, 0.84f, 0.55f, 0.85f), VvipBurst = new(1, 0.8f, 0.45f, 0.9f);

    /// <summary>Ends when the page is left.</summary>
    readonly Wiring chestMotion = new();
    ScheduledJob? wobbling;
    bool chestBusy;

    Element ChestIco => Need("pt_chestico");

    void ChestTicks(bool on)
    {
        chestMotion.Dispose();
        if (!on) return;
        chestMotion.Every(Root, WiggleEveryMs, Wiggle, FirstWiggleMs);
        chestMotion.Every(Root, FlipEveryMs, FlipWings, FlipEveryMs);
        var chest = ChestIco;
        // Pausing a wobble midway means its Burst never comes. Without lowering chestBusy here,
        // the chest would ignore every later pop.
        chestMotion.AtEnd(() =>
        {
            wobbling?.Pause();
            chest.Style.Rotate = null;
            chest.Style.Scale = null;
            chestBusy = false;
        });
    }

    void Wiggle()
    {
        if (!chestBusy && !CalmMotion.IsOn) Wobble(degrees: 4, swell: 1.04f, ms: 360);
    }

    void PopChest()
    {
        if (chestBusy) return;
        QelUIAudio.Tick();
        // Calm motion skips wobble and burst, and the chest is painted at once.
        if (CalmMotion.IsOn)
        {
            QelUIAudio.Coin();
            PaintChest();
            return;
        }
        chestBusy = true;
        Wobble(degrees: 9, swell: 1.1f, ms: 460, Burst);
    }

    /// <summary>Three swings that die away, while it swells and shrinks once.</summary>
    void Wobble(float degrees, float swell, float ms, Action? done = null)
    {
        var chest = ChestIco;
        var began = Clock.UnscaledTime;
        // A pop may come during an idle wiggle; two jobs would both write the same rotation and
        // scale.
        wobbling?.Pause();
        wobbling = chest.Schedule.Every(WobbleStepMs, () =>
        {
            // Measured by the clock and not by counting steps, so late steps do not stretch the
            // wobble.
            var share = Maths.Clamp01((float)(Clock.UnscaledTime - began) * 1000 / ms);
            // Three full sine waves under a falling weight: with 9 degrees, a quarter of the way
            // in gives 0.75 × 9 × -1 = -6.75 degrees. The scale below peaks halfway, at the full
            // swell.
            chest.Style.Rotate = (1 - share) * degrees * MathF.Sin(6 * MathF.PI * share);
            chest.Style.Scale = Vector2.One * (1 + (swell - 1) * MathF.Sin(MathF.PI * share));
            if (share < 1) return;
            wobbling!.Pause();
            chest.Style.Rotate = null;
            chest.Style.Scale = null;
            // Called last, because Burst sets a scale of its own that the resets above would wipe
            // out.
            done?.Invoke();
        });
    }

    void Burst()
    {
        var art = Need("pt_chestart");
        var chest = ChestIco;
        var tint = chestTier == Vvip ? VvipBurst : VipBurst;
        QelUIFx.Flare(art, QelUIFx.Rays, behind: true, tint, size: 1.25f, riseMs: 110, holdMs: 80, fallMs: 620, spin: 40);
        QelUIFx.Sparkle(art, 9, tint, size: 0.16f, spreadMs: 380);
        QelUIAudio.AltarSuccess();
        chest.Style.Scale = Vector2.One * 1.16f;
        // Goes through chestMotion, so it ends with the page's other timers.
        chestMotion.Once(chest, () => chest.Style.Scale = null, 140);
        DealChest();
        chestBusy = false;
    }

    void Deal(IReadOnlyList<Element> cells)
    {
        if (CalmMotion.IsOn) return;
        foreach (var (place, cell) in cells.Index())
        {
            cell.Classes.Add("pt__undealt");
            cell.Schedule.Once(() =>
            {
                cell.Classes.Add("pt__dealt");
                cell.Classes.Remove("pt__undealt");
                // The cells' jobs are not part of chestMotion and run on after the page is left,
                // so the sound checks for itself that the chests are still in view.
                if (place % 2 == 0 && IsOpen && page == Chests) QelUIAudio.Tick();
            }, FirstDealtMs + DealtEveryMs * place);
        }
    }
}
