using Selvane;

namespace Qel;

// GM mode is the server's to switch: the console only follows the player's property.
public sealed partial class QelAdminWindow
{
    SelvaneObjectNode? gmHooked;

    void HookGm()
    {
        if (QelSafeClient.Player is not { } player || player == gmHooked) return;
        UnhookGm();
        gmHooked = player;
        player.RegisterPropertyChangeHandler(AdminReadouts.GmProperty, OnGmChanged);
    }

    void UnhookGm()
    {
        gmHooked?.RemovePropertyChangeHandler(AdminReadouts.GmProperty, OnGmChanged);
        gmHooked = null;
    }

    void OnGmChanged(SelvaneObjectNode player, PropertyChangeEventArgs change) => PaintSoon();
}
