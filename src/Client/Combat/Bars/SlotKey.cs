namespace Selvane;

/// <summary>
/// The key of a slot on an action bar. An ability starts as it goes down, an item is used as it comes up. An ability with stages grows while it is
/// held. A key that the player has given to an action does that alone.
/// </summary>
public static class SlotKey
{
    public static void Read(SelvaneAction action, Key key, string binding)
    {
        var keys = SelvaneInputSystemManager.Instance;
        var isTyping = ClientAPI.UIHasFocus();
        if (action.actionObject is not SelvaneAbility ability)
        {
            if (!isTyping && keys.ButtonWasReleased(key, binding) && !keys.IsBound(key)) action.Activate();
            return;
        }
        if (!isTyping && keys.ButtonWasPressed(key, binding) && !keys.IsBound(key)) Press(action, ability);
        // Its own key lets a charge go, also when the player has begun to type meanwhile.
        if (keys.ButtonWasReleased(key, binding) && Abilities.Instance?.abilityPowerUp == ability.id && !keys.IsBound(key))
            Abilities.SendCharge(ability.id);
    }

    static void Press(SelvaneAction action, SelvaneAbility ability)
    {
        if (ability.GetLongestActiveCooldown()?.expiration > Clock.Time) return;
        if (!ability.IsCharged) action.Activate();
        else if (Abilities.SendCharge(ability.id)) Abilities.Instance!.abilityPowerUp = ability.id;
    }
}
