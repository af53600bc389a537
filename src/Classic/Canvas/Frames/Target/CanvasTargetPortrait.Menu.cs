/*
 * Offers what can be done with the target or the selected building. TogglePopupMenu has Offer
 * switch the buttons to fit, and opens the menu only if one of them is on. Deeds on a target go
 * through Choose, which runs them only while node still is the player's target and then closes the
 * menu. Deeds on a building ask for Building again at the click instead.
 */
using Qel;

namespace Selvane;

// What can be done with the target. The menu opens only when there is something to choose.
public sealed partial class CanvasTargetPortrait
{
    public bool showPopupOnRightClick = true;
    public CanvasFrameMenu? popupMenu;

    /// <summary>Opens the menu.</summary>
    public SceneObject? menuPopupButton;

    public SceneObject? WhisperButton, InviteGroupButton, TradeButton, DuelButton, InfoButton, petInfoButton, petDespawnButton;
    public SceneObject? friendButton, blockButton, guildButton, buildHelpButton, buildRepairButton;

    /// <summary>
    /// Asked anew at each use, so it can differ between the opening of the menu and the click. Null
    /// also when there is no WorldBuilder.
    /// </summary>
    ClaimObject? Building => WorldBuilder.Instance?.SelectedClaimObject;

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (showPopupOnRightClick) TogglePopupMenu();
    }

    public void TogglePopupMenu()
    {
        if (popupMenu is null) return;
        if (popupMenu.Object.Active) popupMenu.Close();
        else if (Offer()) popupMenu.Open();
    }

    /// <summary>Whether the target is somebody who can be spoken and traded with: another player of the same side.</summary>
    public bool IsTargetAnotherPlayer()
    {
        if (node is null || node.Oid == QelSafeClient.PlayerOid) return false;
        // One of the three is enough to count as a player. The flag must be true, while the rank
        // and the mark need only exist, whatever their value.
        if (!node.CheckBooleanProperty("combat.userflag") && !node.PropertyExists("pvpRankName") && !node.PropertyExists("pvpMark")) return false;
        if (Portrayed.IsHostile(node)) return false;
        // Sides are compared only when both have one. If the target or the player has no faction,
        // or there is no player yet, the target passes as being of the same side.
        var hasSides = node.PropertyExists("faction") && QelSafeClient.Player?.PropertyExists("faction") is true;
        return !hasSides || QelSafeClient.Stat(node, "faction") == QelSafeClient.Stat(QelSafeClient.Player, "faction");
    }

    public void TradeOptionClicked() => Ask("trade");
    public void WhisperOptionClicked() => Ask("whisper");
    public void InviteOptionClicked() => Ask("party");
    public void DuelOptionClicked() => Ask("duel");
    public void FriendCommand() => Ask("add_friend");
    public void GuildCommand() => Ask("add_guild");

    /// <summary>
    /// The node! in these deeds rests on Choose, which has found node not null before it runs them.
    /// </summary>
    public void BlockCommand() => Choose(() => SelvaneSocial.Instance!.SendAddBlock(new(node!.Oid), null));
    public void InfoOptionClicked() => Choose(() => Door<IInspectDoor>.Window?.UpdateCharacterData(node!.Oid));
    public void PetInfoOptionClicked() => Choose(() => Door<IPetSheetDoor>.Window?.UpdateCharacterData(node!.Oid));
    public void DespawnCommand() => Choose(() => NetworkAPI.SendTargetedCommand(node!.Oid, "/petCommand despawn"));

    public void BuildHelpCommand()
    {
        Building?.Help();
        popupMenu?.Close();
    }

    public void BuildRepairCommand()
    {
        if (Building is not { } building) return;
        // A repair that returns false leaves the menu open and only logs why.
        if (building.Repair()) popupMenu?.Close();
        else Log.Warning(building.repairable ? "BuildHelpCommand no permition" : "BuildHelpCommand no Repairable");
    }

    void Ask(string verb) => Choose(() => TargetVerbs.Do(verb));

    /// <summary>The target may have gone while its menu was open.</summary>
    void Choose(Action act)
    {
        // Until Follow runs, node may lag behind the real target. The comparison keeps a click in
        // that time from reaching somebody the player has already left.
        if (node is not null && QelSafeClient.Target == node) act();
        popupMenu?.Close();
    }

    /// <summary>Among the game's own windows there is none to inspect others in, and none for a pet.</summary>
    bool Offer()
    {
        var isPlayer = IsTargetAnotherPlayer();
        var isOwnPet = node is not null && Portrayed.IsOwnPet(node);
        // A target goes before a building: while there is a node, both building buttons are off
        // even if a building is selected.
        var building = node is null ? Building : null;
        ReadOnlySpan<(SceneObject? Button, bool Fits)> offers =
        [
            (WhisperButton, isPlayer), (InviteGroupButton, isPlayer), (TradeButton, isPlayer), (DuelButton, isPlayer),
            (InfoButton, isPlayer && Door<IInspectDoor>.Window is not null),
            (friendButton, isPlayer), (blockButton, isPlayer), (guildButton, isPlayer && TargetVerbs.MayInviteToGuild),
            (petInfoButton, isOwnPet && Door<IPetSheetDoor>.Window is not null), (petDespawnButton, isOwnPet),
            (buildHelpButton, building is { IsOpenToHelp: true }),
            (buildRepairButton, building is { IsDamaged: true }),
        ];
        var any = false;
        foreach (var (button, fits) in offers)
        {
            // Buttons that do not fit are switched off as well, since they may still be on from
            // the last target. Only a button that is assigned counts for the result, so the menu
            // does not open empty when the fitting ones are null.
            button?.Active = fits;
            any |= fits && button is not null;
        }
        return any;
    }
}
