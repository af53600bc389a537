/*
 * Wires the combat component to the server and the world. Listen binds the replies to their
 * handlers, ClientReady attaches the health, state and removal handlers to the current world
 * manager, and StopWatching detaches them. The settings must be loaded before ClientReady, because
 * the name of the watched health property comes from them.
 */
using Qel;

namespace Selvane;

/// <summary>Stands between the server's reports of a fight and all that shows them.</summary>
[Service(ServiceStep.Combat)]
public sealed partial class SelvaneCombat : ListeningComponent
{
    CombatSettings settings = new();
    SelvaneWorldManager? watched;

    public static SelvaneCombat? Instance { get => field.Live(); private set; }

    public string HealthStat => settings.healthStat;
    public string HealthMaxStat => settings.healthMaxStat;

    /// <summary>The ability of the player's plain blows; 0 for none.</summary>
    public static int LocalAutoAttackId() => QelSafeClient.Stat(QelSafeClient.Player, "combat.autoability");

    protected override void OnCreated()
    {
        // A second component disables itself and loads no settings; ClientReady turns it away too,
        // so health is not tracked twice.
        if (Instance is not null)
        {
            Enabled = false;
            return;
        }
        Instance = this;
        LoadSettings();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("combat_event", HandleCombatEvent);
        wiring.Reply("combat_text", static _ => { });
        wiring.Reply("Duel_Challenge", HandleDuelChallenge);
        wiring.Reply("Duel_Challenge_End", _ => HandleDuelChallengeEnd());
    }

    [Notice]
    public void ClientReady()
    {
        if (Instance != this) return;
        // Detaching comes first, while watched still names the former world. Were the health
        // handler attached twice, one change would run it twice and the new value would also be
        // stored as the previous one, which WithoutOverkill relies on.
        StopWatching();
        watched = ClientAPI.WorldManager;
        watched.ShowOnBodies("state", HandleState);
        watched.RegisterObjectPropertyChangeHandler(HealthStat, HandleHealthChanged);
        watched.ObjectRemoved += ForgetHealth;
    }

    protected override void OnDestroyed() => StopWatching();

    void StopWatching()
    {
        watched?.RemoveObjectPropertyChangeHandler("state", HandleState);
        watched?.RemoveObjectPropertyChangeHandler(HealthStat, HandleHealthChanged);
        watched?.ObjectRemoved -= ForgetHealth;
    }

    void LoadSettings()
    {
        // Without the resource the default settings stay in force, so the property names are still
        // there to read.
        settings = Resources.Load<CombatSettings>("Settings/CombatSettings") ?? settings;
        SelvaneLogger.LogDebugMessage($"SelvaneCombat get CombatSettings {settings}");
    }

    /// <summary>Hides the spirits of others: only the player sees his own.</summary>
    static void HandleState(SelvaneObjectNode node, ObjectPropertyChangeEventArgs args)
    {
        if (node != QelSafeClient.Player) node.SceneObject?.Active = node.GetProperty("state").Boxed is not "spirit";
    }
}
