/*
 * Answers, for each action, whether its keys are held, were just pressed or were just released.
 * Each question reads Keys anew, takes the action's definition from it and hands that to Held,
 * Down or Up, which treat the main and the alternative key alike. Nothing is stored between
 * questions, so there is no state to reset when settings change. A few members at the end go round
 * this path and ask Input about one key directly.
 */
namespace Selvane;

// The actions whose keys the player can change. A binding answers to its bare keys, whatever modifiers were recorded with them.
public sealed partial class SelvaneInputSystemManager
{
    /// <summary>
    /// Stands in while there is no settings instance, so that the questions below need no null
    /// check of their own.
    /// </summary>
    static readonly SelvaneKeySettings unbound = new();

    /// <summary>
    /// Whatever KeysInUse returns is what the bindings answer to, so a lookup that skips this
    /// property can disagree with the rest.
    /// </summary>
    static SelvaneKeySettings Keys => Qel.QelDesktopMode.KeysInUse(SelvaneSettings.Instance?.GetKeySettings() ?? unbound);

    /// <summary>Whether the player has given the key to an action.</summary>
    public bool IsBound(Key key) => Keys.Has(key);

    static bool Held(SelvaneKeyDefinition keys) => Input.IsHeld(keys.key) || Input.IsHeld(keys.altKey);
    /// <summary>
    /// Null is allowed because a lookup by name may find no action; the answer is then false.
    /// Pressing the second key while the first is held counts as a new press.
    /// </summary>
    static bool Down(SelvaneKeyDefinition? keys) => keys is not null && (Input.WasPressed(keys.key) || Input.WasPressed(keys.altKey));
    /// <summary>
    /// Letting go of one key counts even while the other is still down, so Up and Held can both be
    /// true for the same action.
    /// </summary>
    static bool Up(SelvaneKeyDefinition? keys) => keys is not null && (Input.WasReleased(keys.key) || Input.WasReleased(keys.altKey));

    /// <summary>Each part is -1, 0 or 1. Backward wins over forward, right over left.</summary>
    public Vector2 MoveVector => new(
        Held(Keys.turnRight) ? 1 : Held(Keys.turnLeft) ? -1 : 0,
        Held(Keys.moveBackward) ? -1 : Held(Keys.moveForward) ? 1 : 0);

    public bool ForwardWasPressed => Down(Keys.moveForward);
    public bool BackwardWasPressed => Down(Keys.moveBackward);
    public bool LeftWasPressed => Down(Keys.turnLeft);
    public bool RightWasPressed => Down(Keys.turnRight);
    /// <summary>
    /// True for as long as the key is down, unlike StrafeLeftWasPressed, which answers only to the
    /// press itself.
    /// </summary>
    public bool StrafeLeftPressed => Held(Keys.strafeLeft);
    public bool StrafeLeftWasPressed => Down(Keys.strafeLeft);
    public bool StrafeRightPressed => Held(Keys.strafeRight);
    public bool StrafeRightWasPressed => Down(Keys.strafeRight);
    public bool AutoRunWasPressed => Down(Keys.autoRun);
    public bool AutoRunWasReleased => Up(Keys.autoRun);
    public bool WalkRunWasPressed => Down(Keys.walkRun);
    public bool WalkRunWasReleased => Up(Keys.walkRun);
    public bool JumpIsPressed => Held(Keys.jump);
    public bool JumpWasPressed => Down(Keys.jump);
    public bool JumpWasReleased => Up(Keys.jump);
    public bool SprintWasPressed => Down(Keys.sprint);
    public bool SprintWasReleased => Up(Keys.sprint);

    public bool ShowHideWeaponWasPressed => Down(Keys.showHideWeapon);
    public bool ShowHideWeaponWasReleased => Up(Keys.showHideWeapon);
    public bool LootWasPressed => Down(Keys.loot);
    public bool DodgeWasPressed => Down(Keys.dodge);
    public bool DodgeWasReleased => Up(Keys.dodge);
    public bool SwitchWeaponWasPressed => Down(Keys.switchWeapon);
    public bool PvpAttackIsPressed => Held(Keys.pvpAttack);
    public bool PvpAttackWasPressed => Down(Keys.pvpAttack);
    public bool PvpAttackWasReleased => Up(Keys.pvpAttack);
    public bool ActionWasPressed => Down(Keys.action);
    public bool ActionWasReleased => Up(Keys.action);
    public bool AdditionalActionWasPressed(string name) => Down(Keys.AdditionalActions(name));
    public bool AdditionalActionWasReleased(string name) => Up(Keys.AdditionalActions(name));

    public bool InventoryWasPressed => Down(Keys.inventory);
    public bool CharacterWasPressed => Down(Keys.character);
    public bool MailWasPressed => Down(Keys.mail);
    public bool GuildWasPressed => Down(Keys.guild);
    public bool QuestWasPressed => Down(Keys.quest);
    public bool SkillsWasPressed => Down(Keys.skills);
    public bool MapWasPressed => Down(Keys.map);
    public bool ArenaWasPressed => Down(Keys.arena);
    /// <summary>
    /// Reads the same binding as ArenaWasPressed, so one press makes both true.
    /// </summary>
    public bool ArenaScoreWasPressed => Down(Keys.arena);
    public bool SocialWasPressed => Down(Keys.social);
    /// <summary>
    /// This key and the next come straight from the settings: they don't pass through KeysInUse and
    /// have no alternative key.
    /// </summary>
    public bool ToolBarMenuKeyWasPressed => Input.WasPressed(SelvaneSettings.Instance?.openToolBarMenuKey ?? Key.None);
    public bool GameSettingsWasPressed => Input.WasPressed(SelvaneSettings.Instance?.openGameSettingsKey ?? Key.None);

    // These share the main key of another action.
    public bool MapDecreaseHeightWasPressed => Input.WasPressed(Keys.map.key);
    public bool MapIncreaseHeightWasPressed => Input.WasPressed(Keys.map.key);
    /// <summary>
    /// Only the main key counts here: a press of the alternative key makes SocialWasPressed true,
    /// but not this.
    /// </summary>
    public bool BuilderCircularMenuWasPressed => Input.WasPressed(Keys.social.key);
    public bool BuilderCircularMenuWasReleased => Input.WasReleased(Keys.social.key);
}
