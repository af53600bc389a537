using Qel;

namespace Selvane;

/// <summary>The bar of buttons that open the windows. A key of its own takes it away.</summary>
public sealed class CanvasToolBarMenu : CanvasPart
{
    public const int AdminLevel = 3;

    /// <summary>In an arena or a dungeon the second takes the place of the first.</summary>
    public SceneObject? arenaMenu, arenaExitMenu;
    public SceneObject? adminMenu;
    public bool showing = true;

    static bool IsInInstance => SelvaneSettings.Instance is { } settings
        && (settings.ArenaInstances.Contains(Scenes.Active.Name) || settings.DungeonInstances.Contains(Scenes.Active.Name));

    public void Show() => Turn(true);
    public void Hide() => Turn(false);
    public void Toggle() => Turn(!showing);

    protected override void OnStarted()
    {
        arenaExitMenu?.Active = IsInInstance;
        arenaMenu?.Active = !IsInInstance;
        var mouseLooks = QelSafeClient.World?.ActiveInputController is SteeringInputController input && input.IsMouseLook();
        Turn(showing && !mouseLooks);
    }

    protected override void OnFrame()
    {
        var keys = SelvaneInputSystemManager.Instance;
        var sharesKey = SelvaneSettings.Instance is { useSameKeyForBarMenuFromGameSetting: true };
        if (sharesKey ? keys.GameSettingsWasPressed : keys.ToolBarMenuKeyWasPressed) Toggle();
        ShowAdminMenu();
    }

    protected override void OnDestroyed() => SelvaneSettings.Instance?.isMenuBarOpened = false;

    void Turn(bool on)
    {
        showing = on;
        SelvaneSettings.Instance?.isMenuBarOpened = on;
        foreach (var child in Object.Children) child.Active = on;
        ShowAdminMenu();
    }

    /// <summary>The level may change at any time.</summary>
    void ShowAdminMenu() => adminMenu?.Active = showing && QelSafeClient.Stat(QelSafeClient.Player, "adminLevel") >= AdminLevel;
}
