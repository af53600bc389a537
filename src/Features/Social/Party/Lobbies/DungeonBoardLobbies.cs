/*
 * Presents the dungeon client's boards as lobbies. Pump queues the places with their tiers and
 * requests a few per call. Each answer raises BoardChanged, upon which OnBoard files the listing
 * on the shelf under the place and tier that Halls names, and the window is told. Board and Mine
 * read the shelf through Entries and ToLobby. Post and TakeDown keep myRack and myRole beside
 * Halls.MyPost, since the sweep keeps changing which board is listed.
 */
using Selvane;
using static Qel.QelPartyWindow;
using Halls = Qel.QelDungeonClient;

namespace Qel;

/// <summary>The server lists one place and tier at a time. This asks for them all in turn, and keeps the last answer for each.</summary>
public sealed class DungeonBoardLobbies : ILobbySource
{
    const double SweepEvery = 6;
    const int AskPerPump = 6;

    /// <summary>
    /// Compared by value, which lets it serve as the shelf's key and be tested against Listed and
    /// myRack.
    /// </summary>
    readonly record struct Rack(string key, int tier);

    /// <summary>
    /// A renewed listing keeps its position here. As the sort in Board is stable, a player with
    /// several posts of one kind is shown by the same place each time.
    /// </summary>
    readonly OrderedDictionary<Rack, List<Halls.BoardEntry>> shelf = [];
    readonly Queue<Rack> queue = [];
    double nextSweep;
    /// <summary>The place and the role of the player's last post; the role is empty once that is gone.</summary>
    Rack? myRack;
    string myRole = "";

    static Rack? Listed => Halls.BoardKey.Length > 0 ? new(Halls.BoardKey, Halls.BoardTier) : null;

    string Role => myRole.Length > 0 ? myRole : Halls.MyPost;

    /// <summary>
    /// Yields nothing while the boards are disabled, even if the shelf still holds old listings.
    /// </summary>
    IEnumerable<(Halls.BoardEntry Entry, string Key)> Entries =>
        from rack in shelf where BoardKnown from entry in rack.Value select (entry, rack.Key.key);

    public bool BoardKnown => Halls.Enabled;

    /// <summary>Rooms first, and each player once.</summary>
    public IReadOnlyList<Lobby> Board =>
    [
        .. Entries.OrderBy(static post => post.Entry.role != Halls.Lead).DistinctBy(static post => post.Entry.oid)
            .Select(static post => ToLobby(post.Entry, post.Key)),
    ];

    public Lobby? Mine
    {
        // Prefers the listed post, which carries the server's details. Failing that, a remembered
        // role is enough to build a lobby from the place and tier at hand.
        get
        {
            foreach (var (entry, key) in Entries)
                if (entry.oid == QelSafeClient.PlayerOid) return ToLobby(entry, key);
            if (!BoardKnown || Role.Length == 0) return null;
            // Posted, but not listed yet.
            var (place, path) = (myRack ?? Listed) is { } rack ? (rack.key, rack.tier) : ("", 0);
            // The minimum is the tier's if it is at least 1, else the hall's, and 0 for a place
            // without a definition.
            return new(QelSafeClient.PlayerOid, PlaceName(place), QelSafeClient.Player?.Name ?? "You", seeking: Role != Halls.Lead)
            {
                minLevel = Halls.DefOf(place) is not { } def ? 0 : def.TierOf(path) is { minLevel: >= 1 and var floor } ? floor : def.minLevel,
            };
        }
    }

    /// <summary>
    /// Asks that have run out are only filtered here; they stay in Halls.Asks.
    /// </summary>
    public IReadOnlyList<Ask> Asks =>
    [
        .. from ask in Halls.Asks
           where BoardKnown && Clock.UnscaledTime - ask.at < Halls.AskStandsFor
           select new Ask(ask.oid, ask.name, ask.level),
    ];

    public static Lobby ToLobby(Halls.BoardEntry entry, string key)
    {
        var def = Halls.DefOf(key);
        var tier = def?.TierOf(entry.tier);
        var seeking = entry.role != Halls.Lead;
        // A band needs a known level to lie around: level 20 with band 5 gives 15 to 25, level 3
        // gives 1 to 8. Otherwise the minimum comes from the tier or the hall, and the maximum
        // stays 0.
        var hasBand = entry is { band: >= 1, level: >= 1 };
        var usualNote = seeking ? "WAITING FOR A GROUP" : tier is { name.Length: > 0 } ? $"{tier.name.ToUpperInvariant()} PATH" : "";
        return new(entry.oid, PlaceName(key), entry.name, seeking)
        {
            note = entry.note.Length > 0 ? entry.note : QelLocalize.T(usualNote),
            minLevel = hasBand ? Math.Max(1, entry.level - entry.band) : tier is { minLevel: >= 1 } ? tier.minLevel : def?.minLevel ?? 0,
            maxLevel = hasBand ? entry.level + entry.band : 0,
            tier = tier?.name ?? "", seats = entry.seats, level = entry.level, band = entry.band, age = entry.age,
        };
    }

    public void Listen(Wiring wiring, Action changed)
    {
        // Halls is static and would go on calling this object, so both handlers are taken off at
        // the end. Hear files the listing before it tells of the change, or the reader would see
        // the old shelf.
        Halls.BoardChanged += Hear;
        Halls.Changed += changed;
        wiring.AtEnd(() =>
        {
            Halls.BoardChanged -= Hear;
            Halls.Changed -= changed;
        });

        void Hear()
        {
            OnBoard();
            changed();
        }
    }

    /// <summary>Sends the next few requests. It is called only while the board is looked at.</summary>
    public void Pump()
    {
        if (!Halls.Known) Halls.RequestStatus();
        if (!BoardKnown) return;
        // A new round waits for an empty queue as well as for the six seconds since the last one
        // began. Twenty racks go out over four calls: 6, 6, 6 and 2.
        if (queue.Count == 0 && Clock.UnscaledTime >= nextSweep) Fill();
        for (var sent = 0; sent < AskPerPump && queue.TryDequeue(out var rack); sent++) Halls.RequestBoard(rack.key, rack.tier);
    }

    public void Post(string place, int band, string note, int autoSeats)
    {
        var def = Halls.Defs.FirstOrDefault(def => def.key.Equals(place, StringComparison.OrdinalIgnoreCase));
        // The chosen path, else the first tier, else 0. Fill uses 0 too for places without tiers,
        // so the post and its listing share one key.
        var tier = (def?.TierOf(QelAtlasWindow.ChosenPath(def.key)) ?? def?.tiers.FirstOrDefault())?.tier ?? 0;
        Halls.PostBoard(place, tier, Halls.Lead, on: true, SeatsFor(autoSeats, QelPartyCore.SizeOf(SelvaneGroup.Instance)), note, band);
        // Makes the new post's board the listed one, which is where OnBoard and Mine will look for
        // it.
        Halls.BoardKey = place;
        Halls.BoardTier = tier;
        Halls.MyPost = Halls.Lead;
        myRack = new(place, tier);
        myRole = Halls.Lead;
        Halls.RequestBoard(place, tier);
    }

    public void TakeDown()
    {
        // Place and role are both needed to name the post to the server, so they are read before
        // being cleared below.
        if ((myRack ?? Listed) is not { } rack || Role.Length == 0) return;
        Halls.PostBoard(rack.key, rack.tier, Role, on: false, seats: 0, note: "", band: 0);
        // MyPost goes with the board that is listed, so it is cleared only if that is the post's
        // own. Otherwise Role would fall back to it once myRole is empty.
        if (Listed == rack) Halls.MyPost = "";
        myRole = "";
        // Takes the player's rows off at once, as Mine would go on finding them until each board
        // was listed again.
        foreach (var rows in shelf.Values) rows.RemoveAll(static entry => entry.oid == QelSafeClient.PlayerOid);
        Halls.RequestBoard(rack.key, rack.tier);
    }

    public void RequestSeat(long lobbyId) => Halls.AskSeat(lobbyId);

    public void Invite(long lobbyId)
    {
        SendInvitation(lobbyId);
        QelPartyCore.Toast("Invite sent.");
    }

    /// <summary>Answers somebody who asks to join. A no is not told to him.</summary>
    public void Answer(long askId, bool yes)
    {
        Halls.Asks.RemoveAll(ask => ask.oid == askId);
        if (yes) SendInvitation(askId);
    }

    static void SendInvitation(long oid)
    {
        if (OID.fromLong(oid) is { } guest) SelvaneGroup.Instance?.SendInviteRequestMessage(guest);
    }

    /// <summary>
    /// Looks among the halls first, then among all places; an unknown key gives an empty name.
    /// </summary>
    static string PlaceName(string key) =>
        Halls.DefOf(key) is { name.Length: > 0 } def ? def.name : AllPlaces().Find(place => place.key == key)?.name ?? "";

    void OnBoard()
    {
        if (Listed is not { } rack) return;
        // Copied, so that the shelf keeps this listing when Halls.Board changes for the next
        // place.
        shelf[rack] = [.. Halls.Board];
        // A listing without an own post proves the post gone only if it is of the post's own
        // place. During a sweep the other places come up empty too, and must not clear the role.
        if (Halls.MyPost.Length > 0) (myRack, myRole) = (rack, Halls.MyPost);
        else if (rack == myRack) myRole = "";
    }

    /// <summary>The board that the player has seen last is asked last, so that the client is left with the same listing.</summary>
    void Fill()
    {
        nextSweep = Clock.UnscaledTime + SweepEvery;
        var home = Listed ?? myRack;
        // DefaultIfEmpty gives a hall without tiers a single entry with tier 0, so it is still
        // asked for.
        var halls = from def in Halls.Defs
                    where def.key.Length > 0
                    from tier in def.tiers.Select(static one => one.tier).DefaultIfEmpty()
                    select new Rack(def.key, tier);
        var regions = from place in AllPlaces() where !place.hall select new Rack(place.key, 0);
        // The home board is held back here and queued last. If there is none, the comparison lets
        // every rack through.
        foreach (var rack in halls.Concat(regions).Where(rack => rack != home)) queue.Enqueue(rack);
        if (home is { } last) queue.Enqueue(last);
    }
}
