/*
 * Builds the list of conditions shown for a journey by appending rows to a host element.
 * AddEntryGates runs through level, faction, opening hours and payment, and hands the verdict for
 * each to AddGate, which makes the row. The order of the calls is the order on screen. Nothing
 * here clears the host, so painting twice into the same one doubles the rows.
 */
using static Qel.AtlasKit;
using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.GateRules;
using static Qel.GateSchedules;

namespace Qel;

/// <summary>The conditions of a journey, a row for each.</summary>
static class GateRows
{
    /// <summary>One condition of a journey: what it is about, what it asks, and how the player stands to it.</summary>
    public static void AddGate(Element host, string about, string asked, string remark, bool ok)
    {
        var gate = Make("atlas/gate");
        gate.Classes.Add(ok ? "gate--ok" : "gate--no");
        gate.Set("key", about);
        gate.Set("value", asked);
        gate.Set("remark", remark);
        host.Add(gate);
    }

    public static void AddEntryGates(Element host, PortalEntry e)
    {
        AddGate(host, "LEVEL", LevelBand(e), YouAre, LevelOk(e, PlayerLevel()));
        // An entry open to all factions gets no faction row.
        if (e.requiredFactionId > 0)
        {
            var isOwn = FactionOk(e, PlayerFaction());
            AddGate(host, "FACTION", FactionName(e.requiredFactionId), isOwn ? "yours" : "not your faction", isOwn);
        }
        AddGate(host, "OPEN", e.IsAlwaysOpen ? "Day and night" : ShortSchedule(e), e.IsOpenNow() ? "open now" : "closed now", e.IsOpenNow());
        // ChooseOption falls back to the first fare when none is held, so the fee row appears only
        // for an entry without fares.
        if (ChooseOption(e) is { } use) AddItemGate(host, e, use);
        else AddFeeGate(host, FeeFor(e));
    }

    static void AddItemGate(Element host, PortalEntry e, PortalTravelOption use)
    {
        // Null means that there is no inventory to count in. The row then passes, as an unknown
        // count does in GateRules.DestAvailable.
        var held = HeldOfBase(e, use);
        var remark = held is null ? "checked at the gate" : $"you carry {held}";
        AddGate(host, "ITEM", BaseLabel(use) + (use.consumed ? "" : " (kept)"), remark, held is null || Holds(use));
    }

    static void AddFeeGate(Element host, int fee)
    {
        // A fee of 500 with 400 in the purse fails; with no purse to read, the row passes.
        if (fee == 0) AddGate(host, "FEE", "Free", "", ok: true);
        else if (Purse() is { } purse) AddGate(host, "FEE", VeridaText(fee), $"purse {QelNum.N(purse)}", purse >= fee);
        else AddGate(host, "FEE", VeridaText(fee), "paid at the gate", ok: true);
    }
}
