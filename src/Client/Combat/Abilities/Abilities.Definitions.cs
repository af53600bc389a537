/*
 * Takes in the definitions of abilities and effects that the server sends, then rebuilds from them
 * what the player has. ClientReady registers the handlers for replies and for watched properties.
 * A reply with definitions goes to the prefab manager first, and the tables here are refreshed
 * only when that returns true. AbilityLoaded and effectsLoaded are set at that point; until then
 * the property handlers ignore changes to the player's lists.
 */
namespace Selvane;

// What the definition server says of abilities and effects.
public sealed partial class Abilities
{
    /// <summary>All effects have been described.</summary>
    public bool effectsLoaded;

    /// <summary>All abilities have been described.</summary>
    public bool AbilityLoaded { get; private set; }

    static SelvanePrefabManager Definitions => SelvanePrefabManager.Instance!;

    [Notice]
    public void ClientReady()
    {
        if (Instance != this) return;
        SelvaneLogger.LogDebugMessage("Ability ClientReady");
        var network = SelvaneNetworkHelper.Instance!;
        network.RegisterPrefabMessageHandler("Ability", AbilitiesPrefabHandler);
        network.RegisterPrefabMessageHandler("AbilityIcon", HandleAbilityIcon);
        network.RegisterPrefabMessageHandler("Effect", EffectsPrefabHandler);
        network.RegisterPrefabMessageHandler("EffectIcon", HandleEffectIcon);
        ClientAPI.WorldManager.RegisterObjectPropertyChangeHandler("abilities", AbilitiesPropertyHandler);
        ClientAPI.WorldManager.RegisterObjectPropertyChangeHandler("effects", EffectsPropertyHandler);
        ClientAPI.WorldManager.RegisterObjectPropertyChangeHandler("casting", static (node, _) =>
        {
            // A change of the flag in either direction ends the wait, but only on the player's own
            // node, not when somebody else casts.
            if (node == ClientAPI.GetPlayerObject()) EndWaitForCast();
        });
    }

    void LoadDefinitions()
    {
        abilities.Clear();
        // Assigning by index lets the later of two definitions with the same id win, where Add
        // would throw.
        foreach (var ability in Definitions.LoadAllAbilities()) abilities[ability.id] = ability;
    }

    public void AbilitiesPrefabHandler(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading ability prefab data ", () =>
    {
        if (!Definitions.ReceiveAbilities(properties)) return;
        AbilityLoaded = true;
        // This has to come before checkPlayerAbility, which looks ids up only in this table and
        // drops those it does not find.
        LoadDefinitions();
        checkPlayerAbility();
        // checkPlayerAbility returns without an event while there is no player; this one is sent
        // even then.
        SelvaneEventSystem.DispatchEvent(EVENTS.ABILITY_UPDATE, "");
    });

    public void EffectsPrefabHandler(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading effects prefab data ", () =>
    {
        if (!Definitions.ReceiveEffects(properties)) return;
        effectsLoaded = true;
        // A cached effect would hide its new definition. GetEffect fills the table again as ids
        // are asked for, beginning with CheckPlayerEffects.
        effects.Clear();
        CheckPlayerEffects();
    });

    public void HandleAbilityIcon(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading ability icon prefab data ", () =>
    {
        Definitions.ReceiveAbilityIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.ABILITY_UPDATE, "");
    });

    public void HandleEffectIcon(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading effect icon prefab data ", () =>
    {
        Definitions.ReceiveEffectIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.EFFECT_ICON_UPDATE, "");
    });
}
