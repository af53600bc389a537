namespace Selvane;

/// <summary>Something that players can build on their land.</summary>
public sealed class BuildObjPrefabData : IPictured
{
    public int id { get; set; }
    public string buildObjectName { get; set; } = "";
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public int category { get; set; }
    public List<int> objectCategory { get; set; } = [];
    public int skill { get; set; } = -1;
    public int skillLevelReq { get; set; }
    public float distanceReq { get; set; } = 1;
    /// <summary>In seconds.</summary>
    public float buildTimeReq { get; set; } = 1;
    public bool buildTaskReqPlayer { get; set; } = true;
    /// <summary>The kinds of land on which it may stand.</summary>
    public List<int> validClaimTypes { get; set; } = [];
    public bool onlyAvailableFromItem { get; set; }
    public string reqWeapon { get; set; } = "";
    /// <summary>The model of the finished building.</summary>
    public string gameObject { get; set; } = "";
    public List<int> itemsReq { get; set; } = [];
    /// <summary>How many of each of <see cref="itemsReq"/>.</summary>
    public List<int> itemsReqCount { get; set; } = [];
    public List<int> upgradeItemsReq { get; set; } = [];
    public long date { get; set; }

    public static BuildObjPrefabData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        buildObjectName = row.Text("name"),
        iconPath = row.TextOrNone("icon"),
        skill = row.Int("skill"),
        skillLevelReq = row.Int("skillreqlev"),
        category = row.Int("cat"),
        objectCategory = row.Ids("objCat"),
        reqWeapon = row.Text("reqWeapon"),
        distanceReq = row.Thousandths("distreq"),
        buildTimeReq = row.Thousandths("bTime"),
        buildTaskReqPlayer = row.Flag("taskreqply"),
        validClaimTypes = row.Ids("claimtype"),
        onlyAvailableFromItem = row.Flag("itemOnly"),
        gameObject = row.Text("lstage"),
        upgradeItemsReq = row.Ids("upditems"),
        itemsReq = row.Ids("reqitem"),
        itemsReqCount = row.Ids("reqitemC"),
        date = row.Long("date"),
    };

    public SelvaneBuildObjectTemplate Make() => new()
    {
        id = id,
        buildObjectName = buildObjectName,
        gameObject = gameObject,
        category = category,
        objectCategory = objectCategory,
        skill = skill,
        skillLevelReq = skillLevelReq,
        distanceReq = distanceReq,
        buildTimeReq = buildTimeReq,
        buildTaskReqPlayer = buildTaskReqPlayer,
        validClaimTypes = validClaimTypes,
        onlyAvailableFromItem = onlyAvailableFromItem,
        reqWeapon = reqWeapon,
        itemsReq = itemsReq,
        itemsReqCount = itemsReqCount,
        upgradeItemsReq = upgradeItemsReq,
    };
}
