/*
 * Hosts the four settings pages in one window and shows one of them at a time. registerUI finds
 * the pages, hands each to the object that runs it, and subscribes TopMenuChange to the tab menu.
 * Show refreshes the pages and returns to the first tab, OnFrame lets the control page read a key,
 * and Hide saves.
 */
using Qel;

namespace Selvane;

/// <summary>The settings: four tabs, each with a page. The menu of Escape opens it.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneSettings() : UISelvaneWindowBase("framework/settings"), IGameSettingsDoor
{
    UIButtonToggleGroup? menuTab;
    Element[] pages = [];
    UISelvaneGeneralSettings? generalSettings;
    UISelvaneGraphicSettings? graphicSettings;
    UISelvaneControls? controlSettings;

    public override void Show()
    {
        base.Show();
        graphicSettings?.updParam();
        controlSettings?.UpdateViewKeys();
        // Notifying runs TopMenuChange(0), and that is what refreshes the general page; the
        // graphic and control pages are refreshed directly above.
        menuTab?.Set(0, notify: true);
    }

    public override void Hide()
    {
        // Visibility is read before the base hides the window, so hiding a closed one saves
        // nothing.
        if (IsVisible) SelvaneSettings.SaveAll();
        // A page that waits for a key would go on waiting unseen.
        controlSettings?.EndCapture();
        base.Hide();
    }

    /// <summary>General, sound, graphic, control.</summary>
    public void TopMenuChange(int index)
    {
        // Until registerUI has filled the pages, the array is empty and any index ends here.
        if (index < 0 || index >= pages.Length) return;
        foreach (var (place, page) in pages.Index()) page.Displayed = place == index;
        if (index == 0) generalSettings?.UpdateParam();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        var window = uiWindow!;
        pages = [.. new[] { "tab-general", "tab-sounds", "tab-graphic", "tab-control" }.Select(window.Need)];
        menuTab = window.Need<UIButtonToggleGroup>("tab-menu");
        menuTab.OnItemIndexChanged += TopMenuChange;
        Wiring.AtEnd(() => menuTab.OnItemIndexChanged -= TopMenuChange);
        Wiring.Click(window.Need<Button>("return-button"), Hide);

        generalSettings = new(Wiring, pages[0]);
        new UISelvaneMusicSettings().Setup(Wiring, pages[1]);
        graphicSettings = new(Wiring, pages[2]);
        controlSettings = new(this, Wiring, pages[3], window.Need("change-info-panel"));
        TopMenuChange(0);
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        controlSettings?.ReadKey();
    }
}
