/*
 * Paints one of three states into the same elements: a place, a region without a road yet, or only
 * a hint. Each Show method begins with PaintFrame, which shows and hides the blocks, and ends by
 * setting the caption and state of Go. Texts in a hidden block are left as they were until a later
 * state sets them. The pane does not remember what it shows: the callbacks go and keep, given by
 * its owner, decide what a press acts on.
 */
using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;
using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.GateRules;
using static Qel.PlaceNames;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>The right pane of the maps: a place, what the journey costs or why it is barred, and the button that begins it.</summary>
sealed class PlaceDetail
{
    readonly Element detail;

    /// <param name="keep">The star was pressed.</param>
    public PlaceDetail(Wiring wiring, Element detail, Action go, Action keep)
    {
        this.detail = detail;
        Go = new(wiring, detail, "ak_go", go);
        wiring.ClickOnce(detail.Need("ak_fav"), keep);
    }

    public GoButton Go { get; }

    /// <param name="region">The one whose picture is shown; null for none.</param>
    /// <param name="hint">What the player is to do first.</param>
    public void ShowNothing(string? region, string hint)
    {
        PaintFrame(region, hasSubject: false, hasJourney: false);
        detail.Set("ak_empty", hint);
        Go.Set("SELECT A DESTINATION", enabled: false);
    }

    public void ShowPendingRegion(PendingRegion region)
    {
        PaintFrame(region.Name, hasSubject: true, hasJourney: false);
        PaintSubject(region.Name, "region", region.Name, blurb: null);
        PaintVerdict("NO ROAD YET", isAvailable: false, region.Note);
        PaintLevel(FloorText(region.Floor), isMet: !IsBelow(region.Floor));
        // Only a region found in DungeonChoice has rooms to turn to. For any other the button
        // repeats the verdict and is disabled.
        var hasRooms = DungeonChoice.IndexOf(region.Name) >= 0;
        Go.Set(hasRooms ? $"SEE THE {region.Name.ToUpperInvariant()} ROOMS" : "NO ROAD YET", hasRooms);
    }

    public void ShowPlace(Place place, bool isKept)
    {
        var entry = place.entry;
        // The first case that fits gives the word, so a room or chamber is named as such even when
        // place.world is set.
        var kind = IsRoom(entry) ? "temporary room" : IsChamber(entry) ? "boss chamber" : place.world ? "destination" : "gate";
        PaintFrame(place.category, hasSubject: true, hasJourney: true);
        PaintSubject(HomeOf(place), kind, entry.displayName, entry.tooltip);
        detail.Need("ak_fav").Classes.Set("ak__fav--on", isKept);
        PaintLevel(LevelBand(entry), LevelOk(entry, PlayerLevel()));
        detail.Set("ak_from", CurrentMapName());
        detail.Set("ak_to", entry.displayName);
        PaintFare(entry);
        // A recall is offered without asking EntryOpen or DestAvailable, so the button is enabled
        // at once. PaintFare has already shown it as free.
        if (IsRecall(entry))
        {
            PaintVerdict("AVAILABLE", isAvailable: true,
                $"A {QelGodWar.RecallSeconds}-second recall. Stand still: a step or a hit cancels it.");
            Go.Set($"RETURN TO ZURORUD · {QelGodWar.RecallSeconds}S", enabled: true);
            return;
        }
        // Two separate answers: EntryOpen decides whether the button can be pressed, DestAvailable
        // gives the verdict and its reason.
        var isOpen = EntryOpen(entry, out _);
        var isAvailable = DestAvailable(entry, out var why);
        PaintVerdict(isAvailable ? "AVAILABLE" : "UNAVAILABLE", isAvailable, why);
        Go.Set(isOpen ? $"TRAVEL TO {entry.displayName.ToUpperInvariant()}" : LockWord(entry), isOpen);
    }

    /// <summary>
    /// The subject and the hint exclude each other. The star goes with the journey, so a region
    /// without a road has a name and a verdict but cannot be kept.
    /// </summary>
    void PaintFrame(string? pictured, bool hasSubject, bool hasJourney)
    {
        ApplyLargeArt(detail.Need("ak_preview"), pictured);
        detail.Need("ak_subject").Displayed = hasSubject;
        detail.Need("ak_empty").Displayed = !hasSubject;
        detail.Need("ak_journey").Displayed = detail.Need("ak_fav").Displayed = hasJourney;
    }

    void PaintSubject(string region, string kind, string name, string? blurb)
    {
        detail.Set("ak_region", region);
        detail.Set("ak_kind", kind);
        detail.Set("ak_name", name);
        detail.Set("ak_blurb", blurb ?? "");
    }

    void PaintVerdict(string word, bool isAvailable, string reason)
    {
        var pip = detail.Need<Label>("ak_pip");
        pip.Text = word;
        SetVariant(pip, "k-pip--", isAvailable ? "on" : "warn");
        // An empty reason hides the whole line. A reason that comes with isAvailable, such as the
        // advice to stand still for a recall, is styled as a note.
        detail.Need("ak_lock").Displayed = reason.Length > 0;
        detail.Need("ak_lock").Classes.Set("ak__lockline--note", isAvailable);
        detail.Set("ak_lock_t", reason);
    }

    /// <summary>
    /// A level that is met passes null and gets no mark; only one that is not met gets ak__no.
    /// </summary>
    void PaintLevel(string band, bool isMet) =>
        PaintValue("ak_level", YouAre.Length > 0 ? $"{band}   ·   {YouAre}" : band, isMet ? null : false);

    /// <param name="isGood">Null for what is neither.</param>
    void PaintValue(string label, string text, bool? isGood)
    {
        var value = detail.Need<Label>(label);
        value.Text = text;
        // Both classes are set each time, so that the mark of the place shown before goes away:
        // true leaves only ak__free, false only ak__no, null neither.
        value.Classes.Set("ak__free", isGood is true);
        value.Classes.Set("ak__no", isGood is false);
    }

    void PaintFare(PortalEntry entry)
    {
        var option = IsRecall(entry) ? null : ChooseOption(entry);
        var icon = detail.Need("ak_cost_ic");
        // Each paint starts from the coins. They give way only in the callback of ShowWhenThere,
        // once the item's picture is there, and an entry without an option keeps them.
        icon.Classes.Add("ak__rowic--coins");
        LateIcon.Clear(icon);
        detail.Set("ak_cost_k", option is null ? "Travel cost" : "Travels on");
        // Emptied here because the branches below do not always fill them: a set fills neither,
        // and an item fills ak_also only when there are other options.
        detail.Set("ak_also", "");
        detail.Set("ak_use", "");
        if (option is null)
        {
            // Without an item the price is the free recall, else a fee above zero, else CostText.
            // Surcharge is not added, as the fee is itself the price here.
            var cost = IsRecall(entry) ? "Free from the battlefield" : FeeFor(entry) is > 0 and var fee ? VeridaText(fee) : CostText(entry);
            PaintValue("ak_cost", cost, IsRecall(entry) || IsFree(entry) ? true : null);
            return;
        }
        LateIcon.ShowWhenThere(icon, () => OptionSprite(option), () => icon.Classes.Remove("ak__rowic--coins"));
        if (entry.allRequired) PaintSetFare(entry);
        else PaintItemFare(entry, option);
    }

    void PaintSetFare(PortalEntry entry)
    {
        string[] pieces = [.. entry.Fares.Select(BaseLabel)];
        var held = PiecesHeld(entry);
        var carried = held is null ? "" : $"  ·  you have {held} of {pieces.Length}";
        // With 3 pieces, 2 held gives "you have 2 of 3" and ak__no, and 3 held gives ak__free. A
        // null count adds no remark and no mark.
        PaintValue("ak_cost", JoinShared(pieces) + carried + Surcharge(entry), held is null ? null : held == pieces.Length);
    }

    void PaintItemFare(PortalEntry entry, PortalTravelOption option)
    {
        var held = HeldOfBase(entry, option);
        var remarks = (held is null ? "" : $"  ·  you have {held}") + (IsPicked(entry, option) ? "  ·  your pick" : "");
        // Measured against Needed: where that is 3, holding 2 gives ak__no and holding 3 gives
        // ak__free.
        PaintValue("ak_cost", BaseLabel(option) + remarks + Surcharge(entry), held is null ? null : held >= option.Needed);
        // Compared by base name and not by option, so another option with the chosen one's base
        // name is not offered as an alternative.
        var others = string.Join("  ·  ",
            from other in DisplayOptions(entry)
            where BaseNameOf(other.Option) != BaseNameOf(option)
            select BaseLabel(other.Option) + (other.Held is null ? "" : $" ({other.Held})"));
        if (others.Length > 0) detail.Set("ak_also", $"Also accepted: {others}");
        PaintValue("ak_use", option.consumed ? "Used up on the journey" : "Kept after the journey", !option.consumed);
    }

    /// <summary>
    /// Empty unless the fee is above zero, so that it can be appended to a fare text as it stands.
    /// </summary>
    static string Surcharge(PortalEntry entry) => FeeFor(entry) is > 0 and var fee ? $" + {VeridaText(fee)}" : "";
}
