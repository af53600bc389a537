namespace Qel;

/// <summary>
/// The way out of the game: the menu, the settings that it opens, and the older windows' wait until the server lets go. The fallen look for it, too,
/// so what lies over them is not drawn meanwhile.
/// </summary>
public static class WayOut
{
    public static bool IsInSight => Door<IMainMenuDoor>.Window is { IsOpen: true } || Door<IGameSettingsDoor>.Window is { IsOpen: true }
        || Setup.Current != Setups.Game && QelLogout.IsPending;
}
