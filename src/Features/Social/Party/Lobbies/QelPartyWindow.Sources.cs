namespace Qel;

// Where the board gets its rooms from, and the places that they can be opened at.
public sealed partial class QelPartyWindow
{
    public const string MapKeyPrefix = "MAP_";

    /// <summary>A room, or a player who looks for one. Its id is that of the poster.</summary>
    public sealed record Lobby(long id, string place, string leader, bool seeking)
    {
        public string note { get; init; } = "";
        public string tier { get; init; } = "";
        /// <summary>0 is no bound.</summary>
        public int minLevel { get; init; }
        public int maxLevel { get; init; }
        /// <summary>The seats that are open.</summary>
        public int seats { get; init; }
        public int level { get; init; }
        public int band { get; init; }
        /// <summary>In seconds.</summary>
        public long age { get; init; }

        /// <summary>Some servers count the seats that are taken: eight of them are no room either.</summary>
        public bool IsFull => seats is < 1 or >= QelPartyCore.PartyCap;

        public string TierWord => tier.Length == 0 ? "" : tier[..1].ToUpperInvariant() + tier[1..].ToLowerInvariant();

        public bool Fits(int ownLevel) => ownLevel < 1 || ownLevel >= minLevel && (maxLevel < 1 || ownLevel <= maxLevel);
    }

    /// <summary>Somebody wants a seat in the player's room.</summary>
    public sealed record Ask(long id, string who, int level);

    /// <param name="hall">A dungeon; else a region of the world.</param>
    public sealed record Place(string name, string key, bool hall);

    public interface ILobbySource
    {
        /// <summary>Whether the server carries a board at all. Without one the lists are empty.</summary>
        bool BoardKnown { get; }
        IReadOnlyList<Lobby> Board { get; }
        Lobby? Mine { get; }
        IReadOnlyList<Ask> Asks { get; }

        void Post(string place, int band, string note, int autoSeats);
        void TakeDown();
        void RequestSeat(long lobbyId);
        void Invite(long lobbyId);
        void Answer(long askId, bool yes);
    }

    /// <summary>A board that is not there.</summary>
    public sealed class DarkLobbies : ILobbySource
    {
        public bool BoardKnown => false;
        public IReadOnlyList<Lobby> Board => [];
        public Lobby? Mine => null;
        public IReadOnlyList<Ask> Asks => [];

        public void Post(string place, int band, string note, int autoSeats) => Refuse();
        public void RequestSeat(long lobbyId) => Refuse();
        public void TakeDown() { }
        public void Invite(long lobbyId) { }
        public void Answer(long askId, bool yes) { }

        static void Refuse() => QelPartyCore.Toast("The lobby board is not on this server yet.");
    }

    /// <summary>It goes with the window, and so with the character.</summary>
    readonly DungeonBoardLobbies lobbyLive = new();

    /// <summary>Takes the place of the server's board.</summary>
    public static ILobbySource? LobbySource { get; set; }

    ILobbySource Lob => LobbySource ?? lobbyLive;

    /// <summary>The halls that the server offers, or else those of the catalogue; then the regions that are no dungeons.</summary>
    public static List<Place> AllPlaces()
    {
        List<Place> places = [.. from def in QelDungeonClient.Defs where def.name.Length > 0 select new Place(def.name, def.key, hall: true)];
        if (places.Count == 0) places.AddRange(QelDungeonCatalog.All.Select(static dungeon => new Place(dungeon.name, dungeon.id, hall: true)));
        var halls = places.Select(static place => place.name).Concat(QelDungeonCatalog.All.Select(static dungeon => dungeon.name))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        places.AddRange(
            from region in QelAtlasWindow.WorldRegions()
            where region.Length > 0 && !halls.Contains(region) && !region.EndsWith(" Dungeon", StringComparison.OrdinalIgnoreCase)
            select new Place(region, MapKey(region), hall: false));
        return places;
    }

    /// <summary>"MAP_OLD_RUINS" for "Old Ruins".</summary>
    public static string MapKey(string regionName) =>
        MapKeyPrefix + string.Concat(regionName.ToUpperInvariant().Select(static letter => char.IsLetterOrDigit(letter) ? letter : '_'));

    /// <summary>The open seats that a room shows when so many are wished; 0 wishes all. The server has the last word.</summary>
    public static int SeatsFor(int wished, int taken)
    {
        var free = Math.Clamp(QelPartyCore.PartyCap - taken, 1, QelPartyCore.PartyCap - 1);
        return wished > 0 ? Math.Min(wished, free) : free;
    }
}
