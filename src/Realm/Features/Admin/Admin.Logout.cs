/*
 * Keeps each logout request in leaving with the moment it falls due, and lets the ticks carry it
 * out. A cancel or the player's departure removes the entry. A fight bars a new request and ends a
 * wait under way, both through CallOff.
 */
namespace Realm;

/// <summary>The way out of the world, which takes a while and is barred in a fight.</summary>
[Feature]
public sealed partial class Admin(World world) : Feature(world)
{
    const int LogoutSeconds = 10;

    /// <summary>When each is let go, by <see cref="RealmClock.Now"/>.</summary>
    readonly Dictionary<Player, long> leaving = [];

    [Request("sv.LOGOUT_REQUEST")]
    void BeginLogout(Player player)
    {
        if (Combat.IsFighting(player))
        {
            CallOff(player);
            return;
        }
        // Asking again starts the ten seconds anew.
        leaving[player] = Clock.Now + LogoutSeconds * 1000;
        player.Tell("logout_timer", new() { ["timer"] = LogoutSeconds });
    }

    [Request("sv.CANCEL_LOGOUT_REQUEST")]
    void CancelLogout(Player player) => leaving.Remove(player);

    [On]
    void ForgetLogout(Left left) => leaving.Remove(left.Player);

    [On]
    void Release(Tick tick)
    {
        if (leaving.Count == 0) return;
        foreach (var (player, at) in leaving.ToArray())
        {
            // Comes before the time check, so a fight bars even a logout that is already due.
            if (Combat.IsFighting(player)) CallOff(player);
            else if (Clock.Now >= at) player.LogOut();
        }
    }

    void CallOff(Player player)
    {
        leaving.Remove(player);
        player.Tell("logout_timer", new() { ["timer"] = 0 });
        player.Inform("You cannot log out during a fight.");
    }
}
