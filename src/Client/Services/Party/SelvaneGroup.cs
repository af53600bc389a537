namespace Selvane;

/// <summary>The player's party: who else is in it, who leads, and how its loot is shared.</summary>
[Service]
public sealed partial class SelvaneGroup : SoleService<SelvaneGroup>
{
    sealed class Party
    {
        public List<GroupMember> members = [];
        public OID? leaderOid;
    }

    readonly PerCharacter<Party> party = new();
    public SelvaneGroup() => invitations = new(this, "A PARTY", "JOIN", GroupInviteResponse);

    /// <summary>Without the player.</summary>
    public IReadOnlyList<GroupMember> Members => party.Value.members;
    /// <summary>Whether somebody else is in the player's party.</summary>
    public bool Has(long oid) => Members.Any(member => member.oid.ToLong() == oid);
    /// <summary>With the player; 0 for one who is alone.</summary>
    public int Size => Members.Count > 0 ? Members.Count + 1 : 0;
    /// <summary>Null while the player is alone.</summary>
    public OID? LeaderOid => party.Value.leaderOid;
    /// <summary>The rule for loot: 0 anybody, 1 each in turn, 2 the leader.</summary>
    public int GetRoll { get; private set; }
    /// <summary>1 when loot is rolled for, from the rarity <see cref="GetGrade"/> on.</summary>
    public int GetDice { get; private set; }
    public int GetGrade { get; private set; }
    /// <summary>The corpse for whose loot the party was last asked to roll.</summary>
    public OID? LootTarget { get; private set; }

    public void RemoveGroupMember(OID oid) => NetworkAPI.SendRequest("sv.GROUP_REMOVE_MEMBER", new() { ["target"] = oid });

    /// <param name="slotId">A place among the <see cref="Members"/>.</param>
    public void RemoveGroupMember(int slotId)
    {
        if (Members.ElementAtOrDefault(slotId) is { } member) RemoveGroupMember(member.oid);
    }

    public void PromoteToLeader(OID oid) => NetworkAPI.SendRequest("sv.GROUP_PROMOTE_LEADER", new() { ["target"] = oid });

    public void SendGroupChatMessage(string message) => NetworkAPI.SendRequest("sv.GROUP_CHAT", new() { ["message"] = message });

    /// <summary>The party is gone at once, without waiting for the server.</summary>
    public void LeaveGroup()
    {
        NetworkAPI.SendRequest("sv.GROUP_LEAVE");
        party.Value = new();
        Announce();
    }

    /// <summary>Takes the boxes of the settings as they are ticked. The leader's and the dice's follow from the others.</summary>
    public void SetLootGroup(bool ffa, bool rr, bool leader, bool norm, bool dice, int grade) =>
        NetworkAPI.SendRequest("sv.GROUP_SETTINGS", new() { ["roll"] = ffa ? 0 : rr ? 1 : 2, ["dice"] = norm ? 0 : 1, ["grade"] = grade });

    public void Roll() => Roll(LootTarget);
    public void Pass() => Pass(LootTarget);

    /// <summary>For a window that asks for one thing while the next is offered already.</summary>
    public void Roll(OID? target) => AnswerDice(1, target);
    public void Pass(OID? target) => AnswerDice(0, target);

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.GROUP_INVITE_REQUEST", HandleGroupInviteRequest);
        wiring.Reply("sv.GROUP_CANCEL_INVITE_REQUEST", HandleGroupCancelInviteRequest);
        wiring.Reply("sv.GROUP_UPDATE", HandleGroupUpdate);
        wiring.Reply("sv.GROUP_PROPERTY_UPDATE", HandleGroupPropertyUpdate);
        wiring.Reply("sv.GROUP_DICE", HandleGroupDice);
        wiring.StayEnded(ForgetInvitations);
    }

    /// <summary>Every value that is a map describes a member, whatever its key.</summary>
    void HandleGroupUpdate(ReplyReader reply)
    {
        List<GroupMember> others =
        [
            .. reply.Values.Values.Select(value => value.Boxed).OfType<Dictionary<string, EncodedValue>>()
                .Select(values => new ReplyReader(values))
                .Where(entry => entry.Need<OID>("memberOid").ToLong() != ClientAPI.GetPlayerOid())
                .Select(GroupMember.Read),
        ];
        var leader = others.Count > 0 ? reply.Need<OID>("groupLeaderOid") : null;
        GetRoll = reply.Optional("roll", GetRoll);
        GetDice = reply.Optional("dice", GetDice);
        GetGrade = reply.Optional("grade", GetGrade);
        party.Value = new() { members = others, leaderOid = leader };
        Announce();
    }

    void HandleGroupPropertyUpdate(ReplyReader reply)
    {
        var oid = reply.Need<OID>("memberOid");
        foreach (var member in Members.Where(member => member.oid == oid)) member.Update(reply);
        Announce();
    }

    void HandleGroupDice(ReplyReader reply)
    {
        var (item, seconds) = (reply.Need<int>("itemId"), reply.Need<int>("time"));
        LootTarget = reply.Need<OID>("mob");
        SelvaneEventSystem.DispatchEvent(EVENTS.GROUP_DICE, $"{seconds}", $"{item}");
    }

    void AnswerDice(int roll, OID? target) => NetworkAPI.SendRequest("inventory.LOOT_ROLL", new() { ["roll"] = roll, ["loottarget"] = target });

    static void Announce() => Announce(EVENTS.GROUP_UPDATE);
}
