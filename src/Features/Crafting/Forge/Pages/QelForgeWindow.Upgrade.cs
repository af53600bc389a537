/*
 * Paints the upgrade tab: the slots for the stone and two aids, the chance and its breakdown, what
 * a failure does, and what will be spent. PaintUpgrade prefers the altar's live answer and falls
 * back on the local rate table. StoneLine and AidLine give each slot a text and a verdict of yes,
 * no or undecided, which PaintSlot turns into tones. PaintFailure, Spent and FeeNote draw on the
 * same quote and on whether the altar is closed.
 */
using static Qel.AltarItems;
using static Qel.AltarOdds;
using static Qel.ForgeWords;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// Stone and aids, and beside them all that a player must know before the button: chance, failure and fee.
public sealed partial class QelForgeWindow
{
    /// <summary>A key and its value, on a card. The tone is "up", "no" or empty.</summary>
    sealed record Fact(string Key, string Value, string Tone = "");

    KeyedList<string, Fact> breakdown = null!;

    void BuildUpgrade(Wiring wiring)
    {
        WireTile(wiring, "fg_stone", () => Stone, () => OpenPicker(Picker.PickStone));
        WireTile(wiring, "fg_aid", () => Aid, () => OpenPicker(Picker.PickAid));
        WireTile(wiring, "fg_aid2", () => Aid2, () => OpenPicker(Picker.PickAid2));
        breakdown = FactList("fg_brk");
    }

    /// <summary>
    /// Rows are told apart by Fact.Key, so the keys within one list have to differ. Both tone
    /// classes are set at each bind, so a row that is used again drops its old tone.
    /// </summary>
    KeyedList<string, Fact> FactList(string host) => new(Piece(host), "crafting/fact", fact => fact.Key, static (row, fact) =>
    {
        var value = row.Need<Label>("value");
        row.Need<Label>("key").Text = fact.Key;
        value.Text = fact.Value;
        value.Classes.Set("ar__v--up", fact.Tone == "up");
        value.Classes.Set("ar__v--no", fact.Tone == "no");
    }) { SelectedClass = null };

    void PaintUpgrade()
    {
        var stone = Stone;
        var aid = Aid;
        var aid2 = Aid2;
        var altar = Live;
        // This may be a mark such as Refuses or AtTheTop instead of a percentage; StoneLine tells
        // them apart.
        var rate = TableRate(StoneGrade(stone), Level);
        PaintSlot("fg_stone", stone, StoneLine(stone, rate));
        PaintSlot("fg_aid", aid, aid is null ? ("Optional · protects or helps", null) : AidLine(aid, altar?.qelAidOk, altar?.qelAidRule));
        // The altar's own error is put on this slot when it turns down both the second aid and the
        // rite as a whole.
        PaintSlot("fg_aid2", aid2,
            aid2 is null ? ("Optional · a fee cut or a chance boost", null)
            : altar is { qelAid2Ok: false, qelOk: false } ? (altar.qelError, false)
            : AidLine(aid2, altar?.qelAid2Ok, altar?.qelAid2Rule));

        var isWhole = HasTarget && stone is not null;
        // An answer from the altar counts even when its chance is below 0, which then shows as "—"
        // in the refusing tone. The table is used just when there is no answer, and then only with
        // both item and stone chosen.
        var chance = altar?.qelChance ?? (isWhole ? rate : NoRate);
        Set("fg_chance_v", altar is null && quotePending ? "…" : chance >= 0 ? $"{chance}%" : "—");
        Tone("fg_chance_v", "odds__big--no", altar is { qelChance: < 0 });
        // Idle is for a number that is not known yet, as against a chance that the altar has
        // refused.
        Tone("fg_chance_v", "odds__big--idle", altar is null && (quotePending || chance < 0));
        breakdown.Show(isWhole ? Breakdown(stone!, altar?.qelBaseChance ?? rate) : []);
        PaintFailure(isWhole);
        Set("fg_spent", string.Join("  ·  ", Spent()));
        Set("fg_fee_s", FeeNote());
        Tone("fg_fee_s", "odds__sub--no", Poor || IsClosed);
    }

    /// <summary>The line of a slot, and whether what it holds will do; null where there is nothing to say.</summary>
    (string Line, bool? Fits) StoneLine(Item? stone, int rate)
    {
        var cannot = $"Cannot take +{Level} to +{Level + 1}";
        if (stone is null) return (HasTarget ? "Required · tap to choose" : "Choose the item first", null);
        // With a live answer the table is not consulted: both the line and the verdict come from
        // the altar.
        if (Live is { } altar)
        {
            var line = altar.qelChance < 0 || altar.qelBaseChance < 0 ? cannot
                : altar.qelStoneOk ? $"Base {altar.qelBaseChance} % at +{Level}"
                : "Not an Altar stone";
            return (line, altar is { qelBaseChance: >= 0, qelStoneOk: true });
        }
        // Without an answer the verdict is "no" when the table refuses the stone, "yes" from a
        // rate of 1 up, and otherwise undecided.
        return !HasTarget ? ("Choose the item for its rate", null)
            : rate == AtTheTop ? ("The item is at +15", null)
            : rate == Refuses ? (cannot, false)
            : ($"Base {TableWords(rate)} at +{Level}", rate >= 1 ? true : null);
    }

    /// <summary>
    /// The altar's rule is quoted just for an accepted aid. The verdict is "no" or undecided, so an
    /// accepted aid does not get the "ok" tone on its line.
    /// </summary>
    static (string Line, bool? Fits) AidLine(Item aid, bool? isAccepted, string? rule) =>
        (isAccepted is true && rule is { Length: > 0 } ? Cap(rule) : AidWords(AidKind(aid)), isAccepted is false ? false : null);

    /// <summary>
    /// The slot's name is the stem of its pieces: a new slot needs _ico, _n, _s, _m, _plus and _i
    /// beside the tile itself.
    /// </summary>
    void PaintSlot(string slot, Item? item, (string Line, bool? Fits) state)
    {
        Icon(Piece($"{slot}_ico"), item);
        Set($"{slot}_n", item?.ShownName ?? "Empty");
        Set($"{slot}_s", state.Line);
        Set($"{slot}_m", item?.count >= 2 ? $"×{N(item.count)}" : "");
        Show($"{slot}_plus", item is null);
        Show($"{slot}_i", item is not null);
        Tone($"{slot}_s", "slot__s--ok", state.Fits is true);
        Tone($"{slot}_s", "slot__s--no", state.Fits is false);
        // An undecided verdict still lights a filled slot; just a clear "no" takes the light away.
        Tone(slot, "slot--on", item is not null && state.Fits is not false);
        Tone(slot, "slot--no", state.Fits is false);
    }

    Fact[] Breakdown(Item stone, int baseChance) =>
    [
        new($"{stone.name.Or("Stone")} at +{Level}", baseChance < 0 ? "refuses" : $"{baseChance}"),
        new("The urn", Live is { } altar ? $"+{altar.qelUrn}" : IsClosed ? "—" : "…"),
        new("Aids", (RateUpWords(Aid) + RateUpWords(Aid2)).Trim().Or("none")),
    ];

    void PaintFailure(bool isWhole)
    {
        // The altar's accepted answer decides. While the altar is closed a complete choice is
        // worked out locally, and in all other cases the outcome stays null, for which the text
        // below gives the reason.
        var fail = Accepted?.qelFail ?? (IsClosed && isWhole ? ClientFail(Level, Aid, Aid2) : null);
        Set("fg_fail_s",
            fail is not null ? Cap(FailWords(fail, Level))
            : Refused ? Refusal
            : !HasTarget ? "Choose the item, then a stone."
            : !isWhole ? "Choose a stone."
            : "Asking the altar…");
        Tone("fg_fail", "fail--break", fail == "break");
        // Any outcome besides "none" and "break" warns, and so does a refusal that comes without
        // an outcome.
        Tone("fg_fail", "fail--warn", fail is null ? Refused : fail is not ("none" or "break"));
        Tone("fg_fail", "fail--idle", fail is null && !Refused);
    }

    IEnumerable<string> Spent()
    {
        // The stone counts as spent unless the altar says outright that it is kept, so it is also
        // named while there is no answer.
        if (Altar is not { qelStoneKept: true }) yield return (Stone?.name).Or("the stone");
        if (Aid is { } aid) yield return aid.name.Or("the aid");
        if (Aid2 is { } voucher) yield return voucher.name.Or("the voucher");
        // Without an answer the fee is named but not priced. With one, a closed altar takes the
        // locally worked fee in place of the quoted cost.
        yield return Altar is null ? quotePending ? "the fee (asking…)" : "the fee"
            : Money(IsClosed ? ClientFee(Cur, Level, Aid, Aid2) : Cost, VeridaId);
    }

    /// <summary>
    /// The two guarded arms stand first so that a closed altar or a short purse is told before any
    /// remark on the fee itself.
    /// </summary>
    string FeeNote() => Altar switch
    {
        _ when IsClosed => ClosedWords,
        _ when Poor => Shortfall,
        { qelStoneKept: true } => "Abate keeps the stone.",
        { } altar when altar.qelFee != altar.qelFeeBase => $"Fee was {N(altar.qelFeeBase)}",
        _ => "",
    };
}
