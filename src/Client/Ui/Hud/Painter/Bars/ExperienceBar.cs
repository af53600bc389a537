using System.Globalization;

namespace Qel;

/// <summary>The line along the foot of the screen, and the gains that rise from it.</summary>
sealed class ExperienceBar
{
    const int PopSlots = 4, PopLine = 30;
    const float MergeWithin = 0.25f, PopHold = 1.35f, PopLife = 2.25f, SheenSeconds = 1.1f;

    static readonly Colour sheen = new(0.86f, 1, 0.72f);

    readonly HudBar bar;
    readonly Label percent;
    readonly Pop[] pops;
    Pop? last;
    double lastAt = double.NegativeInfinity;

    public ExperienceBar(Element root)
    {
        bar = new(root.Need("hud_exp_fill"), root.Need("hud_exp_trail"), root.Need("hud_exp_edge"));
        percent = root.Need<Label>("hud_exp_pct");
        pops = [.. Enumerable.Range(0, PopSlots).Select(slot => new Pop(root.Need<Label>($"hud_exp_pop{slot}")))];
        QelHudFx.AttachDashSheen(bar.Fill, () => sheen, () => Clock.UnscaledTime < lastAt + SheenSeconds, SheenSeconds, 20);
    }

    public void Paint(int experience, int needed)
    {
        var share = needed < 1 ? 0 : (double)Math.Max(experience, 0) / needed;
        bar.Show(share);
        percent.Text = needed < 1 ? "" : string.Create(CultureInfo.InvariantCulture, $"{share * 100:0.0000}%");
    }

    public void Advance(float seconds) => bar.Advance(seconds);

    public void PopExp(long amount)
    {
        var now = Clock.UnscaledTime;
        if (last is null || now - lastAt >= MergeWithin || now >= last.FreeAt)
        {
            foreach (var pop in pops.Where(pop => now < pop.FreeAt)) pop.Climb();
            last = pops.MinBy(pop => pop.FreeAt)!;
            last.Begin(now);
        }
        last.Add(amount);
        lastAt = now;
    }

    sealed class Pop(Label label)
    {
        long amount;
        int height;

        public double FreeAt { get; private set; }

        public void Begin(double now)
        {
            var freeAt = FreeAt = now + PopLife;
            amount = 0;
            height = 0;
            label.Style.Bottom = 0;
            Pose(opacity: 0, down: 8);
            label.Schedule.Once(() => Pose(opacity: 1, down: 0), 16);
            label.Schedule.Once(() =>
            {
                if (FreeAt == freeAt) Pose(opacity: 0, down: -18);
            }, PopHold * 1000);
        }

        public void Add(long gain) => label.Text = $"+{QelNum.N(amount += gain)} EXP";

        public void Climb() => label.Style.Bottom = height += PopLine;

        void Pose(float opacity, float down)
        {
            label.Style.Opacity = opacity;
            label.Style.Translate = new LengthPair(0, down);
        }
    }
}
