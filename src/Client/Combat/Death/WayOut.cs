namespace Qel;

/// <summary>
/// The way out of the game: the menu, the settings that it opens, and the older windows' wait until the server lets go. The fallen look for it, too,
/// so what lies over them is not drawn meanwhile.
/// </summary>
public static class WayOut
{
    public static bool IsInSight => IsSeen(Door<IMainMenuDoor>.Window) || IsSeen(Door<IGameSettingsDoor>.Window)
        || Setup.Current != Setups.Game && QelLogout.IsPending;

    static bool IsSeen(IDoor? door) => door is GameWindow window ? window.IsInSight : door is { IsOpen: true };
}
