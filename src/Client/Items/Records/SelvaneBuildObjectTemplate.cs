namespace Selvane;

/// <summary>Something that can be built on a claim.</summary>
public sealed partial class SelvaneBuildObjectTemplate
{
    public int id;
    public string buildObjectName = "";
    /// <summary>Its model.</summary>
    public string gameObject = "";
    public int category;
    public List<int> objectCategory = [];
    /// <summary>Below 1 for none.</summary>
    public int skill = -1;
    public int skillLevelReq;
    /// <summary>How near the builder stands, in metres.</summary>
    public float distanceReq = 1;
    /// <summary>In seconds.</summary>
    public float buildTimeReq = 1;
    public bool buildTaskReqPlayer = true;
    public List<int> validClaimTypes = [];
    public bool onlyAvailableFromItem;
    public List<int> itemsReq = [], itemsReqCount = [];
    public List<int> upgradeItemsReq = [];
    public Dictionary<int, int> itemReqs = [];
    public string reqWeapon = "";

    public Picture? Icon => SelvanePrefabManager.Instance?.GetBuildingObjectIconByID(id) ?? SelvaneSettings.Instance?.defaultItemIcon;

    public override string ToString() => $"[SelvaneBuildObjectTemplate: {id} {buildObjectName}]";
}
