/*
 * Paints the target from the painter's state: PushLive calls Paint, which has TargetSegments cut
 * the health into bars and hands the result to PaintBar and PaintPips. Lost picks the colours,
 * Left the number of pips and Fill the length of the bar. Advance moves the bar on between paints,
 * and Forget keeps another target's health from showing as a loss. The menu is wired and painted
 * from here too.
 */
namespace Qel;

/// <summary>The target at the top of the screen: seal, name, and a bar that changes its colour with each one lost of a stack.</summary>
sealed class TargetFrame(Element root, QelHudW7Driver state)
{
    /// <summary>The bar that comes next only shimmers through: what is lost must read as dark.</summary>
    const float NextBarShade = 0.18f;

    static readonly Colour[] SegColors = Colours("#962E26", "#B06028", "#C49E3E", "#6E284E", "#343E76");
    static readonly Colour[] GlowColors = Colours("#FF785A", "#FFAA5A", "#FFD682", "#DC82DC", "#82AAFF");

    readonly Element frame = root.Need("hud_target"), pips = root.Need("hud_tgt_pips2");
    readonly Element? bed = root.Find("hud_tgt_clip")?.FindByClass("hbar__bed");
    readonly LevelSeal seal = new(root.Need("hud_tgt_num2"), root.Need("hud_tgt_word"));
    readonly HudBar bar = new(root.Need("hud_tgt_fill"), root.Need("hud_tgt_trail_i"), root.Need("hud_tgt_edge"));
    readonly Label name = root.Need<Label>("hud_tgt_name"), tag = root.Need<Label>("hud_tgt_tag");
    readonly Label amount = root.Need<Label>("hud_tgt_num"), count = root.Need<Label>("hud_tgt_count");
    readonly TargetMenu menu = new(root, state);

    public void Wire(Wiring wiring) => menu.Wire(wiring);

    public void Advance(float seconds) => bar.Advance(seconds);

    public void Forget() => bar.Forget();

    public void Paint()
    {
        frame.Displayed = state.target is not null;
        // Comes before the return below, so that the menu closes when the target goes.
        menu.Paint();
        if (state.target is not { } target)
        {
            Forget();
            return;
        }
        seal.Show(target.Level);
        QelPatronTag.Bind(name, target.Patron, target.Name, " ");
        tag.Displayed = target.Guild.Length > 0;
        tag.Plain = tag.Displayed ? $"<{target.Guild}>" : "";
        amount.Text = HudBar.Amount(target.Hp, target.HpMax);

        // With 500,000 a bar, 600,000 of 1,200,000 health gives 3 bars, 2 left and the top one
        // half full. At no health Left stays 1 and Fill is 0.
        var stack = TargetSegments.Of(target, state.hpPerBar, state.maxBars);
        count.Text = stack.Bars < 2 ? "" : $"x{stack.Left}";
        PaintBar(stack);
        PaintPips(stack);
    }

    void PaintBar(TargetSegments stack)
    {
        var colour = At(SegColors, stack.Lost);
        bar.Fill.Style.BackgroundColour = colour;
        bar.Trail.Style.BackgroundColour = (colour * 0.62f).WithAlpha(1);
        bar.Edge.Style.Tint = At(GlowColors, stack.Lost).WithAlpha(0.9f);
        // With one bar lost of three, the bar takes colour 1 and the bed a dark shade of colour 2.
        // On the last bar, or at the end of the table, there is no next colour to show.
        var showsNext = stack.Left > 1 && stack.Lost + 1 < SegColors.Length;
        bed?.Style.BackgroundColour = showsNext ? (SegColors[stack.Lost + 1] * NextBarShade).WithAlpha(0.62f) : null;
        bar.Show(stack.Fill);
    }

    void PaintPips(TargetSegments stack)
    {
        pips.Displayed = stack.Bars > 1;
        // Pips are made when a stack is first shown, up to maxBars, and then kept; those beyond
        // Left are hidden.
        if (!pips.Displayed) return;
        while (pips.Children.Count < state.maxBars) AddPip();
        for (var index = 0; index < pips.Children.Count; index++)
        {
            pips.Children[index].Displayed = index < stack.Left;
            pips.Children[index].Style.BackgroundColour = At(GlowColors, stack.Lost + index);
        }
    }

    void AddPip()
    {
        var pip = new Element { IgnoresPointer = true, Classes = { "tgt__pip" } };
        // Added first, so the count below includes it: in a row that starts empty the periods run
        // 2.59, 2.78, 2.97.
        pips.Add(pip);
        // Each at a pace of its own, so that they never glint in step.
        var period = 2.4f + 0.19f * pips.Children.Count;
        QelHudFx.AttachDashSheen(pip, () => pip.Style.BackgroundColour ?? Colour.White, () => pip.IsShown, period, 10);
    }

    /// <summary>
    /// Past the end the last colour is repeated, as maxBars may exceed the table.
    /// </summary>
    static Colour At(Colour[] colours, int index) => colours[Math.Min(index, colours.Length - 1)];

    static Colour[] Colours(params string[] texts) => Array.ConvertAll(texts, Colour.Parse);
}
