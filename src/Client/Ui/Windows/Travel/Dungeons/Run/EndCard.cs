/*
 * Fills the card for one finished run and starts its entrance, all from the constructor. A missing
 * clear card makes it a defeat, told from the run alone; otherwise the clear card gives the time,
 * the chest and the chips. The items are added at once, and their reveals are scheduled one after
 * another. Afterwards the end screen only writes the countdown and removes the card.
 */
using static Qel.QelDungeonClient;

namespace Qel;

/// <summary>The card at the end of one run: a victory with its chest, or a defeat.</summary>
sealed class EndCard
{
    const string Dot = "   ·   ";
    /// <summary>
    /// In milliseconds, all counted from the making of the card.
    /// </summary>
    const float EntersAfterMs = 48, MotesAfterMs = 80, FirstCellMs = 520, NextCellMs = 180;

    readonly Element root = Layout.Need("travel/end-card").CreateOne();

    /// <param name="clear">Null for a defeat.</param>
    public EndCard(Element host, Run? run, ClearCard? clear)
    {
        host.Add(root);
        var isLost = clear is null;
        // The run may be unknown, which leaves this line empty. With a tier it reads like "Vuded
        // Dungeon   ·   MEDIUM" before the capitals.
        var kind = run is null ? "" : run.tierName.Length > 0 ? run.name + Dot + run.tierName : run.name;
        Label("kind").Text = RichText.Escape(kind.ToUpperInvariant());
        Label("word").Text = isLost ? "DEFEAT" : "VICTORY";
        Part("word").Classes.Set("dge__word--lost", isLost);
        Part("glow").Classes.Set("dge__glow--lost", isLost);
        Part("cap").Classes.Set("dge__cap--note", isLost);
        if (clear is null) TellDefeat(run);
        else TellVictory(clear);
        Part("mail").Displayed = clear is { mailed: true };
        // This has to come after TellVictory, which adds the chips that are counted here. A defeat
        // has none, so the row is hidden.
        Part("chips").Displayed = Part("chips").Children.Count > 0;
        Label("party").Plain = string.Join(Dot, run?.seats.Select(static seat => seat.name) ?? []);
        Part("party").Displayed = run is { seats.Count: > 1 };
        Enter(isLost);
    }

    public string Countdown { set => Label("close").Text = value; }

    public void Remove() => root.Parent?.Remove(root);

    Element Part(string name) => root.Need($"dge_{name}");
    Label Label(string name) => root.Need<Label>($"dge_{name}");

    void TellDefeat(Run? run)
    {
        Label("line").Text = run is { total: > 0 } ? $"{run.killed} / {run.total} {QelLocalize.T("slain")}" : "";
        // Any other state, and an unknown run as well, is told as time run out.
        Label("cap").Text = run?.state == "ABANDONED"
            ? "The party left the halls. Your entry comes back to you."
            : "Time ran out. The halls closed on the last of you.";
    }

    void TellVictory(ClearCard clear)
    {
        Label("line").Text = $"{QelLocalize.T("Cleared in")} {ClockText.Minutes(clear.seconds)}";
        // Eligibility is asked first, so a helper without a chest is not told that it was empty.
        Label("cap").Text = !clear.eligible ? "YOU HELPED   ·   NO CHEST TODAY"
            : clear.items.Count > 0 ? "YOUR CHEST"
            : "THE CHEST WAS EMPTY THIS TIME";
        // The cell joins the chest now and only its Reveal waits: places 0, 1 and 2 follow at 520,
        // 700 and 880 ms.
        foreach (var (place, (itemId, count)) in clear.items.Index())
            root.Schedule.Once(new ChestCell(Part("chest"), itemId, count).Reveal, FirstCellMs + NextCellMs * place);
        AddChip("VERIDA", clear.verida);
        AddChip("EXP", clear.exp);
    }

    void AddChip(string key, long amount)
    {
        if (amount < 1) return;
        var chip = Layout.Need("travel/end-chip").CreateOne();
        chip.Need<Label>("key").Text = key;
        chip.Need<Label>("value").Text = QelNum.N(amount);
        Part("chips").Add(chip);
    }

    void Enter(bool isLost)
    {
        // The classes come a moment after the card is added, so that it stands in its starting
        // look first and a style transition has something to move from.
        root.Schedule.Once(() =>
        {
            foreach (var name in (string[])["box", "rule", "glow"]) Part(name).Classes.Add($"dge__{name}--in");
        }, EntersAfterMs);
        var tint = isLost ? new Colour(0.9f, 0.45f, 0.4f, 0.18f) : new(1, 0.86f, 0.55f, 0.22f);
        root.Schedule.Once(() => QelUIFx.Motes(Part("fx"), isLost ? 6 : 10, tint, slowest: 42, fastest: 22), MotesAfterMs);
    }
}
