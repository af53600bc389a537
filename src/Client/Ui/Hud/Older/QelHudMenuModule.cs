namespace Qel;

/// <summary>The menu of the older HUD. While it is open, frames and bars make room for it.</summary>
sealed class QelHudMenuModule(Element root) : QelHudModule
{
    readonly Element menu = root.Need("older_menu"), official = root.Need("OfficialWindow");

    protected override void Attach(Wiring wiring)
    {
        Set(false);
        wiring.Click(root.Need("MoreButton"), () => Set(!menu.Displayed));
        wiring.Click(root.Need("BackButton"), () => Set(false));
        wiring.AtEnd(() => Set(false));
    }

    void Set(bool on) => (menu.Displayed, official.Displayed) = (on, !on);
}
