/*
 * Fills the card at the right for whoever calls it: PaintWho sets the face and name, Show the
 * facts, note and buttons. The two are separate calls, so a caller changing to another person
 * needs both, or the old half stays.
 */
namespace Qel;

/// <summary>The card at the right: somebody's face and name, facts about them, and buttons.</summary>
sealed class PersonCard
{
    public sealed record Fact(string Key, string Value, string Remark = "");

    readonly NamedParts parts;
    readonly KeyedList<string, Fact> facts;
    readonly VerbList verbs;

    public PersonCard(NamedParts parts)
    {
        this.parts = parts;
        // Facts are told apart by their Key, so the keys within one list should differ.
        facts = new(parts["fw_facts"], "fellow/fact", static fact => fact.Key, BindFact) { SelectedClass = null };
        verbs = new(parts["fw_verbs"], "fellow/verb");
    }

    static void BindFact(Element row, Fact fact)
    {
        row.Need<Label>("key").Text = fact.Key;
        row.Need<Label>("value").Plain = fact.Value;
        row.Need<Label>("remark").Text = fact.Remark;
    }

    /// <summary>
    /// The race picks the face's style class; callers pass an empty text where it is not known.
    /// </summary>
    public void PaintWho(string name, string line, string race, bool isLive)
    {
        parts.Mark("fw_who", "fw__who--live", isLive);
        parts.SetVerbatim("fw_whon", name);
        parts.Set("fw_whos", line);
        Tribes.Dress(parts["fw_whoface"], "fwz__face--", race);
    }

    /// <param name="note">Tells how far the facts can be trusted.</param>
    public void Show(IEnumerable<Fact> known, string note, IEnumerable<Verb> possible)
    {
        facts.Show(known);
        parts.Set("fw_factnote", note);
        verbs.Show(possible);
    }
}
