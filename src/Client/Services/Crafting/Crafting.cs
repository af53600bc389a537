using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>Making things from others at a station, and harvesting them from the land.</summary>
[Service]
public sealed partial class Crafting : SoleService<Crafting>
{
    const int None = -1;
    /// <summary>In metres: further from the station, the player has left it.</summary>
    internal const float StationReach = 5;

    sealed class Work
    {
        public CraftingStation? station;
        public string stationType = "None";
        public string? coordEffect;
        public List<CraftingComponent> gridItems = [];
        public SelvaneInventoryItem? recipeItem;
        public int recipeID = None, recipeItemID = None;
        public string recipeName = "";
        public List<SelvaneInventoryItem> resultItems = [];
        public readonly List<Blueprint> blueprints = [];
        public int currentResourceNode = None;
        /// <summary>Where the yields come from. They can still be taken along from a step too far away.</summary>
        public int yieldingNode = None;
        public bool isHarvesting;
        /// <summary>When the last harvest is done.</summary>
        public double harvestEnds;
        public IReadOnlyList<ResourceItem> resourceLoot = [];
        public readonly Dictionary<int, ResourceNodeQueue> resourceNodesQueue = [];
    }

    /// <summary>Which crafting skills the windows list: all that there are, or all that the player knows.</summary>
    public bool showAllSkills, showAllKnownSkills = true;
    /// <summary>How far the player can be from what is skinned, in metres.</summary>
    public float SkinningDistance = 6;

    readonly PerCharacter<Work> work = new();

    /// <summary>Where the player works; null for nowhere.</summary>
    public CraftingStation? Station { get => work.Value.station; set => work.Value.station = value; }
    public string StationType { get => work.Value.stationType; set => work.Value.stationType = value; }
    /// <summary>The effect that the station shows while something is made.</summary>
    public string? CoordEffect { private get => work.Value.coordEffect; set => work.Value.coordEffect = value; }

    /// <summary>Makes what the server has recognised in the grid.</summary>
    public void CraftItem() => Craft([], [.. GridItems.Where(cell => cell.item is not null)], recipeID);

    /// <summary>Makes a known recipe from what is in the bags. False when nothing was sent.</summary>
    public bool CraftItemBook(int recipeID, int count)
    {
        SelvaneLogger.LogInfoMessage("Got Message CraftItemBook");
        var isSent = Craft(new() { ["count"] = count }, [], recipeID);
        SelvaneLogger.LogInfoMessage("CraftItemBook End");
        return isSent;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("CraftingGridMsg", HandleCraftingGridResponse);
        wiring.Reply("CraftingMsg", TakeProgress);
        wiring.Reply("BlueprintMsg", reply => work.Value.blueprints.AddRange(Blueprint.ReadAll(reply)));
        wiring.Reply("resource_drops", TakeYields);
        wiring.Reply("resource_state", TakeNodeState);
        wiring.Reply("start_harvest_task", reply =>
        {
            var seconds = reply.Need<float>("length");
            work.Value.isHarvesting = true;
            work.Value.harvestEnds = Clock.Time + seconds;
            BeginCast(seconds);
        });
        wiring.Reply("harvest_task_interrupted", _ =>
        {
            work.Value.isHarvesting = false;
            work.Value.harvestEnds = 0;
            BreakCast("");
        });
        wiring.Event(EVENTS.INVENTORY_UPDATE, FollowTheBags);
    }

    protected override void OnFrame()
    {
        // A station that has gone with its scene is left like any other.
        if (Station is { } station && (station.Live() is null || IsBeyond(station, StationReach))) Leave(station);
        if (CurrentResourceNode > 0 && GetResourceNode(CurrentResourceNode) is { } node && IsBeyond(node, node.maxDistanceInteraction))
        {
            CurrentResourceNode = None;
            SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_RESOURCE_LOOT_WINDOW, "");
        }
    }

    internal static bool IsBeyond(Component place, float reach) =>
        QelSafeClient.Player is { } player && Vector3.Distance(player.Position, place.Object.Position) > reach;

    void Leave(CraftingStation station)
    {
        ClearGrid();
        station.Live()?.Object.Send("CloseStation", required: false);
        Station = null;
        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_CRAFTING_STATION, "");
    }

    bool Craft(Dictionary<string, EncodedValue> request, CraftingComponent[] cells, int recipe)
    {
        request["gridSize"] = gridSize;
        request["components"] = ListOf(cells, cell => cell.item?.itemId?.ToLong() ?? 0);
        request["componentCounts"] = ListOf(cells, cell => cell.count);
        request["RecipeId"] = recipe;
        request["stationType"] = StationType;
        request["recipeItemID"] = RecipeItem?.templateId ?? None;
        request["coordEffect"] = CoordEffect;
        return NetworkAPI.SendRequest("crafting.CRAFT_ITEM", request);
    }

    static void TakeProgress(ReplyReader reply)
    {
        var kind = reply.Need<string>("PluginMessageType");
        SelvaneLogger.LogDebugMessage("Got A Crafting Message!");
        switch (kind)
        {
            case "CraftingStarted" when reply.Need<int>("creationTime") is > 0 and var seconds:
                BeginCast(seconds);
                break;
            case "CraftingCompleted":
                foreach (var row in reply.NeedRows("num")) AnnounceMade(reply.Need<int>($"item{row}Id"), reply.Need<int>($"item{row}Count"));
                break;
            case "CraftingFailed":
                SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, reply.Need<string>("ErrorMsg"));
                break;
            case "CraftingInterrupted":
                Log.Warning("Crafting was interrupted");
                BreakCast(null);
                break;
        }
    }

    static void AnnounceMade(int template, int count)
    {
        if (ItemEntries.Make(template) is { } item) SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, $"Item Created {item.ShownName} x{count}");
    }

    static string Caster => new OID(QelSafeClient.PlayerOid).ToString();

    static void BeginCast(float seconds) =>
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, seconds.ToString(CultureInfo.InvariantCulture), Caster);

    static void BreakCast(string? reason)
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED, reason, Caster);
        QelSafeClient.Player?.MobController?.PlayAnimation("", 0, "", 1);
    }
}
