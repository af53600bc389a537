using Qel;

namespace Selvane;

/// <summary>The game's own windows, which the buttons of the older HUD open where the older ones do not stand.</summary>
static class OwnWindows
{
    /// <param name="replaced">The name of the older window.</param>
    public static IDoor? For(string replaced) => replaced switch
    {
        "ADMINPANEL" => Door<IAdminDoor>.Window,
        "CharacterPanel" => Door<IChakraDoor>.Window,
        "Window (Inventory)" => Door<IInventoryDoor>.Window,
        "SkillsPanel" => Door<IDisciplineDoor>.Window,
        "QuestsPanel" => Door<IChronicleDoor>.Window,
        "GuildPanel" => Door<IGuildDoor>.Window,
        "SocialPanel" => Door<IFellowDoor>.Window,
        "PartyPanel" => Door<IPartyDoor>.Window,
        "TikoyPanel" => Door<IBazaarDoor>.Window,
        "MailBox" => Door<IMailDoor>.Window,
        "ArenaPanel" => Door<IArenaDoor>.Window,
        "MapPanel" => QelWayfinderWindow.Instance,
        "PortalPanel" => Door<IAtlasDoor>.Window,
        "CraftingBook" => Door<ICraftingDoor>.Window,
        "TitlesPanel" => Door<ITitlesDoor>.Window,
        "Vip Full" => Door<IPatronDoor>.Window,
        "GameMenu" => Door<IMainMenuDoor>.Window,
        _ => null,
    };
}
