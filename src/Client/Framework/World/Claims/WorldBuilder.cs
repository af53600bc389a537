namespace Selvane;

/// <summary>
/// The land, and all that players build on it: the claims around, the one the player stands on, and the piece that is being worked at. It asks the
/// server for every change, and tells the windows by events when something came of it.
/// </summary>
[Service]
public sealed partial class WorldBuilder : ListeningComponent
{
    public const int PERMISSION_INTERACTION = 1, PERMISSION_ADD_ONLY = 2, PERMISSION_ADD_DELETE = 3,
        PERMISSION_ADD_USERS = 4, PERMISSION_MANAGE_USERS = 5, PERMISSION_OWNER = 6;

    /// <summary>In metres; whoever goes further away from the selected piece lets go of it.</summary>
    public float deselectDistance = 6;
    public bool showInConstructMaterialsFromBackpack;
    public bool itemsForUpgradeMustBeInserted = true;
    /// <summary>How long a removed piece still stands, and one that fell because its support went; in seconds.</summary>
    public float claimObjectDestroyDelay, claimObjectDestroyDependentDelay = 5;
    /// <summary>The bars that hang over each piece.</summary>
    public Template? objectTimerPrefab, objectHealthPrefab;

    public WorldBuildingState buildingState = WorldBuildingState.None;
    /// <summary>The claim that the player stands on; null for none.</summary>
    public Claim? activeClaim;

    /// <summary>The types and categories by their places in the server's list, not by their ids.</summary>
    public readonly Dictionary<int, OptionChoice> claimTypes = [], buildingCategory = [];
    /// <summary>The building materials that the player holds, by id.</summary>
    public readonly Dictionary<int, int> buildingResources = [];
    /// <summary>The items in the upgrade slots of the selected piece.</summary>
    public readonly List<SelvaneInventoryItem> itemsPlacedToUpgrade = [];

    public static WorldBuilder? Instance { get; private set; }

    /// <summary>The claims that the client knows of, in the order in which it heard of them.</summary>
    public List<Claim> Claims { get; } = [];
    /// <summary>The player's own, also those in other places.</summary>
    public List<ClaimListEntry> PlayerClaims { get; } = [];

    public Claim? GetClaim(int claimID)
    {
        foreach (var claim in Claims)
            if (claim.id == claimID) return claim;
        return null;
    }

    /// <summary>The id of the type "Any", which goes with all others; -1 when the server has none.</summary>
    public int GetAnyClaimType()
    {
        foreach (var type in claimTypes.Values)
            if (type.name == "Any") return type.id;
        return -1;
    }

    /// <summary>The name of a category by its id; empty for one that the server has not named.</summary>
    public string GetBuildingCategory(int id) => buildingCategory.Values.FirstOrDefault(category => category.id == id).name ?? "";

    public void AddItemPlacedForUpgrade(SelvaneInventoryItem item) => itemsPlacedToUpgrade.Add(item);
    public void RemoveItemPlacedForUpgrade(SelvaneInventoryItem item) => itemsPlacedToUpgrade.Remove(item);

    protected override void Listen(Wiring wiring)
    {
        if ((Instance ??= this) != this) return;
        wiring.Event(EVENTS.CLAIM_TARGET_CLEAR, TargetWasSet);
        wiring.Event(EVENTS.TARGET_CLEAR, ForgetTarget);
        wiring.StayEnded(ForgetAll);
        ListenToMarkers(wiring);
        ListenToClaims(wiring);
        ListenToQuestions(wiring);
        ListenToPieces(wiring);
        // The world's server may send definitions as well.
        wiring.Reply("BuildObjPrefabData", reply => HandleBuildObjectPrefabData(reply.Values));
        wiring.Reply("BuildObjIcon", reply => HandleBuilObjIcon(reply.Values));
    }

    protected override void OnStarted()
    {
        if (Instance != this) return;
        var settings = Resources.Load<WorldBuilderSettings>("Settings/WorldBuilderSettings") ?? new();
        SelvaneLogger.LogDebugMessage($"WorldBuilder get WorldBuilderSettings {settings}");
        deselectDistance = settings.deselectDistance;
        showInConstructMaterialsFromBackpack = settings.showInConstructMaterialsFromBackpack;
        itemsForUpgradeMustBeInserted = settings.itemsForUpgradeMustBeInserted;
        claimObjectDestroyDelay = settings.claimObjectDestroyDelay;
        claimObjectDestroyDependentDelay = settings.claimObjectDestroyDependentDelay;
        objectTimerPrefab = settings.objectTimerPrefab;
        objectHealthPrefab = settings.objectHealthPrefab;
    }

    protected override void OnFrame()
    {
        if (Instance != this) return;
        FollowPlayer();
        LetGoOfFarPiece();
        NoticeAnswer();
        MakeNextPiece();
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>Nothing that one character knew is left for the next.</summary>
    void ForgetAll()
    {
        EndPeril();
        foreach (var claim in Claims) DestroyPieces(claim);
        Claims.Clear();
        PlayerClaims.Clear();
        objectsToLoad.Clear();
        itemsPlacedToUpgrade.Clear();
        buildingResources.Clear();
        selectedObject = null;
        selectedClaimObject = null;
        comeback = null;
        buildingState = WorldBuildingState.None;
        if (activeClaim is null) return;
        activeClaim = null;
        SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_CHANGED, "");
    }

    static void DestroyPieces(Claim claim)
    {
        foreach (var piece in claim.claimObjects.Values) piece.Live()?.Object.DestroyNow();
        claim.claimObjects.Clear();
    }
}
