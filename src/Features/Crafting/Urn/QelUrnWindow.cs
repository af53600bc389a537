using Selvane;
using static Qel.UrnOffer;

namespace Qel;

/// <summary>
/// One pot for the whole server, fed with Verida and gear: the fuller it is, the better the chance of every upgrade. It destroys what it is
/// given, so an offer is previewed and asked about before it is sent.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelUrnWindow : FormWindow<QelUrnWindow>, IUrnDoor
{
    const float TimerMs = 250, VeilMs = 1000, FxStepMs = 16;

    static readonly string[] Events = ["INVENTORY_UPDATE", "EQUIPPED_UPDATE", "CURRENCY_UPDATE"];

    readonly UrnOffer offer;
    readonly Feeding feeding;
    UrnFire fire = null!;
    AmountPane amount = null!;
    GearList gear = null!;
    FeedingCard question = null!;
    VerdictCard verdict = null!;

    public QelUrnWindow() : base("crafting/Qel_Urn", order: 33616, suppressor: "urn", hold: "Qel.Urn")
    {
        var source = new SelvaneSource();
        offer = new(source);
        feeding = new(offer, source, PaintSoon, Say);
        feeding.Taken += () =>
        {
            if (IsOpen) Root.Schedule.AfterLayout(PlayDonation);
        };
    }

    /// <summary>Return gives coins away, but no gear.</summary>
    protected override Element? MainButton => offer.st switch
    {
        State.Confirm when offer.Pieces == 0 => question.Button,
        State.Result => verdict.Button,
        _ => null,
    };

    /// <summary>Takes a reply as if it had arrived. The forge's come on the same channel, and are passed over.</summary>
    public void Inject(ReplyReader reply) => feeding.Hear(reply);

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("EnchantingMsg", Inject);
        foreach (var change in Events) wiring.Event(change, OnBagsChanged);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        Toast = Toast.Float(Piece("urn_toast"));
        wiring.Click(Piece("urn_dim"), () =>
        {
            if (offer.IsOpen) Leave();
        });
        wiring.Tap(Piece("urn_veil_lift"), () =>
        {
            QelAltarVeil.GmLifted = !QelAltarVeil.GmLifted;
            feeding.Ask();
            PaintSoon();
        });
        wiring.On<PointerDown>(Root, press =>
        {
            if (QelTooltip.Visible && press.Target?.Classes.Has("urn__well") != true) QelTooltip.Hide();
        }, Way.Down);
        var card = Piece("urn_win");
        fire = new(card, offer);
        amount = new(wiring, card, offer, PaintSoon, feeding.OfferPressed);
        gear = new(card, offer, PaintSoon);
        question = new(wiring, Piece("urn_ask"), offer, feeding.Commit, () => feeding.Leave(State.Confirm));
        verdict = new(wiring, Piece("urn_result"), () => feeding.Leave(State.Result));
    }

    protected override void Opened(Wiring wiring)
    {
        feeding.Ask();
        QelWindowGround.PaintBehind(Piece("urz_paint"), "ravodeze");
        wiring.Every(Root, TimerMs, feeding.Watch, TimerMs);
        wiring.Every(Root, VeilMs, PaintVeil, VeilMs);
        wiring.Every(Root, FxStepMs, fire.Step);
    }

    /// <summary>An offer that is on its way stays so, and its verdict waits for the next opening.</summary>
    protected override void Closed()
    {
        feeding.Leave(State.Confirm);
        QelTooltip.Hide();
        QelUIAudio.Tick();
    }

    protected override bool CloseLayer()
    {
        if (QelTooltip.Visible) QelTooltip.Hide();
        else if (offer.st is State.Confirm or State.Result) feeding.BackToIdle();
        else Leave();
        return true;
    }

    /// <summary>The cross waits for the verdict; Escape does not.</summary>
    protected override void Dismiss()
    {
        if (offer.st != State.Sending) Leave();
    }

    void Leave()
    {
        if (offer.st != State.Sending) offer.Clear();
        Close();
    }

    void OnBagsChanged()
    {
        if (!IsOpen) return;
        offer.DropWhatIsGone();
        PaintSoon();
    }

    protected override void Paint()
    {
        PaintVeil();
        gear.Paint();
        fire.Paint(feeding.askPending);
        amount.Paint();
        question.Paint();
        verdict.Paint(feeding.done);
    }

    void PaintVeil() => QelAltarVeil.Dress(Piece("urn_win"), "urn", "urn--veiled", QelAltarVeil.UrnOn, QelAltarVeil.UrnUp);

    void PlayDonation()
    {
        fire.PlayDonation();
        verdict.PlayDonation();
    }
}
