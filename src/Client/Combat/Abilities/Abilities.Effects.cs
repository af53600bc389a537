using System.Globalization;
using Qel;

namespace Selvane;

// What lasts on the player and on the target.
public sealed partial class Abilities
{
    readonly Dictionary<int, SelvaneEffect> effects = [];

    /// <summary>The player's effects that are shown, the oldest first.</summary>
    public List<SelvaneEffect> PlayerEffects => character.Value.Effects;

    /// <summary>Its definition; null when there is none.</summary>
    public SelvaneEffect? GetEffect(int effectID)
    {
        if (!effects.TryGetValue(effectID, out var effect) && Definitions.LoadEffect(effectID) is { } defined)
            effects[effectID] = effect = defined;
        return effect;
    }

    public SelvaneEffect? GetPlayerEffect(int effectID)
    {
        foreach (var effect in PlayerEffects)
            if (effect.id == effectID) return effect;
        return null;
    }

    /// <summary>All effects on the target, also the hidden ones, in the server's order, with their times but without stacks.</summary>
    public List<SelvaneEffect> GetTargetEffects() => [.. EffectsOn(QelSafeClient.Target, ReadTimes)];

    /// <summary>The effects on somebody that players see, the oldest first.</summary>
    public List<SelvaneEffect> GetEffectsOn(SelvaneObjectNode? node) => [.. ListEffectsOn(node).OrderBy(effect => effect.startTime)];

    /// <summary>The same ones in the server's order.</summary>
    public IEnumerable<SelvaneEffect> ListEffectsOn(SelvaneObjectNode? node) =>
        EffectsOn(node, ReadWhole).Where(effect => effects[effect.id].show);

    public void RemoveBuff(SelvaneEffect effect, int pos) =>
        NetworkAPI.SendRequest("sv.REMOVE_BUFF", new() { ["effectID"] = effect.id, ["pos"] = pos, ["id"] = effect.stateid });

    void EffectsPropertyHandler(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs change)
    {
        if (effectsLoaded && change.Oid == QelSafeClient.PlayerOid) CheckPlayerEffects();
    }

    void CheckPlayerEffects()
    {
        if (QelSafeClient.Player is not { } player) return;
        character.Value.Effects = GetEffectsOn(player);
        AskForIcons("EffectIcon", from effect in PlayerEffects where effect.Icon is null select effect.id);
        SelvaneEventSystem.DispatchEvent(EVENTS.EFFECT_UPDATE, "");
    }

    /// <summary>An entry that is broken or unknown costs a line in the log, and no other entry.</summary>
    IEnumerable<SelvaneEffect> EffectsOn(SelvaneObjectNode? node, Func<string[], SelvaneEffect, bool> read)
    {
        // What the entries say of their time was true when they came.
        var age = Clock.Time - (node?.Properties.GetValueOrDefault("effects_t").Is(out float told) is true ? told : Clock.Time);
        foreach (var entry in ListOf(node, "effects"))
        {
            var fields = entry.ToString().Split(',');
            var effect = int.TryParse(fields[0], CultureInfo.InvariantCulture, out var id) ? GetEffect(id)?.Clone() : null;
            if (effect is null)
            {
                SelvaneLogger.LogWarning($"Effect {fields[0]} does not exist");
            }
            else if (read(fields, effect))
            {
                effect.expiration -= age;
                yield return effect;
            }
            else
            {
                SelvaneLogger.LogWarning($"Effect {id} cannot be read: {entry}");
            }
        }
    }

    static bool ReadTimes(string[] fields, SelvaneEffect effect)
    {
        if (fields is not [_, _, _, _, var leftText, var active, var lengthText, ..] || !bool.TryParse(active, out effect.active)) return false;
        if (!IsNumber(leftText, out var left) || !IsNumber(lengthText, out var length)) return false;
        effect.expiration = Clock.Time + left / 1000.0;
        effect.length = length / 1000f;
        return true;
    }

    static bool ReadWhole(string[] fields, SelvaneEffect effect) =>
        fields is [_, var stack, var isBuff, _, _, _, _, _, _, var start, var state, ..]
        && ReadTimes(fields, effect)
        && int.TryParse(stack, CultureInfo.InvariantCulture, out effect.stackSize)
        && bool.TryParse(isBuff, out effect.isBuff)
        && IsNumber(start, out effect.startTime)
        && IsNumber(state, out effect.stateid);

    static bool IsNumber(string text, out long number) => long.TryParse(text, CultureInfo.InvariantCulture, out number);
}
