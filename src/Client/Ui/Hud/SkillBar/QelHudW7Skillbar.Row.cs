/*
 * Gives each slot of the row a second icon, so that the pictures of both sets are present and SetB
 * only decides which is visible. WireRow builds the pairs and hands flicks to ToggleSet, taps and
 * area holds to the hooks. SetRowIcon fills either icon of a pair, whichever set is showing.
 */
namespace Qel;

// The row of four slots, which shows one of two sets of skills.
public sealed partial class QelHudW7Skillbar
{
    public const int RowLength = 4;

    /// <summary>Seconds between two slots' turns when the set changes.</summary>
    const float PerSlot = 0.055f;

    readonly List<RowSlot> row = [];
    Element? dashA, dashB;

    /// <summary>Both icons stay in the slot, so that they can cross over.</summary>
    sealed record RowSlot(Element Slot, Element IconA, Element IconB)
    {
        public Element Icon(bool setB) => setB ? IconB : IconA;
    }

    public bool SetB { get; private set; }

    public void ToggleSet()
    {
        SetB = !SetB;
        PaintSetDashes();
        foreach (var (i, slot) in row.Index())
        {
            PaintRowEmpty(slot);
            // The turns come after 0, 55, 110 and 165 ms. TintIcons reads SetB when it runs, so a
            // second toggle in between still ends on the right set.
            slot.Slot.Schedule.Once(() => TintIcons(slot), i * PerSlot * 1000);
        }
    }

    public void SetRowIcon(int i, bool setB, Picture? icon)
    {
        // The row may be shorter than RowLength, since slots missing from the tree are skipped.
        if (i < 0 || i >= row.Count) return;
        // The icon may belong to the hidden set, so it must not mark the slot itself;
        // PaintRowEmpty then judges by the visible one.
        ApplyLiveIcon(row[i].Icon(setB), icon, gateEmpty: false);
        PaintRowEmpty(row[i]);
    }

    void WireRow(Element tree, Wiring wiring)
    {
        dashA = WireDash(tree, "wdot_0", wiring);
        dashB = WireDash(tree, "wdot_1", wiring);
        PaintSetDashes();
        BuildIconPairs(tree, wiring);
        if (tree.Find("bar_row") is not { } area) return;

        // The hooks are looked up at each gesture and may be set after wiring. Without liveTap a
        // tap starts a pretended cooldown.
        new Gesture(area, Press)
        {
            Flicked = ToggleSet,
            Tapped = slot => (liveTap ?? Fire)(slot),
            AreaBegins = slot => liveAoeBegin?.Invoke(slot) ?? false,
            AreaEnds = (slot, cast) => liveAoeEnd?.Invoke(slot, cast),
        }.Wire(wiring);
    }

    void BuildIconPairs(Element tree, Wiring wiring)
    {
        // A second binding would otherwise add its pairs to the old ones.
        row.Clear();
        for (var i = 0; i < RowLength; i++)
        {
            if (tree.Find($"slot_{i}")?.FindByClass("slot__icon") is not { Parent: { } slot } icon) continue;
            var twin = new Element { Classes = { "slot__icon" }, IgnoresPointer = true };
            slot.Insert(icon.IndexInParent + 1, twin);
            Own(wiring, twin);
            row.Add(new(slot, icon, twin));
            TintIcons(row[^1]);
        }
    }

    void PaintSetDashes()
    {
        Dash(dashA, !SetB);
        Dash(dashB, SetB);
    }

    void PaintRowEmpty(RowSlot slot) => MarkEmpty(slot.Slot, slot.Icon(SetB).Style.BackgroundImage);

    void TintIcons(RowSlot slot)
    {
        slot.Icon(SetB).Style.Tint = Colour.White.WithAlpha(IconDim);
        slot.Icon(!SetB).Style.Tint = Colour.White.WithAlpha(0);
    }
}
