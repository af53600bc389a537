/*
 * Binds each chip of the invitation pane to one setting on QelPartyAutoAccept.Instance. The
 * constructor gives PartyChips a reader and an edit for each chip; a tap edits and saves the
 * instance, then repaints. The instance is looked up afresh on each tap and paint, so its absence
 * only disables the pane and unlights the chips.
 */
namespace Qel;

/// <summary>The player's own rules for invitations to a party.</summary>
sealed class InvitationRules
{
    readonly NamedParts parts;
    readonly PartyChips chips;

    public InvitationRules(Wiring wiring, Element view, Action repaint)
    {
        parts = new(view);
        chips = new(wiring, parts, repaint);
        Add("pw_auto_accept", auto => auto.enabledForMe, auto => auto.enabledForMe = !auto.enabledForMe);
        Add("pw_faction", auto => auto.sameFactionOnly, auto => auto.sameFactionOnly = !auto.sameFactionOnly);
        Add("pw_no_pvp", auto => auto.neverInPvP, auto => auto.neverInPvP = !auto.neverInPvP);
        Add("pw_no_dead", auto => auto.neverWhileDead, auto => auto.neverWhileDead = !auto.neverWhileDead);
        // Bands exclude one another because each chip writes the same levelBand. The chip's number
        // is the band's position in Bands, so the view needs a matching pw_band_N.
        foreach (var (index, band) in QelPartyAutoAccept.Bands.Index()) Add($"pw_band_{index}", auto => auto.levelBand == band, auto => auto.levelBand = band);
    }

    void Add(string chip, Func<QelPartyAutoAccept, bool> isOn, Action<QelPartyAutoAccept> edit) =>
        chips.Add(chip, () => QelPartyAutoAccept.Instance is { } auto && isOn(auto), () => Auto(edit));

    static void Auto(Action<QelPartyAutoAccept> edit)
    {
        if (QelPartyAutoAccept.Instance is not { } auto) return;
        edit(auto);
        auto.Save();
    }

    public void Paint()
    {
        var isRunning = QelPartyAutoAccept.Instance is not null;
        parts.Show("pw_auto_gate", !isRunning);
        parts["pw_auto"].Enabled = isRunning;
        chips.Paint();
    }
}
