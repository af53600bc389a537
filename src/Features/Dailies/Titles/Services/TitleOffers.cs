using Selvane;

namespace Qel;

/// <summary>
/// A list that the server offers about the character's titles. It is asked for whenever the achievements have been reported,
/// and by whoever finds it unknown.
/// </summary>
/// <typeparam name="TRow">What is known of one title.</typeparam>
public abstract class TitleOffers<TSelf, TRow>(string subtype, string subOffer) : SoleService<TSelf> where TSelf : TitleOffers<TSelf, TRow>
{
    const float AskEverySeconds = 2;

    sealed class Offered
    {
        public Dictionary<int, TRow> Rows = [];
        public bool IsKnown;
    }

    readonly PerCharacter<Offered> offered = new();
    readonly Throttle asking = new(AskEverySeconds);

    /// <summary>False also while the server says that it does not serve the list. Reading a false asks again.</summary>
    public bool Known
    {
        get
        {
            if (!offered.Value.IsKnown) Ask(force: false);
            return offered.Value.IsKnown;
        }
    }

    /// <summary>The rows by the ids of their achievements.</summary>
    protected Dictionary<int, TRow> Rows => offered.Value.Rows;

    public void Ask(bool force)
    {
        if (QelSafeClient.PlayerOid == 0) return;
        if (force) asking.Now(AskNow);
        else if (asking.Try()) AskNow();
    }

    /// <summary>Takes in one row of an offer.</summary>
    protected abstract void Read(ReplyReader reply, int index, Dictionary<int, TRow> rows);

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, () => Ask(force: true));
        wiring.Reply(subOffer, reply =>
        {
            Dictionary<int, TRow> rows = [];
            foreach (var index in reply.Rows("num")) Read(reply, index, rows);
            offered.Value = new() { Rows = rows, IsKnown = !reply.Flag("dark") };
            QelLedgerWindow.Instance?.PaintSoon();
        });
    }

    protected void Send(string verb, string data) => NetworkAPI.SendRequest(subtype, verb, data);

    /// <summary>Tells the player what a title has paid.</summary>
    protected static void Announce(string title, string grant)
    {
        QelUIAudio.Confirm();
        QelOverlay.NameBound(title, QelTitleBadges.ArtFor(title), grant);
        QelLedgerWindow.Instance?.PaintSoon();
    }

    void AskNow() => Send("offer", "");
}
