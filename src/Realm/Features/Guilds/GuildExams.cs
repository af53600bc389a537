/*
 * Leads each guild through a fixed list of exams: the number it has passed is the index of the one
 * it is at, and its shares by task hold the progress. Progress comes from gifts, which arrive as
 * requests, and from kills, which arrive as events. Both are booked by Add and then weighed by
 * Judge, which calls Pass once no open task lacks anything and then sends the state to the members
 * online. Pass posts the rewards and raises GuildRose, to which the guild's shop and workshop
 * listen.
 */
using System.Globalization;

namespace Realm;

/// <summary>The exams that a guild passes one after the other, by what all its members give and slay.</summary>
[Feature]
public sealed class GuildExams : Feature
{
    const string ItemKind = "DONATE_ITEM", CurrencyKind = "DONATE_CURRENCY", SlayKind = "KILL_MOB";

    /// <param name="Subject">The item or currency that is given, or the creature that is slain; empty for any creature.</param>
    /// <param name="Ref">The id of what is given.</param>
    /// <param name="AtOnce">The most that one gift may hold; 0 for no limit.</param>
    /// <param name="IsPaused">It takes nothing, and the exam does not wait for it.</param>
    sealed record Task(int Id, string Name, string Blurb, string Kind, string Subject, int Ref, long Amount, int AtOnce, bool IsPaused);

    sealed record Exam(string Name, string Blurb, Task[] Tasks, (string Name, long Count)[] Reward);

    /// <summary>
    /// A guild saves only how many exams it has passed, so reordering the data puts guilds in front
    /// of other tasks.
    /// </summary>
    readonly Exam[] exams;
    readonly TrackedRequests gifts;

    public GuildExams(World world) : base(world)
    {
        exams = [.. Data.Parts("exams").Select(exam =>
            new Exam(exam.Name, exam.Text("text"), [.. exam.Parts("tasks").Select(ReadTask)], exam.Goods("reward")))];
        gifts = new(Ledger, "guildObjContribAckV1");
    }

    Guilds Guilds => World.Get<Guilds>();

    Task ReadTask(Definition task)
    {
        var subject = task.Text("gives", task.Text("slays"));
        var currency = Ledger.FindCurrency(subject);
        // Without "gives" it is a slaying task, with 0 as its id when no creature is named. A
        // gift's name is sought among the currencies first and only then among the items.
        var (kind, id) =
            !task.Has("gives") ? (SlayKind, subject.Length > 0 ? task.Link("slays", "creatures") : 0)
            : currency is not null ? (CurrencyKind, currency.Id)
            : (ItemKind, task.Link("gives", "items"));
        return new(task.Id, task.Name, task.Text("text"), kind, subject, id, task.Long("amount"), task.Int("at once"), task.Flag("paused"));
    }

    Task[] TasksOf(Guild guild) => guild.Exams < exams.Length ? exams[guild.Exams].Tasks : [];

    /// <summary>
    /// The number of the running exam's state. It changes with the exam alone, or two members who give at once would refuse each other.
    /// </summary>
    static long RevisionOf(Guild guild) => guild.Exams + 1;

    /// <summary>
    /// Adds up the stored shares without asking whether their owners are still members.
    /// </summary>
    static long Reached(Guild guild, Task task) => guild.Shares.GetValueOrDefault(task.Id)?.Values.Sum() ?? 0;

    static long ShareOf(Guild guild, Task task, Character member) => guild.Shares.GetValueOrDefault(task.Id)?.GetValueOrDefault(member.Id) ?? 0;

    [Request(Guilds.Command, Guilds.Verb, "objectives")]
    void Tell(Player player)
    {
        if (Guilds.GuildOf(player) is { } guild) player.Tell("guildObjectivesV1", Describe(guild, player));
    }

    Properties Describe(Guild guild, Player player)
    {
        var tasks = TasksOf(guild);
        // With four exams of which two are passed, "tierStatus" is "C|C|A|L".
        var page = new Properties
        {
            ["rev"] = RevisionOf(guild), ["tier"] = guild.Exams, ["verified"] = Flag(Guilds.IsVerified(guild)), ["numTiers"] = exams.Length,
            ["tierStatus"] = string.Join('|', exams.Select((_, place) => place < guild.Exams ? "C" : place == guild.Exams ? "A" : "L")),
            ["numObj"] = tasks.Length,
        };
        foreach (var (place, exam) in exams.Index()) (page[$"tierName{place}"], page[$"tierBlurb{place}"]) = (exam.Name, exam.Blurb);
        foreach (var (row, task) in tasks.Index())
            page.AddRow($"obj{row}", new Properties
            {
                ["Id"] = (long)task.Id, ["Kind"] = task.Kind, ["Ref"] = task.Ref, ["Name"] = task.Name, ["Blurb"] = task.Blurb,
                ["Req"] = task.Amount, ["Cur"] = Reached(guild, task), ["Mine"] = ShareOf(guild, task, player),
                ["TxnMax"] = task.AtOnce, ["Open"] = task.IsPaused ? 0 : 1,
            });
        return page;
    }

    /// <summary>"uuid|task|amount|revision".</summary>
    [Request(Guilds.Command, Guilds.Verb, "objContribute")]
    void TakeGift(Player player, Properties request)
    {
        if (gifts.Answer(player, request, fields => Give(player, fields)) && Guilds.GuildOf(player) is { } guild) Judge(guild);
        else Tell(player);
    }

    Properties Give(Player player, string[] fields)
    {
        if (fields is not [var id, var amountText, var revision] || !long.TryParse(amountText, CultureInfo.InvariantCulture, out var amount))
            return TrackedRequests.Reject("GuildObjInvalidQty");
        if (Guilds.GuildOf(player) is not { } guild) return TrackedRequests.Reject("GuildObjLocked");
        // Asked before the task is sought, so a gift meant for an exam passed meanwhile is called
        // stale, not inactive.
        if (revision != $"{RevisionOf(guild)}") return TrackedRequests.Reject("GuildObjStale");
        if (Array.Find(TasksOf(guild), task => $"{task.Id}" == id) is not { Kind: not SlayKind } task)
            return TrackedRequests.Reject("GuildObjNotActive");

        // A gift of 50 towards 1000, of which 970 are reached, is cut to 30 and answered as
        // "CLAMPED". The limit for one gift is held against the 50 that were offered, not the 30.
        var charged = Math.Min(amount, task.Amount - Reached(guild, task));
        if ((task.IsPaused ? "GuildObjClosed"
            : amount < 1 || task.AtOnce > 0 && amount > task.AtOnce ? "GuildObjInvalidQty"
            : charged < 1 ? "GuildObjFull"
            : null) is { } objection) return TrackedRequests.Reject(objection);

        var deal = Ledger.Deal().Take(player, task.Subject, charged);
        if (!deal.Close()) return TrackedRequests.Reject(task.Kind == CurrencyKind ? "insufficient_funds" : "insufficient_items");
        if (task.Kind == CurrencyKind) World.Raise(new Spent(player, task.Subject, charged));
        // Booked only after the deal has closed, so a player who cannot pay adds no progress.
        Add(guild, task, player, charged);
        player.Report("general_event", "GuildObjContribAccepted", (int)charged, task.Subject);
        // These totals are read before Judge runs, since passing the exam would clear the shares.
        return new()
        {
            ["outcome"] = charged < amount ? "CLAMPED" : "CREDITED", ["rejectKey"] = "", ["charged"] = charged,
            ["newCur"] = Reached(guild, task), ["newMine"] = ShareOf(guild, task, player),
        };
    }

    static void Add(Guild guild, Task task, Character member, long amount)
    {
        if (!guild.Shares.TryGetValue(task.Id, out var shares)) guild.Shares[task.Id] = shares = [];
        shares[member.Id] = shares.GetValueOrDefault(member.Id) + amount;
    }

    /// <summary>Counts a kill for the exam: one creature once, however many members have slain it together.</summary>
    [On]
    void CountKill(Killed deed)
    {
        // Only the first of the guild in Together counts. If A and C share a guild and B has
        // another, the deeds of A and B count and that of C is dropped. First throws when it finds
        // nobody, so Together must hold someone of the guild.
        if (Guilds.GuildOf(deed.Player) is not { } guild || deed.Together.First(one => Guilds.GuildOf(one) == guild) != deed.Player) return;
        // One kill can serve several tasks. The count is not cut as gifts are: 3 kills at 9 of 10
        // make 12, after which the task takes no more.
        var tasks = Array.FindAll(TasksOf(guild), task =>
            task.Kind == SlayKind && !task.IsPaused && task.Subject is var prey && (prey.Length == 0 || prey == deed.Subject)
                && Reached(guild, task) < task.Amount);
        if (tasks.Length == 0) return;
        foreach (var task in tasks) Add(guild, task, deed.Player, deed.Count);
        Judge(guild);
    }

    /// <summary>Passes the exam if nothing is missing any more, and shows all members how the guild stands.</summary>
    void Judge(Guild guild)
    {
        var tasks = TasksOf(guild);
        // TrueForAll holds for an empty array, so without the length check a guild beyond its last
        // exam would be passed again and overrun the list.
        if (tasks.Length > 0 && Array.TrueForAll(tasks, task => task.IsPaused || Reached(guild, task) >= task.Amount)) Pass(guild);
        foreach (var member in Guilds.Online(guild)) member.Tell("guildObjectivesV1", Describe(guild, member));
    }

    void Pass(Guild guild)
    {
        // Takes the running exam and moves on in one step; callers must make sure that there is
        // one.
        var exam = exams[guild.Exams++];
        guild.Shares.Clear();
        var letter = new Letter(Guilds.LetterHead, exam.Name, $"{guild.PlainName} has passed an exam. This is your share of the reward.");
        // Each member gets the whole reward, whatever their part in the exam.
        foreach (var member in Guilds.MembersOf(guild)) Ledger.Deal().Post(member, letter, exam.Reward).Close();
        foreach (var member in Guilds.Online(guild)) member.Report("general_event", "GuildObjTierComplete", text: exam.Name);
        // The count has already risen, so one less is the number from before.
        World.Raise(new GuildRose(guild, guild.Exams - 1, guild.Level));
        Guilds.Show(guild);
    }

    [Practice("guild exam")]
    void PassAtOnce(Player player)
    {
        var guild = Guilds.GuildOf(player) ?? throw new Refusal("You are in no ashram.");
        if (guild.Exams >= exams.Length) throw new Refusal("Your ashram has passed them all.");
        Pass(guild);
        Judge(guild);
    }
}
