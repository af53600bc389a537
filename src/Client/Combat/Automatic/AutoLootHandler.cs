/*
 * Boot creates one handler, which listens for changes of the player's effects. Refresh then ties
 * it to the current world while the effect is there, and unties it when the effect or the world
 * goes. Corpses reach TryLoot from the first sweep or from a change of their property, and Loot
 * empties them after the delay.
 */
namespace Selvane;

/// <summary>Empties corpses without a click, for as long as the player has the effect that grants it.</summary>
public sealed class AutoLootHandler : ListeningComponent
{
    const string Lootable = "lootable";
    const int effectId = 221112;
    const string effectNameKeyword = "Auto Loot Detector";

    static AutoLootHandler? s_active;

    /// <summary>Each is asked once, also when the bags had no room for it.</summary>
    readonly HashSet<long> sentThisActivation = [];
    SelvaneWorldManager? registeredWith;

    /// <summary>Seconds from seeing a corpse to emptying it.</summary>
    public static float LootDelay { get; set; } = 1;

    static bool IsGranted => Abilities.Instance is { } abilities && abilities.PlayerEffects.Exists(static effect =>
        effect.id == effectId || effect.name.Contains(effectNameKeyword, StringComparison.OrdinalIgnoreCase));

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot()
    {
        // A handler that still lives is kept, so that corpses are not asked for twice.
        if (s_active.Exists()) return;
        s_active = Scenes.Kept.Add("[QEL] AutoLootHandler", static holder => holder.Add<AutoLootHandler>()).Get<AutoLootHandler>();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.EFFECT_UPDATE, Refresh);
        wiring.AtEnd(Unregister);
        Refresh();
    }

    void Refresh()
    {
        var world = IsGranted ? SelvaneClient.Instance.Live()?.WorldManager : null;
        // Most effect updates change nothing here and must not clear the list of those already
        // asked. A new world passes this test and gets its own registration.
        if (world == registeredWith) return;
        Unregister();
        if ((registeredWith = world) is null) return;
        registeredWith.RegisterObjectPropertyChangeHandler(Lootable, OnLootableChanged);
        // Corpses that were lootable before the registration raise no change, so they are looked
        // for once.
        foreach (var node in registeredWith.GetMobNodes()) TryLoot(node);
    }

    void Unregister()
    {
        registeredWith?.RemoveObjectPropertyChangeHandler(Lootable, OnLootableChanged);
        registeredWith = null;
        sentThisActivation.Clear();
    }

    void OnLootableChanged(SelvaneObjectNode node, ObjectPropertyChangeEventArgs args) => TryLoot(node);

    void TryLoot(SelvaneObjectNode node)
    {
        // The property is tested first: a mob seen alive must not enter the set, or its corpse
        // would be passed over later.
        if (!node.CheckBooleanProperty(Lootable) || !sentThisActivation.Add(node.Oid)) return;
        if (LootDelay > 0) After(LootDelay, () => Loot(node.Oid));
        else Loot(node.Oid);
    }

    void Loot(long oid)
    {
        // During the delay the effect may have ended, or the corpse been emptied or removed, so
        // all of it is asked again.
        if (IsGranted && registeredWith?.GetObjectNode(oid)?.CheckBooleanProperty(Lootable) is true) Inventory.TakeAllInPassing(oid);
    }
}
