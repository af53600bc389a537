/*
 * Keeps the server's rows about title quests, turns them into offers for the windows, and sends
 * the request to begin one. Rows arrive through the base class and are replaced as a whole by each
 * offer reply. Begin changes nothing locally: the answer comes later as a separate reply, which
 * raises Result, and a row keeps its old state until another offer is read. Refusal texts come
 * from the row, while ReasonWords words the answer to a begin request.
 */
using Selvane;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>The quests that end in a title: what each costs, where the player stands with it, and its beginning.</summary>
[Service]
public sealed class QelTitleQuests() : TitleOffers<QelTitleQuests, QelTitleQuests.Row>(Subtype, SubOffer), ITitleQuestSource
{
    public const string Subtype = "sv.QEL_TITLE", SubOffer = "qelTitle.offer", SubResult = "qelTitle.result";

    public sealed class Row
    {
        /// <summary>
        /// The quest is 0 where a title has none, and ach is the key under which the row is stored.
        /// </summary>
        public int ach, quest, prereq, cur, minLevel;
        /// <summary>The god whose followers alone may take it.</summary>
        public int faction = -1;
        public long price;
        public string questName = "", achName = "", curName = "", state = "", prereqName = "";
        /// <summary>The server's own words for why it is locked.</summary>
        public string why = "";
        /// <summary>
        /// Keeps the quest in the filtered ChainQuests even when its title belongs to another god.
        /// </summary>
        public bool owned;
    }

    /// <summary>Whether the quest was begun, the server's reason, and the achievement's id.</summary>
    public static event Action<bool, string, int>? Result;

    /// <summary>
    /// Builds a new offer at each call and returns null for an id without a row. The running and
    /// done marks are taken from the state text, not from the owned flag.
    /// </summary>
    public Offer? For(int achievementId) => Rows.GetValueOrDefault(achievementId) is not { } row ? null : new()
    {
        questTitle = row.questName.Length > 0 ? row.questName : row.achName,
        currencyId = row.cur,
        price = row.price,
        currencyName = row.curName.ToUpperInvariant(),
        alreadyRunning = row.state == "RUNNING",
        alreadyDone = row.state is "DONE" or "OWNED",
        minLevel = row.minLevel,
        faction = row.faction,
        refusal = Refusal(row),
    };

    public void Begin(int achievementId) => Send("begin", $"{achievementId}");

    /// <summary>The quest of every row, 0 for one that has none.</summary>
    public IEnumerable<int> ChainQuests() => Rows.Values.Select(static row => row.quest);

    /// <summary>The same without those of another god, unless their titles are held: the ledger hides them.</summary>
    public IEnumerable<int> ChainQuests(int god) =>
        Rows.Values.Where(row => row.owned || god <= 0 || row.faction <= 0 || row.faction == god).Select(static row => row.quest);

    /// <summary>
    /// The codes must match exactly, including case; an unknown one is shown as it came, so that a
    /// new server reason still reaches the player.
    /// </summary>
    public static string ReasonWords(string reason) => reason switch
    {
        "Ok" => "Started. The quest is in your quest book.",
        "StartFailed" => "Could not start. You were not charged.",
        "NotEnough" => "You do not have enough money.",
        "AlreadyDone" => "You already finished this quest.",
        "AlreadyOwned" => "You already have this title.",
        "NotYourGod" => "This title belongs to another god.",
        "NeedsLevel" => "Your level is too low to start this.",
        "Disabled" => "This quest is closed right now.",
        "TooFast" => "One at a time.",
        "AlreadyRunning" => "This quest is already in your quest book.",
        "NeedsTitle" => "You need the title before this one first.",
        _ => $"The server said no: {reason}",
    };

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        if (QuestSourceIsDark) QuestSource = this;
        wiring.Reply(SubResult, static reply =>
        {
            // Listeners get the raw reason code and can pass it to ReasonWords. The event is
            // static, so it holds each subscriber until that one unsubscribes.
            Result?.Invoke(reply.Flag("ok"), reply.Text("reason"), reply.Int("ach"));
            if (reply.Flag("ok")) QelUIAudio.Confirm();
        });
    }

    protected override void Read(ReplyReader reply, int index, Dictionary<int, Row> rows)
    {
        // The index is part of each field's name: row 3 is read from "o3Ach", "o3Quest" and so on.
        var key = $"o{index}";
        var row = new Row
        {
            ach = reply.Int(key + "Ach"),
            quest = reply.Int(key + "Quest"),
            prereq = reply.Int(key + "Prereq"),
            cur = reply.Int(key + "Cur"),
            price = reply.Long(key + "Price"),
            questName = reply.Text(key + "QuestName"),
            achName = reply.Text(key + "AchName"),
            curName = reply.Text(key + "CurName"),
            state = reply.Text(key + "State"),
            prereqName = reply.Text(key + "PrereqName"),
            owned = reply.Flag(key + "Owned"),
            why = reply.Text(key + "Why"),
            minLevel = reply.Int(key + "MinLevel"),
            faction = reply.Has(key + "Faction") ? reply.Int(key + "Faction") : -1,
        };
        // Only a positive achievement id can be looked up later, so other rows are left out; a
        // repeated id overwrites the earlier row.
        if (row.ach > 0) rows[row.ach] = row;
    }

    /// <summary>
    /// Only a locked row gives a text, so a reason sent with any other state is ignored. The
    /// server's own words go before the sentence built from the required title.
    /// </summary>
    static string Refusal(Row row) => row switch
    {
        { state: not "LOCKED" } => "",
        { why.Length: > 0 } => row.why,
        _ => $"You need the title « {(row.prereqName.Length > 0 ? row.prereqName : "before this one")} » first.",
    };
}
