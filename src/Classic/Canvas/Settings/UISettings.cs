using Qel;

namespace Selvane;

/// <summary>The settings of the older windows. Its tabs show the pages, which read the settings as they come up.</summary>
public sealed class UISettings : CanvasWindowBase, IGameSettingsDoor
{
    public CanvasToggle? buttonGeneral, buttonGraphics, buttonSounds, buttonControll;

    public void ClickGeneral()
    {
        buttonGeneral?.IsOn = true;
        // It may have been the last one shown, and then did not come up anew.
        GetInChildren<UIGeneralSettings>()?.updParam();
    }

    protected override void Listen(Wiring wiring) { }

    // Hidden by its group alone, the window would leave a page waiting for a key.
    protected override void Shown() => ClickGeneral();

    protected override void Hidden()
    {
        ClickGeneral();
        SelvaneSettings.SaveAll();
    }
}
