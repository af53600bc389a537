using Selvane;
using static Qel.ArenaFacts;
using static Qel.QelArenaWindow;

namespace Qel;

/// <summary>The card that asks before a queue is joined, alone or with the party.</summary>
sealed class QueueCard
{
    readonly Element root;
    readonly NamedParts parts;
    readonly SelvaneSource source;
    readonly ArenaQueues queues;
    readonly Action repaint;
    ArenaEntry? asked;

    public QueueCard(Wiring wiring, Element root, SelvaneSource source, ArenaQueues queues, Action repaint)
    {
        this.root = root;
        parts = new(root);
        this.source = source;
        this.queues = queues;
        this.repaint = repaint;
        wiring.Tap(parts["ar_ask_no"], () => Ask(null));
        wiring.Click(parts["ar_ask_go"], () => Enqueue(withParty: false));
        wiring.Click(parts["ar_ask_party"], () => Enqueue(withParty: true));
        // The second half of a double click was meant for the button that raised the card.
        wiring.On<Click>(parts["ar_ask_dim"], click =>
        {
            if (click.Clicks < 2) Ask(null);
        });
    }

    /// <summary>The button for Return while the card is up.</summary>
    public Element? MainButton => asked is null ? null : parts["ar_ask_go"];

    /// <summary>False when it was not up.</summary>
    public bool Withdraw()
    {
        if (asked is null) return false;
        Ask(null);
        return true;
    }

    /// <param name="arena">None puts the card away.</param>
    public void Ask(ArenaEntry? arena)
    {
        asked = arena;
        if (arena is not null) parts["ar_ask_card"].PlayIn("k-in");
        repaint();
    }

    void Enqueue(bool withParty)
    {
        if (asked is { } arena) queues.Enqueue(arena, withParty);
        Ask(null);
    }

    /// <param name="chosen">Any other than the one that it asks about puts the card away.</param>
    public void Paint(ArenaEntry? chosen)
    {
        asked = asked?.ArenaId == chosen?.ArenaId ? chosen : null;
        root.Classes.Set("rpc--on", asked is not null);
        if (asked is not { } arena) return;
        var offersParty = source.PartySize > 0 && arena.Side > 1;
        parts.SetPlain("ar_ask_s", Facts(arena.Title, arena.TypeName, arena.SizeChip));
        parts.Set("ar_ask_purse", source.HavePurse ? $"{QelNum.N(source.Purse(VeridaId))} {source.PurseName}" : "purse not up yet");
        parts.Set("ar_ask_note", QelLocalize.T("The wire carries no entry fee and no reward line, so none is shown here. Leaving the queue costs nothing.")
            + (offersParty ? "  " + QelLocalize.T($"You have a party of {source.PartySize}: queue alone, or bring them.") : ""));
        parts.Set("ar_ask_go_t", offersParty ? "QUEUE ALONE" : "QUEUE");
        parts.Show("ar_ask_party", offersParty);
    }
}
