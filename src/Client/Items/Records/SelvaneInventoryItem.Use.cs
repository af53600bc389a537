using System.Globalization;
using Qel;

namespace Selvane;

// What an item does when it is used.
public sealed partial class SelvaneInventoryItem
{
    /// <summary>Whether the use has any effect is the server's to say, so it counts as accepted once it is sent.</summary>
    public override bool Activate()
    {
        if (QelBoardComposer.TryOpen(this)) return true;
        if (subType == "Stall Permit") QelVendState.ForgetAnswer();
        if (itemEffectTypes.Contains("ClaimObject")) WorldBuilder.Instance!.StartPlaceClaimObject(this);
        else if (itemId is not null
            && !NetworkAPI.SendActivateItemMessage(itemId, ClientAPI.GetTargetOid() is > 0 and var target ? target : ClientAPI.GetPlayerOid()))
            return false;
        SelvaneInventoryAudioManager.PlayAtPlayer(templateId, static sounds => sounds.use);
        return true;
    }

    /// <summary>That of the first known ability that the item uses. Slots ask in every frame, so nothing is allocated.</summary>
    public override Cooldown? GetLongestActiveCooldown()
    {
        for (var i = 0; i < itemEffectTypes.Count; i++)
        {
            if (itemEffectTypes[i] != "UseAbility" || !int.TryParse(itemEffectValues[i], CultureInfo.InvariantCulture, out var id)) continue;
            if (Abilities.Instance?.GetDefinition(id) is { } ability) return ability.GetLongestActiveCooldown();
        }
        return null;
    }

    // The six lists are replaced, not changed: they may be the definition's.
    public void AddItemEffect(string itemEffectType, string itemEffectName, string itemEffectValue)
    {
        itemEffectTypes = [.. itemEffectTypes, itemEffectType];
        itemEffectNames = [.. itemEffectNames, itemEffectName];
        itemEffectValues = [.. itemEffectValues, itemEffectValue];
    }

    public void AddItemRequirement(string itemReqType, string itemReqName, string itemReqValue)
    {
        itemReqTypes = [.. itemReqTypes, itemReqType];
        itemReqNames = [.. itemReqNames, itemReqName];
        itemReqValues = [.. itemReqValues, itemReqValue];
    }

    public void ClearEffects()
    {
        itemEffectTypes = [];
        itemEffectNames = [];
        itemEffectValues = [];
    }

    public void AlterUseCount(int delta) => usedCount += delta;
    public void ResetUseCount() => usedCount = 0;

    /// <summary>Takes the sockets of a trade offer, "type|number|gem;…". Entries that make no sense are left out.</summary>
    public void SetSocketsFromTradeString(string? sockets)
    {
        socketSlots.Clear();
        foreach (var entry in (sockets ?? "").Split(';'))
        {
            if (entry.Split('|') is not [var type, var numberText, var gemText, ..]) continue;
            if (!int.TryParse(numberText, CultureInfo.InvariantCulture, out var number)) continue;
            if (!int.TryParse(gemText, CultureInfo.InvariantCulture, out var gem)) continue;
            socketSlots.TryAdd(type, []);
            socketSlots[type][number] = gem;
        }
    }
}
