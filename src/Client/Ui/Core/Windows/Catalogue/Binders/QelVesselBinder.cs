/*
 * Shows the player's equipped items, the runes set in them, and the character's race, level,
 * health and mana. Opening the window, or one of the listed events while it is open, runs Refresh,
 * which reads everything anew. Gear and condition are filled independently, so a missing Inventory
 * does not hold back the player's part, nor the reverse.
 */
using Selvane;

namespace Qel;

/// <summary>The player's gear with its runes, and how the character fares.</summary>
public sealed class QelVesselBinder : QelEventBinder
{
    const int LeastGear = 12, GearSize = 112, LeastRunes = 4, RuneSize = 96;

    public override string WindowId => QelWindowCatalog.Vessel;

    protected override string[] Events =>
        ["EQUIPPED_UPDATE", "INVENTORY_UPDATE", "ITEM_ICON_UPDATE", "CURRENCY_UPDATE", "PET_LIST_UPDATE", "PET_INVENTORY_UPDATE"];

    protected override void Refresh()
    {
        if (View is not { } view) return;
        if (Inventory.Instance is { } inventory) FillEquipment(view, inventory);
        if (QelSafeClient.Player is { } player) FillCondition(view, player);
    }

    static void FillEquipment(QelWindowView view, Inventory inventory)
    {
        // Goes from each item through its socket groups to the template ids in them. An id of zero
        // or below is dropped before the lookup, and OfType drops a lookup that gives null, so ids
        // 501, 0 and 0 yield at most one rune.
        var runes = inventory.equippedItems.Values
            .SelectMany(static item => item.socketSlots.Values)
            .SelectMany(static sockets => sockets.Values)
            .Where(static templateId => templateId > 0)
            .Select(inventory.GetItemByTemplateID)
            .OfType<SelvaneInventoryItem>();
        QelItemSlot.Fill(view.Q("EquipGrid"), inventory.equippedItems.Values, LeastGear, GearSize);
        QelItemSlot.Fill(view.Q("RuneGrid"), runes, LeastRunes, RuneSize);
    }

    static void FillCondition(QelWindowView view, SelvanePlayer player)
    {
        if (!string.IsNullOrEmpty(player.Name)) view.SetTitle(player.Name);
        List<string> parts = [];
        // In the world "race" is the tribe's number, with the name beside it.
        if ((ReadString(player, "race") ?? ReadString(player, "raceName")) is { Length: > 0 } race) parts.Add(race);
        if (ReadInt(player, "level") is > 0 and var level) parts.Add(QelLevel.Text(level));
        var who = string.Join(" · ", parts);
        // Without race or level the old subtitle stays, while the status line below is emptied.
        if (who.Length > 0) view.SetSubtitle(who);
        FillMeter("VesselHealth", "health");
        FillMeter("VesselMana", "mana");
        view.SetStatus(who);

        void FillMeter(string meter, string property)
        {
            var now = ReadInt(player, property);
            var most = ReadInt(player, $"{property}-max");
            // A missing or zero maximum leaves the meter as it was and avoids dividing by zero;
            // the cast makes 45 of 60 give 0.75 instead of 0.
            if (most > 0) view.SetMeter(meter, (float)now / most, $"{QelNum.N(now)} / {QelNum.N(most)}");
        }
    }

    /// <summary>Stricter than <see cref="QelSafeClient.Stat"/>: a fraction is cut off, and a double is no number.</summary>
    static int ReadInt(SelvanePlayer player, string property)
    {
        if (!player.Properties.TryGetValue(property, out var value)) return 0;
        if (value.Is(out int whole)) return whole;
        // Keeps the low 32 bits even in a checked build: 4294967301 becomes 5.
        if (value.Is(out long wide)) return unchecked((int)wide);
        return value.Is(out float single) ? (int)single : 0;
    }

    static string? ReadString(SelvanePlayer player, string property) =>
        player.Properties.TryGetValue(property, out var value) && value.Is(out string? text) ? text : null;
}
