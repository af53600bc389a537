using Selvane;

namespace Qel;

/// <summary>
/// One pot for the whole server, fed with Verida and gear: the fuller it is, the better the chance of every upgrade. It destroys what it is
/// given, so an offer is previewed and asked about before it is sent.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelUrnWindow()
    : FormWindow<QelUrnWindow>("crafting/Qel_Urn", order: 33616, suppressor: "urn", hold: "Qel.Urn"), IUrnDoor
{
    enum State { Idle, Confirm, Sending, Result }

    const string Channel = "EnchantingMsg", Mode = "urn";
    const int VeridaId = 1;

    /// <summary>In seconds: how often the open window reads the pot, and how long it waits for a reading and for a verdict.</summary>
    const double AskEvery = 30, AskWait = 6, OfferWait = 8;

    const float TimerMs = 250, VeilMs = 1000;

    static readonly string[] Events = ["INVENTORY_UPDATE", "EQUIPPED_UPDATE", "CURRENCY_UPDATE"];

    readonly Pot pot = new();
    readonly InFlight<bool> offering = new((float)OfferWait);
    State st;
    Done? done;
    double nextAsk, askedAt, sentAt;
    bool askPending;

    /// <summary>The server's verdict on an offer.</summary>
    sealed record Done(bool Ok, long Points = 0, long Verida = 0, long Items = 0, string Why = "");

    public ISource Source { get; set; } = new SelvaneSource();

    static double Now => Clock.UnscaledTime;

    /// <summary>Takes a reply as if it had arrived. The forge's come on the same channel, and are passed over.</summary>
    public void Inject(ReplyReader reply)
    {
        var mode = reply.Text("qelMode");
        switch (reply.Text("PluginMessageType"))
        {
            case "EnchantingUpdate" when mode == Mode:
                pot.Read(reply);
                askPending = false;
                PaintSoon();
                break;
            case "EnchantingCompleted" when mode == Mode:
                OnTaken(reply);
                break;
            case "EnchantingFailed" when mode == Mode || mode == "" && st == State.Sending:
                offering.Land();
                if (st == State.Sending) ShowVerdict(new(Ok: false, Why: reply.Text("ErrorMsg")));
                break;
        }
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply(Channel, Inject);
        foreach (var change in Events) wiring.Event(change, OnBagsChanged);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        Toast = Toast.Float(Piece("urn_toast"));
        wiring.Click(Piece("urn_dim"), () =>
        {
            if (st == State.Idle) Leave();
        });
        wiring.Tap(Piece("urn_veil_lift"), () =>
        {
            QelAltarVeil.GmLifted = !QelAltarVeil.GmLifted;
            Ask();
            PaintSoon();
        });
        BuildOffer(wiring);
        BuildBag(wiring);
        BuildCards(wiring);
        BuildFx();
    }

    protected override void Opened(Wiring wiring)
    {
        Ask();
        QelWindowGround.Paint(Piece("urz_paint"), "ravodeze");
        wiring.Every(Root, TimerMs, TimerStep, TimerMs);
        wiring.Every(Root, VeilMs, PaintVeil, VeilMs);
        wiring.Every(Root, FxStepMs, FxStep);
    }

    /// <summary>An offer that is on its way stays so, and its verdict waits for the next opening.</summary>
    protected override void Closed()
    {
        if (st == State.Confirm) st = State.Idle;
        QelTooltip.Hide();
        QelUIAudio.Tick();
    }

    protected override bool CloseLayer()
    {
        if (QelTooltip.Visible) QelTooltip.Hide();
        else if (st is State.Confirm or State.Result) BackToIdle();
        else Leave();
        return true;
    }

    /// <summary>The cross waits for the verdict; Escape does not.</summary>
    protected override void Dismiss()
    {
        if (st != State.Sending) Leave();
    }

    void Leave()
    {
        if (st != State.Sending) EmptyOffer();
        Close();
    }

    protected override void Paint()
    {
        PaintVeil();
        PaintBag();
        PaintPot();
        PaintOffer();
        PaintAsk();
        PaintResult();
    }

    void PaintVeil() => QelAltarVeil.Dress(Piece("urn_win"), "urn", "urn--veiled", QelAltarVeil.UrnOn, QelAltarVeil.UrnUp);

    void Ask()
    {
        nextAsk = Now + AskEvery;
        if (QelAltarVeil.UrnUp) return;
        askPending = true;
        askedAt = Now;
        Source.Ask();
    }

    void TimerStep()
    {
        if (askPending && Now - askedAt >= AskWait)
        {
            askPending = false;
            PaintSoon();
        }
        if (Now >= nextAsk) Ask();
        if (st != State.Sending || Now - sentAt < OfferWait) return;
        BackToIdle();
        offering.Doubt();
        Say("The urn did not answer. Nothing is known to have been taken; your bag and purse are the truth.");
        Ask();
    }

    void OnTaken(ReplyReader reply)
    {
        offering.Land();
        pot.ReadFill(reply);
        if (st == State.Sending) EmptyOffer();
        QelUIAudio.UrnDonate();
        ShowVerdict(new(Ok: true, pot.points, reply.Long("qelVerida"), reply.Long("qelItems")));
        if (IsOpen) Root.Schedule.AfterLayout(PlayDonation);
    }

    void ShowVerdict(Done verdict)
    {
        st = State.Result;
        done = verdict;
        Ask();
        PaintSoon();
    }

    void BackToIdle()
    {
        st = State.Idle;
        done = null;
        PaintSoon();
    }
}
