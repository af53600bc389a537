/*
 * Builds the popup sheet for choosing what a quick slot holds. Open closes any earlier sheet,
 * builds a new one, fills the grid from the carried items that fit the kind, then sets up the
 * footer. A choice or a clear is stored through QelConsumableSlots and closes the sheet, while the
 * automatic-use button stores its change and leaves it open. The one static popup is shared, so a
 * single sheet exists at a time.
 */
using Selvane;
using static Qel.QelConsumableSlots;

namespace Qel;

/// <summary>The sheet on which the item of a quick slot is chosen. It shows the bags as they were when it opened.</summary>
public static class QelConsumablePicker
{
    const float AboveSlot = 18, ScreenMargin = 16;
    const int LongestName = 18;

    static readonly HudPopup sheet = new();

    /// <param name="count">Over all bags.</param>
    public sealed record Entry(int template, string name, int count, bool mount);

    public static bool IsOpen => sheet.IsOpen;

    /// <param name="anchor">The slot above which it stands; without one it is centred.</param>
    public static void Open(Element? root, Element? anchor, Kind kind)
    {
        Close();
        if (root is null) return;
        var scrim = sheet.Open(root, "hud/consumable-picker");
        var panel = scrim.Need("qel_qs_panel");
        scrim.On<PointerDown>(press =>
        {
            // Presses inside the panel have another target and must not close the sheet.
            if (press.Target != scrim) return;
            press.Stop();
            Close();
        });
        panel.On<GeometryChange>(_ => Place(panel, root, anchor));
        // The panel may keep its size when the screen changes, so the scrim is watched as well.
        scrim.On<GeometryChange>(_ => scrim.Schedule.Once(() => Place(panel, root, anchor)));
        panel.Need<Button>("close").Clicked += Close;
        FillGrid(panel, kind);
        FillFooter(panel, kind);
    }

    public static void Close() => sheet.Close();

    /// <summary>
    /// Stacks of one template become one entry, whose count covers them all: stacks of 20 and 5
    /// give a single entry of 25. Empty without an inventory.
    /// </summary>
    public static List<Entry> Fitting(Kind kind) => Inventory.Instance is not { } inventory ? [] :
    [
        .. inventory.CarriedItems
            .Where(item => item.templateId > 0 && FitsItem(kind, item))
            .DistinctBy(static item => item.templateId)
            .Select(item => new Entry(item.templateId, item.ShownName, inventory.GetCountOfItem(item.templateId), IsMount(item)))
            .OrderBy(static entry => entry.name, StringComparer.OrdinalIgnoreCase),
    ];

    static void FillGrid(Element panel, Kind kind)
    {
        var entries = Fitting(kind);
        var (help, nothing) = WordsOf(kind);
        panel.Need<Label>("title").Text = IsFree(kind) ? $"QUICK SLOT {FreeNumber(kind)}" : $"{Label(kind)} SLOT";
        panel.Need<Label>("help").Text = help;
        var none = panel.Need<Label>("nothing");
        none.Text = nothing;
        none.Displayed = entries.Count == 0;
        foreach (var entry in entries) panel.Need("grid").Add(ItemButton(entry, kind));
    }

    static Button ItemButton(Entry entry, Kind kind)
    {
        var button = (Button)Layout.Need("hud/consumable-choice").CreateOne();
        // An empty slot gives -1, which no entry has, so then nothing is marked.
        button.Classes.Set("qs__item--on", entry.template == Get(kind));
        button.Need("cell").Classes.Add($"k-cell--{Rarity.OfTemplate(entry.template)}");
        LateIcon.Show(button.Need("icon"), () => SelvanePrefabManager.Instance?.GetItemIconByID(entry.template), Picture.None);
        button.Need<Label>("count").Text =
            entry.mount ? "MOUNT" : QelTimedOrbs.IsTimed(entry.template) ? QelTimedOrbs.Minutes(entry.count) : $"x{QelNum.N(entry.count)}";
        button.Need<Label>("name").Text = Short(entry.name);
        button.Clicked += () =>
        {
            // Stored before closing; listeners to Changed run while the sheet is still open.
            Set(kind, entry.template);
            Close();
        };
        return button;
    }

    static void FillFooter(Element panel, Kind kind)
    {
        var (auto, clear) = (panel.Need<Button>("auto"), panel.Need<Button>("clear"));
        auto.Displayed = kind is Kind.Hp or Kind.Tp or Kind.Dru;
        // Read once is enough, since choosing and clearing both close the sheet.
        clear.Displayed = Get(kind) > 0;
        // An empty orb or free slot has neither button, so the whole footer goes.
        panel.Need("footer").Displayed = auto.Displayed || clear.Displayed;
        PaintAuto();
        auto.Clicked += () =>
        {
            SetAuto(kind, !GetAuto(kind));
            // Reads the stored value back, so without a player, when nothing is stored, the button
            // keeps showing the default.
            PaintAuto();
        };
        clear.Clicked += () =>
        {
            Clear(kind);
            Close();
        };

        void PaintAuto()
        {
            auto.Text = GetAuto(kind) ? "AUTO-USE: ON" : "AUTO-USE: OFF";
            auto.Classes.Set("k-chip--on", GetAuto(kind));
        }
    }

    /// <summary>
    /// Runs again on each change of geometry. With a slot centred at x 500 with its top at y 800, a
    /// panel of 300 by 400 goes to 350, 382. An anchor that has left its panel counts as none.
    /// </summary>
    static void Place(Element panel, Element root, Element? anchor)
    {
        var (size, room) = (panel.Box.Size, root.Box.Size);
        var corner = (room - size) / 2;
        if (anchor is { Panel: not null } && root.ToLocalArea(anchor.PanelArea) is var slot)
            corner = new(slot.Centre.X - size.X / 2, slot.Y - size.Y - AboveSlot);
        // Moved and not laid out there, for near the right edge it would wrap anew and never come to rest.
        panel.Style.Translate = new LengthPair(Within(corner.X, room.X - size.X), Within(corner.Y, room.Y - size.Y));
        // Before the first layout the size is zero and the place would be wrong, so the panel is
        // revealed only once measured.
        if (size is { X: > 0, Y: > 0 }) panel.Style.Visibility = Visibility.Visible;

        // The near margin wins over the far one: a panel too big for the screen starts at 16 and
        // runs over the far edge.
        static float Within(float place, float free) => MathF.Round(MathF.Max(MathF.Min(place, free - ScreenMargin), ScreenMargin));
    }

    /// <summary>
    /// A name of 18 characters stays whole; one of 19 keeps 17 and gets the ellipsis, so the result
    /// never exceeds 18.
    /// </summary>
    static string Short(string name) => name.Length > LongestName ? name[..(LongestName - 1)] + "…" : name;

    static (string Help, string Nothing) WordsOf(Kind kind)
    {
        const string Potion = "Tap a potion to slot it. Tap the HUD slot to drink; with AUTO-USE on, it drinks itself below your Settings threshold.";
        return kind switch
        {
            Kind.Hp => (Potion, "No Amrita or other HP potion in your bags."),
            Kind.Tp => (Potion, "No Panaka or other TP potion in your bags."),
            Kind.Orb => ("Tap an orb to slot it. Tap the HUD slot to use it; orbs are never used for you.", "No Pranas Orb in your bags."),
            Kind.Dru => ("Tap a Dru to slot it. Tap the HUD slot to use it; with AUTO-USE on, a new one goes up when the last runs out.",
                "No Dru in your bags. Open a Dru bundle first."),
            _ => ("Tap any item you can use, or a mount, to slot it. Tap the HUD slot to use it (a mount: tap again to get off); "
                + "items here are never used for you.", "No item you can use or mount in your bags."),
        };
    }
}
