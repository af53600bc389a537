namespace Realm;

// The guilds of the feature's file, and companions as their members.
public sealed partial class Guilds
{
    const double ThinksFor = 2;

    /// <summary>Empty for a guild that a player has founded.</summary>
    Definition EntryOf(Guild guild) => World.State<Register>().Founded.Contains(guild.PlainName)
        ? Array.Find(Data.Parts("founded"), entry => entry.Name == guild.PlainName) ?? Definition.Empty
        : Definition.Empty;

    Guild? Home => All.Find(guild => EntryOf(guild).Has("veterans"));

    protected override void Inhabit()
    {
        foreach (var entry in Data.Parts("founded"))
        {
            if (All.Exists(guild => guild.PlainName == entry.Name) || !World.State<Register>().Founded.Add(entry.Name)) continue;
            var guild = Found(entry.Has("colour") ? $"<{entry.Text("colour")}>{entry.Name}" : entry.Name, entry.Link("god", "factions"));
            guild.Level = entry.Int("level", 1);
            guild.Notice = entry.Text("notice");
            guild.Emblem = entry.Text("emblem");
            guild.Exams = entry.Int("exams");
            guild.IsRecruiting = entry.Has("blurb");
            guild.Blurb = entry.Text("blurb");
            foreach (var (name, rank) in entry.Numbers("members"))
                if (World.Get<Companions>().FindCharacter(name) is { } member && GuildOf(member) is null) Join(guild, member, rank);
            foreach (var task in entry.Parts("shares")) guild.Shares[task.Id] = SharesIn(task);
        }
    }

    Dictionary<long, long> SharesIn(Definition task) => task.Numbers("of")
        .Select(share => (Member: World.Get<Companions>().FindCharacter(share.Name), share.Number))
        .Where(static share => share.Member is not null)
        .ToDictionary(static share => share.Member!.Id, static share => (long)share.Number);

    [On]
    void Seat(Welcomed welcome)
    {
        if (welcome.Player.Character.IsVeteran && Home is { } guild && GuildOf(welcome.Player) is null)
            Join(guild, welcome.Player, EntryOf(guild).Int("veterans"));
    }

    /// <summary>The other guilds of the file never answer, so that applications can be seen to wait.</summary>
    void AnswerByItself(Guild guild, Application application)
    {
        var entry = EntryOf(guild);
        if (IsLedByAPlayer(guild) || !entry.Flag("admits") && !entry.Flag("declines")) return;
        World.After(ThinksFor, () =>
        {
            if (Pending.Contains(application)) Decide(guild, application, entry.Flag("declines") ? null : guild.LowestRank);
        });
    }

    bool IsLedByAPlayer(Guild guild) => MembersOf(guild).FirstOrDefault(member => guild.Members[member.Id] == 0) is { } master
        && EntryOf(guild).Numbers("members").All(member => member.Name != master.Name);

    /// <summary>
    /// Companions without a guild ask to join one that a player has opened, and take its god. A second one is not asked meanwhile: it may have another.
    /// </summary>
    void DrawPetitioners(Guild guild) => World.After(ThinksFor, () =>
    {
        if (!guild.IsRecruiting || !IsLedByAPlayer(guild)) return;
        foreach (var entry in Data.Parts("petitioners"))
        {
            if (World.Players.OfType<Companion>().FirstOrDefault(one => one.Name == entry.Name) is not { } companion) continue;
            if (GuildOf(companion) is not null || Pending.Any(application => application.Applicant == companion.Id)) continue;
            World.Get<Reputation>().Follow(companion, World.Book.Find("factions", guild.Faction)!);
            companion.Ask(Command, new() { [Verb] = "apply", ["data"] = $"{guild.Id}|{entry.Text("text")}" });
        }
    });

    [Manner(Invited)]
    static void Consider(Companion companion, Properties question) => companion.Ask("guild.inviteResponse", new()
    {
        ["inviter"] = question["inviterOid"], ["guildID"] = question["guildID"], ["response"] = companion.Answers == Answers.Yes,
    });

    /// <summary>A companion of no guild founds one of its name first.</summary>
    [Practice("as recruit")]
    void Recruit(Player player, Companion companion)
    {
        if (GuildOf(companion) is null) Join(Found($"Friends of {companion.Name}", player.Character.God), companion, rank: 0);
        if (GuildOf(player) is not null) throw new Refusal("You are in an ashram already: /try guild leave.");
        companion.Ask(Command, new() { [Verb] = "invite", ["targetOid"] = new Oid(player.Id) });
    }

    [Practice("as apply")]
    void Petition(Player player, Companion companion) =>
        companion.Ask(Command, new() { [Verb] = "apply", ["data"] = $"{Own(player).Id}|I carry my own lamp, and I am never late." });

    /// <summary>
    /// Gives the player a rank. Without a guild he joins the companions'. A master who steps down, or is replaced, changes places with another
    /// member.
    /// </summary>
    [Practice("guild rank")]
    void TakeRank(Player player, int rank)
    {
        if (GuildOf(player) is null && Home is { } home) Join(home, player, home.LowestRank);
        var guild = GuildOf(player) ?? throw new Refusal("Found an ashram first.");
        rank = Math.Clamp(rank, 0, guild.LowestRank);
        var highestOther = guild.Members.Where(member => member.Key != player.Id).OrderBy(member => member.Value).FirstOrDefault().Key;
        if (highestOther != 0) guild.Members[highestOther] = rank == 0 ? 1 : 0;
        guild.Members[player.Id] = rank;
        Settle(guild);
    }

    [Practice("guild leave")]
    void Desert(Player player) => Remove(Own(player), player);
}
