using Qel;

namespace Selvane;

/// <summary>A trade with another player: how it begins, and how it ends.</summary>
[Service]
public sealed partial class SelvaneTrade : SoleService<SelvaneTrade>
{
    const byte Completed = 1, Cancelled = 2, Failed = 3;

    /// <summary>Both offers. They stay to be seen after the end, until the next trade.</summary>
    sealed class Table
    {
        public List<SelvaneInventoryItem?> myOffers = [], theirOffers = [];
        public Dictionary<string, int> myCurrencyOffers = [];
        public List<CurrencyDisplay> theirCurrencyOffers = [];
        public OID? tradePartnerOid;
        public bool acceptedByMe, acceptedByPartner;
        /// <summary>The server has opened the trade: the partner is more than somebody who invites.</summary>
        public bool isRunning;
        /// <summary>The partner's offer as it was last told, to know a change by.</summary>
        public EncodedValue[] theirTerms = [];
        /// <summary>Null with a server that does not number the partner's offers.</summary>
        public int? theirRevision;
    }

    public int tradeSlotCount = 6;
    /// <summary>In metres: further from the partner, the trade is cancelled.</summary>
    public int interactionDistance = 7;

    readonly PerCharacter<Table> table = new();
    readonly Invitations invitations;

    public SelvaneTrade() => invitations = new(this, "A TRADE", "ACCEPT", TradeInviteResponse);

    /// <summary>The one with whom the player trades, or who has invited him last.</summary>
    public OID? TradePartnerOid => table.Value.tradePartnerOid;
    /// <summary>The two have begun.</summary>
    public bool IsRunning => table.Value.isRunning;
    public bool AcceptedByMe => table.Value.acceptedByMe;
    public bool AcceptedByPartner => table.Value.acceptedByPartner;
    public int InteractionDistance => interactionDistance;

    public void TradeInviteResponse(OID inviter, bool accepted)
    {
        invitations.Withdraw(inviter);
        if (accepted)
        {
            NetworkAPI.SendRequest("sv.TRADE_START_REQ_RESPONSE", new()
            {
                ["requesterOid"] = inviter, ["partnerOid"] = OID.fromLong(QelSafeClient.PlayerOid), ["response"] = "accept",
            });
        }
        else if (inviter == TradePartnerOid) CancelTrade();
        // A refusal is a cancelling offer. This one must not touch the trade with somebody else.
        else Send(SetTable(inviter), cancelled: true);
    }

    /// <summary>Goes out at once, however short a time ago the last offer did: the partner would wait in a dead trade.</summary>
    public void CancelTrade()
    {
        if (TradePartnerOid is not { } partner) return;
        table.Value.acceptedByMe = false;
        clicklimit.Now(() => Send(table.Value, cancelled: true));
        invitations.Withdraw(partner);
        ForgetPartner();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.TRADE_START", Begin);
        wiring.Reply("sv.TRADE_START_REQ_PARTNER", BeInvited);
        wiring.Reply("sv.TRADE_OFFER_UPDATE", TakeOffers);
        wiring.Reply("sv.TRADE_COMPLETE", End);
    }

    protected override void OnFrame()
    {
        if (TradePartnerOid is not { } partner || QelSafeClient.Player is not { } player) return;
        if (ClientAPI.GetObjectNode(partner.ToLong()) is { } node && Vector3.Distance(player.Position, node.Position) > interactionDistance)
            CancelTrade();
    }

    Table SetTable(OID? partner) => new() { tradePartnerOid = partner, myOffers = EmptySlots(), theirOffers = EmptySlots() };

    List<SelvaneInventoryItem?> EmptySlots() => [.. new SelvaneInventoryItem?[tradeSlotCount]];

    void BeInvited(ReplyReader reply)
    {
        var inviter = reply.Need<OID>("requesterOid");
        var seconds = reply.Need<int>("tradeInviteTimeout");
        if (!table.Value.isRunning) table.Value = SetTable(inviter);
        var name = ClientAPI.GetObjectNode(inviter.ToLong())?.Name is { Length: > 0 } known ? known : "Someone nearby";
        invitations.Ask(
            inviter, name, "wants to trade with you. Nothing moves until both of you lock in.", seconds, term: "has invited you to trade");
    }

    void Begin(ReplyReader reply)
    {
        table.Value = SetTable(OID.fromLong(reply.Need<long>("ext_msg_subject_oid")));
        table.Value.isRunning = true;
        clicklimit.Cancel();
        SelvaneEventSystem.DispatchEvent(EVENTS.TRADE_START, "");
    }

    /// <summary>A server may say in the message's header with whom it is over. Else it is the trade that runs, or every invitation.</summary>
    void End(ReplyReader reply)
    {
        var status = reply.Need<byte>("status");
        var whom = reply.Subject == QelSafeClient.PlayerOid ? null : OID.fromLong(reply.Subject);
        if (whom is not null) invitations.Withdraw(whom);
        else if (!table.Value.isRunning) invitations.WithdrawAll();

        if (whom is null || whom == TradePartnerOid) ForgetPartner();
        else if (table.Value.isRunning) return;

        var news = status == Completed ? Translations.Say("Trade Completed") : "";
        if (status == Completed) SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, news);
        if (status is Cancelled or Failed) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Trade Cancelled"));
        SelvaneEventSystem.DispatchEvent(EVENTS.TRADE_COMPLETE, news);
    }

    void ForgetPartner()
    {
        table.Value.tradePartnerOid = null;
        table.Value.isRunning = false;
        clicklimit.Cancel();
    }
}
