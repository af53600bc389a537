/*
 * Pairs what the server reports about usable things with the scene objects that bear the same ids.
 * An object registers itself once its node is ready, and a report for an id not yet registered is
 * held until then. Either way the report ends in Show, which applies visibility first and state
 * second. The same component also takes in the profile definitions and turns the server's task
 * replies into casting events for the player.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The things of the world that players can use, by their ids, and what the server says of them.</summary>
[Service]
public sealed class InteractiveObjectsManager : ListeningComponent
{
    readonly record struct Report(bool IsActive, string State);

    readonly Dictionary<int, InteractiveObject> interactiveObjects = [];
    /// <summary>The last word on those whose scene has not started them yet.</summary>
    readonly Dictionary<int, Report> waiting = [];

    public static InteractiveObjectsManager? Instance { get; private set; }

    /// <summary>All their profiles are known.</summary>
    public bool interactiveObjectsLoaded { get; set; }

    static string PlayerId => OID.fromLong(QelSafeClient.PlayerOid)?.ToString() ?? "";

    public InteractiveObject? getInteractiveObject(int id) => interactiveObjects.GetValueOrDefault(id);

    public void RegisterInteractiveObject(InteractiveObject thing)
    {
        // A later object with the same id replaces the earlier one, which is why a destroyed
        // object checks that the entry is still its own before removing it.
        interactiveObjects[thing.id] = thing;
        if (waiting.Remove(thing.id, out var report)) Show(thing, report);
    }

    public void RemoveInteractiveObject(int id) => interactiveObjects.Remove(id);

    public void InteractiveObjectProfilePrefabHandler(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading interactive object profile data ", () =>
        {
            if (!SelvanePrefabManager.Instance!.ReceiveInteractiveObjectProfiles(properties)) return;
            interactiveObjectsLoaded = true;
            SelvaneEventSystem.DispatchIfHeard("INTERACTIVE_OBJECT_PROFILE_UPDATE");
        });

    protected override void Listen(Wiring wiring)
    {
        // The first instance keeps the role; any other wires no replies here and registers no
        // handler in OnStarted.
        if ((Instance ??= this) != this) return;
        wiring.Reply("interactive_object_spawn", TakeSpawn);
        wiring.Reply("interactive_object_state", Take);
        // Written with the invariant culture, so 2.5 is sent as "2.5" even where the locale writes
        // "2,5".
        wiring.Reply("start_interactive_task", static reply => SelvaneEventSystem.DispatchEvent(
            EVENTS.CASTING_STARTED, reply.Need<float>("length").ToString(CultureInfo.InvariantCulture), PlayerId));
        wiring.Reply("interactive_task_interrupted", static _ =>
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED, "", PlayerId);
            QelSafeClient.Player?.MobController.Live()?.PlayAnimation("", 0, "", 1);
        });
        wiring.StayEnded(waiting.Clear);
    }

    protected override void OnStarted()
    {
        if (Instance != this) return;
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("InteractiveObjects", InteractiveObjectProfilePrefabHandler);
    }

    void TakeSpawn(ReplyReader reply)
    {
        SelvaneLogger.LogDebugMessage($"HandleInteractiveObjectSpawnMessage: nodeID={reply.Int("nodeID")} active={reply.Need<bool>("active")}"
            + $" state={reply.Text("state")} goName={reply.Text("go")}");
        Take(reply);
    }

    void Take(ReplyReader reply)
    {
        var id = reply.Need<int>("nodeID");
        var report = new Report(reply.Need<bool>("active"), reply.Text("state"));
        // Only the newest report is held: if 7 is reported active and then inactive before it
        // registers, it starts inactive.
        if (getInteractiveObject(id) is { } thing) Show(thing, report);
        else waiting[id] = report;
    }

    static void Show(InteractiveObject thing, Report report)
    {
        thing.Active = report.IsActive;
        // Needed besides the setter, which leaves a selected thing lit and does nothing when the
        // value is unchanged.
        thing.ResetHighlight();
        (thing.isLODChild ? thing.Object.Parent : thing.Object)?.Active = report.IsActive;
        // The state in an inactive report is dropped, so currentState stays as it was until an
        // active report brings another.
        if (report.IsActive) thing.StateUpdated(report.State);
    }
}
