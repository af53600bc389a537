/*
 * Sends pet requests to the server and takes in three kinds of reply: the worn pet's state, the
 * result of a request, and a peek at some other pet. Attach wires the game events and replies and
 * asks for the first state; Detach undoes the wiring. The action methods return only whether the
 * request left, and their effect shows once a state reply has refreshed the cache and raised
 * Changed. knownOid ties it together: it decides when a state is lacking, which cached record to
 * drop and which glance to ignore.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Talks to the server about pets. What it hears goes into <see cref="QelPetTooltipData"/>, where the cards find it too.</summary>
public sealed partial class SelvanePetSource : ILivePetSource
{
    const string Ext = "sv.QEL_PET", StateSub = "qelPet.state", ResultSub = "qelPet.result", PeekSub = "qelPet.peek";

    readonly Wiring listening = new();
    readonly Throttle asking = new(seconds: 0.5f);
    bool attached;
    /// <summary>The pet that the server last spoke of as the worn one.</summary>
    long knownOid;

    public event Action? Changed;
    public event Action<string>? Noted;

    public void Attach()
    {
        // A second call would register every handler twice.
        if (attached) return;
        attached = true;
        listening.Event(EVENTS.EQUIPPED_UPDATE, OnEquipmentChanged);
        listening.Event(EVENTS.INVENTORY_UPDATE, () => Guarded.Raise(Changed));
        listening.Reply(StateSub, TakeState);
        listening.Reply(ResultSub, TakeResult);
        listening.Reply(PeekSub, TakePeek);
        QelPetTooltipData.PeekRequested += Peek;
        // The event is static and would otherwise go on holding this source and calling it after
        // it is detached.
        listening.AtEnd(() => QelPetTooltipData.PeekRequested -= Peek);
        listening.AtEnd(asking.Cancel);
        AskForState();
    }

    public void Detach()
    {
        attached = false;
        listening.Dispose();
    }

    public InvResult Feed(int foodSlotIndex) => Send("feed", ("tier", foodSlotIndex));

    public InvResult Revive() => Send("revive");

    public InvResult SelectSkill(int skillIndex, int hudSlot) => Send("select", ("skill", skillIndex), ("hud", hudSlot));

    /// <summary>
    /// A skill that already sits on a slot stays there: with skill 2 on slot 1 the request names
    /// slot 1. Otherwise it takes the first free slot, or slot 0 when all three are taken.
    /// </summary>
    public InvResult SelectSkill(int skillIndex) =>
        SelectSkill(skillIndex, QelPetSkillSlots.SlotOf(skillIndex) is >= 0 and var slot ? slot : QelPetSkillSlots.FirstFree());

    public InvResult ClearSkill(int hudSlot) => Send("clear", ("hud", hudSlot));

    public InvResult UseSlot(int hudSlot) => Send("use", ("hud", hudSlot));

    /// <summary>
    /// Only a skill that sits on a HUD slot can be used, since the request names the slot and not
    /// the skill.
    /// </summary>
    public InvResult UseSkill(int skillIndex) =>
        QelPetSkillSlots.SlotOf(skillIndex) is >= 0 and var slot ? UseSlot(slot) : InvResult.InvalidSource;

    void OnEquipmentChanged()
    {
        AskForState();
        Guarded.Raise(Changed);
    }

    void AskForState()
    {
        if (QelSafeClient.PlayerOid == 0) return;
        if (asking.Try()) Send("get");
        // A pet that was put on within the gap would else never learn how it is.
        else if (LacksState) asking.Soon(AskIfStillLacking);

        void AskIfStillLacking()
        {
            // Checked again because the state may have come while this call was waiting.
            if (LacksState) Send("get");
        }
    }

    /// <summary>
    /// False with no pet worn, and false again once a state reply has named the worn pet.
    /// </summary>
    bool LacksState => WornPet?.itemId is { } worn && worn.data != knownOid;

    void Peek(long petItemOid) => Send("peek", ("data", petItemOid));

    void TakeState(ReplyReader reply)
    {
        var state = PetReplies.Whole(reply);
        // Must run before knownOid is overwritten, as it drops the record of the former pet. With
        // no former pet the key is 0, under which nothing is ever stored.
        if (state.petItemOid != knownOid) QelPetTooltipData.Clear(knownOid);
        knownOid = state.petItemOid;
        QelPetTooltipData.Set(state);
        Guarded.Raise(Changed);
    }

    void TakePeek(ReplyReader reply)
    {
        var glance = PetReplies.Glance(reply);
        // A glance knows no skills and no food, and must not take those from the worn pet.
        if (glance.petItemOid != 0 && glance.petItemOid != knownOid) QelPetTooltipData.SetPeek(glance);
    }

    void TakeResult(ReplyReader reply)
    {
        var reason = reply.Text("reason");
        // Only a failure that gives a reason is shown as an error; Noted is raised for every
        // result, with an empty text if there was no reason.
        if (reply.Int("ok") == 0 && reason.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, reason);
        Guarded.Raise(Noted, reason);
    }

    /// <summary>The server reads every value as a text.</summary>
    static InvResult Send(string verb, params ReadOnlySpan<(string Key, long Value)> values)
    {
        if (QelSafeClient.PlayerOid == 0) return InvResult.NotConnected;
        var request = new Dictionary<string, EncodedValue>();
        foreach (var (key, value) in values) request[key] = value.ToString(CultureInfo.InvariantCulture);
        request["verb"] = verb;
        try
        {
            NetworkAPI.SendRequest(Ext, request);
            return InvResult.Sent;
        }
        catch (Exception failure)
        {
            // A failed send is reported as NotConnected, so callers need not catch anything.
            Log.Warning("[Qel Satchel] pet send failed", failure);
            return InvResult.NotConnected;
        }
    }
}
