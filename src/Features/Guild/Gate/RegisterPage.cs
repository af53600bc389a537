/*
 * Lets the player search, filter and sort the listed houses, and petition one of them. The taps
 * change a few fields and then ask the desk for a repaint. Paint reads those fields together with
 * the current listings and rebuilds the rows: it ranks all houses, numbers them, filters, sorts,
 * and turns each into a row for the house list. A row that can be joined carries an action which
 * asks for a message, sends the petition and leaves the desk to wait until the data shows it.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The ashrams of the player's god, and a petition to one of them.</summary>
sealed class RegisterPage
{
    /// <summary>
    /// MessageCap limits the entry, but the prompt in AskApply spells out 120 by itself, so change
    /// both together.
    /// </summary>
    const int MessageCap = 120, PlacesNamed = 3;

    static readonly string[] HouseWords = ["ALL HOUSES", "RECRUITING", "VERIFIED"];
    static readonly string[] LevelWords = ["ANY LEVEL", "LEVEL 2 AND UP", "LEVEL 3 AND UP", "LEVEL 5 AND UP"];
    /// <summary>
    /// Runs parallel to LevelWords, as fLevel indexes both: index 2 shows "LEVEL 3 AND UP" and lets
    /// through level 3 or more.
    /// </summary>
    static readonly int[] LevelMin = [0, 2, 3, 5];
    static readonly string[] RoomWords = ["ANY SIZE", "HAS ROOM"];

    /// <summary>
    /// The numeric values are part of the header element names, gl_th0 to gl_th2, so reordering
    /// these moves the taps and marks to other columns.
    /// </summary>
    enum SortKey { Name, Members, Level }

    readonly NamedParts parts;
    readonly HouseList houses;
    readonly GuildDesk desk;
    readonly TextField find;
    int fHouse, fLevel, fRoom;
    bool canJoin, sortAsc;
    SortKey sortKey = SortKey.Members;

    public RegisterPage(Wiring wiring, Element page, HouseList houses, GuildDesk desk)
    {
        parts = new(page);
        this.houses = houses;
        this.desk = desk;
        find = parts.Get<TextField>("gl_find");
        find.OnChange(_ => desk.PaintSoon());
        // The remainder wraps the index back to 0, which stands for no filter: with three words it
        // goes 0, 1, 2, 0.
        Switch("gl_selhouse", () => fHouse = (fHouse + 1) % HouseWords.Length);
        Switch("gl_sellevel", () => fLevel = (fLevel + 1) % LevelWords.Length);
        Switch("gl_selroom", () => fRoom = (fRoom + 1) % RoomWords.Length);
        Switch("gl_canjoin", () => canJoin = !canJoin);
        foreach (var key in Enum.GetValues<SortKey>()) Switch($"gl_th{(int)key}", () => SortBy(key));

        void Switch(string name, Action turn) => wiring.Tap(parts[name], () =>
        {
            turn();
            desk.PaintSoon();
        });
    }

    GuildSource Src => desk.Src;

    void SortBy(SortKey key)
    {
        // Must run before sortKey is replaced, since it compares with the old key. Tapping the
        // current column flips the direction; another column starts with false, which is A to Z
        // for names and largest first for numbers.
        sortAsc = key == sortKey && !sortAsc;
        sortKey = key;
    }

    public void Paint()
    {
        PaintTools();
        var all = Src.Listings;
        // The first case that holds wins. An empty status means that there are listings to show,
        // and its second text then serves for filters that match nothing.
        var (status, empty) =
            !Src.GuildReady ? ("WAITING FOR THE GUILD SERVICE", "The guild service has not answered yet.")
            : !Src.BrowserEnabled ? ("THE REGISTER IS CLOSED",
                "The register is closed on this server. Founding still works, and invitations still reach you.")
            : all.Count == 0 ? ("NO ASHRAM IS TAKING MEMBERS",
                "No ashram of your faction is taking members yet. Found one, or wait for an invitation.")
            : ("", "No ashram matches. Clear the search or the filters to see them all.");
        // Places are numbered before filtering and sorting, so a house keeps its place in the
        // whole register: the second of ten stays No. 2 even as the one match.
        HouseList.House[] kept = status.Length > 0 ? [] : [.. Sorted(Ranked(all).Index().Where(entry => Passes(entry.Item))).Select(HouseOf)];
        if (status.Length == 0) status = Joined(InWords.Counted(kept.Length, "ASHRAM"), IsFiltered ? $"OF {all.Count}" : null);
        houses.Show(status, empty, kept);
    }

    void PaintTools()
    {
        Cycler("gl_selhouse", HouseWords, fHouse);
        Cycler("gl_sellevel", LevelWords, fLevel);
        Cycler("gl_selroom", RoomWords, fRoom);
        parts.Mark("gl_canjoin", "rw-chk--on", canJoin);
        foreach (var key in Enum.GetValues<SortKey>()) parts.Mark($"gl_th{(int)key}", "rw-th__c--on", key == sortKey);

        void Cycler(string name, string[] words, int index)
        {
            parts.Set(name + "t", words[index]);
            parts.Mark(name, "rw-sel--on", index > 0);
        }
    }

    string Search => find.Value.Trim();

    bool IsFiltered => Search.Length > 0 || fHouse + fLevel + fRoom > 0 || canJoin;

    /// <summary>
    /// An empty search is contained in every name, so it filters nothing out.
    /// </summary>
    bool Passes(QelGuildListing guild) =>
        GuildName.Bare(guild.name).Contains(Search, StringComparison.OrdinalIgnoreCase)
        && fHouse switch { 1 => guild.recruiting, 2 => guild.verified, _ => true }
        && guild.level >= LevelMin[fLevel]
        && !(fRoom == 1 && guild.IsFull)
        && (!canJoin || IsJoinable(guild));

    /// <summary>
    /// A petition that is no longer pending does not count, so the house can be petitioned again.
    /// </summary>
    bool Applied(int guildId) => Src.MyApplications.Any(one => one.guildId == guildId && IsPending(one));

    bool IsJoinable(QelGuildListing guild) => guild is { recruiting: true, IsFull: false } && !Applied(guild.guildId);

    /// <summary>
    /// By the server's ranks, or by size where one of two has none. That is no consistent order, so each is put behind the last that does not
    /// come after it.
    /// </summary>
    static List<QelGuildListing> Ranked(IReadOnlyList<QelGuildListing> all)
    {
        // For example, A has rank 2 and 10 members, B rank 1 and 5, C no rank and 7. B goes before
        // A by rank; C has fewer members than A and lands last, though it has more than B.
        List<QelGuildListing> ranked = [];
        foreach (var guild in all) ranked.Insert(ranked.FindLastIndex(other => !ComesBefore(guild, other)) + 1, guild);
        return ranked;
    }

    static bool ComesBefore(QelGuildListing one, QelGuildListing other) => one.serverRank > 0 && other.serverRank > 0
        ? one.serverRank < other.serverRank
        : one.members > other.members;

    /// <summary>A name is first taken from A to Z, a number from the largest. Ties keep the register's order.</summary>
    IEnumerable<(int Index, QelGuildListing Item)> Sorted(IEnumerable<(int Index, QelGuildListing Item)> guilds) => (sortKey, sortAsc) switch
    {
        (SortKey.Name, false) => guilds.OrderBy(static entry => GuildName.Bare(entry.Item.name), StringComparer.OrdinalIgnoreCase),
        (SortKey.Name, true) => guilds.OrderByDescending(static entry => GuildName.Bare(entry.Item.name), StringComparer.OrdinalIgnoreCase),
        (_, false) => guilds.OrderByDescending(Number),
        (_, true) => guilds.OrderBy(Number),
    };

    /// <summary>
    /// Sorted handles names itself, so the fallback here stands for members.
    /// </summary>
    int Number((int Index, QelGuildListing Item) entry) => sortKey == SortKey.Level ? entry.Item.level : entry.Item.members;

    HouseList.House HouseOf((int Index, QelGuildListing Item) entry)
    {
        var place = entry.Index + 1;
        var guild = entry.Item;
        // A pending petition outranks the other captions: a recruiting house with room then reads
        // PETITIONED, and has no action because IsJoinable is false.
        var caption = Applied(guild.guildId) ? "PETITIONED" : guild.IsFull ? "FULL" : guild.recruiting ? "PETITION" : "CLOSED";
        return new(
            Joined(guild.verified ? "Verified" : null, place <= PlacesNamed ? $"No. {place}" : null),
            GuildName.Bare(guild.name).ToUpperInvariant(),
            guild.blurb.Length > 0 ? guild.blurb : QelLocalize.T("No blurb yet."),
            guild.cap > 0 ? $"{guild.members} / {guild.cap}" : $"{guild.members}",
            $"{guild.level}",
            guild.IsFull ? "FULL" : guild.recruiting ? "RECRUITING" : "CLOSED",
            guild is { recruiting: true, IsFull: false },
            caption, IsJoinable(guild) ? () => AskApply(guild) : null,
            guild.emblem, guild.faction, IsFirst: place == 1);
    }

    void AskApply(QelGuildListing guild)
    {
        var id = guild.guildId;
        var name = GuildName.Bare(guild.name);
        const string Line = "A short message for their officers. Optional, 120 characters, plain text.";
        desk.Ask($"PETITION {name.ToUpperInvariant()}", Line, "SEND", message =>
        {
            // Taken before sending, so that an earlier petition to the same house cannot pass for
            // the new one in IsFiled.
            var known = Src.MyApplications.Select(static petition => petition.id).ToHashSet();
            var sent = $"Petition sent to {name}.";
            Src.Apply(id, message);
            desk.StartFlight("APPLY", sent, IsFiled, sent);
            Src.RequestMyApplications();

            // Joining any guild settles it too, as the petition may then never appear in the list.
            bool IsFiled() => Src.InGuild || Src.MyApplications.Any(one => one.guildId == id && !known.Contains(one.id));
        }, new() { Longest = MessageCap });
    }
}
