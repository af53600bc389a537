/*
 * Applies the server's messages about claims to the shared state of the builder: Claims,
 * PlayerClaims, the two choice tables, the held resources and the active claim. ListenToClaims
 * ties each message name to its handler. TakeClaim reads a full description and makes or refreshes
 * one Claim, while TakeUpdate carries only the Terms, which both hand over through GiveTo.
 * RemoveClaim undoes all of it, with the pieces, the waiting pieces and the marker. Changes to the
 * active claim are announced by CLAIM_CHANGED, after the state is in place.
 */
namespace Selvane;

// What the server says of land. A reply is read whole before anything changes, so a broken one changes nothing.
public sealed partial class WorldBuilder
{
    /// <summary>No side of a claim is longer, whatever a server says; in metres.</summary>
    const int LongestSide = 10_000;

    void ListenToClaims(Wiring wiring)
    {
        wiring.Reply("claim_own", TakeOwnClaims);
        wiring.Reply("claim_data", TakeClaim);
        wiring.Reply("remove_claim_data", reply =>
        {
            if (GetClaim(reply.Need<int>("claimID")) is { } claim) Claims.Remove(claim);
        });
        wiring.Reply("claim_updated", TakeUpdate);
        wiring.Reply("remove_claim", RemoveClaim);
        wiring.Reply("claim_deleted", RemoveClaim);
        wiring.Reply("claim_made", static _ => { });
        wiring.Reply("builder_settings", reply =>
        {
            var types = Choices(reply, "cTypeNum", "cTName", "cTId");
            var categories = Choices(reply, "catNum", "cName", "cId");
            Refill(claimTypes, types);
            Refill(buildingCategory, categories);
        });
        wiring.Reply("buildingResources", reply =>
        {
            // The ID of a resource comes as text and its count as a number. If an ID comes twice,
            // the last count stays.
            Dictionary<int, int> held = [];
            foreach (var i in reply.NeedRows("numResources"))
                held[ClaimObjectData.Number<int>(reply.Need<string>($"resource{i}ID"))] = reply.Need<int>($"resource{i}Count");
            buildingResources.Clear();
            foreach (var (id, count) in held) buildingResources[id] = count;
            SelvaneEventSystem.DispatchIfHeard("RESOURCE_UPDATE", "");
        });
    }

    void TakeOwnClaims(ReplyReader reply)
    {
        // Times come as milliseconds that are left and are kept as a moment on Clock.Time: 90000
        // becomes 90 seconds from now. ToArray runs the query here; left lazy, it would first read
        // the rows in AddRange, when the old list is already empty.
        var own = reply.NeedRows("num").Select(i => new ClaimListEntry(reply.Need<int>($"id{i}"), reply.Need<string>($"name{i}"),
            Clock.Time + reply.Need<long>($"time{i}") / 1000.0, reply.Need<long>($"taxAmount{i}"), reply.Need<long>($"taxInterval{i}"),
            reply.Need<long>($"taxPeriodPay{i}"), reply.Need<int>($"taxCurrency{i}"))).ToArray();
        PlayerClaims.Clear();
        PlayerClaims.AddRange(own);
        SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_LIST_UPDATE, "");
    }

    /// <summary>
    /// Refreshes the Claim object that is already known, so that activeClaim and the pieces in its
    /// claimObjects stay attached to it, and adds a new one only for an unknown ID.
    /// </summary>
    void TakeClaim(ReplyReader reply)
    {
        var id = reply.Need<int>("claimID");
        var (name, ownerName) = (reply.Need<string>("claimName"), reply.Need<string>("ownerName"));
        var sizeX = Side(reply.Need<int>("claimSizeX"));
        var sizeZ = Side(reply.Need<int>("claimSizeZ"));
        var offset = Vector3.Zero;
        // Without an enlarged size the height follows from the X side: 20 metres long gives 60
        // high.
        var sizeY = 3 * sizeX;
        // The presence of ulocX alone decides that the claim is enlarged. The offset and all three
        // sizes are then taken from the reply and replace the plain ones.
        var isEnlarged = reply.Has("ulocX");
        if (isEnlarged)
        {
            offset = Finite(new(reply.Need<float>("ulocX"), reply.Need<float>("ulocY"), reply.Need<float>("ulocZ")));
            sizeX = Side(reply.Need<float>("usizeX"));
            sizeY = Side(reply.Need<float>("usizeY"));
            sizeZ = Side(reply.Need<float>("usizeZ"));
        }
        var place = Finite(reply.Need<Vector3>("claimLoc"));
        var (stance, type) = (reply.Need<int>("stance"), reply.Need<int>("claimType"));
        var terms = Terms.Read(reply);
        var permissions = reply.NeedRows("permissionCount")
            .Select(i => new ClaimPermission(reply.Need<string>($"permission_{i}"), reply.Need<int>($"permissionLevel_{i}"))).ToList();
        var taxTime = reply.Need<long>("taxTime");
        var taxAmount = reply.Need<long>("taxAmount");
        var taxInterval = reply.Need<long>("taxInterval");
        var taxPeriodPay = reply.Need<long>("taxPeriodPay");
        var taxCurrency = reply.Need<int>("taxCurrency");

        var known = GetClaim(id);
        var claim = known ?? new() { id = id };
        claim.name = name;
        claim.ownerName = ownerName;
        claim.stance = stance;
        claim.claimType = type;
        claim.loc = place;
        claim.diffloc = offset;
        claim.sizeX = sizeX;
        claim.sizeY = sizeY;
        claim.sizeZ = sizeZ;
        // Has to come after the place, the offset and the sizes, so that it cannot work with those
        // of an earlier reply.
        claim.GenerateBounds();
        terms.GiveTo(claim);
        claim.permissions = permissions;
        // Milliseconds again, turned into an end on Clock.Time. Zero or less leaves the end that
        // the claim had before.
        if (taxTime > 0) claim.taxTime = Clock.Time + taxTime / 1000.0;
        claim.taxAmount = taxAmount;
        claim.taxInterval = taxInterval;
        claim.taxPeriodPay = taxPeriodPay;
        claim.taxCurrency = taxCurrency;
        // Resizes a marker that is already there; without one the assignment is skipped.
        if (isEnlarged) claimAreaObjects.GetValueOrDefault(MarkerOf(id)).Live()?.LocalScale = new(sizeX, sizeY, sizeZ);
        if (known is null) Claims.Add(claim);
        TellIfActive(claim);
    }

    /// <summary>
    /// Leaves name, place, size, permissions and tax as they are. An update for an unknown claim is
    /// dropped, since it lacks what is needed to make one.
    /// </summary>
    void TakeUpdate(ReplyReader reply)
    {
        var terms = Terms.Read(reply);
        if (GetClaim(reply.Need<int>("claimID")) is not { } claim) return;
        terms.GiveTo(claim);
        TellIfActive(claim);
    }

    void TellIfActive(Claim claim)
    {
        if (claim == activeClaim) SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_CHANGED, "");
    }

    /// <summary>
    /// Serves both remove_claim and claim_deleted. An unknown ID is ignored, so the second of two
    /// such messages does no harm.
    /// </summary>
    void RemoveClaim(ReplyReader reply)
    {
        if (GetClaim(reply.Need<int>("claimID")) is not { } claim) return;
        // Whoever holds one of its pieces lets go of it first, or it would be brought back.
        if (claim == activeClaim) WorldBuilderInterface.Instance?.ClearCurrentReticle();
        DestroyPieces(claim);
        // Pieces still in the queue would find no claim later, and SpawnClaimObject would log a
        // warning for each.
        objectsToLoad.RemoveAll(piece => piece.claimID == claim.id);
        Claims.Remove(claim);
        if (claimAreaObjects.Remove(MarkerOf(claim.id), out var marker)) marker.Live()?.DestroyNow();
        if (claim != activeClaim) return;
        // All three are reset before the event, so that its listeners find no active claim. With
        // comeback cleared, no later piece is selected on account of the lost claim.
        activeClaim = null;
        comeback = null;
        buildingState = WorldBuildingState.None;
        SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_CHANGED, "");
    }

    static OptionChoice[] Choices(ReplyReader reply, string count, string name, string id) =>
        [.. reply.NeedRows(count).Select(i => new OptionChoice(reply.Need<string>($"{name}{i}"), reply.Need<int>($"{id}{i}")))];

    /// <summary>
    /// The keys are positions in the reply, not IDs: a first choice with ID 7 is found under 0.
    /// </summary>
    static void Refill(Dictionary<int, OptionChoice> choices, OptionChoice[] with)
    {
        choices.Clear();
        foreach (var (i, choice) in with.Index()) choices[i] = choice;
    }

    /// <summary>
    /// Cuts off fractions and keeps to the range: 12.9 gives 12, -3 gives 0 and 20000 gives 10000.
    /// NaN is replaced first, because Clamp would let it through and its cast to int has no defined
    /// result.
    /// </summary>
    static int Side(float metres) => (int)Math.Clamp(float.IsNaN(metres) ? 0 : metres, 0, LongestSide);

    /// <summary>
    /// Throws for NaN or infinity. Callers use it while they are still reading, so the exception
    /// leaves the claims and pieces as they were.
    /// </summary>
    static Vector3 Finite(Vector3 place) => place.IsFinite ? place : throw new InvalidDataException($"There is no place {place}.");

    /// <summary>
    /// The side of a claim that changes without the land itself: its owner, its price, the player's rights, and how much may stand there.
    /// </summary>
    readonly record struct Terms(
        bool ForSale, long? Cost, int Currency, int ItemNeeded, bool IsOwn, int Level, Dictionary<int, int> Limits, Dictionary<int, int> Standing)
    {
        public static Terms Read(ReplyReader reply)
        {
            // Price and currency are asked for only when the claim is for sale. Otherwise Cost is
            // null, which tells GiveTo to leave both alone, and the currency of 0 is never used.
            var forSale = reply.Need<bool>("forSale");
            return new(forSale, forSale ? reply.Need<long>("cost") : null, forSale ? reply.Need<int>("currency") : 0,
                reply.Need<int>("purchaseItemReq"), reply.Need<bool>("myClaim"), reply.Need<int>("permissionLevel"),
                Counts(reply, "limitnum", "lId", "lc"), Counts(reply, "climitnum", "clId", "clc"));
        }

        /// <summary>A claim that is not for sale keeps its last price.</summary>
        public void GiveTo(Claim claim)
        {
            claim.forSale = ForSale;
            if (Cost is { } cost) (claim.cost, claim.currency) = (cost, Currency);
            claim.purchaseItemReq = ItemNeeded;
            claim.playerOwned = IsOwn;
            claim.permissionlevel = Level;
            claim.limits = Limits;
            claim.limitsCount = Standing;
        }

        /// <summary>
        /// Reads rows of ID and amount into a new table, so no two claims share one. The last row
        /// wins for a repeated ID. No rows give an empty table, which for the limits means that
        /// Offer finds room for every category.
        /// </summary>
        static Dictionary<int, int> Counts(ReplyReader reply, string count, string id, string amount)
        {
            Dictionary<int, int> counts = [];
            foreach (var i in reply.NeedRows(count)) counts[reply.Need<int>($"{id}{i}")] = reply.Need<int>($"{amount}{i}");
            return counts;
        }
    }
}
