using static Qel.QelDesktopMode;
using static Qel.QelHudW7SkillsModule;

namespace Qel;

/// <summary>
/// The skill bar laid out for a keyboard: two rows of ten square slots, with the potions beside them and experience below.
/// </summary>
static class DeskBar
{
    const float DeskSlot = 96, DeskGap = 10, DeskBottom = 40, DeskExpGap = 10, DeskExpHeight = 8, DeskPotGap = 34;
    const int SlotsInARow = 10;
    /// <summary>A bar that is narrower has not been laid out yet.</summary>
    const float NarrowestBar = 400;
    const float SmallestHostedSlot = 48, HostMargin = 12;
    const float DressEveryMs = 1000, TickEveryMs = 250;

    /// <summary>By kind: the slots that can be used automatically.</summary>
    static readonly string[] AutoSlots = ["slot_hp", "slot_tp", "slot_orb", "slot_dru"];
    static readonly string[] PageWords = ["AUTO", "PET", "QUICK"];
    static readonly string[] PipNames = ["desk_auto_pip0", "desk_auto_pip1", "desk_auto_pip2"];

    /// <summary>Keeps the bar of a document in the keyboard's form, and gives its slots their right click.</summary>
    public static void KeepBar(Element root, Wiring wiring)
    {
        if (root.Find("qel_bar") is not { } bar) return;
        root.Classes.Add(RootClass);
        LabelKeys(bar);
        wiring.On<GeometryChange>(bar, _ => DressBar(root));
        wiring.On<PointerDown>(bar, RightClick, Way.Down);
        wiring.AtEnd(DeskPicker.Close);

        // The player may change the opacity at any time.
        var opacity = BarOpacity;
        wiring.Every(bar, DressEveryMs, () =>
        {
            if (opacity != BarOpacity) DressBar(root);
            opacity = BarOpacity;
        });
        wiring.Every(bar, TickEveryMs, () => TickBar(root));
        DressBar(root);
    }

    /// <summary>Paints what changes in play: automatic use, the page and experience.</summary>
    public static void TickBar(Element root)
    {
        for (var kind = 0; kind < AutoSlots.Length; kind++)
        {
            var isOn = QelConsumableSlots.GetAuto((QelConsumableSlots.Kind)kind);
            root.Find(AutoSlots[kind])?.Find("desk_auto_dot")?.Classes.Set("desk-dot--on", isOn);
        }

        var page = Math.Clamp(QelHudW7Skillbar.CurrentPage, 0, PageWords.Length - 1);
        root.Find<Label>("desk_auto_word")?.Text = PageWords[page];
        for (var pip = 0; pip < PipNames.Length; pip++) root.Find(PipNames[pip])?.Classes.Set("desk-auto__pip--on", pip == page);

        if (root.Find("hud_exp_fill") is { } fill) root.Find("desk_exp_fill")?.Style.Width = fill.Style.Width ?? Length.Percent(0);
    }

    static bool IsHosted(Element bar) => bar.SelfAndAncestors.Any(static element => element.Name == "dc_barhost");

    static void LabelKeys(Element bar)
    {
        for (var key = 0; key < KeyCount; key++) bar.Find(SlotName(key))?.FindByClass<Label>("slot__key")?.Text = SkillKeyText[key];
    }

    static void DressBar(Element root)
    {
        if (root.Find("qel_bar") is not { Box.Width: >= NarrowestBar } bar) return;
        const float Gaps = (SlotsInARow - 1) * DeskGap;
        var hosted = IsHosted(bar);
        var edge = hosted
            ? Math.Clamp(MathF.Floor((bar.Box.Width - Gaps - 2 * HostMargin) / SlotsInARow), SmallestHostedSlot, DeskSlot)
            : DeskSlot;
        var rowWidth = SlotsInARow * edge + Gaps;
        var left = MathF.Round((bar.Box.Width - rowWidth) / 2);
        // The bar hangs below the foot of the screen.
        var expBottom = MathF.Max(0, bar.PanelArea.Bottom - root.PanelArea.Bottom) + DeskBottom;
        var bottom = hosted
            ? MathF.Max(HostMargin, MathF.Round((bar.Box.Height - DeskGap - 2 * edge) / 2))
            : expBottom + DeskExpHeight + DeskExpGap;

        for (var key = 0; key < KeyCount; key++)
        {
            if (bar.Find(SlotName(key)) is not { } slot) continue;
            slot.Style.Width = edge;
            slot.Style.Height = edge;
            slot.Style.BackgroundColour = Colour.Black.WithAlpha(BarOpacity);
            if (key < QelHudW7Skillbar.RowLength) slot.Style.MarginRight = DeskGap;
            else Put(slot, left + (edge + DeskGap) * (key % SlotsInARow), bottom + (edge + DeskGap) * (key / SlotsInARow));
        }
        Put(bar.Find("bar_strip"), left, bottom);
        Put(bar.Find("bar_center"), left + rowWidth + DeskPotGap, bottom);
        Put(bar.Find("desk_exp"), left, expBottom);
        if (bar.Find("desk_exp") is { } line)
        {
            line.Style.Width = rowWidth;
            line.Style.Height = DeskExpHeight;
            line.Displayed = !hosted;
        }
        bar.Find("bar_center")?.Displayed = !hosted;

        TickBar(root);
    }

    static void Put(Element? element, float left, float bottom)
    {
        if (element is not null)
        {
            element.Style.Left = left;
            element.Style.Right = Length.Auto;
            element.Style.Bottom = bottom;
        }
    }

    /// <summary>Pages that do not show take no pointer, so only the slots of the page in front are found.</summary>
    static void RightClick(PointerDown press)
    {
        if (press.Button != 1 || QelSafeClient.UIHasFocus() || Gesture.SlotUnder(press) is not { } slot) return;
        if (Array.IndexOf(AutoSlots, slot.Name) is >= 0 and var kind)
        {
            DeskPicker.Close();
            QelConsumablePicker.Open(DeskPicker.RootOf(slot), slot, (QelConsumableSlots.Kind)kind);
        }
        else if (Enumerable.Range(0, KeyCount).FirstOrDefault(key => SlotName(key) == slot.Name, -1) is >= 0 and var key)
        {
            var action = DesktopAction(key, slot);
            if (DesktopAbilityAt(action) is null) DeskPicker.PickSkill(action, slot);
            else DeskPicker.SlotMenu(action, slot);
        }
    }
}
