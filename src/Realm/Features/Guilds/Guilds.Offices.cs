/*
 * Answers the requests by which members talk, run their guild and raise its level. A handler gets
 * the guild from Allowed, where null ends the request, or from Own, and then changes the Guild
 * object. Ranks are numbers that grow downwards from the master's 0. Members and LaunchRanks hold
 * these numbers while Ranks and Rights are indexed by them, so all four must be kept in step.
 * Tribute gathers gift by gift until LevelUp uses it up.
 */
using System.Globalization;

namespace Realm;

// What members do by the rights of their ranks.
public sealed partial class Guilds
{
    [Request(Command, Verb, "chat", IsWritten = true)]
    void Talk(Player player, Properties request)
    {
        if (Allowed(player, "chat") is not { } guild) return;
        // The guild hears what Utter returns, not the raw text of the request.
        var text = World.Get<Chat>().Utter(player, TextOf(request));
        var line = new Properties { ["senderOid"] = new Oid(player.Id), ["senderName"] = player.Name, ["message"] = text };
        foreach (var member in Online(guild).Where(member => !Friends.Blocks(member, player))) member.Tell("guildChat", line);
    }

    [Request(Command, Verb, "setmotd")]
    void SetNotice(Player player, Properties request)
    {
        if (Allowed(player, "setmotd") is not { } guild) return;
        guild.Notice = TextOf(request);
        Show(guild);
    }

    /// <summary>The master pays for it, and one that stays as it is costs nothing.</summary>
    [Request(Command, Verb, "setEmblem")]
    void SetEmblem(Player player, Properties request)
    {
        var guild = Own(player);
        var text = TextOf(request);
        // No permission covers the emblem, so the rank itself is asked.
        if (guild.Members[player.Id] != 0) Deny(player, "ErrorInsufficientPermission");
        else if (Emblem.Read(text) is not { } emblem || !emblem.Suits(guild.Faction)) throw new Denial("Your ashram cannot bear that emblem.");
        else if (text == guild.Emblem) Show(guild);
        else if (Ledger.Deal().Take(player, "Dovoz", emblem.Price).CloseOrTell(player))
        {
            World.Raise(new Spent(player, "Dovoz", emblem.Price));
            // Changed only once it is paid for, and before Badge is made from the guild.
            guild.Emblem = text;
            foreach (var member in Online(guild)) member.Set(Badge(guild));
            Show(guild);
        }
    }

    /// <summary>Up to the rank below one's own. A master who promotes a Raja hands over the guild.</summary>
    [Request(Command, Verb, "promote")]
    void Promote(Player player, Properties request)
    {
        if (Allowed(player, "promote") is not { } guild) return;
        var member = Named(guild, request);
        var (own, theirs) = (guild.Members[player.Id], guild.Members[member.Id]);
        // The exchange keeps the guild at one master, as the next branch cannot lead to rank 0.
        // There, a member of rank 1 can raise a 3 to 2, but not a 2 to 1.
        if ((own, theirs) is (0, 1)) (guild.Members[player.Id], guild.Members[member.Id]) = (1, 0);
        else if (theirs - 1 > own) guild.Members[member.Id]--;
        else Deny(player, "GuildNoPromote", member.Name);
        Show(guild);
    }

    [Request(Command, Verb, "demote")]
    void Demote(Player player, Properties request)
    {
        if (Allowed(player, "demote") is not { } guild) return;
        var member = Named(guild, request);
        // Nobody outranks the master or themselves, so neither can be demoted. The lower bound
        // keeps the number within Ranks and Rights.
        if (Outranks(guild, player, member) && guild.Members[member.Id] < guild.LowestRank) guild.Members[member.Id]++;
        else Deny(player, "GuildNoDemote", member.Name);
        Show(guild);
    }

    [Request(Command, Verb, "kick")]
    void Kick(Player player, Properties request)
    {
        if (Allowed(player, "kick") is not { } guild) return;
        var member = Named(guild, request);
        if (Outranks(guild, player, member)) Remove(guild, member);
        else Deny(player, "ErrorInsufficientPermission");
    }

    /// <summary>"2;kick;1" grants a permission. Nobody changes their own rank or one above it, nor grants what they lack.</summary>
    [Request(Command, Verb, "editRank")]
    void EditRank(Player player, Properties request)
    {
        if (Allowed(player, "editRank") is not { } guild) return;
        // The split stops at three parts, so a new name may itself hold semicolons.
        if (TextOf(request).Split(';', 3) is not [var number, var what, var value]) throw new Denial("That changes nothing about a rank.");
        // A text that is no number becomes -1, which both branches below refuse.
        var rank = NumberIn(number);
        var own = guild.Members[player.Id];
        // Takes the spelling of the list, whatever the case of the request, because Allows
        // compares exactly.
        var permission = Guild.Permissions.FirstOrDefault(one => one.Equals(what, StringComparison.OrdinalIgnoreCase));
        // The master may rename every rank, his own included; others only those below theirs.
        if (what == "rename" && rank >= 0 && (rank > own || own == 0) && rank <= guild.LowestRank) guild.Ranks[rank] = RankName(value);
        else if (permission is not null && rank > own && rank <= guild.LowestRank && guild.Allows(player, permission))
        {
            // Removing first keeps a permission that is granted twice from standing there twice.
            // Any value but "1" takes it away.
            guild.Rights[rank].Remove(permission);
            if (value == "1") guild.Rights[rank].Add(permission);
        }
        else Deny(player, "ErrorInsufficientPermission");
        Show(guild);
    }

    /// <summary>Adds a rank below all others, which may talk.</summary>
    [Request(Command, Verb, "addRank")]
    void AddRank(Player player, Properties request)
    {
        if (Allowed(player, "addRank") is not { } guild) return;
        if (guild.Ranks.Count >= Guild.MostRanks) throw new Denial($"An ashram has no more than {Guild.MostRanks} ranks.");
        // RankName throws before anything is added, so Ranks and Rights stay equally long.
        guild.Ranks.Add(RankName(TextOf(request)));
        guild.Rights.Add(["chat"]);
        Show(guild);
    }

    /// <summary>Removes the last rank; those who had it move up.</summary>
    [Request(Command, Verb, "delRank")]
    void DeleteRank(Player player, Properties request)
    {
        if (Allowed(player, "delRank") is not { } guild) return;
        var rank = NumberIn(TextOf(request));
        // Only the last can go, so no other rank changes its number. A request sent twice fails
        // the second time, as its number is no longer the last.
        if (rank < 1 || rank != guild.LowestRank) throw new Denial("Only the last rank can be done away with, and never the master's.");
        // Members move up before the rank's rights go, or Allows would look beyond the end of
        // Rights for them.
        foreach (var member in guild.Members.Where(member => member.Value == rank).ToArray()) guild.Members[member.Key] = rank - 1;
        guild.Ranks.RemoveAt(rank);
        guild.Rights.RemoveAt(rank);
        // Otherwise a rank added later under the same number would inherit the right to launch.
        guild.LaunchRanks.Remove(rank);
        Show(guild);
    }

    static string RankName(string text) =>
        text.Trim() is { Length: > 0 and <= LongestName } name ? name : throw new Denial($"A rank's name has 1 to {LongestName} letters.");

    /// <summary>Takes no more than the next level still needs.</summary>
    [Request("guild.addResource")]
    void PayTribute(Player player, Properties request)
    {
        var guild = Own(player);
        var item = request.Need<int>("itId");
        // Find gives a count of 0 for an item that is not asked for, so it is refused below. With
        // 20 needed and 15 given, an offer of 10 is cut to 5.
        var lacking = Array.Find(TributeFor(guild), line => line.Id == item).Count - guild.Tribute.GetValueOrDefault(item);
        var count = Math.Min(lacking, request.Need<int>("itCount"));
        if (count < 1) throw new Denial("The ashram has no need of that.");
        if (!Ledger.Deal().Take(player, World.Book.Find("items", item)!.Name, count).CloseOrTell(player)) return;
        guild.Tribute[item] = guild.Tribute.GetValueOrDefault(item) + count;
        ShowTribute(guild);
    }

    [Request(Command, Verb, "levelUp")]
    void LevelUp(Player player)
    {
        if (Allowed(player, "levelUp") is not { } guild) return;
        // Levels count from 1, so the number of entries is also the highest level.
        if (guild.Level >= Data.Parts("levels").Length) throw new Denial("The ashram can rise no higher.");
        if (TributeFor(guild).Any(line => guild.Tribute.GetValueOrDefault(line.Id) < line.Count)) throw new Denial("The tribute is not complete.");
        guild.Level++;
        // What was given counted for the old level; left in place, it would count towards the
        // next.
        guild.Tribute.Clear();
        World.Raise(new GuildRose(guild, guild.Exams, guild.Level - 1));
        ShowTribute(guild);
    }

    void ShowTribute(Guild guild)
    {
        foreach (var member in Online(guild)) member.Tell("guildResource", DescribeTribute(guild));
        Show(guild);
    }

    /// <summary>
    /// Ids and counts alternate in one flat list: 5 of item 101 and 7 of item 102 make
    /// "101|5|102|7".
    /// </summary>
    Properties DescribeTribute(Guild guild) => new()
    {
        ["level"] = guild.Level,
        ["memberNum"] = CapOf(guild),
        ["resource"] = string.Join('|', guild.Tribute.Select(given => $"{given.Key}|{given.Value}")),
        ["req"] = string.Join('|', TributeFor(guild).Select(line => $"{line.Id}|{line.Count}")),
    };

    /// <summary>
    /// Level 1 takes the first entry, and a level beyond the list takes the last one. Below 1 there
    /// is no entry, and Last throws.
    /// </summary>
    Definition LevelOf(Guild guild) => Data.Parts("levels").Take(guild.Level).Last();

    (int Id, int Count)[] TributeFor(Guild guild) => LevelOf(guild).Amounts("tribute", "items");

    /// <summary>
    /// Both must be members, or the lookup throws.
    /// </summary>
    static bool Outranks(Guild guild, Character one, Character other) => guild.Members[one.Id] < guild.Members[other.Id];

    /// <summary>
    /// Checks the membership, so callers can look up the result's rank in Members.
    /// </summary>
    Character Named(Guild guild, Properties request) =>
        World.Accounts.FindCharacter(request.Find<Oid>("targetOid").Value) is { } member && guild.Members.ContainsKey(member.Id)
            ? member
            : throw new Denial("That player is not in your ashram.");

    /// <summary>-1 for what is none.</summary>
    static int NumberIn(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1;
}
