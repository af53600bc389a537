using Selvane;

namespace Qel;

/// <summary>Letters that the player has not looked at yet, and gifts that can be fetched.</summary>
sealed class WaitingThings
{
    public static bool Gifts => Door<IDailiesDoor>.Window is { Badge: > 0 } || Door<IEventGiftDoor>.Window is { Waiting: > 0 };

    public bool Letters { get; private set; }

    /// <param name="changed">About the letters; the gifts have to be asked for.</param>
    public void Wire(Wiring wiring, Action changed)
    {
        wiring.Event(EVENTS.NEW_MAIL, () => Set(true));
        wiring.Event(EVENTS.NO_NEW_MAIL, () => Set(false));
        wiring.Event(EVENTS.MAIL_UPDATE, Count);
        // The HUD is made anew in every scene, and often after the letters have come.
        Count();

        void Count() => Set(Mailing.Instance?.HasUnread ?? false);

        void Set(bool any)
        {
            Letters = any;
            changed();
        }
    }
}
