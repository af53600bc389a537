/*
 * Draws the reward track of the pass window: a bar with one segment per level, and eight columns
 * near the player's level, each with a free and a paid slot. PaintSeason and PaintDark call
 * PaintSegments and PaintColumns, and the latter fills its slots with FillSlot. Columns are kept
 * between paints and only filled anew, so a paint has to switch classes off as well as on.
 */
using Selvane;

namespace Qel;

// The track: a bar with a piece for each level, and the next levels with their rewards.
public sealed partial class QelBattlePassWindow
{
    const int ShownLevels = 8, LevelsToAMilestone = 5;

    static readonly string[] plates = [.. Enumerable.Range(0, Rarity.Count).Select(static rarity => $"k-cell--{rarity}")];

    void PaintSegments(int count, int reached)
    {
        var bar = Need("bp_segs");
        // Rebuilt only when the number of levels changes, as when the dark bar of 40 gives way to
        // a season of 50.
        if (bar.Children.Count != count)
        {
            bar.Clear();
            for (var level = 1; level <= count; level++)
                bar.Add(new Element { Classes = { "bp__seg", level % LevelsToAMilestone == 0 ? "bp__seg--ms" : "bp__seg--plain" } });
        }
        // Places count from 0: with 3 levels reached, places 0 to 2 light up.
        foreach (var (place, segment) in bar.Children.Index()) segment.Classes.Set("bp__seg--on", place < reached);
    }

    /// <summary>The player's own level stands third, where there is room on both sides.</summary>
    void PaintColumns(Season? season)
    {
        var columns = Need("bp_cols");
        // At level 10 of 40 this is 7, so the columns show 8 to 15; at level 1 it is 0, and at
        // level 39 it stops at 32, which shows 33 to 40. A track of fewer than eight levels starts
        // at 0.
        var first = season is null ? 0 : Math.Max(0, Math.Min(season.level - 3, season.track.Count - ShownLevels));
        while (columns.Children.Count < ShownLevels) columns.Add(Layout.Need("pass/level").CreateOne());
        foreach (var (place, column) in columns.Children.Index())
        {
            // Null past the end of a short track or without a season; the column then has no
            // number and no rewards.
            var level = season?.track.ElementAtOrDefault(first + place);
            column.Classes.Set("bpc--on", level is not null && level.level <= season!.level);
            column.Need<Label>("level").Text = level is null ? "" : $"{level.level}";
            FillSlot(column.Need("free"), level?.free);
            FillSlot(column.Need("paid"), level?.empowered);
        }
    }

    static void FillSlot(Element slot, Reward? reward)
    {
        slot.Clear();
        // Goes through all plates, so that the one of an earlier reward is taken off; a currency
        // gets none.
        for (var rarity = 0; rarity < Rarity.Count; rarity++) slot.Classes.Set(plates[rarity], reward?.item > 0 && rarity == Rarity.OfTemplate(reward.item));
        slot.Classes.Set("k-well--ready", reward is { ready: true });
        // A taken reward is not locked, and a place without a reward gets neither class.
        slot.Classes.Set("k-well--locked", reward is { ready: false, claimed: false });
        if (reward is null)
        {
            slot.Add(new Element { Classes = { "bpc__lock" } });
            return;
        }
        var icon = new Icon { Classes = { "qel-slot__icon" } };
        slot.Add(icon);
        slot.Tooltip = reward.name;
        ShowIcon(icon, reward);
        if (reward.count > 1) slot.Add(new Label { Text = AlmanacTexts.Short(reward.count), Classes = { "qel-slot__count", "num" } });
        if (reward.claimed) slot.Add(new Element { Classes = { "k-taken" } });
        else if (reward.ready) slot.Add(new Label { Text = "READY", Classes = { "k-take" } });
        else slot.Add(new Element { Classes = { "k-lock" } });
    }

    static void ShowIcon(Element icon, Reward? reward)
    {
        if (reward is null) LateIcon.Clear(icon);
        else LateIcon.Show(icon, () => reward.item > 0
            ? SelvanePrefabManager.Instance?.GetItemIconByID(reward.item) : SelvanePrefabManager.Instance?.GetCurrencyIconByID(reward.cur));
    }
}
