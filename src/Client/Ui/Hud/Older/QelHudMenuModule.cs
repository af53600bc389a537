namespace Qel;

/// <summary>The menu of the older HUD. While it is open, frames and bars make room for it.</summary>
sealed class QelHudMenuModule(QelHudContext hud) : QelHudModule
{
    const string Menu = "MainMenu", MoreButton = $"{Menu}/RightSideMenu/RightSideMenu (1)/TopIconRow/MoreButton";
    const float PollEvery = 0.5f;

    static readonly string[] menuLeaves = ["MainGrid", "BottomGrid", "currencies", "BackButton", "ExitButton"];

    readonly Element official = hud.E("OfficialWindow");
    readonly Element[] leaves =
    [
        .. from path in hud.Paths
           where path.StartsWith($"{Menu}/", StringComparison.Ordinal) && menuLeaves.Contains(path[(path.LastIndexOf('/') + 1)..])
           select hud.E(path),
    ];
    readonly WaitingThings waiting = new();
    bool open;
    double pollAt;

    protected override void Attach(Wiring wiring)
    {
        hud.E(Menu).Meaning = this;
        hud.Claim(MoreButton, wiring, () =>
        {
            Router.CountOnce();
            Set(!open);
        });
        hud.Claim($"{Menu}/LeftSideMenu/BackButton", wiring, () => Set(false));
        // It lies behind the menu, over the whole screen.
        hud.Claim($"{Menu}/ExitButton", wiring, () => Set(false)).Classes.Remove(CanvasCopy.ButtonClass);
        foreach (var leaf in leaves.Where(static leaf => leaf.Name.EndsWith("Grid", StringComparison.Ordinal)))
            wiring.On<Click>(leaf, _ => Set(false), Way.Down);
        waiting.Wire(wiring, () => pollAt = 0);
        Set(false);
    }

    protected override void Tick(double now)
    {
        if (now < pollAt) return;
        pollAt = now + PollEvery;
        hud.E($"{Menu}/RightSideMenu/MainGrid/Mail/Dot").Displayed = waiting.Letters;
        hud.E($"{Menu}/RightSideMenu/BottomGrid/Main menu/Dot").Displayed = WaitingThings.Gifts;
        // Nobody sees those two while the menu is closed.
        hud.E($"{MoreButton}/Dot").Displayed = !open && (waiting.Letters || WaitingThings.Gifts);
    }

    void Set(bool on)
    {
        open = on;
        official.Displayed = !on;
        pollAt = 0;
        foreach (var leaf in leaves) leaf.Displayed = on;
    }
}
