/*
 * Asks the server to drop the player's PvP flag two seconds after a scene has loaded, unless the
 * player then stands in a PvP region. OnSceneLoaded only sets clearAt, and OnFrame carries it out
 * when it is due. Each frame also compares the player's side with the last one seen and refreshes
 * the names when it differs. The debug key logs the properties of player and target.
 */
using Qel;

namespace Selvane;

/// <summary>Nobody arrives in a scene still flagged for the fight of the last one, and names follow the side that the player is on.</summary>
[Service]
public sealed class PvPStateManager : ListeningComponent
{
    const float fireDelaySeconds = 2;
    const Key debugLogHotkey = Key.F9;

    static readonly string[] lastDumped = ["pvpMode", "inPvp", "pvpAttack", "combat.userflag", "attackable"];

    /// <summary>The player's side when the names were last painted; null without a player.</summary>
    (string Faction, bool RpColor)? lastLocalPvp;
    /// <summary>
    /// Null when no clearing is due. A further load replaces it: loads at 10 s and 11 s lead to one
    /// clearing, at 13 s.
    /// </summary>
    double? clearAt;

    /// <summary>
    /// Only sends the request; the player's own properties are not touched here.
    /// </summary>
    public static void LeavePvp() => NetworkAPI.SendRequest("faction.UPDATE_PVP_STATE", new() { ["pvpState"] = false });

    public static void ForceClearPvPState()
    {
        if (QelSafeClient.PlayerOid < 1)
        {
            Log.Warning("[PvPStateManager] Skip clear — player not initialized.");
            return;
        }
        LeavePvp();
        Log.Info($"[PvPStateManager] Cleared PvP state (UPDATE_PVP_STATE {{ false }}) for player {QelSafeClient.PlayerOid}");
    }

    public static void LogLocalPvpState() =>
        Log.Info(QelSafeClient.Player is { } player ? $"[PvP-Debug] LOCAL  → {DumpPvpProps(player)}" : "[PvP-Debug] LOCAL — no local player.");

    public static void LogCurrentTargetPvpState() =>
        Log.Info(QelSafeClient.Target is { } target ? $"[PvP-Debug] TARGET → {DumpPvpProps(target)}" : "[PvP-Debug] TARGET — no target selected.");

    public static string DumpPvpProps(SelvaneObjectNode node)
    {
        // Tells a missing property ("<not set>") from one that holds no text ("<null>").
        var side = !node.Properties.TryGetValue("pvpFaction", out var given) ? "<not set>" : given.Boxed as string ?? "<null>";
        return $"oid={node.Oid} name={node.Name} faction={node.Properties.GetValueOrDefault("faction").ToInt(-1)} {Told("reaction")}"
            + $" {Told("rpColorName")} {Told("rpChangeName")} pvpFaction='{side}' {string.Join(' ', lastDumped.Select(Told))}";

        // Shows only the part after the last dot: "combat.userflag" is written as "userflag".
        string Told(string name) => $"{name.Split('.')[^1]}={(node.Properties.TryGetValue(name, out var value) ? value : "<not set>")}";
    }

    protected override void Listen(Wiring wiring)
    {
        Scenes.SceneLoaded += OnSceneLoaded;
        // The scene event would otherwise go on calling this component after its end.
        wiring.AtEnd(() => Scenes.SceneLoaded -= OnSceneLoaded);
    }

    protected override void OnFrame()
    {
        if (Clock.Time >= clearAt) ClearOutsideOfPvp();
        if (!QelDesktopMode.FunctionKeysCast && Input.WasPressed(debugLogHotkey))
        {
            LogLocalPvpState();
            LogCurrentTargetPvpState();
        }
        TrackLocalPvpForNameRefresh();
    }

    /// <summary>The login and the hall have no player whose flag could be cleared.</summary>
    void OnSceneLoaded(Scene scene, SceneMode mode) =>
        clearAt = QelSafeClient.PlayerOid < 1 || scene.Name == ClientAPI.Instance?.characterSceneName ? null : Clock.Time + fireDelaySeconds;

    void ClearOutsideOfPvp()
    {
        // Reset first, so that one load leads to one attempt, whether or not anything is sent.
        clearAt = null;
        // A player without a body counts as outside of PvP; ForceClearPvPState still checks for a
        // valid id.
        if (QelSafeClient.Player?.SceneObject is not { } body || !SelvaneRegionUtils.IsPositionInPvP(body.Position)) ForceClearPvPState();
    }

    void TrackLocalPvpForNameRefresh()
    {
        if (QelSafeClient.Player is not { } player)
        {
            // Forgetting the side makes the next player differ from null, so names are refreshed
            // even if the side is the same as before.
            lastLocalPvp = null;
            return;
        }
        var faction = player.Properties.GetValueOrDefault("pvpFaction").Is(out string? side) ? side : "";
        var now = (faction, player.CheckBooleanProperty("rpColorName"));
        if (lastLocalPvp == now) return;
        lastLocalPvp = now;
        SelvaneMobName.RefreshAllPvpNames();
    }
}
