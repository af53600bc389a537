using Selvane;
using Message = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Qel;

/// <summary>
/// The eight foundations, one for each slot of equipment, as the server last reported them. The server owns every rule: what a level costs
/// and gives, and whether it can be raised now. Nothing is known until a window asks, and nothing outlives the character.
/// </summary>
public static partial class QelFoundationClient
{
    public const int SlotCount = 8, StatRows = 3;

    const string UsualRefusal = "The foundation refused.";
    const float PatienceSeconds = 10;

    public static readonly string[] SlotNames = ["Weapon", "Shield", "Helmet", "Chest", "Pants", "Gloves", "Greaves", "Belt"];

    /// <summary>One foundation, and what its next level asks for. A template of 0 or less is none.</summary>
    public sealed class SlotState
    {
        public int level;
        public bool maxed;
        public long cost;
        public int relicRequired, crystalRequired, requiredCharLevel;
        /// <summary>The server's verdict that the next level can be raised now.</summary>
        public bool serverSaysOk;
        public int matTemplateId = -1;
        public string matName = "";
        public int matCount;
        public int fosTemplateId = -1;
        public string fosName = "";
        public int fosCount;
        public readonly string?[] statCodes = new string?[StatRows];
        public readonly double[] statCurrent = new double[StatRows], statNext = new double[StatRows];
    }

    /// <param name="tier">Its rank within the family.</param>
    public sealed record MaterialDef(string family, int tier, string name);

    sealed class Report
    {
        public readonly SlotState[] Slots = [.. SlotNames.Select(static _ => new SlotState())];
        public readonly Dictionary<int, MaterialDef> Materials = [];
        public int Cap = 50, Relic = -1, Crystal = -1;
        public string Sources = "", LastError = "";
        public bool IsReady, IsPriceStale;
    }

    static readonly PerCharacter<Report> report = new();
    static readonly InFlight<int> upgrade = new(PatienceSeconds);
    static bool registered;

    /// <summary>The slots by their index; on the wire they count from 1.</summary>
    public static IReadOnlyList<SlotState> Slots => report.Value.Slots;
    /// <summary>The materials by their item templates.</summary>
    public static IReadOnlyDictionary<int, MaterialDef> MaterialRegistry => report.Value.Materials;
    /// <summary>The highest level of every foundation.</summary>
    public static int Cap => report.Value.Cap;
    public static int RelicTemplateId => report.Value.Relic;
    public static int CrystalTemplateId => report.Value.Crystal;
    /// <summary>The sources of materials, in the server's words.</summary>
    public static string SourcesText => report.Value.Sources;
    public static bool Ready => report.Value.IsReady;
    public static bool UpgradePending => upgrade.IsBusy;
    /// <summary>A level has been raised, and price and verdict are still those of the level before.</summary>
    public static bool IsPriceStale => report.Value.IsPriceStale;
    /// <summary>Why the last upgrade was refused; empty after a success or a new request.</summary>
    public static string LastError => report.Value.LastError;

    public static event Action? Changed;

    public static void EnsureRegistered()
    {
        if (registered) return;
        registered = true;
        NetworkAPI.RegisterExtensionMessageHandler("foundation.INFO", HandleInfo);
        NetworkAPI.RegisterExtensionMessageHandler("foundation.UPGRADE_RESULT", HandleUpgradeResult);
    }

    public static void RequestInfo()
    {
        EnsureRegistered();
        NetworkAPI.SendRequest("foundation.INFO_REQUEST");
    }

    public static void Upgrade(int slotOneBased)
    {
        EnsureRegistered();
        if (QelSafeClient.PlayerOid == 0 || !upgrade.Begin(slotOneBased, silent: AskAgain)) return;
        report.Value.LastError = "";
        if (!PaidRequests.Went(() => NetworkAPI.SendRequest("foundation.UPGRADE", new() { ["slot"] = slotOneBased }))) upgrade.Land();
        Changed?.Invoke();
    }

    /// <summary>Applies values as if the server had reported them.</summary>
    public static void DebugInfo(Message? props)
    {
        if (props is not null) HandleInfo(props);
    }

    /// <summary>A stack that says 1 or less is one item.</summary>
    public static int CountInBags(int templateId) => templateId < 1 || Inventory.Instance is not { } inventory
        ? 0
        : inventory.CarriedItems.Where(item => item.templateId == templateId).Sum(static item => Math.Max(1, item.count));

    /// <summary>A key that is missing keeps its value, so a report may carry only what has changed.</summary>
    static void HandleInfo(Message props)
    {
        var known = report.Value;
        known.Cap = ToInt(props, "cap", known.Cap);
        known.Relic = ToInt(props, "relicTemplate", known.Relic);
        known.Crystal = ToInt(props, "crystalTemplate", known.Crystal);
        known.Sources = ToStr(props, "sources", known.Sources);
        ReadRegistry(props, known.Materials);
        foreach (var (index, slot) in known.Slots.Index()) ReadSlot(props, $"s{index + 1}_", slot);
        known.IsReady = true;
        known.IsPriceStale = false;
        Changed?.Invoke();
    }

    static void HandleUpgradeResult(Message props)
    {
        upgrade.Land();
        var known = report.Value;
        var success = ToBool(props, "success", false);
        var slot = ToInt(props, "slot", 0);
        var newLevel = ToInt(props, "newLevel", -1);
        known.LastError = success ? "" : ToStr(props, "error", UsualRefusal);
        known.IsPriceStale |= success;
        if (success && slot is >= 1 and <= SlotCount && newLevel >= 0) known.Slots[slot - 1].level = newLevel;
        AskAgain();
    }

    static void AskAgain()
    {
        RequestInfo();
        Changed?.Invoke();
    }
}
