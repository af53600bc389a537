/*
 * Keeps the abilities that the player knows, the definitions they are copied from, and the state
 * that belongs to one character. Listen claims the single instance and ties server replies and
 * events to their handlers. When the player's ability list changes, checkPlayerAbility rebuilds
 * PlayerAbilities from clones of the definitions, asks for missing icons and announces the update.
 * OnLateFrame drives the placing of an area and the weapon key.
 */
using Qel;

namespace Selvane;

/// <summary>The player's abilities, and the effects on the player.</summary>
[Service(ServiceStep.Abilities)]
public sealed partial class Abilities : ListeningComponent
{
    /// <summary>All that must not reach the next character.</summary>
    sealed class Character
    {
        public readonly List<SelvaneAbility> Abilities = [];
        public readonly List<Cooldown> Cooldowns = [];
        public List<SelvaneEffect> Effects = [];
        public List<int> Toggles = [];
        public StatBands Range = StatBands.None, Cost = StatBands.None, CastTime = StatBands.None;
        public int PowerUp = -1;
        /// <summary>
        /// True once the server has answered the charge. Setting abilityPowerUp resets it, and a
        /// refusal clears only a charge that is still unconfirmed.
        /// </summary>
        public bool PowerUpIsConfirmed;
    }

    /// <summary>
    /// Definitions by id. GetDefinition hands out these very objects, so a change to one would show
    /// in every later clone.
    /// </summary>
    readonly Dictionary<int, SelvaneAbility> abilities = [];
    readonly PerCharacter<Character> character = new();

    /// <summary>The ability with which the player dodges; -1 until the server has named it.</summary>
    public int dodgeAbility = -1;

    public static Abilities? Instance { get; private set; }

    /// <summary>The abilities that the player knows.</summary>
    public List<SelvaneAbility> PlayerAbilities => character.Value.Abilities;

    /// <summary>The player's own when the player knows it, else a new copy; null for one that is not defined.</summary>
    public SelvaneAbility? GetAbility(int abilityID) => GetPlayerAbility(abilityID) ?? GetDefinition(abilityID)?.Clone();

    public SelvaneAbility? GetPlayerAbility(int abilityID)
    {
        foreach (var ability in PlayerAbilities)
            if (ability.id == abilityID) return ability;
        return null;
    }

    /// <summary>For whoever only reads it, and too often for a copy.</summary>
    public SelvaneAbility? GetDefinition(int abilityID)
    {
        // A miss is not remembered, so an unknown id is looked up again at each call.
        if (!abilities.TryGetValue(abilityID, out var ability) && Definitions.LoadAbility(abilityID) is { } defined)
            abilities[abilityID] = ability = defined;
        return ability;
    }

    public bool isToggleActive(int id) => character.Value.Toggles.Contains(id);

    protected override void Listen(Wiring wiring)
    {
        // The first component to get here stays the instance; a later one leaves before it wires
        // anything, so no reply is handled twice.
        if ((Instance ??= this) != this) return;
        LoadSettings();
        wiring.Event(EVENTS.LOAD_PREFAB, LoadDefinitions);
        wiring.Event(EVENTS.PLAYER_TELEPORTED, QelCancelAoe);
        wiring.Escape(EscapeOrder, LeaveArea);
        // The lambda reads character.Value when the reply arrives, so the bands go to whichever
        // character is current then.
        wiring.Reply("statRange", reply => character.Value.Range = StatBands.Read(reply));
        wiring.Reply("statCost", reply => character.Value.Cost = StatBands.Read(reply));
        wiring.Reply("statCastTime", reply => character.Value.CastTime = StatBands.Read(reply));
        wiring.Reply("Trap", HandleTrap);
        wiring.Reply("cooldown", HandleCooldown);
        wiring.Reply("activeToggle", HandleToggle);
        wiring.Reply("powerUp", HandlePowerUp);
        wiring.Reply("powerUpEnd", _ => HandlePowerUpEnd());
        wiring.Reply(EXT_MSGS.ERROR_ABILITY, _ => HandleRefusal());
    }

    protected override void OnLateFrame()
    {
        if (Instance != this) return;
        if (isAbilityAoe) PlaceArea();
        ReadWeaponKey();
    }

    void AbilitiesPropertyHandler(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs change)
    {
        // A change that comes before the definitions is skipped without loss:
        // AbilitiesPrefabHandler calls checkPlayerAbility itself once they are there.
        if (AbilityLoaded && change.Oid == QelSafeClient.PlayerOid) checkPlayerAbility();
    }

    void checkPlayerAbility()
    {
        if (QelSafeClient.Player is not { } player) return;
        // Made an array because the ids are gone through twice, for the log and for the list.
        var ids = ListOf(player, "abilities").Select(static id => id.ToInt()).ToArray();
        SelvaneLogger.LogDebugMessage($"Got player abilities property change: {string.Join(',', ids)}");
        // Emptied and refilled in place, so whoever holds this list sees the new content.
        PlayerAbilities.Clear();
        foreach (var id in ids)
        {
            // The player gets a clone, so that changes to it leave the definition alone. An
            // unknown id costs a warning and no other entry.
            if (abilities.TryGetValue(id, out var ability)) PlayerAbilities.Add(ability.Clone());
            else SelvaneLogger.LogWarning($"Ability {id} does not exist");
        }
        AskForIcons("AbilityIcon", from ability in PlayerAbilities where ability.Icon is null select ability.id);
        SelvaneEventSystem.DispatchEvent(EVENTS.ABILITY_UPDATE, "");
    }

    void HandleToggle(ReplyReader reply)
    {
        // The whole list is replaced, so a toggle that the reply does not name counts as off.
        character.Value.Toggles = [.. reply.NeedRows("num").Select(i => reply.Need<int>($"a{i}"))];
        SelvaneEventSystem.DispatchEvent(EVENTS.ATOGGLE_UPDATE, "");
    }

    /// <summary>
    /// A null node, a missing property or a value of another type all give an empty list, so
    /// callers need no check.
    /// </summary>
    static IEnumerable<EncodedValue> ListOf(SelvaneObjectNode? node, string property) =>
        node?.Properties.GetValueOrDefault(property).Boxed as IEnumerable<EncodedValue> ?? [];

    static void AskForIcons(string type, IEnumerable<int> ids)
    {
        // Ids 12 and 7 become "12;7;". With no ids the string is empty and no request goes out.
        var wanted = string.Concat(ids.Select(static id => $"{id};"));
        if (wanted.Length > 0) SelvaneNetworkHelper.Instance?.GetIconPrefabs(new() { ["objs"] = wanted }, type);
    }
}
