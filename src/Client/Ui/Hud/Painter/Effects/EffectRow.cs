namespace Qel;

/// <summary>The effects on the player or on the target, each under a veil that comes down as it runs out.</summary>
sealed class EffectRow(Element root, bool isOwn)
{
    const int PlySlots = 12, FxSlots = 11;
    const float CountEveryMs = 100;

    readonly Element row = root.Need(isOwn ? "hud_ply_fx" : "hud_tgt_fx");
    readonly Label more = root.Need<Label>(isOwn ? "ply_fx_more" : "tgt_fx_more");
    readonly List<Element> slots = [];

    /// <summary>In the order in which they are shown: of the player's own, the purchased ones first.</summary>
    public PlyFx[] Effects { get; private set; } = [];

    public void Wire(Wiring wiring) => wiring.Every(row, CountEveryMs, () =>
    {
        if (Effects.Length == 0) return;
        foreach (var effect in Effects)
            if (!StandsStill(effect)) effect.left = MathF.Max(0, effect.left - CountEveryMs / 1000);
        Paint();
    });

    public void Show(IEnumerable<PlyFx> effects)
    {
        Effects = [.. effects.OrderBy(effect => isOwn && effect.IsPaid ? (0, effect.id, 0) : (1, 0, effect.Urgency))];
        Paint();
    }

    bool StandsStill(PlyFx effect) => effect.IsEndless || (isOwn ? effect.IsPaid : effect.IsLong);

    void Paint()
    {
        var shown = Math.Min(Effects.Length, isOwn ? PlySlots : FxSlots);
        row.Displayed = shown > 0;
        more.Text = Effects.Length > shown ? $"+{Effects.Length - shown}" : "";
        while (slots.Count < shown)
        {
            slots.Add(Layout.Need("hud/effect").CreateOne());
            row.Insert(slots.Count - 1, slots[^1]);
        }
        for (var index = 0; index < slots.Count; index++)
        {
            slots[index].Displayed = index < shown;
            if (index < shown) Paint(slots[index], Effects[index]);
        }
    }

    void Paint(Element slot, PlyFx effect)
    {
        var spent = StandsStill(effect) ? 0 : 1 - Maths.Clamp01(effect.left / MathF.Max(effect.length, 1));
        slot.Classes.Set("plyfx--paid", isOwn && effect.IsPaid);
        slot.Need("icon").Style.BackgroundImage = effect.sprite;
        slot.Need("veil").Style.Height = Length.Percent(spent * 100);
        slot.Need<Label>("time").Text = !isOwn && effect.IsLong ? "" : effect.Remaining;
        slot.Need<Label>("stack").Text = effect.stack >= 2 ? $"x{effect.stack}" : "";
    }
}
