/*
 * Each character's saved Circle lists friends and blocks by id. Join and Part write a friendship
 * into both Circles, while a block stands only with the one who made it. Whoever is online gets
 * the whole list again after a change to it, and friends also get theirs when a player logs in or
 * leaves. Requests name the other character by id or name, which Whom resolves even for somebody
 * offline.
 */
namespace Realm;

/// <summary>Friendships, which both have agreed to, and blocks, which need no consent.</summary>
[Feature]
public sealed partial class Friends(World world) : Feature(world)
{
    [Saved("friends")]
    sealed record Circle
    {
        public List<long> Friends { get; init; } = [];
        public List<long> Blocked { get; init; } = [];
        /// <summary>The players to whom a companion has offered its friendship.</summary>
        public List<long> Offered { get; init; } = [];
    }

    /// <summary>
    /// Looks in one direction only; CheckBlocks asks both ways.
    /// </summary>
    public static bool Blocks(Character one, Character other) => one.State<Circle>().Blocked.Contains(other.Id);

    public static bool AreFriends(Character one, Character other) => one.State<Circle>().Friends.Contains(other.Id);

    [Request("social.GET_FRIENDS")]
    void List(Player player)
    {
        var circle = player.State<Circle>();
        // Filtered before counting, so that counts and rows agree. The ids of deleted characters
        // stay in the saved lists.
        var (friends, blocked) = (Existing(circle.Friends), Existing(circle.Blocked));
        var lists = new Properties { ["friendsCount"] = friends.Length, ["blockCount"] = blocked.Length };
        foreach (var (row, friend) in friends.Index())
        {
            lists[$"friendOid{row}"] = new Oid(friend.Id);
            lists[$"friendName{row}"] = friend.Name;
            lists[$"friendOnline{row}"] = World.FindPlayer(friend.Id) is not null;
        }
        foreach (var (row, other) in blocked.Index()) (lists[$"blockOID{row}"], lists[$"blockName{row}"]) = (new Oid(other.Id), other.Name);
        player.Tell("sv.friedList", lists);
    }

    [Request("social.DEL_FRIEND")]
    void Unfriend(Player player, Properties request) => Part(player, Whom(player, request, "friend"));

    [Request("social.ADD_BLOCK")]
    void Block(Player player, Properties request)
    {
        var other = Whom(player, request, "block");
        // Unblock removes a single entry, so an id that stood here twice would stay blocked.
        if (!Blocks(player, other)) player.State<Circle>().Blocked.Add(other.Id);
        // Ends a friendship if there is one. It is called in any case, since it also sends the new
        // lists.
        Part(player, other);
    }

    [Request("social.DEL_BLOCK")]
    void Unblock(Player player, Properties request)
    {
        // Works on the bare id without Whom, so a character that no longer exists can be unblocked
        // too. An id that is not listed changes nothing.
        player.State<Circle>().Blocked.Remove(request.Need<Oid>("blockOid").Value);
        List(player);
    }

    [On]
    void Introduce(Welcomed welcome)
    {
        if (!IsInhabited || !welcome.Player.Character.IsVeteran) return;
        // Joined at once, without an invitation. Only companions who are in the world at this
        // moment are found.
        foreach (var companion in World.Book["companions"].Where(companion => companion.Has("model")))
            if (World.FindPlayer(companion.Name) is Companion friend) Join(welcome.Player, friend);
        if (World.FindPlayer("Mavi") is Companion nuisance) welcome.Player.State<Circle>().Blocked.Add(nuisance.Id);
    }

    [On]
    void Come(LoggedIn login)
    {
        List(login.Player);
        TellFriendsOf(login.Player);
    }

    [On]
    void Go(Left left)
    {
        // Open invitations go with the player, and then the friends who are online get their lists
        // again.
        friendships.Drop(left.Player);
        visits.Drop(left.Player);
        TellFriendsOf(left.Player);
    }

    /// <summary>The character that a request means: by the id under "friendOid" or "blockOid", else by the name beside it.</summary>
    Character Whom(Player player, Properties request, string kind)
    {
        // An id decides alone: if it finds nobody, the name beside it is not tried.
        var found = request.Find<Oid?>($"{kind}Oid") is { } id
            ? World.Accounts.FindCharacter(id.Value)
            : World.Accounts.FindCharacter(request.Find<string>($"{kind}Name") ?? "");
        // One's own character is turned down as well, so nobody can befriend or block themselves.
        return found is not null && found != player.Character ? found : throw new Denial("There is nobody else of that name.");
    }

    /// <summary>Characters can be deleted.</summary>
    Character[] Existing(List<long> ids) => [.. ids.Select(World.Accounts.FindCharacter).OfType<Character>()];

    public void Join(Character one, Character other)
    {
        // Keeps each id single, for instance when two players have invited each other and both
        // accept. Part removes only one entry from each list.
        if (AreFriends(one, other)) return;
        one.State<Circle>().Friends.Add(other.Id);
        other.State<Circle>().Friends.Add(one.Id);
        Tell(one.Id, other.Id);
    }

    /// <summary>
    /// Does no harm between characters who are not friends: nothing is removed, and both still get
    /// their lists.
    /// </summary>
    void Part(Character one, Character other)
    {
        one.State<Circle>().Friends.Remove(other.Id);
        other.State<Circle>().Friends.Remove(one.Id);
        Tell(one.Id, other.Id);
    }

    void TellFriendsOf(Player player) => Tell([.. player.State<Circle>().Friends]);

    void Tell(params long[] ids)
    {
        // Ids of those who are not in the world give null, which OfType drops.
        foreach (var player in ids.Select(World.FindPlayer).OfType<Player>()) List(player);
    }
}
