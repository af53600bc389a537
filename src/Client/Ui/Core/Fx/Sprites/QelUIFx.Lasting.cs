namespace Qel;

// What goes on for as long as its host does. They are moved by translation, which lays nothing out anew.
public static partial class QelUIFx
{
    public const string MotesName = "qel-fx-motes", ShimmerName = "qel-fx-shimmer";

    /// <summary>All motes drift in the same pattern.</summary>
    const int MotesSeed = 17;

    /// <param name="X">As the sway, in per cent of the host's width.</param>
    /// <param name="Life">Seconds for one rise.</param>
    /// <param name="Peak">Its greatest opacity.</param>
    sealed record Mote(Element Speck, float X, float Phase, float Life, float Sway, float Peak)
    {
        public void Drift(Vector2 room)
        {
            var risen = FxPainting.Turn(Clock.UnscaledTime / Life + Phase);
            var percent = new Vector2(X + Sway * MathF.Sin(MathF.Tau * (risen + Phase)), 104 - 112 * risen);
            Speck.Style.Translate = Vector2.Scale(room, percent) / 100;
            Speck.Style.Opacity = CalmMotion.IsOn ? 0 : MathF.Sin(MathF.PI * risen) * Peak;
        }
    }

    /// <summary>Specks that drift upwards behind the host's content, once for each host. The two times are seconds for one rise.</summary>
    /// <param name="tint">A faint warm white when it is all zero.</param>
    public static void Motes(Element? host, int n, Colour tint, float slowest, float fastest)
    {
        if (host is null || n < 1 || host.Find(MotesName) is not null || (Art(Soft) ?? Art(Twinkle)) is null) return;
        if (tint == Colour.Clear) tint = new(1, 0.88f, 0.62f, 0.2f);
        var layer = new Element { Name = MotesName, IgnoresPointer = true, Style = { Position = Placement.Absolute, Inset = 0 } };
        host.Insert(0, layer);

        var chance = new Random(MotesSeed);
        float Between(float from, float to) => Maths.Lerp(from, to, (float)chance.NextDouble());
        var motes = new Mote[n];
        for (var i = 0; i < n; i++)
        {
            var twinkle = i % 4 == 0 ? Art(Twinkle) : null;
            var speck = New(layer, twinkle ?? Art(Soft), tint);
            speck.Style.Left = speck.Style.Top = 0;
            speck.Style.Width = speck.Style.Height = Between(8, twinkle is null ? 34 : 24);
            motes[i] = new(speck, Between(0, 100), Between(0, 1), Between(fastest, slowest), Between(1.5f, 5), tint.A * Between(0.55f, 1));
        }
        FxPainting.WhileShown(layer, 33, () =>
        {
            foreach (var mote in motes) mote.Drift(layer.Box.Size);
        });
    }

    /// <summary>Switches a band of light on or off that crosses the host within <paramref name="sweepMs"/>, once in each period.</summary>
    public static void Shimmer(Element? host, bool on, float periodMs = 3200, float sweepMs = 900)
    {
        var running = host?.Find(ShimmerName);
        if (!on) Kill(running);
        if (!on || host is null || running is not null) return;

        var band = new Element { Name = ShimmerName, IgnoresPointer = true };
        var style = band.Style;
        style.Position = Placement.Absolute;
        style.Left = 0;
        style.Top = 0;
        style.Bottom = 0;
        style.Width = Length.Percent(22);
        style.BackgroundImage = Art(Sheen) ?? Art(Soft);
        style.Tint = new(1, 0.96f, 0.84f, 0.38f);
        style.Opacity = 0;
        host.Add(band);
        host.Style.Overflow = Overflow.Hidden;

        var began = NowMs;
        FxPainting.WhileShown(band, Step, () =>
        {
            var share = (float)((NowMs - began) % periodMs / sweepMs);
            var sweeps = share <= 1 && !CalmMotion.IsOn;
            style.Opacity = sweeps ? 0.9f * MathF.Sin(MathF.PI * share) : 0;
            if (sweeps) style.Translate = new Vector2(host.Box.Width * (1.4f * share - 0.34f), 0);
        });
    }
}
