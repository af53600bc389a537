using Selvane;

namespace Qel;

/// <summary>
/// A drop that the player has claimed flies to the character when it is granted. With a detector all near by are claimed, and while the game
/// plays by itself those that a quest asks for.
/// </summary>
public static class QelGroundLoot
{
    /// <summary>In seconds: how long a drop lies before the detector takes it, and within which a removal is the answer to a claim.</summary>
    public const float AutoDelay = 1, ClaimWindow = 5;

    /// <summary>In metres.</summary>
    public const float AutoRange = 9.5f;

    public const int AutoLootEffectId = 221112;
    public const string AutoLootEffectName = "Auto Loot Detector";

    const float Poll = 0.25f;

    public static bool Enabled = true, AutoLoot = true;

    /// <summary>When each was claimed, and when the detector first saw it.</summary>
    static readonly Dictionary<GroundItemDisplay, double> claimed = [], seen = [];

    static EffectHost host = null!;

    public static void OnClaim(GroundItemDisplay? display)
    {
        if (display is not null) claimed[display] = Clock.UnscaledTime;
    }

    /// <summary>True when the object of an item that the server has removed was taken over, and must not be destroyed.</summary>
    public static bool TakeRemoved(GroundItemDisplay? display) => QelMobOndaraFx.Warnings.Guard("ground loot", () =>
    {
        if (!Enabled || display is null || !claimed.Remove(display, out var claimedAt)) return false;
        seen.Remove(display);
        if (Clock.UnscaledTime - claimedAt > ClaimWindow) return false;
        foreach (var collider in display.Object.GetAllInChildren<Collider>()) collider.Enabled = false;
        // The ring shows where it lay, and does not go along.
        display.marker.Live()?.Active = false;
        display.DestroyNow();
        return QelLootFx.FlyToPlayer(display.Object, display.TemplateId);
    });

    public static bool AutoLootOn() => Abilities.Instance?.PlayerEffects.Exists(static effect =>
        effect.id == AutoLootEffectId || effect.name.Contains(AutoLootEffectName, StringComparison.OrdinalIgnoreCase)) is true;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot() => host = EffectHost.Start("[QEL] GroundLoot", Poll, Tick, static failure => QelMobOndaraFx.Warn("ground loot tick", failure));

    static void Tick()
    {
        ForgetDestroyed(claimed);
        ForgetDestroyed(seen);
        if (QelSafeClient.Player is not { } player) return;
        var manager = GroundLootManager.Instance ?? Scenes.FindComponent<GroundLootManager>() ?? host.Add<GroundLootManager>();
        if (!Enabled || !AutoLoot || player.SceneObject is not { } body) return;
        var takesAll = AutoLootOn();
        if (!takesAll && !AutoPlayHandler.AnyActive) return;
        foreach (var display in manager.itemsSpawned.Values)
        {
            if (!display.IsActive || claimed.ContainsKey(display) || seen.TryAdd(display, Clock.UnscaledTime)) continue;
            var hasLain = Clock.UnscaledTime - seen[display] >= AutoDelay;
            if (!hasLain || Vector3.Distance(display.Object.Position, body.Position) > AutoRange) continue;
            // Last, since it goes through all quests and bags.
            if (takesAll || IsForQuest(display)) display.Loot();
        }
    }

    static bool IsForQuest(GroundItemDisplay display) =>
        QelQuestBook.Lacks(display.TemplateId) || Quests.Instance is { } quests && quests.AsksFor(display.Definition?.name);

    static void ForgetDestroyed(Dictionary<GroundItemDisplay, double> times)
    {
        foreach (var display in times.Keys)
            if (display.Destroyed) times.Remove(display);
    }
}
