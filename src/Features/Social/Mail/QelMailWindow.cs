using Selvane;

namespace Qel;

/// <summary>The player's letters, and the one that is being written.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelMailWindow()
    : GameWindow<QelMailWindow>("mail/Qel_Mail", order: 33650, suppressor: "mail", binding: "mail"), IMailDoor
{
    const string Dot = "   ·   ", Scriptorium = "THE SCRIPTORIUM   ·   ";
    const float SideMargin = 44, TopMargin = 26, FootMargin = 34;

    /// <summary>Each text field, and the label that stands in it while it is empty.</summary>
    static readonly (string Field, string Hint)[] hints =
    [
        ("ml_to", "ml_to_hint"), ("ml_subj", "ml_subj_hint"), ("ml_msg", "ml_msg_hint"),
        ("ml_cf_coin_in", "ml_cf_coin_hint"), ("ml_search", "ml_search_hint"), ("ml_bagsearch", "ml_bagsearch_hint"),
    ];

    NamedParts parts = null!;
    bool composing;

    protected override string Tag => "[Qel Mail]";
    protected override bool MayOpen => true;
    public override bool TakesEscape => true;

    TextField Field(string name) => parts.Get<TextField>(name);

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.MAILBOX_OPEN, EVENTS.SHOW_MAIL], Open);
        wiring.Event(EVENTS.CLOSE_MAIL_WINDOW, Close);
        wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL], OnLetters);
        wiring.Event(EVENTS.MAIL_SENT, OnSent);
        wiring.Reply("MailSendResult", OnSendResult);
        wiring.Event(EVENTS.ERROR_MESSAGE, happened => OnError(happened.eventArgs.FirstOrDefault()));
        wiring.Event(EVENTS.INVENTORY_UPDATE, OnBags);
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.ITEM_RELOAD], PaintSoon);
        QelPatronState.OnChanged += PaintSoon;
        wiring.AtEnd(() => QelPatronState.OnChanged -= PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        Toast = new(parts["ml_toast"], "toast--on");
        foreach (var list in (string[])["ml_rows", "ml_bodybox", "ml_bag"]) QelDragScroll.Enable(parts.Get<ScrollView>(list));
        foreach (var (field, _) in hints) Field(field).OnChange(_ => PaintHints());
        wiring.Click(parts["ml_tab_inbox"], () => Turn(toCompose: false));
        wiring.Click(parts["ml_tab_compose"], () => Turn(toCompose: true));
        wiring.Click(parts["ml_rempty_go"], () => Turn(toCompose: true));
        BuildFolders(wiring);
        BuildReader(wiring);
        BuildCompose(wiring);
        BuildBag(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        composing = false;
        Mailing.Instance?.RequestMailList();
        QelWindowGround.Paint(parts["mlz_ground"], "zurorud");
        QelWindowGround.Paint(parts["mlz_rpaint"], "ravodeze");
        wiring.Every(Root, PulseMs, Pulse, PulseMs);
    }

    protected override void Closed()
    {
        QelTooltip.HideForOtherStack();
        WithdrawQuestions();
    }

    protected override void PlayEntrance()
    {
        QelUIAudio.Open();
        parts["ml_frame"].PlayIn("k-in", 24, 450);
        parts["ml_listpane"].PlayIn("k-pane-in", 24, 560);
        parts["ml_read"].PlayIn("k-pane-in", 64, 600);
    }

    protected override void Dock() => PadToSafeArea(parts["ml_pad"], SideMargin, TopMargin, FootMargin);

    protected override void Paint()
    {
        parts.Mark("ml_cols", "ml--compose", composing);
        parts.Mark("ml_tab_inbox", "k-tab--on", !composing);
        parts.Mark("ml_tab_compose", "rw-ri--on", composing);
        parts.Write("ml_hp_purse", QelNum.N(Purse(out _)));
        PaintHints();
        PaintRail();
        if (composing)
        {
            PaintCompose();
            return;
        }
        PaintList();
        PaintReader();
    }

    void PaintHints()
    {
        foreach (var (field, hint) in hints) parts.Show(hint, Field(field).Value.Length == 0);
    }

    void Turn(bool toCompose)
    {
        if (composing == toCompose) return;
        QelUIAudio.Tick();
        composing = toCompose;
        if (composing) EnsureDraft();
        PaintSoon();
    }

    void OnLetters()
    {
        SettleClaims();
        if (question is { } asked && !asked.Still()) WithdrawQuestions();
        PaintSoon();
    }

    /// <summary>The server's refusals do not say what they refuse.</summary>
    void OnError(string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        LetClaimsLapse();
        if (sending.IsBusy) FailSend(text);
    }

    void OnBags()
    {
        FollowTheBags();
        FinishSplit();
        if (composing) PaintSoon();
    }

    /// <summary>"1 letter", "3 letters".</summary>
    static string Counted(int count, string one, string several) => count + (count == 1 ? one : several);
}
