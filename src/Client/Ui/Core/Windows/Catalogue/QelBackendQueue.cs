/*
 * Holds a table of window verbs that are reported as pending, each with a line for the player and
 * a note for the log. When a button is pressed, QelWindowSystem.ReportIfPending asks TryGet for
 * the window and verb; a hit puts PlayerLine in the window's status and Requirement in the log,
 * and a miss does nothing. TryGet builds its lookup from the table at the first call and keeps it.
 * Dump goes over the table itself, in its order, and needs no earlier call.
 */
using System.Text;
using static Qel.QelWindowCatalog;

namespace Qel;

/// <summary>The verbs of catalogued windows that the server does not offer yet.</summary>
public static class QelBackendQueue
{
    /// <param name="PlayerLine">What the window says instead of acting.</param>
    /// <param name="Requirement">What is lacking, for the developers' log.</param>
    public readonly record struct Need(string Window, string Verb, string PlayerLine, string Requirement);

    /// <summary>
    /// Two rows must not share both window and verb, because ToDictionary in TryGet throws on a
    /// repeated key. Rows of one window must stand together, or Dump writes that window's heading
    /// twice. A row only reports and does not keep the verb from the window's binder, so a verb
    /// that has become usable has to lose its row, or the player is still told that it is pending.
    /// The name All is this class's own and hides the one that the static using would bring in from
    /// QelWindowCatalog.
    /// </summary>
    public static readonly Need[] All =
    [
        new(PlayerShop, "openstall", "Opening a stall is not on the wire yet.",
            "A stall-create verb that takes a name and a fee. SelvanePlayerShop can list and buy; it cannot open a stall from the "
            + "client."),
        new(PlayerShop, "buy", "The stall sells stacks whole.",
            "PlayerShop buy exists but sells stacks whole — there is no partial-buy verb. Confirm that is intended before a quantity "
            + "control is drawn."),
        new(Merchant, "buy", "The counter is not connected yet.",
            "MERCHANT_UPDATE carries the ware list; the purchase call lives inside CanvasMerchantFrame and is not public API. Expose "
            + "it, or move the purchase into NpcInteraction."),
        new(CraftWorkshop, "craft", "The hearth does not report back.",
            "Crafting sends the request and the server says nothing back. A craft acknowledgement + progress event is needed before a "
            + "queue, a batch count or a COMPLETED state can be drawn."),
        new(RitualForge, "strike", "The forge is not connected yet.",
            "Enhancement goes through the gear-modification path. The odds field does not exist on the wire, and the two client "
            + "quotes for cost disagree — one formula must be agreed server-side."),
        new(Atlas, "travel", "The road is not open from here yet.",
            "Portal travel exists (CanvasPortalPanel drives it privately). Needs a public destination-travel call, plus the "
            + "per-destination requirement text so a BARRED card can say WHY."),
        new(AshramForge, "commit", "The forge sends no word back.",
            "Guild crafting has no acknowledgement either. Same ask as the Hearth, plus a per-member contribution ledger."),
        new(AshramForge, "contribute", "Contributions are not recorded yet.",
            "A guild contribution ledger: who gave what, kept server-side. The hall stores only totals today."),
        new(Reliquary, "consign", "The reliquary is not open yet.",
            "PRE-LAUNCH BLOCKER. The auction data model does not exist: listings, bids, expiry and settlement all need building. The "
            + "client reskin is complete and is not blocked on it."),
        new(Chronicle, "path", "The chronicle does not know where that is.",
            "Wayfinding needs the current objective's world position. QuestLogEntry carries pre-formatted text only, so nothing can "
            + "be walked to."),
        new(LedgerOfNames, "weartitle", "Names cannot be worn from here yet.",
            "Titles equip through CanvasTitlePanel's private call. Needs a public wear-title verb. Achievement PROGRESS is also "
            + "missing — ACHIEVEMENT_UPDATE reports completion only, so every partial deed count is unavailable."),
        new(Discipline, "learn", "The tree is not connected yet.",
            "Skills.IncreaseSkill exists for craft skills. The 225-node ability tree has no server-side spend verb, and no per-node "
            + "prerequisite data is sent."),
        new(Bazaar, "cast", "The Bazaar is bought through the web shop.",
            "Yut Nori and coin purchases go through the web shop → master.account_purchases → ostrel mails the item. There is no "
            + "in-client purchase path, and the published odds and pity rail are not on the wire."),
        new(DailyRite, "claimall", "The rite is not recorded yet.",
            "Dailies, the streak, graces and the event calendar are all client fiction today. OSTREL needs per-account daily state, a "
            + "reset at the turn of the day and a claim verb."),
        new(Cargo, "store", "The vault is not connected yet.",
            "BANK_UPDATE carries the vault; store/withdraw exist through Inventory. Vault TABS and the patron tab do not — they need "
            + "per-account tab storage."),
        new(Cargo, "withdraw", "The vault is not connected yet.",
            "Same as store."),
        new(Cargo, "repairone", "The smith quotes at the counter.",
            "The two client repair formulas disagree by about four times and neither matches the server. One formula must be agreed "
            + "before any cost is shown."),
        new(Cargo, "repairall", "The smith quotes at the counter.",
            "Same as repairone, plus a repair-all verb."),
        new(Vessel, "petcall", "Pet commands are not connected yet.",
            "PET_LIST_UPDATE and PET_INVENTORY_UPDATE exist. Pet commands live in CanvasPetCommand's private calls; a public command "
            + "verb is needed. A stable larger than the called slot, pet gear and pet skills need new storage."),
        new(Vessel, "petrelease", "Releasing is not on the wire yet.",
            "A release verb, and confirmation of what happens to a released pet's bag."),
        new(Spoils, "lootall", "The spoils are not connected yet.",
            "LOOT_UPDATE carries the list; the take call is private to CanvasLootList. Needs a public take-all verb."),
        new(Arena, "arenaqueue", "The queue is not connected yet.",
            "ARENA_LIST_UPDATE carries the modes; the queue-join call is private to CanvasArenaList."),
        new(Tooltip, "equip", "Equipping from the card is not wired yet.",
            "Equip works through SelvaneInventoryItem.Activate(). What is missing is a PLACER: anchor beside the slot, flip near an "
            + "edge, clamp to the safe area. That is client work, not server — see the note in QelWindowSystem."),
    ];

    /// <summary>
    /// Null until the first TryGet, then kept for good. The table is read just that once for it, so
    /// a row replaced in the array later would still be found in its old form by TryGet, while Dump
    /// would show the new one.
    /// </summary>
    static Dictionary<string, Need>? map;

    /// <summary>
    /// The bar keeps the two parts apart: Cargo and store give P20_Cargo|store. Building the map
    /// and looking up must both use this, since the match is exact, case included.
    /// </summary>
    public static string Key(string window, string verb) => $"{window}|{verb}";

    /// <summary>
    /// True only for a pair that has a row. On a miss need is the default value, whose strings are
    /// null, so the result has to be tested before need is read. Vessel with petcall is found;
    /// Vessel with equip is not, as equip stands under Tooltip.
    /// </summary>
    public static bool TryGet(string window, string verb, out Need need) =>
        (map ??= All.ToDictionary(static row => Key(row.Window, row.Verb))).TryGetValue(Key(window, verb), out need);

    /// <summary>Writes the whole queue into the log, window by window.</summary>
    public static void Dump()
    {
        var text = new StringBuilder($"QEL · OSTREL integration queue — {All.Length} entries");
        string? window = null;
        foreach (var need in All)
        {
            // The first row differs from the initial null and so gets a heading; after that, one
            // is written just where the window changes. The two AshramForge rows, commit and
            // contribute, come out under one heading.
            if (need.Window != window) text.Append($"\n\n## {need.Window}");
            window = need.Window;
            text.Append($"\n  {need.Verb} — {need.Requirement}");
        }
        // One call, so that the whole queue stays together as a single log entry.
        Log.Info(text.ToString());
    }
}
