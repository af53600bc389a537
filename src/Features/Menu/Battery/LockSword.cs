namespace Qel;

/// <summary>The sword of the lock screen. Drawn all the way it wakes the client; let go earlier, it glides back.</summary>
sealed class LockSword
{
    /// <summary>How far it is to be drawn, in layout units.</summary>
    const float SwordLift = 265;
    const float Drawn = 0.995f;

    readonly Element root, sword, seal, haze, bloom;
    readonly QelAfkLock afk;
    readonly Action wake;
    float pull, breath;
    /// <summary>Where the pointer would be with the sword at rest; null while nobody holds it.</summary>
    float? restY;

    public LockSword(Element root, Wiring wiring, QelAfkLock afk, Action wake)
    {
        this.root = root;
        this.afk = afk;
        this.wake = wake;
        sword = root.Need("lock_sword");
        seal = root.Need("lock_seal");
        haze = QelHudFx.AttachSoftPool(root.Need("lock_haze"), () => new(0.72f, 0.33f, 0.09f, 0.12f + 0.24f * breath), aspect: 1.5f, rings: 20);
        bloom = QelHudFx.AttachSoftPool(root.Need("lock_seambloom"), BloomColour, aspect: 1.9f, rings: 18);
        QelHudFx.AttachEmbers(root.Need("lock_embers"), () => pull, static () => new(1, 0.68f, 0.3f, 0.95f));

        var grip = root.Need("lock_grip");
        wiring.On<PointerDown>(grip, down =>
        {
            grip.Capture(down.Pointer);
            Seize(down.Position.Y);
        });
        wiring.On<PointerMove>(grip, move =>
        {
            if (restY is { } rest) Pull(Maths.Clamp01((rest - move.Position.Y) / SwordLift));
        });
        wiring.On<PointerUp>(grip, up =>
        {
            EndDrag();
            grip.ReleaseCapture(up.Pointer);
        });
        wiring.On<CaptureLost>(grip, _ => EndDrag());
    }

    public void Sheathe()
    {
        Hold(null);
        Pull(0);
    }

    /// <summary>The light around it swells and ebbs every four seconds.</summary>
    public void Breathe()
    {
        if (CalmMotion.IsOn) return;
        breath = 0.5f + 0.5f * (float)Math.Sin(Clock.UnscaledTime * Math.PI / 2);
        haze.Repaint();
        bloom.Repaint();
    }

    void Seize(float y)
    {
        Hold(y + pull * SwordLift);
        afk.HoldRendering(true);
    }

    void EndDrag()
    {
        if (restY is null) return;
        Hold(null);
        if (pull >= Drawn)
        {
            wake();
            return;
        }
        afk.HoldRendering(false);
        Pull(0);
    }

    void Hold(float? rest)
    {
        restY = rest;
        root.Classes.Set("lock--drawing", rest is not null);
        sword.Classes.Set("lock__sword--ease", rest is null);
    }

    void Pull(float share)
    {
        pull = share;
        sword.Style.Translate = new(0, -SwordLift * pull);
        seal.Style.Tint = Colour.White.WithAlpha(0.9f + 0.1f * pull);
        root.Classes.Set("lock--drawn", pull >= Drawn);
        bloom.Repaint();
    }

    Colour BloomColour() => new(1, 0.72f + 0.22f * pull, 0.38f + 0.44f * pull, 0.5f * pull + (1 - pull) * 0.08f * breath + 0.1f);
}
