/*
 * Ties the buttons of the tool bar to the windows that name them. registerUI looks up the windows
 * in the scenes, goes through the fixed table of entries, hides those without a window and lets
 * the others toggle theirs. Show and Hide also keep the isMenuBarOpened flag of the settings in
 * step with the bar.
 */
using Qel;

namespace Selvane;

/// <summary>
/// The tools at the foot of the screen, each of which opens and closes a window. A window names its button by
/// <see cref="UISelvaneWindowBase.MenuBarButton"/>; a button that none has named is not there.
/// </summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneMenuBar() : UISelvaneWindowBase("framework/menu-bar", isHud: true)
{
    const string Admin = "toolbar-admin";
    const int AdminLevel = 3;
    const float LookMs = 500;

    /// <summary>
    /// The names must match both the elements of the layout and the MenuBarButton of the windows.
    /// An entry whose button the layout lacks is skipped.
    /// </summary>
    static readonly (string Button, string Description)[] entries =
    [
        (Admin, "Admin"), ("toolbar-worldbuilder", "World Builder"), ("toolbar-character", "Character"), ("toolbar-inventory", "Inventory"),
        ("toolbar-skills", "Skills"), ("toolbar-quests", "Quests"), ("toolbar-mailbox", "Mailbox"), ("toolbar-guild", "Guild"),
        ("toolbar-arena", "Arena"), ("toolbar-social", "Social"), ("toolbar-factions", "Factions"), ("toolbar-gearmodification", "Gear Modification"),
        ("toolbar-auctionhouse", "Auction House"), ("toolbar-crafting", "Crafting"), ("toolbar-skillsv2", "Skills v2"),
        ("toolbar-achievements", "Achievement"), ("toolbar-rankings", "Rankings"), ("toolbar-talent", "Talent"), ("toolbar-shoplist", "Shop List"),
        ("toolbar-claimlist", "Claim List"), ("toolbar-crafting-book", "Crafting Book"),
    ];

    /// <summary>
    /// One setting decides which of two keys is asked for. Without settings the bar answers to no
    /// key.
    /// </summary>
    protected override bool KeyWasPressed => SelvaneSettings.Instance is { } settings
        && Router.Take(settings.useSameKeyForBarMenuFromGameSetting ? settings.openGameSettingsKey : settings.openToolBarMenuKey);

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiScreen is not { } screen) return false;
        var inventoryKey = SelvaneSettings.Instance?.GetKeySettings().inventory.key ?? Key.None;
        screen.Find<Label>("toolbar-hotkey-inventory")?.Text = inventoryKey == Key.None ? "" : $"{inventoryKey}";
        // Inactive windows are included, or one that is switched off would lose its button. The
        // search is made once here, so a window created later has no button until this runs again.
        // If two windows name the same button, the first one found gets it.
        var windows = Scenes.FindComponents<UISelvaneWindowBase>(inactive: true).ToLookup(window => window.MenuBarButton);
        foreach (var (name, description) in entries)
        {
            if (screen.Find<Button>(name) is not { } button) continue;
            var window = windows[name].FirstOrDefault();
            // The parent is hidden rather than the button, so that whatever else stands in the
            // slot goes with it.
            UITools.SetShown(button.Parent, window is not null);
            if (window is null) continue;
            Wiring.ClickOnce(button, window.Toggle);
            Wiring.Explain(button, () => description);
            // The level is asked for again every half second, so the entry follows a level that
            // arrives or changes later: 2 hides it, 3 shows it.
            if (name == Admin)
                Wiring.Every(screen, LookMs, () =>
                    UITools.SetShown(button.Parent, QelSafeClient.Stat(QelSafeClient.Player, "adminLevel") >= AdminLevel));
        }
        return true;
    }

    public override void Show()
    {
        base.Show();
        SelvaneSettings.Instance?.isMenuBarOpened = true;
    }

    public override void Hide()
    {
        base.Hide();
        SelvaneSettings.Instance?.isMenuBarOpened = false;
    }
}
