/*
 * Keeps the pieces of all claims in step with the server. Descriptions of pieces go into
 * objectsToLoad, from which MakeNextPiece takes them one by one and SpawnClaimObject makes,
 * updates or replaces the piece. Messages that move a piece, change its state or remove it act on
 * the queue as well as on the standing piece, so that a late one does not appear in an outdated
 * form. Replacing and removing also look after selectedObject, selectedClaimObject and comeback,
 * so that a selection can pass to the successor.
 */
using Qel;

namespace Selvane;

// The pieces that stand on the claims: how they come, change, move and go.
public sealed partial class WorldBuilder
{
    /// <summary>Pieces that wait to be made: one in every second frame, so that a house does not hold up the game.</summary>
    readonly List<ClaimObjectData> objectsToLoad = [];
    /// <summary>
    /// Flips with each call of MakeNextPiece that gets past the check of the scene; a piece is made
    /// only when it is true.
    /// </summary>
    bool isTurn;

    void ListenToPieces(Wiring wiring)
    {
        wiring.Reply("claim_object", reply => objectsToLoad.Add(ClaimObjectData.Read(reply)));
        wiring.Reply("claim_object_bulk", reply =>
        {
            // The claim is named once for the whole bundle and handed to each piece.
            var claimId = reply.Need<int>("claimID");
            // Those before a broken one still come.
            foreach (var i in reply.NeedRows("numObjects")) objectsToLoad.Add(ClaimObjectData.Read(reply.Need<string>($"object_{i}"), claimId));
        });
        wiring.Reply("move_claim_object", MovePiece);
        wiring.Reply("update_claim_object_state", reply =>
        {
            var claimId = reply.Need<int>("claimID");
            var id = reply.Need<int>("id");
            var state = reply.Optional<string>("state");
            // A piece can stand and also have a newer description waiting, so both are told. A
            // missing state becomes empty text in the queue but reaches the standing piece as
            // null.
            foreach (var waiting in Waiting(claimId, id)) waiting.state = state ?? "";
            FindPiece(claimId, id)?.StateUpdated(state);
        });
        wiring.Reply("claim_object_info", TakeInformation);
        wiring.Reply("remove_claim_object", RemovePiece);
        wiring.Reply("start_build_object", reply => StartPlaceBuildObject(reply.Need<int>("buildObjectTemplate")));
        wiring.Reply("start_build_task", static _ => { });
        wiring.Reply("build_task_interrupted", StopBuilding);
    }

    /// <summary>
    /// Null when the claim or the ID is unknown, so that callers can chain with "?.".
    /// </summary>
    ClaimObject? FindPiece(int claimId, int id) => GetClaim(claimId)?.claimObjects.GetValueOrDefault(id).Live();

    /// <summary>
    /// Can give several entries, as a piece may be queued more than once. The query is lazy and
    /// runs over the queue itself: a caller may change the entries, but must not add or remove any
    /// while it loops.
    /// </summary>
    IEnumerable<ClaimObjectData> Waiting(int claimId, int id) => objectsToLoad.Where(piece => piece.claimID == claimId && piece.objectID == id);

    void MakeNextPiece()
    {
        // Until the scene of the level is the active one, nothing is made and the queue just
        // waits.
        if (SelvaneClient.Instance is not { } client || !client.LoadLevelName.Equals(Scenes.Active.Name, StringComparison.OrdinalIgnoreCase)) return;
        if (isTurn && objectsToLoad is [var next, ..])
        {
            // Taken out before it is made. If the making throws, the piece is lost, but it does
            // not block the head of the queue for those behind it.
            objectsToLoad.RemoveAt(0);
            SpawnClaimObject(next);
        }
        isTurn = !isTurn;
    }

    /// <summary>Makes a piece, brings one up to date that stands already, or puts the next stage in its place.</summary>
    public void SpawnClaimObject(ClaimObjectData data)
    {
        // A piece without its claim is dropped, not queued again.
        if (GetClaim(data.claimID) is not { } claim)
        {
            Log.Warning($"No Claim found for Claim Object {data.objectID}");
            return;
        }
        var last = claim.claimObjects.GetValueOrDefault(data.objectID).Live();
        // The same model means the same stage, so the piece is updated in place. A different path,
        // or no piece yet, goes on to make a new one.
        if (last?.modelPath == data.modelPath)
        {
            last.Update(data);
            ShowCondition(last, data.damage);
            if (last == selectedClaimObject) SelvaneEventSystem.DispatchIfHeard(EVENTS.OBJECT_TARGET_CHANGED, "", "");
            return;
        }
        // Loaded before the old piece is touched: if there is no such template, the last stage
        // stays.
        if (Resources.Load<Template>(data.modelPath) is not { } model)
        {
            Log.Warning(Resources.KindAt(data.modelPath) is { } kind
                ? $"\"{data.modelPath}\" is no template but a {kind.Name}. Two resources may not have one name."
                : $"There is no template \"{data.modelPath}\" for a piece of a claim.");
            return;
        }
        // Both are noted before Discard, which clears selectedObject and destroys the old piece.
        var wasTarget = last is not null && last == selectedClaimObject;
        var wasSelected = last is not null && last == selectedObject;
        var piece = ClaimObject.Make(model, claim, data);
        if (last is not null) Discard(last);
        claim.claimObjects[data.objectID] = piece;
        ShowCondition(piece, data.damage);
        if (wasTarget) SelectedClaimObject = piece;
        // Selects the successor of a selected piece, and also one that returns under the IDs that
        // RemovePiece noted in comeback.
        if (wasSelected || comeback == new Comeback(claim.id, piece.id)) SelectedObject = piece;
        SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_OBJECT_UPDATED, "");
    }

    void ShowCondition(ClaimObject piece, string damage)
    {
        piece.ShowBars(objectTimerPrefab, objectHealthPrefab);
        piece.ShowDamage(damage);
    }

    /// <summary>
    /// Clears the way for a successor. It leaves no comeback, because SpawnClaimObject passes the
    /// selection on itself, and it does not touch claimObjects, where the new piece takes over the
    /// key.
    /// </summary>
    void Discard(ClaimObject piece)
    {
        WorldBuilderInterface.Instance?.LetGoOf(piece);
        if (piece == selectedObject) selectedObject = null;
        piece.Object.DestroyNow();
    }

    /// <summary>
    /// The server gives places relative to the claim. With the claim at (100, 0, 50), a loc of (2,
    /// 0, 3) puts the piece at (102, 0, 53). Waiting pieces keep the relative place.
    /// </summary>
    void MovePiece(ReplyReader reply)
    {
        var claimId = reply.Need<int>("claimID");
        var id = reply.Need<int>("id");
        var loc = Finite(reply.Need<Vector3>("loc"));
        var turn = reply.Need<Quaternion>("orient");
        foreach (var waiting in Waiting(claimId, id)) (waiting.loc, waiting.orient) = (loc, turn);
        if (GetClaim(claimId) is { } claim) FindPiece(claimId, id)?.StandAt(claim.loc + loc, turn);
    }

    void TakeInformation(ReplyReader reply)
    {
        var claimId = reply.Need<int>("claimID");
        var id = reply.Need<int>("id");
        var news = ClaimObjectNews.Read(reply);
        // Milliseconds to whole seconds: 90500 gives 90. The field is asked for only when there is
        // a finishing time.
        var left = news.Finished < 1 ? 0 : reply.Need<long>("timeLeft") / 1000;
        itemsPlacedToUpgrade.Clear();
        if (GetClaim(claimId) is not null)
        {
            // Ends without CLAIM_OBJECT_UPDATED. A claim that is not known at all skips this block
            // and still raises it.
            if (FindPiece(claimId, id) is not { } piece)
            {
                Log.Warning($"ClaimObjectInfoMessage claim dont have object {id}");
                return;
            }
            piece.Update(news);
            ShowCondition(piece, news.Damage);
            if (piece == selectedClaimObject) SelvaneEventSystem.DispatchIfHeard(EVENTS.OBJECT_TARGET_CHANGED, "", "");
            SelvaneEventSystem.DispatchIfHeard("GROWING_STARTED", $"{news.Finished / 1000}", $"{left}");
        }
        SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_OBJECT_UPDATED, "");
    }

    void RemovePiece(ReplyReader reply)
    {
        var claimId = reply.Need<int>("claimID");
        var id = reply.Need<int>("id");
        var isDependent = reply.Need<bool>("dependent");
        // Comes before the check of the claim, so that a piece still in the queue does not rise
        // after its removal.
        objectsToLoad.RemoveAll(piece => piece.claimID == claimId && piece.objectID == id);
        if (GetClaim(claimId) is not { } claim || !claim.claimObjects.Remove(id, out var removed) || removed.Live() is not { } piece) return;
        WorldBuilderInterface.Instance?.LetGoOf(piece);
        if (piece == selectedObject)
        {
            // Notes which piece was selected. If the server sends it again, SpawnClaimObject
            // selects it anew.
            selectedObject = null;
            comeback = new(claimId, id);
            SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_OBJECT_UPDATED, "");
        }
        if (piece == selectedClaimObject) SelectedClaimObject = null;
        // A piece that falls because of another has a delay of its own.
        piece.Collapse(isDependent ? claimObjectDestroyDependentDelay : claimObjectDestroyDelay);
    }

    void StopBuilding(ReplyReader reply)
    {
        // True with no piece selected, or when the selected one's template needs the player for
        // the work. An unknown template counts as growing.
        var isWatched = SelectedObject is not { } piece || GetBuildObjectTemplate(piece) is { buildTaskReqPlayer: true };
        var player = OID.fromLong(QelSafeClient.PlayerOid)?.ToString();
        SelvaneEventSystem.DispatchIfHeard(isWatched ? EVENTS.CASTING_CANCELLED : "GROWING_CANCELLED", "", player);
        QelSafeClient.Player?.MobController.Live()?.PlayAnimation("", 0, "", 1);
    }
}
