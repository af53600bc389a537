namespace Realm;

/// <summary>A party has another leader.</summary>
public sealed record LeadPassed(Character From, Character To);

/// <summary>Players who go together. A party outlasts the absence of a member, but not that of all, and is not saved.</summary>
[Feature]
public sealed partial class Party(World world) : Feature(world)
{
    public const int MostMembers = 8, Channel = 4;

    sealed class Band(Character leader)
    {
        public Character Leader { get; set; } = leader;
        public List<Character> Members { get; } = [leader];
        public (int Roll, int Dice, int Grade) Loot { get; set; }
        /// <summary>How often loot has gone to the members in turn.</summary>
        public int Turn { get; set; }
    }

    readonly List<Band> bands = [];

    /// <summary>The members of somebody's party who are online, with that player; alone, only that player.</summary>
    public IEnumerable<Player> With(Player player) => BandOf(player) is { } band ? Online(band) : [player];

    /// <summary>All members of a player's party, also those who are offline.</summary>
    public IReadOnlyList<Character> MembersWith(Player player) => BandOf(player)?.Members ?? [player.Character];

    public bool Leads(Player player) => BandOf(player)?.Leader == player.Character;

    /// <summary>Alone, or as the leader.</summary>
    public bool MayInvite(Player player) => BandOf(player) is null || Leads(player);

    public bool AreTogether(Player one, Player other) => BandOf(one)?.Members.Contains(other.Character) ?? false;

    /// <summary>The size of a player's party, with those who are offline; 1 for a player alone.</summary>
    public int SizeWith(Player player) => BandOf(player)?.Members.Count ?? 1;

    Band? BandOf(Character character) => bands.Find(band => band.Members.Contains(character));

    Band LedBy(Player player) =>
        BandOf(player) is { } band && band.Leader == player.Character ? band : throw new Denial("Only the leader of a party can do that.");

    Player[] Online(Band band) => [.. band.Members.Select(member => World.FindPlayer(member.Id)).OfType<Player>()];

    static Character Named(Band band, Properties request) =>
        band.Members.Find(member => member.Id == request.Need<Oid>("target").Value) ?? throw new Denial("That player is not in your party.");

    [Request("sv.GROUP_LEAVE")]
    void Leave(Player player)
    {
        if (BandOf(player) is { } band) Remove(band, player);
    }

    [Request("sv.GROUP_REMOVE_MEMBER")]
    void Dismiss(Player player, Properties request)
    {
        var band = LedBy(player);
        Remove(band, Named(band, request));
    }

    [Request("sv.GROUP_PROMOTE_LEADER")]
    void Promote(Player player, Properties request)
    {
        var band = LedBy(player);
        var heir = Named(band, request);
        PassLead(band, World.FindPlayer(heir.Id) ?? throw new Denial($"{heir.Name} is not online."));
        Show(band);
    }

    [Request("sv.GROUP_SETTINGS")]
    void SetLoot(Player player, Properties request)
    {
        var band = LedBy(player);
        band.Loot = (Math.Clamp(request.Need<int>("roll"), 0, 2), Math.Clamp(request.Need<int>("dice"), 0, 1), request.Need<int>("grade"));
        Show(band);
    }

    [Request("sv.GROUP_CHAT", IsWritten = true)]
    void Talk(Player player, Properties request)
    {
        var band = BandOf(player) ?? throw new Refusal("You are in no party.");
        World.Get<Chat>().Speak(player, Channel, request.Need<string>("message"), Online(band));
    }

    /// <summary>A line in the chat of a party that nobody has said. Clients know these sentences, and say them in the player's language.</summary>
    static void Inform(IEnumerable<Player> members, string line)
    {
        var news = new Writer().Long(0).Int((int)MessageType.Chat).Text("").Int(Channel).Text(line);
        foreach (var member in members) member.Send(news);
    }

    [On]
    void Return(LoggedIn login)
    {
        if (BandOf(login.Player) is { } band) Show(band);
    }

    [On]
    void Miss(Left left)
    {
        invitations.Drop(left.Player);
        if (BandOf(left.Player) is { } band) Settle(band);
    }

    void Remove(Band band, Character member)
    {
        Inform(Online(band), $"{member.Name} has left the group.");
        band.Members.Remove(member);
        if (World.FindPlayer(member.Id) is { } player) ShowAlone(player);
        Settle(band);
        // Companions whom a player has left are free for the next one.
        var companions = World.Get<Companions>();
        if (!companions.Plays(member) && band.Members.TrueForAll(companions.Plays)) Dissolve(band);
        Disperse([member, .. band.Members]);
    }

    void PassLead(Band band, Character heir)
    {
        World.Raise(new LeadPassed(band.Leader, heir));
        band.Leader = heir;
        if (band.Members.Count > 1) Inform(Online(band), $"{heir.Name} is now the group leader.");
    }

    /// <summary>Ends a party that is none any more, and gives any other a leader who is there.</summary>
    void Settle(Band band)
    {
        var online = Online(band);
        // Also to the last one, who gets the leader's room on the board.
        if (online.Length > 0 && !Array.Exists(online, member => member.Character == band.Leader)) PassLead(band, online[0]);
        if (band.Members.Count < 2 || online.Length == 0) Dissolve(band);
        else Show(band);
    }

    void Dissolve(Band band)
    {
        if (!bands.Remove(band)) return;
        foreach (var last in Online(band)) ShowAlone(last);
    }
}
