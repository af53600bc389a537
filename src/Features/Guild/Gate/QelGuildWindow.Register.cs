/*
 * Lists the ashrams of the player's faction, filters and sorts them, and sends or withdraws
 * petitions. Controls change a filter or sort field and ask for a repaint; PaintRegister then
 * ranks the listings, numbers them, filters, sorts and turns the rest into House rows. PaintSent
 * makes rows of the same kind from the player's petitions, and both go through ShowHouses into one
 * ListView. A row carries its own action, AskApply or Withdraw, and both start a flight that lands
 * when the list of petitions shows the change. BuildRegister has to run before either page is
 * painted.
 */
using Selvane;

namespace Qel;

// The ashrams of the player's god, and a petition to one of them.
public sealed partial class QelGuildWindow
{
    /// <summary>
    /// The 120 is also spelled out in the text of AskApply, so the two must change together.
    /// PlacesNamed limits the No. tag to places 1 to 3.
    /// </summary>
    const int MessageCap = 120, PlacesNamed = 3;
    const float HouseHeight = 128;

    /// <summary>
    /// Passes tests fHouse by number, 1 for recruiting and 2 for verified, so reordering the words
    /// changes what they filter. In all three word lists index 0 means no filter.
    /// </summary>
    static readonly string[] HouseWords = ["ALL HOUSES", "RECRUITING", "VERIFIED"];
    static readonly string[] LevelWords = ["ANY LEVEL", "LEVEL 2 AND UP", "LEVEL 3 AND UP", "LEVEL 5 AND UP"];
    /// <summary>
    /// Goes with LevelWords entry by entry: index 2 reads LEVEL 3 AND UP and lets levels from 3
    /// through.
    /// </summary>
    static readonly int[] LevelMin = [0, 2, 3, 5];
    static readonly string[] RoomWords = ["ANY SIZE", "HAS ROOM"];

    /// <summary>
    /// The numbers complete the names of the column heads, gl_th0 to gl_th2.
    /// </summary>
    enum SortKey { Name, Members, Level }

    /// <summary>A row of the register, or of the petitions sent.</summary>
    /// <param name="Tag">What sets an ashram apart: verified, or among the first.</param>
    /// <param name="Verb">Null for a button that only says why there is nothing to do.</param>
    sealed record House(
        string Tag, string Name, string Line, string Members, string Level, string Word, bool IsOpen, string Caption, Action? Verb,
        string Emblem = "", int Faction = 0, bool IsFirst = false);

    /// <summary>
    /// The ListView holds this very list as its Items, so it is emptied and refilled in place and
    /// never replaced.
    /// </summary>
    readonly List<House> shownHouses = [];
    ListView houses = null!;
    int fHouse, fLevel, fRoom;
    bool canJoin, sortAsc;
    SortKey sortKey = SortKey.Members;

    void BuildRegister(Wiring wiring)
    {
        houses = parts.Get<ListView>("gl_houses");
        houses.RowHeight = HouseHeight;
        houses.Selection = ListSelection.None;
        houses.MakeRow = static () => VerbRow.Make("guild/house");
        houses.BindRow = BindHouse;
        houses.Items = shownHouses;
        QelDragScroll.Enable(houses.ScrollView);
        QelScrollFade.Attach(houses.ScrollView);
        Field("gl_find").OnChange(_ => PaintSoon());
        // Each tap moves one word on and wraps round: 0, 1, 2 and back to 0.
        Switch("gl_selhouse", () => fHouse = (fHouse + 1) % HouseWords.Length);
        Switch("gl_sellevel", () => fLevel = (fLevel + 1) % LevelWords.Length);
        Switch("gl_selroom", () => fRoom = (fRoom + 1) % RoomWords.Length);
        Switch("gl_canjoin", () => canJoin = !canJoin);
        foreach (var key in Enum.GetValues<SortKey>()) Switch($"gl_th{(int)key}", () => SortBy(key));

        // Every control goes through here, so none can change a filter without a repaint.
        void Switch(string name, Action turn) => wiring.Tap(parts[name], () =>
        {
            turn();
            PaintSoon();
        });
    }

    void SortBy(SortKey key)
    {
        // Must run before sortKey is overwritten, as it compares with the old key. A new column
        // starts at false and a second tap flips it: Members begins with the largest house, and
        // the next tap puts the smallest first.
        sortAsc = key == sortKey && !sortAsc;
        sortKey = key;
    }

    void PaintRegister()
    {
        PaintRegisterTools();
        var all = Src.Listings;
        // The first reason that applies wins. An empty status means there are listings to show,
        // and the text beside it is then used only if the filters leave none.
        var (status, empty) =
            !Src.GuildReady ? ("WAITING FOR THE GUILD SERVICE", "The guild service has not answered yet.")
            : !Src.BrowserEnabled ? ("THE REGISTER IS CLOSED",
                "The register is closed on this server. Founding still works, and invitations still reach you.")
            : all.Count == 0 ? ("NO ASHRAM IS TAKING MEMBERS",
                "No ashram of your faction is taking members yet. Found one, or wait for an invitation.")
            : ("", "No ashram matches. Clear the search or the filters to see them all.");
        // The places are numbered before filtering and sorting, so a house keeps its place in the
        // whole register. If a search leaves only the fourth house, it still counts as fourth and
        // gets no No. tag.
        House[] kept = status.Length > 0 ? [] : [.. Sorted(Ranked(all).Index().Where(entry => Passes(entry.Item))).Select(HouseOf)];
        if (status.Length == 0) status = Joined(InWords.Counted(kept.Length, "ASHRAM"), IsFiltered ? $"OF {all.Count}" : null);
        ShowHouses(status, empty, kept);
    }

    void ShowHouses(string status, string empty, IEnumerable<House> rows)
    {
        // Cleared before rows is read, so rows must not be drawn from shownHouses itself.
        // PaintSent passes a lazy query, which runs on the next line.
        shownHouses.Clear();
        shownHouses.AddRange(rows);
        houses.Refresh();
        parts.Write("gl_gstat", status);
        parts.Write("gl_gempty_t", empty);
        parts.Show("gl_gempty", shownHouses.Count == 0);
        parts.Show("gl_houses", shownHouses.Count > 0);
    }

    void PaintRegisterTools()
    {
        Cycler("gl_selhouse", HouseWords, fHouse);
        Cycler("gl_sellevel", LevelWords, fLevel);
        Cycler("gl_selroom", RoomWords, fRoom);
        parts.Mark("gl_canjoin", "rw-chk--on", canJoin);
        foreach (var key in Enum.GetValues<SortKey>()) parts.Mark($"gl_th{(int)key}", "rw-th__c--on", key == sortKey);

        // Any index above 0 is a filter in force and lights the control.
        void Cycler(string name, string[] words, int index)
        {
            parts.Write(name + "t", words[index]);
            parts.Mark(name, "rw-sel--on", index > 0);
        }
    }

    string Search => Field("gl_find").Value.Trim();

    /// <summary>
    /// The sort order does not count, as it hides nothing. The three indexes are never negative, so
    /// their sum is 0 only when all of them are.
    /// </summary>
    bool IsFiltered => Search.Length > 0 || fHouse + fLevel + fRoom > 0 || canJoin;

    /// <summary>
    /// All the tests must hold at once, and a blank search lets every name through.
    /// </summary>
    bool Passes(QelGuildListing guild) =>
        GuildName.Bare(guild.name).Contains(Search, StringComparison.OrdinalIgnoreCase)
        && fHouse switch { 1 => guild.recruiting, 2 => guild.verified, _ => true }
        && guild.level >= LevelMin[fLevel]
        && !(fRoom == 1 && guild.IsFull)
        && (!canJoin || IsJoinable(guild));

    /// <summary>
    /// Settled petitions do not count, so a player who withdrew one can petition the same ashram
    /// again.
    /// </summary>
    static bool Applied(int guildId) => Src.MyApplications.Any(one => one.guildId == guildId && IsPending(one));

    static bool IsJoinable(QelGuildListing guild) => guild is { recruiting: true, IsFull: false } && !Applied(guild.guildId);

    /// <summary>
    /// By the server's ranks, or by size where one of two has none. That is no consistent order, so each is put behind the last that does not
    /// come after it.
    /// </summary>
    static List<QelGuildListing> Ranked(IReadOnlyList<QelGuildListing> all)
    {
        List<QelGuildListing> ranked = [];
        // Each house goes right behind the last one it does not beat, or to the front when it
        // beats them all. Unranked houses with 10, 30 and 20 members become 10, then 30 10, then
        // 30 20 10. A tie goes behind, which keeps the incoming order.
        foreach (var guild in all) ranked.Insert(ranked.FindLastIndex(other => !ComesBefore(guild, other)) + 1, guild);
        return ranked;
    }

    /// <summary>
    /// A rank of 0 or less means none, and size decides as soon as one of the two lacks a rank.
    /// </summary>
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
    /// Serves the two numeric columns; sorting by name does not come here.
    /// </summary>
    int Number((int Index, QelGuildListing Item) entry) => sortKey == SortKey.Level ? entry.Item.level : entry.Item.members;

    House HouseOf((int Index, QelGuildListing Item) entry)
    {
        var place = entry.Index + 1;
        var guild = entry.Item;
        // A waiting petition is named before FULL or CLOSED, so the player sees their own first.
        // PETITION appears in just the case where IsJoinable holds and the button gets an action.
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

    /// <summary>
    /// Members and level stay blank, as these rows are about the petition. The emblem is looked up
    /// in the listings by guild id and is left empty when the ashram is not among them.
    /// </summary>
    void PaintSent()
    {
        var mine = Src.MyApplications;
        ShowHouses(mine.Count == 0 ? "NO PETITIONS" : InWords.Counted(mine.Count, "PETITION"),
            "You have petitioned no ashram. The register is the page above.",
            mine.Select(petition => new House("", GuildName.Bare(petition.guildName).ToUpperInvariant(),
                petition.created.Length > 0 ? $"Sent {petition.created}" : "Petition sent", "", "",
                petition.StatusText.ToUpperInvariant(), IsPending(petition), "WITHDRAW", IsPending(petition) ? () => Withdraw(petition) : null,
                Src.Listings.FirstOrDefault(guild => guild.guildId == petition.guildId)?.emblem ?? "", Src.PlayerFaction)));
    }

    /// <summary>
    /// Writes each part from the record and switches the classes both on and off, so nothing of a
    /// house shown earlier in the same row stays behind.
    /// </summary>
    void BindHouse(Element row, int index)
    {
        var house = shownHouses[index];
        row.UserData = house.Verb;
        row.Classes.Set("rw-row--hot", house.IsFirst);
        row.Need("emblem").Style.BackgroundImage = Src.EmblemSprite(house.Emblem, house.Faction);
        row.Need<Label>("tag").Text = house.Tag;
        row.Need<Label>("name").Plain = house.Name;
        row.Need<Label>("line").Plain = house.Line;
        row.Need<Label>("members").Text = house.Members;
        row.Need<Label>("level").Text = house.Level;
        var word = row.Need<Label>("word");
        word.Text = house.Word;
        word.Classes.Set("rw-word--dim", !house.IsOpen);
        var act = row.Need<Button>("act");
        act.Enabled = house.Verb is not null;
        act.Text = house.Caption;
        // Compares the caption set by HouseOf, so the two texts must stay the same. WITHDRAW has
        // an action too but does not get this look.
        act.Classes.Set("k-b--go", house is { Verb: not null, Caption: "PETITION" });
    }

    void AskApply(QelGuildListing guild)
    {
        var id = guild.guildId;
        var name = GuildName.Bare(guild.name);
        const string Line = "A short message for their officers. Optional, 120 characters, plain text.";
        Ask($"PETITION {name.ToUpperInvariant()}", Line, "SEND", message =>
        {
            // Taken before the request goes out. An older petition to the same ashram may still be
            // in the list, and without these ids IsFiled would take it for the new one.
            var known = Src.MyApplications.Select(static petition => petition.id).ToHashSet();
            var sent = $"Petition sent to {name}.";
            Src.Apply(id, message);
            StartFlight("APPLY", sent, IsFiled, sent);
            // IsFiled watches the list of petitions, so a fresh one is requested right after
            // sending.
            Src.RequestMyApplications();

            // Being in an ashram also ends the wait, whether or not the new petition ever shows up
            // in the list.
            bool IsFiled() => Src.InGuild || Src.MyApplications.Any(one => one.guildId == id && !known.Contains(one.id));
        }, new() { Longest = MessageCap });
    }

    void Withdraw(QelMyApplication petition)
    {
        Src.CancelApply(petition.id);
        // Lands when the petition has left the list or is still there but no longer pending.
        StartFlight("WITHDRAW", "Withdrawing the petition...", () => !Src.MyApplications.Any(one => one.id == petition.id && IsPending(one)),
            "The petition is withdrawn.");
    }
}
