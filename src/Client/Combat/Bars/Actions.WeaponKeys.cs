/*
 * Turns the extra action keys into what the equipped weapons assign to them: an ability, zoom or
 * an effect. OnFrame polls the keys, WeaponActions gathers the matching entries of the weapon
 * profiles, and Press or Release carries out each of them. Both prefer the follow-up on offer,
 * found by FollowUpOf, to the weapon's own ability.
 */
using Qel;

namespace Selvane;

// Keys whose meaning comes from the weapons in hand.
public sealed partial class Actions
{
    static SelvaneUniversalInput? Controller => ClientAPI.GetInputController() as SelvaneUniversalInput;

    /// <summary>A press would be meant for something else.</summary>
    static bool IsDistracted(SelvaneSettings settings) =>
        Camera.Main is null || settings.isWindowOpened() || settings.isMenuBarOpened
        || SelvaneCursor.Instance is { } cursor
            && (!cursor.isTargetCanBeAttack() || cursor.IsMouseOverUI() || cursor.isOverInteractiveObject() || cursor.isOverResourceNode())
        || Controller is { ControllerSettings.allowClickMovement: true }
        || Abilities.Instance is { AoeInProgress: true };

    protected override void OnFrame()
    {
        // An instance that is not the registered one does nothing, so a key press is not carried
        // out twice.
        if (Instance != this || !QelSafeClient.HasPlayer || SelvaneSettings.Instance is not { } settings) return;
        var controls = SelvaneInputSystemManager.Instance;
        foreach (var key in settings.GetKeySettings().additionalActions)
        {
            if (controls.AdditionalActionWasPressed(key.name))
            {
                // Focus in the UI blocks a press but not a release, so a charge can still be let
                // go after typing has begun.
                if (!QelSafeClient.UIHasFocus() && !IsDistracted(settings)) WeaponActions(key.name).ForEach(Press);
            }
            else if (controls.AdditionalActionWasReleased(key.name) && !IsDistracted(settings)) WeaponActions(key.name).ForEach(Release);
        }
    }

    /// <summary>
    /// An entry counts if its slot is the one in which the item is worn, so two weapons that share
    /// a profile each add the entries for their own slot. An unknown profile adds nothing.
    /// </summary>
    static List<WeaponProfileActionData> WeaponActions(string key) =>
    [
        .. from item in Inventory.Instance!.EquippedItems.Values
           from action in SelvanePrefabManager.Instance!.GetWeaponProfileByID(item.weaponProfile)?.actions ?? []
           where action.action == key && action.slot == item.slot
           select action,
    ];

    void Press(WeaponProfileActionData action)
    {
        // An ability takes precedence over zoom, while the effect below is played in addition to
        // either.
        if (action.abilityId > 0) (FollowUpOf(action.abilityId) ?? Abilities.Instance?.GetAbility(action.abilityId))?.Activate();
        else if (action.zoom) Controller?.ZoomActive = true;
        if (string.IsNullOrEmpty(action.coordEffect)) return;
        var player = OID.fromLong(QelSafeClient.PlayerOid);
        CoordinatedEffectSystem.ExecuteCoordinatedEffect(action.coordEffect,
            new() { ["sourceOID"] = player, ["targetOID"] = player, ["ceId"] = -1L });
    }

    /// <summary>Lets a charge go.</summary>
    void Release(WeaponProfileActionData action)
    {
        if (action.zoom) Controller?.ZoomActive = false;
        if (action.abilityId < 1 || Abilities.Instance is not { abilityPowerUp: > 0 } abilities) return;
        // An ability without a charge was already started by Press, so it is not started again
        // here.
        if (FollowUpOf(action.abilityId) is { } followUp) followUp.Activate();
        else if (abilities.GetAbility(action.abilityId) is { IsCharged: true } charged) charged.Activate();
    }

    /// <summary>
    /// With the chain 10, 11, 12 and 12 on offer, a key for 10 or 11 gives 12; a key for an
    /// unrelated ability gives null, and Press falls back to that ability.
    /// </summary>
    SelvaneAbility? FollowUpOf(int abilityId) =>
        ComboAction?.actionObject is SelvaneAbility offer && CheckParentCombo(abilityId, offer.id) ? offer : null;
}
