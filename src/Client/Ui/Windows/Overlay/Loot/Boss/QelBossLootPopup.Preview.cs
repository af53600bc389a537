/*
 * Builds sample results and drives the popup by hand. DebugShow writes the same flat keys that
 * Parse reads and hands the outcome to Show, so a sample passes through the usual parsing and
 * waits for its frame. DebugOpen skips the toast and the flight and opens the sheet; DebugClose
 * clears what is waiting or on screen. Both do nothing without a live popup.
 */
using Selvane;

namespace Qel;

// For whoever works on the look: made-up results that take the road of real ones, and the sheet without the wait for its button.
public sealed partial class QelBossLootPopup
{
    static readonly string[] sampleNames = ["Ana", "Devika", "Harit", "Mirel", "Tavo", "Belan", "Chiro", "Eshan", "Ila", "Kesh", "Oru"];
    static readonly string[] sampleDrops = ["Ember Garnet", "Moth Dagger", "Heron's Bow", "Lake Sapphire", "Moon Iron", "Ford Spear"];

    /// <param name="lucky">Of a miniboss: the player has dealt the most, and gets two of its three drops.</param>
    public static void DebugShow(bool world, bool lucky)
    {
        var me = LabMe.Length > 0 ? LabMe : "RevidiR1";
        List<string> fighters = [.. sampleNames.Take(world ? 11 : 4)];
        // Damage falls with the position, so index 0 makes the player the MVP and index 1 the
        // runner-up. For a world boss, lucky changes nothing.
        fighters.Insert(lucky && !world ? 0 : 1, me);
        // At most six heirs, as many as there are sample drops to index below.
        string[] heirs = fighters[0] == me ? [me, me, fighters[1]] : sampleNames[..(world ? 6 : 3)];

        // The place is left out on purpose of the sample's keys, so Parse gives an empty one and
        // the heading names the current scene.
        Dictionary<string, EncodedValue> sample = new()
        {
            ["bossName"] = world ? "The Drowned King" : "Mire Mother", ["kind"] = world ? "world" : "miniboss",
            ["fightSec"] = world ? 412 : 108, ["mvpName"] = fighters[0], ["splitCount"] = heirs.Length,
        };
        AddSampleItem(sample, "mvpItem", "Nightwarden", quality: 4);
        foreach (var (i, heir) in heirs.Index())
        {
            sample[$"split_{i}_player"] = heir;
            AddSampleItem(sample, $"split_{i}_item", sampleDrops[i]);
        }
        AddSampleFighters(sample, fighters);
        Show(Parse(new(sample)));
    }

    public static void DebugOpen()
    {
        if (instance.Live() is not { } popup) return;
        // A waiting result must be presented first, since that sets the toast's timer and closes
        // the sheet. Should it be held back, it stays pending and the sheet opens with the last
        // one.
        popup.PresentPending();
        popup.SkipToast();
        popup.OpenResult();
    }

    public static void DebugClose()
    {
        if (instance.Live() is not { } popup) return;
        // The last result is kept, so DebugOpen can bring it back.
        popup.pending = null;
        popup.buttonUntil = null;
        popup.SkipToast();
        popup.pieces?.Sheet.Close();
        popup.pieces?.Button.Hide();
    }

    void SkipToast()
    {
        // With both times cleared, OnFrame neither flies the crown nor shows the button for this
        // result.
        toastUntil = null;
        flyUntil = null;
        pieces?.Toast.End();
    }

    static void AddSampleItem(Dictionary<string, EncodedValue> sample, string key, string name, int? quality = null)
    {
        // An item that isn't found gets id 0, which has no icon, but still shows its name, with
        // quality 1 unless one is given.
        var known = Inventory.Instance?.LoadItemPrefabData(name);
        sample[$"{key}_id"] = known?.templateId ?? 0;
        sample[$"{key}_name"] = name;
        sample[$"{key}_quality"] = quality ?? known?.quality ?? 1;
    }

    /// <summary>Each has dealt less than the one before; the fourth and the fifth have healed.</summary>
    static void AddSampleFighters(Dictionary<string, EncodedValue> sample, List<string> names)
    {
        // Whole-number division gives divisors 1, 2, 5, 8, 13, so damage runs 612480, 306240,
        // 122496, 76560, 47113.
        var deeds = names.Select((_, i) => (Damage: 612_480L / (1 + i * i / 2 + i), Heal: i switch { 3 => 74_900L, 4 => 21_350L, _ => 0L })).ToList();
        var (allDamage, allHealing) = (deeds.Sum(static one => one.Damage), deeds.Sum(static one => one.Heal));
        sample["fightersCount"] = names.Count;
        foreach (var (i, (damage, heal)) in deeds.Index())
        {
            var row = $"fighters_{i}_";
            sample[row + "player"] = names[i];
            sample[row + "damage"] = damage;
            sample[row + "heal"] = heal;
            sample[row + "pct"] = (int)Math.Round(100.0 * damage / allDamage);
            // The total is above zero only from four names on; DebugShow passes at least five. The
            // two healers then get 78 and 22.
            sample[row + "healPct"] = (int)Math.Round(100.0 * heal / allHealing);
        }
    }
}
