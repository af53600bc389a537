namespace Qel;

// What plays once and takes itself away.
public static partial class QelUIFx
{
    const float TwinkleMs = 520;

    /// <summary>One picture in the middle of the host that swells in, holds, and swells on as it fades.</summary>
    /// <param name="size">Times the host's shorter side.</param>
    /// <param name="spin">Degrees in a second.</param>
    public static void Flare(Element? host, string art, bool behind, Colour tint, float size, float riseMs, float holdMs, float fallMs,
        float spin = 0)
    {
        const float First = 0.55f, Full = 1.02f, Last = 1.55f;
        if (host is null || Art(art) is not { } texture) return;
        var fx = New(host, texture, tint, behind);
        Size(fx, host, size);
        PlayFor(fx, riseMs + holdMs + fallMs, age =>
        {
            var rising = age < riseMs;
            var shown = rising ? age / riseMs : 1 - Maths.Clamp01((age - riseMs - holdMs) / fallMs);
            fx.Style.Opacity = shown * tint.A;
            if (CalmMotion.IsOn) return;
            fx.Style.Scale = Vector2.One * (rising ? Maths.Lerp(First, Full, Ease(shown)) : Maths.Lerp(Full, Last, 1 - shown * shown));
            if (spin != 0) fx.Style.Rotate = age * spin / 1000;
        });
    }

    /// <summary>Twinkles here and there on the host, each of which begins at some moment within <paramref name="spreadMs"/>.</summary>
    public static void Sparkle(Element? host, int n, Colour tint, float size, float spreadMs)
    {
        if (host is null || CalmMotion.IsOn || Art(Twinkle) is not { } texture) return;
        for (var i = 0; i < n; i++)
        {
            var place = new Vector2(Chance.Value, Chance.Value);
            var delay = MathF.Round(Chance.Value * spreadMs);
            host.Schedule.Once(() => PlayTwinkle(New(host, texture, tint), Short(host) * size, place, tint.A), delay);
        }
    }

    static void PlayTwinkle(Element fx, float side, Vector2 place, float peak)
    {
        Put(fx, side, place);
        PlayFor(fx, TwinkleMs, age =>
        {
            var share = Maths.Clamp01(age / TwinkleMs);
            fx.Style.Opacity = MathF.Sin(MathF.PI * share) * peak;
            fx.Style.Scale = Vector2.One * (0.7f + 0.7f * share);
        });
    }

    /// <summary>Shows an effect at each age, in milliseconds, and removes it when its life is over.</summary>
    static void PlayFor(Element fx, float lifeMs, Action<float> show)
    {
        var born = NowMs;
        fx.Schedule.Every(Step, () =>
        {
            var age = (float)(NowMs - born);
            if (age < lifeMs) show(age);
            else Kill(fx);
        }).Until(() => fx.Parent is null);
    }
}
