using Qel;

namespace Selvane;

/// <summary>
/// The key of one slot. An ability goes off when it is pressed, an item when it is let go; a charge begins with the one and ends with the other.
/// </summary>
public sealed class SlotKey
{
    /// <summary>What lay in the slot when the key went down: the bar may change meanwhile.</summary>
    SelvaneAction? held;

    /// <summary>Call once a frame.</summary>
    /// <param name="isListening">False for a bar whose turn it is not. What was begun is ended all the same.</param>
    public void Read(Key key, SelvaneAction? action, bool isListening)
    {
        if (key == Key.None) return;
        if (isListening && action?.actionObject is not null && Router.Take(key))
        {
            held = action;
            if (action.actionObject is SelvaneAbility ability) ability.Activate();
        }
        else if (held is { } begun && !Input.IsHeld(key))
        {
            held = null;
            if (begun.actionObject is SelvaneAbility charged) Abilities.Instance?.ReleaseCharge(charged.id);
            else if (!QelSafeClient.UIHasFocus()) begun.Activate();
        }
    }
}
