namespace Qel;

/// <summary>The chest that wobbles, and bursts when it is tapped. All of it is play: nothing is asked for or given.</summary>
sealed class TreasureChest
{
    const float FirstWiggleMs = 3000, WiggleEveryMs = 6000, WobbleStepMs = 16;

    static readonly Colour VipBurst = new(0.95f, 0.84f, 0.55f, 0.85f), VvipBurst = new(1, 0.8f, 0.45f, 0.9f);

    readonly Element art, chest;
    readonly Action opened;
    ScheduledJob? wobbling;
    bool chestBusy;

    public TreasureChest(Wiring wiring, Element art, Action opened)
    {
        this.art = art;
        this.opened = opened;
        chest = art.Need("pt_chestico");
        wiring.Click(art, PopChest);
    }

    /// <summary>A VVIP's chest bursts in a light of its own.</summary>
    public bool IsVvip { get; set; }

    /// <summary>Lets the chest stir now and then, until the wiring ends.</summary>
    public void ComeAlive(Wiring shown)
    {
        shown.Every(chest, WiggleEveryMs, Wiggle, FirstWiggleMs);
        shown.AtEnd(() =>
        {
            wobbling?.Pause();
            Straighten();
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
        if (CalmMotion.IsOn)
        {
            QelUIAudio.Coin();
            opened();
            return;
        }
        chestBusy = true;
        Wobble(degrees: 9, swell: 1.1f, ms: 460, Burst);
    }

    /// <summary>Three swings that die away, while it swells and shrinks once.</summary>
    void Wobble(float degrees, float swell, float ms, Action? done = null)
    {
        var began = Clock.UnscaledTime;
        wobbling?.Pause();
        wobbling = chest.Schedule.Every(WobbleStepMs, () =>
        {
            var share = Maths.Clamp01((float)(Clock.UnscaledTime - began) * 1000 / ms);
            chest.Style.Rotate = (1 - share) * degrees * MathF.Sin(6 * MathF.PI * share);
            chest.Style.Scale = Vector2.One * (1 + (swell - 1) * MathF.Sin(MathF.PI * share));
            if (share < 1) return;
            wobbling!.Pause();
            Straighten();
            done?.Invoke();
        });
    }

    void Burst()
    {
        var tint = IsVvip ? VvipBurst : VipBurst;
        QelUIFx.Flare(art, QelUIFx.Rays, behind: true, tint, size: 1.25f, riseMs: 110, holdMs: 80, fallMs: 620, spin: 40);
        QelUIFx.Sparkle(art, 9, tint, size: 0.16f, spreadMs: 380);
        QelUIAudio.AltarSuccess();
        chest.Style.Scale = Vector2.One * 1.16f;
        wobbling = chest.Schedule.Once(Straighten, 140);
        opened();
        chestBusy = false;
    }

    void Straighten()
    {
        chest.Style.Rotate = null;
        chest.Style.Scale = null;
    }
}
