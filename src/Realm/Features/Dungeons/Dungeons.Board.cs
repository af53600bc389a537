/*
 * Runs the board where players offer rooms or look for one, with posts held by player id. Pin
 * writes or removes a post and answers with the list for that place and tier, which List sends on
 * its own. Posts are not corrected when a party changes; PostOf hides those that do not hold at
 * the moment, so read them through it. AskForASeat passes a request on to the leader once
 * ObjectionTo finds nothing against it. Companions play both parts: SendAskers has them ask, and
 * Consider has them invite.
 */
using System.Globalization;

namespace Realm;

// Rooms, and those who look for one. A player has one post at most, and it ends with the stay.
public sealed partial class Dungeons
{
    const string Lead = "LEAD", Seek = "SEEK", Asked = "qelDungeon.ask";
    const int LongestNote = 60, WidestBand = 99;
    const double AskersComeEvery = 3;

    /// <param name="Size">How many the party counts once every free seat is taken.</param>
    sealed record Post(string Key, int Tier, string Role, int Size, string Note, int Band, DateTime Since);

    /// <summary>By the poster's id.</summary>
    readonly Dictionary<long, Post> posts = [];

    Party Party => World.Get<Party>();

    protected override void Inhabit()
    {
        foreach (var entry in Data.Parts("posts"))
            if (World.Get<Companions>().FindCharacter(entry.Name) is { } poster)
                posts[poster.Id] = new(
                    entry.Text("place"), entry.Int("tier"), entry.Has("seats") ? Lead : Seek, 1 + entry.Int("seats"), entry.Text("note"),
                    entry.Int("band"), Clock.Calendar.AddMinutes(-entry.Int("minutes ago")));
    }

    static string[] Fields(Properties request) => request.Need<string>("data").Split('|');

    static long Number(string field) =>
        long.TryParse(field, CultureInfo.InvariantCulture, out var number) ? number : throw new Refusal("The board cannot read that.");

    /// <summary>
    /// Clamping happens on the long, before the cast, so a number too big for an int ends at the
    /// limit: 5000000000 as a band gives 99.
    /// </summary>
    static int Number(string field, int least, int most) => (int)Math.Clamp(Number(field), least, most);

    [Request(Ext, "verb", "lfg")]
    void Pin(Player player, Properties request)
    {
        // Exactly seven fields must come, so a note that holds a '|' is refused. The role is
        // checked even when the post is to be taken down.
        if (Fields(request) is not [var key, var tierText, var role and (Lead or Seek), var on, var seats, var note, var band])
            throw new Refusal("The board cannot read that.");
        var tier = Number(tierText, -1, int.MaxValue);
        // Taking a post down needs neither a known place nor the lead, so a player who has since
        // joined a party can still do it.
        if (on != "1") posts.Remove(player.Id);
        else if (!IsPlace(key, tier)) throw new Refusal("The board knows no such place.");
        else if (!Party.MayInvite(player)) throw new Refusal("Only the leader of a party can do that.");
        else
        {
            var line = note[..Math.Min(note.Length, LongestNote)];
            // Stored as the full size and not as free seats, so the number of seats falls by
            // itself as people join: a party of 2 that offers 2 is stored as 4, and with a third
            // member SeatsOf gives 1.
            var size = Math.Min(Party.SizeWith(player) + Number(seats, 0, Party.MostMembers - 1), Party.MostMembers);
            posts[player.Id] = new(key, tier, role, size, line, Number(band, 0, WidestBand), Clock.Calendar);
            if (role == Lead && player is not Companion) SendAskers(player);
        }
        TellBoard(player, key, tier);
    }

    [Request(Ext, "verb", "lfglist")]
    void List(Player player, Properties request)
    {
        if (Fields(request) is not [var key, var tier]) throw new Refusal("The board cannot read that.");
        TellBoard(player, key, Number(tier, -1, int.MaxValue));
    }

    [Request(Ext, "verb", "ask")]
    void AskForASeat(Player player, Properties request)
    {
        if (World.FindPlayer(Number(request.Need<string>("data"))) is not { } leader || leader == player || PostOf(leader) is not { Role: Lead } room)
            throw new Refusal("That room is closed.");
        if (ObjectionTo(player, leader, room) is { } objection) throw new Refusal(objection);
        leader.Tell(Asked, new() { ["oid"] = player.Id, ["name"] = player.Name, ["level"] = player.Level });
        player.Inform($"You have asked {leader.Name} for a seat.");
    }

    /// <summary>
    /// The first reason that fits is given, and null means the asker may come. With a band of 5, a
    /// leader of level 40 takes levels 35 to 45; a band of 0 takes all. A block reads the same as a
    /// room that is gone.
    /// </summary>
    string? ObjectionTo(Player asker, Player leader, Post room) =>
        Party.SizeWith(asker) > 1 ? "Leave your party first."
        : SeatsOf(leader, room) < 1 ? "That room is full."
        : room.Band > 0 && Math.Abs(asker.Level - leader.Level) > room.Band ? "That room is not for your level."
        : Friends.Blocks(leader, asker) ? "That room is closed."
        : null;

    /// <summary>A room shows while its poster can invite, and a search while its poster is alone.</summary>
    Post? PostOf(Player player) =>
        posts.GetValueOrDefault(player.Id) is { } post && (post.Role == Lead ? Party.MayInvite(player) : Party.SizeWith(player) == 1) ? post : null;

    /// <summary>
    /// A party can outgrow the size it posted, hence the floor of 0.
    /// </summary>
    int SeatsOf(Player leader, Post room) => Math.Max(room.Size - Party.SizeWith(leader), 0);

    void TellBoard(Player player, string key, int tier)
    {
        // Only players now in the world are listed, so a companion's kept post stays hidden while
        // it is away. The null posts let through here fall out in the next step, where their key
        // matches nothing.
        var listed = World.Players.Select(poster => (Poster: poster, Post: PostOf(poster)!))
            .Where(entry => entry.Post?.Key == key && entry.Post.Tier == tier).ToList();
        var board = new Properties
        {
            ["key"] = key, ["tier"] = tier, ["mine"] = listed.Find(entry => entry.Poster == player).Post?.Role ?? "", ["n"] = listed.Count,
        };
        foreach (var (i, (poster, post)) in listed.Index())
        {
            board[$"e{i}_oid"] = poster.Id;
            board[$"e{i}_name"] = poster.Name;
            board[$"e{i}_level"] = poster.Level;
            board[$"e{i}_tier"] = tier;
            board[$"e{i}_role"] = post.Role;
            board[$"e{i}_seats"] = SeatsOf(poster, post);
            board[$"e{i}_band"] = post.Band;
            board[$"e{i}_note"] = post.Note;
            board[$"e{i}_age"] = Math.Max(1, (long)(Clock.Calendar - post.Since).TotalSeconds);
        }
        player.Tell("qelDungeon.lfg", board);
    }

    /// <summary>Companions keep theirs, for when they are back.</summary>
    [On]
    void Unpin(Left left)
    {
        if (left.Player is not Companion) posts.Remove(left.Player.Id);
    }

    /// <summary>The room goes with the lead. Companions keep their own.</summary>
    [On]
    void HandOver(LeadPassed passed)
    {
        var companions = World.Get<Companions>();
        // The old leader's post goes even when nobody takes it over, as with a search or a new
        // leader who is a companion. A room handed on replaces the new leader's own post.
        if (companions.Plays(passed.From) || !posts.Remove(passed.From.Id, out var room)) return;
        if (room.Role == Lead && !companions.Plays(passed.To)) posts[passed.To.Id] = room;
    }

    void SendAskers(Player leader)
    {
        // The first asker comes after 3 seconds, the second after 6. Each looks again when its
        // time comes, since the room may have filled or closed by then.
        foreach (var (place, name) in Data.Texts("askers").Index())
            leader.After((place + 1) * AskersComeEvery, () =>
            {
                if (World.FindPlayer(name) is Companion { Answers: Answers.Yes } asker && PostOf(leader) is { Role: Lead } room
                    && ObjectionTo(asker, leader, room) is null)
                    AskAs(leader, asker);
            });
    }

    [Practice("as ask")]
    static void AskAs(Player player, Companion companion) =>
        companion.Ask(Ext, new() { ["verb"] = "ask", ["data"] = player.Id.ToString(CultureInfo.InvariantCulture) });

    [Manner(Asked)]
    static void Consider(Companion companion, Properties ask)
    {
        // The "oid" is the asker's id, which AskForASeat put into the message.
        if (companion.Answers == Answers.Yes) companion.Ask("sv.GROUP_INVITE", new() { ["target"] = new Oid(ask.Need<long>("oid")) });
    }
}
