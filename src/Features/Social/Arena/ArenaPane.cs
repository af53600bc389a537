/*
 * Paints the details of one arena: a headline, rows of requirements and a foldable set of lines on
 * how it is played. Paint hides the pane when it is given null; otherwise it sets the texts and
 * passes freshly built rows and lines to two keyed lists. The one thing that changes between
 * paints is howOpen, which a tap on the header flips and FoldHowTo clears. FoldHowTo does not
 * repaint, so its caller has to.
 */
using Selvane;
using static Qel.ArenaFacts;
using static Qel.QelArenaWindow;

namespace Qel;

/// <summary>The chosen arena: whom it admits and when, and how it is played.</summary>
sealed class ArenaPane
{
    /// <param name="IsMet">Null for what the server does not say.</param>
    sealed record Requirement(string Key, string Value, bool? IsMet);

    static readonly Colour wash = new(0.78f, 0.56f, 0.22f);

    readonly Element pane;
    readonly NamedParts parts;
    readonly SelvaneSource source;
    readonly KeyedList<string, Requirement> requirements;
    readonly KeyedList<string, string> howLines;
    bool howOpen;

    public ArenaPane(Wiring wiring, Element pane, SelvaneSource source, Action repaint)
    {
        this.pane = pane;
        parts = new(pane);
        this.source = source;
        // The alpha is set after the scaling, so it is 0.92 and 0.5 whatever the multiplication
        // does to it.
        QelHudFx.AttachLinearWash(parts["ar_hero"], static () => (wash * 0.34f) with { A = 0.92f }, static () => (wash * 0.08f) with { A = 0.5f });
        QelDragScroll.Enable(parts.Get<ScrollView>("ar_pscroll"));
        requirements = new(parts["ar_req"], "arena/requirement", static row => row.Key, BindRequirement) { SelectedClass = null };
        // Each line is its own key. The number that PaintHowTo puts in front keeps two equal texts
        // apart.
        howLines = new(parts["ar_how_body"], static () => new Label { Classes = { "ar-how__line" } }, static line => line,
            static (label, line) => ((Label)label).Plain = line) { SelectedClass = null };
        wiring.Tap(parts["ar_how_hd"], () =>
        {
            howOpen = !howOpen;
            repaint();
        });
    }

    public void FoldHowTo() => howOpen = false;

    public void Paint(ArenaEntry? chosen)
    {
        pane.Displayed = chosen is not null;
        if (chosen is not { } arena) return;
        // Only the headline gets this substitute; PaintHowTo leaves an empty description out.
        var description = arena.Description.Length > 0 ? arena.Description : "The server sent no description for this arena.";
        parts.SetPlain("ar_hero_t", arena.Title);
        parts.Set("ar_hero_m", Facts(arena.TypeName, arena.SizeChip, arena.Band(upper: true), $"LENGTH {arena.ArenaLenght}"));
        parts.SetPlain("ar_hero_r", arena.AlwaysOpen ? description : Facts(description, $"doors {arena.Doors}"));
        PaintStatus(parts.Get<Label>("ar_hero_st"), source.Queued(arena), source.DoorsOpen(arena), "IN QUEUE");
        requirements.Show(RequirementsOf(arena));
        PaintHowTo(arena);
    }

    /// <summary>
    /// The first row only informs and so counts as met for any side: a side of 5 without a party
    /// reads "the arena fills 4 more". ENTRY carries null, which BindRequirement shows as neither
    /// met nor failed. DoorsOpen is true without a server clock, so the DOORS row can be met while
    /// its text says that the clock is not up.
    /// </summary>
    Requirement[] RequirementsOf(ArenaEntry arena) =>
    [
        arena.Side < 2 ? new("SOLO", "one per side", true) : new($"SIDE OF {arena.Side}", source.PartySize > 0
            ? $"party of {source.PartySize} - QUEUE offers alone or together"
            : $"you queue alone - the arena fills {arena.Side - 1} more", true),
        new(arena.Band(upper: true), "you are " + QelLevel.Word(source.Level), arena.InBand(source.Level)),
        new("ENTRY", "not on the wire", null),
        new("DOORS", arena.AlwaysOpen || source.ServerClock(out _, out _) ? arena.Doors
            : $"{QelLocalize.T(arena.Doors)} - {QelLocalize.T("server clock not up")}", source.DoorsOpen(arena)),
    ];

    /// <summary>
    /// Sets each class on or off explicitly, so a row that is bound again loses its former state.
    /// With IsMet null only the "ask" class is on.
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
        // Empty lines go before the numbering: without a description the two remaining lines are 1
        // and 2, not 2 and 3.
        howLines.Show(lines.Where(static line => line.Length > 0).Select(static (line, index) => $"{index + 1}   {QelLocalize.T(line)}"));
        parts.Mark("ar_how", "ar-how--open", howOpen);
        // Reads the count from the list, so it has to follow Show to match the lines of this
        // arena.
        parts.Set("ar_how_tog", howOpen ? QelLocalize.T("HIDE", "Button") : Facts("SHOW", InWords.Counted(howLines.Items.Count, "LINE")));
    }
}
