/*
 * Keeps what the server last told about the player's VIP standing and about the table of levels.
 * GetVipStatus and GetAllVips only send a request; the answer comes later to TakeStanding or
 * TakeLevels, which Listen ties to the reply names. Both read the reply into a new object, store
 * it and then dispatch an event, so listeners should read the getters after that event. The
 * standing is held per character, while the level table and the bonus names belong to the service.
 */
namespace Selvane;

/// <summary>Knows the player's standing as a VIP and the table of all levels, once it has asked for them.</summary>
[Service]
public sealed class SelvaneVip : SoleService<SelvaneVip>
{
    sealed class Standing
    {
        public int level;
        public long points, max_points, time_;
        public float calculatedTime;
        public string Name = "", desc = "";
        public List<Bonus> bonuses = [];
    }

    /// <summary>
    /// Replaced as a whole by TakeStanding, so a reader does not meet a mix of two replies.
    /// </summary>
    readonly PerCharacter<Standing> standing = new();
    readonly List<string> bonusesNames = [];
    Dictionary<int, Vip> vips = [];
    bool vipUseTime;

    public int GetLevel => standing.Value.level;
    public string GetName => standing.Value.Name;
    public string GetDescription => standing.Value.desc;
    public long GetPoints => standing.Value.points;
    /// <summary>The points of the next level.</summary>
    public long GetMaxPoints => standing.Value.max_points;
    /// <summary>The whole seconds that were left when the server last told.</summary>
    public long GetTime => standing.Value.time_;
    /// <summary>The moment of <see cref="Clock.Time"/> at which the standing runs out.</summary>
    public float GetTimeElapsed => standing.Value.calculatedTime;
    public IReadOnlyList<Bonus> GetBonuses => standing.Value.bonuses;
    public IReadOnlyDictionary<int, Vip> GetVips => vips;
    /// <summary>Every bonus that any table has named, in the order in which they were first seen.</summary>
    public IReadOnlyList<string> GetBonuseNames => bonusesNames;

    public void GetVipStatus() => NetworkAPI.SendRequest("sv.GET_VIP");

    public void GetAllVips() => NetworkAPI.SendRequest("sv.GET_ALL_VIP");

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.VIP_UPDATE", TakeStanding);
        wiring.Reply("sv.ALL_VIP_UPDATE", TakeLevels);
    }

    void TakeStanding(ReplyReader reply)
    {
        // Milliseconds become whole seconds with the rest dropped: 1999 gives 1, while 999 gives
        // 0, for which calculatedTime keeps its earlier value.
        var seconds = reply.Need<long>("time") / 1000;
        var told = new Standing
        {
            level = reply.Need<int>("lev"),
            points = reply.Need<long>("points"),
            max_points = reply.Need<long>("mpoints"),
            time_ = seconds,
            calculatedTime = seconds > 0 ? (float)(Clock.Time + seconds) : GetTimeElapsed,
            Name = reply.Need<string>("name"),
            desc = reply.Need<string>("desc"),
            bonuses = [.. ReadBonuses(reply, "bNum", "b")],
        };
        vipUseTime = reply.Need<bool>("vut");
        standing.Value = told;
        SelvaneEventSystem.DispatchEvent(EVENTS.VIP_UPDATE, "");
    }

    void TakeLevels(ReplyReader reply)
    {
        // ByKey runs through all the rows here, so a bad bonus or a repeated level throws before
        // the old table is touched.
        var told = ByKey(reply.NeedRows("levNum").Select(row => ReadLevel(reply, row)), vip => vip.level, "levNum");
        vipUseTime = reply.Need<bool>("vut");
        vips = told;
        // Except also drops repeats among the new names: with A and B held, a table naming B, C
        // and C appends C alone. Names already held keep their places.
        bonusesNames.AddRange([.. told.Values.SelectMany(vip => vip.bonuses.Keys).Except(bonusesNames)]);
        SelvaneEventSystem.DispatchEvent(EVENTS.VIPS_UPDATE, "");
    }

    static Vip ReadLevel(ReplyReader reply, int row) => new()
    {
        level = reply.Need<int>($"lev{row}"),
        name = reply.Need<string>($"name{row}"),
        desc = reply.Need<string>($"desc{row}"),
        bonuses = ByKey(ReadBonuses(reply, $"bNum{row}", $"b{row}_"), bonus => bonus.name, $"bNum{row}"),
    };

    /// <summary>
    /// Lazy: a row is parsed only when the caller enumerates. The prefix "b3_" and row 2 make the
    /// key "b3_2".
    /// </summary>
    static IEnumerable<Bonus> ReadBonuses(ReplyReader reply, string countKey, string prefix) =>
        reply.NeedRows(countKey).Select(row =>
            Bonus.Parse(reply.Need<string>(prefix + row)) ?? throw new InvalidDataException($"\"{prefix}{row}\" is no bonus."));

    /// <summary>
    /// A repeated key throws instead of overwriting the earlier row; countKey serves only to name
    /// the rows in the message.
    /// </summary>
    static Dictionary<TKey, T> ByKey<TKey, T>(IEnumerable<T> rows, Func<T, TKey> keyOf, string countKey) where TKey : notnull
    {
        Dictionary<TKey, T> table = [];
        foreach (var row in rows)
            if (!table.TryAdd(keyOf(row), row)) throw new InvalidDataException($"The rows of \"{countKey}\" have {keyOf(row)} twice.");
        return table;
    }
}
