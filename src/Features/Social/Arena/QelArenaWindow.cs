using Selvane;

namespace Qel;

/// <summary>The arenas with their queues, and the board of the player's match.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelArenaWindow()
    : GameWindow<QelArenaWindow>("arena/Qel_Arena", order: 33675, suppressor: "arena", hold: "Qel.Arena", binding: "arena"), IArenaDoor
{
    const int VeridaId = 1;
    const string Dash = "  -  ";

    /// <summary>Several facts in a line, each in the player's language.</summary>
    static string Facts(params string[] facts) => string.Join(Dash, facts.Select(QelLocalize.T));

    static readonly Colour pool = new(0.3f, 0.2f, 0.09f, 0.18f), wash = new(0.78f, 0.56f, 0.22f);

    NamedParts parts = null!;
    bool showsScore;

    protected override string Tag => "[Qel Arena]";

    string PurseName => Src.CurrencyName(VeridaId) is { Length: > 0 } name ? name.ToUpperInvariant() : "VERIDA";

    /// <summary>While the world is not ready, the board waits for the next opening.</summary>
    public static void OpenScore()
    {
        Instance?.showsScore = true;
        Open();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.ARENA_LIST_UPDATE, EVENTS.ARENA_SCORE_SETUP, EVENTS.ARENA_SCORE_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
        wiring.Event("ARENA_MASTER_CLICK", () =>
        {
            LeaveTheBoard();
            Open();
        });
        ListenToTheServer(wiring);
    }

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        QelHudFx.AttachSoftPool(parts["ar_lit"], static () => pool, aspect: 2.4f);
        QelHudFx.AttachLinearWash(parts["ar_hero"], static () => (wash * 0.34f) with { A = 0.92f }, static () => (wash * 0.08f) with { A = 0.5f });
        foreach (var list in (string[])["ar_scroll", "ar_pscroll"]) QelDragScroll.Enable(parts.Get<ScrollView>(list));
        wiring.Click(parts["ar_scrim"], Dismiss);
        wiring.Tap(parts["ar_leave"], Dismiss);
        BuildList(wiring);
        BuildQueue(wiring);
        BuildScore();
    }

    protected override void Opened(Wiring wiring)
    {
        howOpen = false;
        asked = null;
        Src.RequestList();
        wiring.Every(Root, 1000, PaintSoon, 1000);
    }

    protected override void Dismiss()
    {
        LeaveTheBoard();
        base.Dismiss();
    }

    /// <summary>A match is over for good once its result has been seen.</summary>
    void LeaveTheBoard()
    {
        if (showsScore && Src.MatchPhase == Phase.Ended) Src.Enter(Phase.None);
        showsScore = false;
    }

    protected override bool CloseLayer()
    {
        if (asked is null) return false;
        Ask(null);
        return true;
    }

    protected override void Paint()
    {
        if (Cur is null) selId = Src.Arenas.FirstOrDefault()?.ArenaId;
        parts.Show("ar_queue", !showsScore);
        parts.Show("ar_score", showsScore);
        parts.Set("ar_t", showsScore ? "ARENA SCORE" : "THE ARENAS");
        parts.Set("ar_rup_v", Src.HavePurse ? QelNum.N(Src.Purse(VeridaId)) : "-");
        parts.Set("ar_rup_k", PurseName);
        PaintAsk();
        if (showsScore)
        {
            PaintScore();
            return;
        }
        PaintCards();
        PaintPane();
        PaintFoot();
    }
}
