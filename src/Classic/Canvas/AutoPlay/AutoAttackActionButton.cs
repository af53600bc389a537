/*
 * Follows the player's auto-attack ability property and keeps one action ready for it. Listen
 * shows the current ability and repeats that on each change; a press of the key or a call to
 * Activate then uses the action that Show stored last.
 */
using Qel;

namespace Selvane;

/// <summary>Strikes with what the player has in hand. Its picture changes with the weapon.</summary>
public sealed class AutoAttackActionButton : ListeningComponent
{
    const string Ability = "combat.autoability";

    public CanvasPicture image = null!;
    public Key activateKey;
    public string activateKeyAction = "";

    SelvaneAction? action;

    public void Activate()
    {
        // The foe is picked first, so that the action already has a target when it runs.
        NearestFoe.TakeIfFree();
        action?.Activate();
    }

    protected override void Listen(Wiring wiring)
    {
        if (QelSafeClient.Player is not { } player) return;
        wiring.Properties(player, [Ability], () => Show(QelSafeClient.Stat(player, Ability)));
        // The wiring above reports later changes only, so the present value is shown here.
        Show(QelSafeClient.Stat(player, Ability));
    }

    protected override void OnFrame()
    {
        if (!ClientAPI.UIHasFocus() && SelvaneInputSystemManager.Instance.ButtonWasPressed(activateKey, activateKeyAction)) Activate();
    }

    void Show(int id)
    {
        // An id below 1 means no ability: 0 leaves no action and an empty picture, and Activate
        // then strikes nothing.
        var ability = id < 1 ? null : Abilities.Instance?.GetAbility(id);
        action = ability is null ? null : new() { actionType = ActionType.Ability, actionObject = ability };
        image.Picture = ability?.Icon ?? Picture.None;
    }
}
