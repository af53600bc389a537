/*
 * Draws the card of the skill chosen in the hand and wires its learn and equip buttons. Paint
 * passes the facts to SkillFacts, then sets the buttons and the hint line from the node, the bar,
 * the hand and the sheet. A refusal from the hand arrives as an event and covers the hint until
 * NoteMs has passed or a request is sent.
 */
using Selvane;
using static Qel.QelDisciplineWindow;
using static Qel.SkillWording;

namespace Qel;

/// <summary>The card of the chosen skill, with the buttons that learn it and lay it on the bar.</summary>
sealed class SkillCard
{
    const float NoteMs = 6000;

    readonly Element card;
    readonly NamedParts parts;
    readonly ISource src;
    readonly BarPlacement bar;
    readonly SkillHand hand;
    readonly LearnSheet sheet;
    readonly SkillFacts facts;
    readonly Action repaint;
    /// <summary>Takes the place of the hint for a while.</summary>
    string? note;
    ScheduledJob? noteEnd;

    public SkillCard(Wiring wiring, Element card, ISource src, BarPlacement bar, SkillHand hand, LearnSheet sheet, Action repaint)
    {
        this.card = card;
        parts = new(card);
        this.src = src;
        this.bar = bar;
        this.hand = hand;
        this.sheet = sheet;
        this.repaint = repaint;
        hand.Refused += Note;
        sheet.Sent += ForgetNote;
        facts = new(wiring, parts.Get<ScrollView>("dc_cardscroll"), src, hand);
        wiring.Tap(parts["dc_learn"], sheet.Learn);
        wiring.Click(parts["dc_equip"], hand.EquipPressed);
    }

    /// <summary>
    /// The timer may still be running; it then clears an empty note, and Note pauses it before it
    /// writes a new one.
    /// </summary>
    public void ForgetNote() => note = null;

    public void Note(string line)
    {
        note = line;
        repaint();
        noteEnd?.Pause();
        noteEnd = card.Schedule.Once(() =>
        {
            note = null;
            repaint();
        }, NoteMs);
    }

    public void Paint()
    {
        parts["dc_sel"].Displayed = hand.Sel is not null;
        parts["dc_pick"].Displayed = hand.Sel is null;
        if (hand.Sel is not { } node)
        {
            // With nothing chosen a note still shows, for a tap on a slot can be refused too.
            parts.Set("dc_hint", note ?? "");
            return;
        }
        var isOnBar = bar.SlotOf(node) is not null;
        facts.Paint(node, isOnBar);
        PaintButtons(node, isOnBar);
        parts.Set("dc_hint", note ?? Hint(node, isOnBar));
    }

    void PaintButtons(SkillNode node, bool isOnBar)
    {
        parts["dc_learn"].Enabled = sheet.Objection is null;
        // The first match wins, so a request on its way hides even MAXED, and the offer shows only
        // when nothing bars it.
        parts.Set("dc_learn_t", sheet.IsBusy ? "SENDING..."
            : node.State == NodeState.Maxed ? "MAXED"
            : node.IsLocked || node.IsRankLocked ? "LOCKED"
            : Offer(node));
        var equip = parts["dc_equip"];
        equip.Enabled = (isOnBar || node.Placeable is not null) && !sheet.IsBusy && src.BarReady;
        equip.Classes.Set("dc__btn--teal", hand.ArmedAbility is not null);
        // The caption follows the order in which EquipPressed acts: clear the slot, else put down
        // the armed ability, else arm this one.
        parts.Set("dc_equip_t", isOnBar ? "UNEQUIP" : hand.ArmedAbility is not null ? "CANCEL" : "EQUIP");
    }

    /// <summary>
    /// A maxed skill passes over the sheet's objection, so that the advice about equipping can
    /// still show. An empty hint means that the equip button can be used.
    /// </summary>
    string Hint(SkillNode node, bool isOnBar) =>
        node.State != NodeState.Maxed && sheet.Objection is { } why ? why
        : isOnBar ? "Unequip to free its slot."
        : hand.ArmedAbility is not null ? "Now tap a slot on your skill bar."
        : node.Placeable is not null ? ""
        : node.IsPassive || node.Rank > 0 ? "Passive skills are always on."
        : "Learn this skill to equip it.";
}
