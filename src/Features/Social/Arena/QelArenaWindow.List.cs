/*
 * Builds and paints the arena cards and the pane of the chosen arena. BuildList has to run before
 * the paint methods, as it creates the three keyed lists they fill. PaintCards and PaintPane read
 * the arenas anew from Src, and selId is what links them: it marks the card, and Cur resolves it
 * to the entry that the pane shows. Presses change fields and then call PaintSoon rather than
 * touching the elements themselves.
 */
using Selvane;

namespace Qel;

// The cards of the arenas, and the pane of the chosen one.
public sealed partial class QelArenaWindow
{
    /// <param name="IsMet">Null for what the server does not say.</param>
    sealed record Requirement(string Key, string Value, bool? IsMet);

    /// <summary>
    /// Unset until BuildList has run; "null!" only quiets the compiler.
    /// </summary>
    KeyedList<int, ArenaEntry> cards = null!;
    KeyedList<string, Requirement> requirements = null!;
    KeyedList<string, string> howLines = null!;
    int? selId;
    bool howOpen;

    /// <summary>
    /// Looked up on each read, because a new list from the server brings new entry objects under
    /// the same ids. Null when selId is null or no listed arena has that id.
    /// </summary>
    ArenaEntry? Cur => Src.Arenas.FirstOrDefault(arena => arena.ArenaId == selId);

    /// <summary>Without a clock the server decides.</summary>
    bool DoorsOpen(ArenaEntry arena) => !Src.ServerClock(out var hour, out var minute) || arena.IsOpenAt(hour, minute);

    void BuildList(Wiring wiring)
    {
        cards = new(parts["ar_list"], "arena/card", static arena => arena.ArenaId, BindCard)
        {
            SelectedClass = null,
            Clicked = (arena, _) =>
            {
                QelUIAudio.Tick();
                selId = arena.ArenaId;
                // Any press on a card, even on the chosen one, folds the lines and drops the last
                // refusal, so neither carries over to another arena.
                howOpen = false;
                trouble = "";
                PaintSoon();
            },
        };
        // Rows are told apart by their caption, so the captions within one arena have to differ.
        requirements = new(parts["ar_req"], "arena/requirement", static row => row.Key, BindRequirement) { SelectedClass = null };
        // The text serves as the key too, which works because PaintHowTo numbers the lines and so
        // makes each one unique.
        howLines = new(parts["ar_how_body"], static () => new Label { Classes = { "ar-how__line" } }, static line => line,
            static (label, line) => ((Label)label).Plain = line) { SelectedClass = null };
        wiring.Tap(parts["ar_how_hd"], () =>
        {
            howOpen = !howOpen;
            PaintSoon();
        });
    }

    void PaintCards()
    {
        var arenas = Src.Arenas;
        cards.Show(arenas);
        // With five arenas and two of them open this reads "2 OF 5 OPEN". Without a server clock
        // DoorsOpen is true for each arena, and the two numbers are equal.
        parts.Set("ar_listn", arenas.Count > 0 ? $"{arenas.Count(DoorsOpen)} OF {arenas.Count} OPEN" : "");
        parts.Show("ar_none", arenas.Count == 0);
        parts.Set("ar_list_empty", Src.WorldReady
            ? "No arenas have arrived from the server yet. The list is asked for when this window opens."
            : "Waiting for the world...");
    }

    /// <summary>
    /// Fills a card completely from the entry and from selId, switching each class on or off, so
    /// binding the same card again leaves nothing stale. The element's name comes from the arena's
    /// id, "ar_c_12" for arena 12, and so does not depend on its place in the list.
    /// </summary>
    void BindCard(Element card, ArenaEntry arena)
    {
        var band = card.Need<Label>("band");
        card.Name = $"ar_c_{arena.ArenaId}";
        card.Classes.Set("k-card--on", arena.ArenaId == selId);
        // A queued arena keeps its queue look even after its doors have shut.
        card.Classes.Set("ar-ac--closed", !DoorsOpen(arena) && !Queued(arena));
        card.Classes.Set("ar-ac--queue", Queued(arena));
        card.Need<Label>("name").Plain = QelLocalize.T(arena.Title);
        card.Need<Label>("size").Text = arena.SizeChip;
        card.Need<Label>("text").Plain = QelLocalize.T(arena.Description);
        band.Text = Facts(arena.Band(upper: true), arena.TypeName, arena.Doors.ToUpperInvariant());
        band.Classes.Set("ar-ac__band--fail", !arena.InBand(Src.Level));
        PaintStatus(card.Need<Label>("status"), arena, "IN QUEUE " + QueueClock(arena));
    }

    /// <summary>
    /// Exactly one of the three classes ends up on, because being queued is tested first and the
    /// doors count only for the rest. A queued arena with shut doors therefore shows whileQueued,
    /// which the card passes with a clock and the pane without one.
    /// </summary>
    void PaintStatus(Label chip, ArenaEntry arena, string whileQueued)
    {
        var (isQueued, isOpen) = (Queued(arena), DoorsOpen(arena));
        chip.Text = isQueued ? whileQueued : isOpen ? QelLocalize.T("OPEN", "State") : "CLOSED";
        chip.Classes.Set("st--queue", isQueued);
        chip.Classes.Set("st--open", !isQueued && isOpen);
        chip.Classes.Set("st--closed", !isQueued && !isOpen);
    }

    void PaintPane()
    {
        parts.Show("ar_pane", Cur is not null);
        // The pane has been hidden by now, so the texts of the former arena may stay in it unseen.
        if (Cur is not { } arena) return;
        var description = arena.Description.Length > 0 ? arena.Description : "The server sent no description for this arena.";
        parts.SetPlain("ar_hero_t", arena.Title);
        parts.Set("ar_hero_m", Facts(arena.TypeName, arena.SizeChip, arena.Band(upper: true), $"LENGTH {arena.ArenaLenght}"));
        parts.SetPlain("ar_hero_r", arena.AlwaysOpen ? description : Facts(description, $"doors {arena.Doors}"));
        PaintStatus(parts.Get<Label>("ar_hero_st"), arena, "IN QUEUE");
        requirements.Show(RequirementsOf(arena));
        PaintHowTo(arena);
    }

    /// <summary>
    /// IsMet has three values: true, false, and null for ENTRY, where there is nothing to judge.
    /// The row for the side is met in each case, as party size changes only its wording. The DOORS
    /// row adds a remark when an arena with hours has no server clock to measure them by.
    /// </summary>
    Requirement[] RequirementsOf(ArenaEntry arena) =>
    [
        arena.Side < 2 ? new("SOLO", "one per side", true) : new($"SIDE OF {arena.Side}", Src.PartySize > 0
            ? $"party of {Src.PartySize} - QUEUE offers alone or together"
            : $"you queue alone - the arena fills {arena.Side - 1} more", true),
        new(arena.Band(upper: true), "you are " + QelLevel.Word(Src.Level), arena.InBand(Src.Level)),
        new("ENTRY", "not on the wire", null),
        new("DOORS", arena.AlwaysOpen || Src.ServerClock(out _, out _) ? arena.Doors : $"{QelLocalize.T(arena.Doors)} - {QelLocalize.T("server clock not up")}", DoorsOpen(arena)),
    ];

    /// <summary>
    /// Null has to be told from false here: "is false" does not match null, so an unknown
    /// requirement gets the "ask" class and not the "fail" class.
    /// </summary>
    static void BindRequirement(Element row, Requirement requirement)
    {
        var value = row.Need<Label>("value");
        row.Need<Label>("key").Text = requirement.Key;
        value.Text = requirement.Value;
        value.Classes.Set("ar-req__v--ask", requirement.IsMet is null);
        value.Classes.Set("ar-req__v--fail", requirement.IsMet is false);
        row.Classes.Set("ar-req__row--met", requirement.IsMet is true);
        row.Classes.Set("ar-req__row--fail", requirement.IsMet is false);
    }

    void PaintHowTo(ArenaEntry arena)
    {
        string[] lines =
        [
            arena.Description,
            arena.IsDeathmatch
                ? "Deathmatch: the side with the higher score at the end wins."
                : "Capture the flag: carry the enemy flag home to score.",
            arena.Side < 2 ? "One per side." : $"Sides of {arena.Side}. Queue alone and the arena fills your side, or queue with your party.",
        ];
        // Filtered first and numbered afterwards, so the numbers have no gap when the server sent
        // no description.
        howLines.Show(lines.Where(static line => line.Length > 0).Select(static (line, index) => $"{index + 1}   {QelLocalize.T(line)}"));
        parts.Mark("ar_how", "ar-how--open", howOpen);
        // While folded the toggle tells how many lines are hidden, three with a description and
        // two without, so the list has to be filled first.
        parts.Set("ar_how_tog", howOpen ? QelLocalize.T("HIDE", "Button") : Facts("SHOW", InWords.Counted(howLines.Items.Count, "LINE")));
    }
}
