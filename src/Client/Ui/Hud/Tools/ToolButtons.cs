/*
 * Ties each tool button to the window it opens. Wire does this through two local helpers: Tool
 * looks the window up and uses it, and Toggles is its short form for windows behind an IDoor.
 * Emotes, world events and waiting letters have classes of their own, which are wired here too.
 * The mail dot follows a callback, while the menu badge has to be painted from outside.
 */
namespace Qel;

/// <summary>The buttons in the upper right corner that open the game's windows, and the marks that they wear.</summary>
sealed class ToolButtons(Element root)
{
    readonly Element menuBadge = root.Need("hud_menu_badge"), mailDot = root.Need("hud_mail_dot");
    readonly WaitingThings waiting = new();

    public static void WarnOfMissing(string window) => Log.Warning($"[QEL HUD] W7: the {window} is not installed in this scene.");

    public void Wire(Wiring wiring)
    {
        Tool("hud_chat", "chat dock", static () => QelChatDock.Instance, static _ => QelChatDock.Toggle());
        Tool("hud_party", "party frame", static () => Door<IPartyDoor>.Window, static party => party.OpenNearby());
        Toggles<IAtlasDoor>("hud_dungeon", "atlas window");
        Toggles<IDisciplineDoor>("hud_skills", "discipline window");
        Toggles<IMainMenuDoor>("hud_menu", "main menu");
        Toggles<IChronicleDoor>("hud_quest", "chronicle window");
        Toggles<IGuildDoor>("hud_guild", "guild window");
        Toggles<IMailDoor>("hud_mail", "mail window");
        Toggles<IInventoryDoor>("hud_inventory", "Satchel");
        if (QelStoreGate.ExternalShopAllowed) Toggles<IBazaarDoor>("hud_shop", "bazaar window");
        else root.Need("hud_shop").Displayed = false;

        Tool("hud_map", "compass", static () => QelMinimap.Instance, static _ => QelMinimap.Toggle());
        wiring.Click(root.Need("hud_admin"), QelHudSystem.ToggleAdminPanel);
        new EmoteButton(root.Need("hud_emote")).Wire(wiring);
        new EventStrip(root).Wire(wiring);
        // The callback also runs once during this call, so the dot is right from the start.
        waiting.Wire(wiring, () => mailDot.Displayed = waiting.Letters);

        void Toggles<T>(string button, string words) where T : class, IDoor =>
            Tool(button, words, static () => Door<T>.Window, static window => window.Toggle());

        // Find runs at each click, not while wiring, so a window that appears later is still
        // found. Without one the click only logs a warning.
        void Tool<T>(string button, string words, Func<T?> find, Action<T> use) where T : class => wiring.Click(root.Need(button), () =>
        {
            // The second click of a double one would close again what the first has opened.
            Router.CountOnce();
            if (find() is { } window) use(window);
            else WarnOfMissing(words);
        });
    }

    /// <summary>
    /// Gifts raise no callback, so this must be called repeatedly; the HUD module's slow step does
    /// so.
    /// </summary>
    public void PaintMenuBadge() => menuBadge.Classes.Set("hud__tool-badge--on", WaitingThings.Gifts);
}
