using Selvane;

namespace Qel;

/// <summary>The guild's exams, and what the running one asks for.</summary>
public sealed class QelObjectivesState
{
    /// <summary>Whether the server has told of them during this stay.</summary>
    public bool valid;
    /// <summary>Goes back with each contribution, so that none is made to an exam that is over.</summary>
    public long rev;
    public int tier, numTiers;
    public bool verified;
    /// <summary>One word for each exam, between bars.</summary>
    public string tierStatus = "";
    /// <summary>One for each exam.</summary>
    public readonly List<string> tierNames = [], tierBlurbs = [];
    public readonly List<QelObjective> objectives = [];

    /// <summary>In their order. One without a word is locked.</summary>
    public QelExam[] Exams
    {
        get
        {
            var words = tierStatus.Split('|');
            return [.. tierNames.Select((name, place) => new QelExam(place + 1, name, words.ElementAtOrDefault(place) ?? ""))];
        }
    }

    internal void Read(ReplyReader reply)
    {
        valid = true;
        rev = reply["rev"].ToLong();
        tier = reply["tier"].ToInt();
        numTiers = reply["numTiers"].ToInt();
        verified = reply["verified"].ToInt() == 1;
        tierStatus = reply.Text("tierStatus");
        tierNames.Clear();
        tierBlurbs.Clear();
        var words = tierStatus.Length == 0 ? 0 : tierStatus.Split('|').Length;
        for (var exam = 0; exam < Math.Min(Math.Max(numTiers, words), QelGuildNet.MAX_ROWS); exam++)
        {
            tierNames.Add(reply.Text($"tierName{exam}"));
            tierBlurbs.Add(reply.Text($"tierBlurb{exam}"));
        }
        objectives.Clear();
        objectives.AddRange(reply.Rows("numObj").Take(QelGuildNet.MAX_ROWS).Select(row => QelObjective.Read(reply, $"obj{row}")));
    }

    internal void Forget()
    {
        valid = false;
        tierNames.Clear();
        tierBlurbs.Clear();
        objectives.Clear();
    }
}

/// <param name="Name">May be empty.</param>
/// <param name="Status">The server's word for it.</param>
public sealed record QelExam(int Number, string Name, string Status)
{
    public string Title => Name.Length > 0 ? Name : $"Exam {Number}";
    public bool IsPassed => Status == "C";
    public bool IsRunning => Status == "A";
}

/// <summary>One task of an exam.</summary>
public sealed class QelObjective
{
    public long id;
    /// <summary>Members can give to "DONATE_ITEM" and "DONATE_CURRENCY".</summary>
    public string kind = "";
    /// <summary>The item's template, or the currency.</summary>
    public int refId;
    public string name = "", blurb = "";
    /// <summary>The guild's goal, its progress, and this player's share of that.</summary>
    public long req, cur, mine;
    /// <summary>The most that can be given at once; 0 or less for no limit.</summary>
    public int txnMax;
    /// <summary>Whether it takes contributions now.</summary>
    public bool open;

    public bool IsDonate => kind is "DONATE_ITEM" or "DONATE_CURRENCY";
    public long Remaining => cur >= req ? 0 : req - cur;

    internal static QelObjective Read(ReplyReader reply, string key) => new()
    {
        id = reply[key + "Id"].ToLong(), kind = reply.Text(key + "Kind"), refId = reply[key + "Ref"].ToInt(),
        name = reply.Text(key + "Name"), blurb = reply.Text(key + "Blurb"),
        req = reply[key + "Req"].ToLong(), cur = reply[key + "Cur"].ToLong(), mine = reply[key + "Mine"].ToLong(),
        txnMax = reply[key + "TxnMax"].ToInt(), open = reply[key + "Open"].ToInt() == 1,
    };
}
