using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;
using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.GateRules;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>The middle pane of the maps: a row for each place that is listed, with what it travels on.</summary>
sealed class DestinationList
{
    const float DestinationHeight = 132;

    readonly List<Place> listDests = [];
    readonly ListView destRows;
    readonly Element filter;
    readonly Action repaint;

    int destSel = -1, lastDestPainted = -1;
    bool akAvailableOnly, isOfOneRegion;
    /// <summary>The chip that was just picked, which pops once.</summary>
    PortalTravelOption? popChip;

    /// <param name="repaint">The player has picked a place or what pays for it, or wants another list.</param>
    public DestinationList(Wiring wiring, Element page, Action repaint)
    {
        this.repaint = repaint;
        destRows = page.Need<ListView>("ak_dests");
        destRows.RowHeight = DestinationHeight;
        destRows.MakeRow = static () => Make("atlas/destination");
        destRows.BindRow = BindDestination;
        destRows.Items = listDests;
        destRows.SelectionChanged += _ =>
        {
            QelUIAudio.Tick();
            destSel = destRows.SelectedIndex;
            repaint();
        };
        QelDragScroll.Enable(destRows.ScrollView);
        filter = page.Need("ak_avail");
        wiring.TapOnce(filter, () =>
        {
            akAvailableOnly = !akAvailableOnly;
            Restart();
        });
    }

    public IReadOnlyList<Place> Listed => listDests;
    public Place? Picked => listDests.ElementAtOrDefault(destSel);

    /// <param name="row">-1 for none.</param>
    public void Pick(int row) => destSel = row;

    /// <summary>Another list is asked for: it begins at its top, with nothing selected.</summary>
    public void Restart()
    {
        destSel = -1;
        destRows.ScrollView.Offset = default;
        repaint();
    }

    /// <summary>Takes these places, or those of them that are available.</summary>
    public void List(IEnumerable<Place> places)
    {
        var picked = Picked;
        listDests.Clear();
        listDests.AddRange(places.Where(place => !akAvailableOnly || DestAvailable(place.entry, out _)));
        // The selection is a place and not a row: a favourite that is let go must not hand it to its neighbour.
        destSel = picked is null ? -1 : listDests.IndexOf(picked);
    }

    /// <param name="ofOneRegion">Else each row says where its place belongs.</param>
    public void Paint(bool ofOneRegion, bool scrollToPick)
    {
        isOfOneRegion = ofOneRegion;
        filter.Classes.Set("k-chip--on", akAvailableOnly);
        destRows.Refresh();
        destRows.SelectSilently(destSel);
        if (scrollToPick && destSel >= 0) destRows.ScrollTo(destSel);
        lastDestPainted = destSel;
    }

    void BindDestination(Element row, int index)
    {
        var place = listDests[index];
        var entry = place.entry;
        var isAvailable = DestAvailable(entry, out _);
        row.Classes.Set("dr--on", index == destSel);
        row.Classes.Set("dr--locked", !isAvailable);
        row.Classes.Set("dr--room", IsRoom(entry));
        SetVariant(row.Need("mark"), "dr__ic--", isAvailable ? "portal" : "lock");
        row.Set("name", entry.displayName);
        row.Set("tag", IsRoom(entry) ? "TEMP" : IsChamber(entry) ? "BOSS" : "");
        row.Set("sub", !isOfOneRegion ? $"{HomeOf(place)}   ·   {LevelBand(entry)}"
            : (IsRoom(entry) || IsChamber(entry)) && entry.tooltip is { Length: > 0 } tooltip ? tooltip
            : LevelBand(entry));
        row.Set("cost", HasOptions(entry) ? "" : CostText(entry));
        row.Need("cost").Classes.Set("ak__free", IsFree(entry));
        OptionChips(row.Need("chips"), entry);
        if (index == destSel && destSel != lastDestPainted) SweepSelection(row);
    }

    static void SweepSelection(Element row)
    {
        if (!CalmMotion.IsOn) row.Need("sheen").PlayIn("dr__sheen--go", 24, 700);
    }

    void OptionChips(Element chips, PortalEntry entry)
    {
        chips.Clear();
        foreach (var (option, held) in DisplayOptions(entry))
        {
            var chip = Make("atlas/chip");
            chip.Classes.Set("dr__chip--pinned", IsPicked(entry, option));
            chip.Classes.Set("dr__chip--held", held >= option.Needed);
            chip.Classes.Set("dr__chip--dim", held < option.Needed);
            ShowItem(chip, BaseNameOf(option), () => OptionSprite(option));
            chip.Set("count", option.itemCount >= 2 ? $"×{option.itemCount}" : "");
            chip.Tooltip = BaseLabel(option) + (held is null ? "" : $" · you have {held}")
                + (entry.allRequired ? "" : option.consumed ? " · used up" : " · kept");
            chip.On<Click>(_ => PressChip(entry, option));
            chips.Add(chip);
            if (option != popChip) continue;
            popChip = null;
            chip.PlayIn("dr__chip--pop", 24, 150);
        }
    }

    void PressChip(PortalEntry entry, PortalTravelOption option)
    {
        QelUIAudio.Tick();
        if (entry.allRequired) return;
        Preferred[PrefKey(entry)] = BaseNameOf(option);
        popChip = option;
        repaint();
    }
}
