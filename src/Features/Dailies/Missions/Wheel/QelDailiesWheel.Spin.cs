namespace Qel;

// The spin, which runs a little beside its mark and then settles on it.
public sealed partial class QelDailiesWheel
{
    const float SpinSeconds = 3.2f, SettleSeconds = 0.28f, TickMs = 16, TickSoundGapSeconds = 0.045f;
    const int Turns = 4;
    /// <summary>How far the spin may miss its mark, in sectors.</summary>
    const float Jitter = 0.22f;

    ScheduledJob? anim;
    double lastTickAt = -1;

    public bool Spinning { get; private set; }

    /// <summary>Counts the sectors that have passed the pointer.</summary>
    public static int Sector(float angle, float step) => (int)MathF.Floor((angle + step / 2) / step);

    /// <summary><paramref name="done"/> is called at once for a place outside the table, and never for a spin that is cut short.</summary>
    public void SpinTo(int index, Action? done = null)
    {
        if (!Has(index))
        {
            done?.Invoke();
            return;
        }
        SetHighlight(-1);
        Turn(Wrap(Angle));
        Spinning = true;
        var exactEnd = Angle + Wrap(RestingAngle(index) - Angle) + Turns * 360;
        Glide(exactEnd + Chance.Range(-Jitter, Jitter) * Step, SpinSeconds, Progress, () => Glide(exactEnd, SettleSeconds, EaseOut, () =>
        {
            Spinning = false;
            SetHighlight(index);
            Celebrate(index);
            done?.Invoke();
        }));
    }

    /// <summary>Turns the wheel to a prize at once, without sound or celebration.</summary>
    public void SnapTo(int index)
    {
        anim?.Pause();
        Spinning = false;
        if (Has(index)) Turn(RestingAngle(index));
        SetHighlight(index);
    }

    float RestingAngle(int index) => Wrap(360 - Step * index);

    static float Wrap(float degrees) => (degrees % 360 + 360) % 360;

    /// <summary>A soft start over the first 6 % of the way, then a long running out.</summary>
    static float Progress(float time)
    {
        const float StartTime = 0.15f, StartWay = 0.06f;
        if (time >= StartTime) return StartWay + (1 - StartWay) * EaseOut((time - StartTime) / (1 - StartTime));
        var share = time / StartTime;
        return StartWay * share * share * (3 - 2 * share);
    }

    static float EaseOut(float time) => 1 - MathF.Pow(1 - time, 3);

    void Glide(float end, float seconds, Func<float, float> ease, Action arrived)
    {
        var start = Angle;
        var startedAt = Clock.UnscaledTime;
        anim?.Pause();
        anim = Schedule.Every(TickMs, () =>
        {
            var time = Maths.Clamp01((float)(Clock.UnscaledTime - startedAt) / seconds);
            var sector = Sector(Angle, Step);
            Turn(time < 1 ? start + ease(time) * (end - start) : end);
            if (Sector(Angle, Step) != sector) PassPeg();
            if (time < 1) return;
            anim!.Pause();
            arrived();
        });
    }

    void PassPeg()
    {
        if (Clock.UnscaledTime - lastTickAt < TickSoundGapSeconds) return;
        lastTickAt = Clock.UnscaledTime;
        QelUIAudio.Tick();
        Flick();
    }

    void Flick()
    {
        if (!CalmMotion.IsOn) Pulse(pointer, "wheel__pointer--flick", 60);
    }

    void Celebrate(int index)
    {
        if (!Has(index)) return;
        var tier = Tier(prizes[index].tier);
        if (tier == Common) QelUIAudio.Coin();
        else QelUIAudio.AltarSuccess();
        if (CalmMotion.IsOn) return;

        var (tint, flare, twinkles) = tier switch
        {
            Legendary => (new Colour(1, 0.88f, 0.55f, 1), 3.2f, 22),
            Rare => (new Colour(0.72f, 0.85f, 1, 1), 2.4f, 12),
            _ => (new Colour(1, 0.86f, 0.62f, 1), 2.4f, 12),
        };
        Pulse(slots[index], "wheel__slot--won", 260);
        QelUIFx.Flare(slots[index], QelUIFx.Star, behind: true, tint, flare, riseMs: 120, holdMs: 140, fallMs: 700, spin: 30);
        QelUIFx.Sparkle(this, twinkles, tint, size: 0.34f, spreadMs: 520);
    }

    static void Pulse(Element element, string look, float ms)
    {
        element.Classes.Add(look);
        element.Schedule.Once(() => element.Classes.Remove(look), ms);
    }
}
