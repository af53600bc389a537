/*
 * Shows one card per arena and remembers which arena is chosen. Paint reads the arenas from the
 * source, makes sure that the choice still names a listed arena, and hands them to the keyed list,
 * which fills the cards through BindCard. A press stores the id before it calls the callback, so a
 * repaint started there finds the new choice through Cur. The choice is held as an id because
 * ParseList replaces the entries with new objects.
 */
using Selvane;
using static Qel.ArenaFacts;
using static Qel.QelArenaWindow;

namespace Qel;

/// <summary>A card for each arena, one of which is chosen.</summary>
sealed class ArenaList
{
    readonly NamedParts parts;
    readonly SelvaneSource source;
    readonly ArenaQueues queues;
    readonly KeyedList<int, ArenaEntry> cards;
    int? selId;

    /// <param name="chosen">The player has pressed a card.</param>
    public ArenaList(Element page, SelvaneSource source, ArenaQueues queues, Action chosen)
    {
        parts = new(page);
        this.source = source;
        this.queues = queues;
        QelDragScroll.Enable(parts.Get<ScrollView>("ar_scroll"));
        cards = new(parts["ar_list"], "arena/card", static arena => arena.ArenaId, BindCard)
        {
            SelectedClass = null,
            Clicked = (arena, _) =>
            {
                QelUIAudio.Tick();
                selId = arena.ArenaId;
                chosen();
            },
        };
    }

    /// <summary>
    /// Null while nothing is chosen, and also when the chosen id is no longer listed.
    /// </summary>
    public ArenaEntry? Cur => source.Arenas.FirstOrDefault(arena => arena.ArenaId == selId);

    public void Paint()
    {
        var arenas = source.Arenas;
        // Has to precede Show, since BindCard compares each card with selId. If 7 was chosen and
        // only 3 and 5 are listed, the choice moves to 3; with no arenas it becomes null.
        if (Cur is null) selId = arenas.FirstOrDefault()?.ArenaId;
        cards.Show(arenas);
        parts.Set("ar_listn", arenas.Count > 0 ? $"{arenas.Count(source.DoorsOpen)} OF {arenas.Count} OPEN" : "");
        parts.Show("ar_none", arenas.Count == 0);
        parts.Set("ar_list_empty", source.WorldReady
            ? "No arenas have arrived from the server yet. The list is asked for when this window opens."
            : "Waiting for the world...");
    }

    void BindCard(Element card, ArenaEntry arena)
    {
        var band = card.Need<Label>("band");
        card.Name = $"ar_c_{arena.ArenaId}";
        card.Classes.Set("k-card--on", arena.ArenaId == selId);
        // Being in the queue outranks shut doors, so a card is never marked closed and queued at
        // once.
        card.Classes.Set("ar-ac--closed", !source.DoorsOpen(arena) && !source.Queued(arena));
        card.Classes.Set("ar-ac--queue", source.Queued(arena));
        card.Need<Label>("name").Plain = QelLocalize.T(arena.Title);
        card.Need<Label>("size").Text = arena.SizeChip;
        card.Need<Label>("text").Plain = QelLocalize.T(arena.Description);
        band.Text = Facts(arena.Band(upper: true), arena.TypeName, arena.Doors.ToUpperInvariant());
        band.Classes.Set("ar-ac__band--fail", !arena.InBand(source.Level));
        PaintStatus(card.Need<Label>("status"), source.Queued(arena), source.DoorsOpen(arena), "IN QUEUE " + queues.QueueClock(arena));
    }
}
