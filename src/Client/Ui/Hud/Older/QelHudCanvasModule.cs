using Selvane;

namespace Qel;

/// <summary>
/// Ties the older HUD to its canvas: what changes there is seen in the copy, and a click on the copy is one there. A few buttons open the
/// game's own windows instead.
/// </summary>
sealed class QelHudCanvasModule(QelHudContext hud) : QelHudModule
{
    const string Tools = "OfficialWindow/Quillmere Toolbar/NewToolbar";

    protected override void Attach(Wiring wiring)
    {
        hud.Claim("OfficialWindow/Lower/ChatButton", wiring, QelChatDock.Toggle);
        hud.Claim("OfficialWindow/LeftSideBar/MiniMap", wiring, QelMinimap.Toggle);
        hud.Claim("MainMenu/RightSideMenu/RightSideMenu (1)/TopIconRow/minimap", wiring, QelMinimap.Toggle);
        hud.Claim($"{Tools}/Button_Chakra", wiring, static () => Door<IChakraDoor>.Window?.Toggle());
        hud.Claim($"{Tools}/Button_Inventory", wiring, static () =>
        {
            Router.CountOnce();
            Door<IInventoryDoor>.Window?.Toggle();
        });
        hud.Claim($"{Tools}/Button_Skills (1)", wiring, static () => Door<IDisciplineDoor>.Window?.Toggle());
        var emotes = hud.E("OfficialWindow/Lower/hud_emote");
        hud.Claim("OfficialWindow/Lower/hud_emote", wiring, () =>
        {
            Router.CountOnce();
            QelEmoteWindow.Toggle(emotes.PanelArea);
        });
        hud.RouteOthers(wiring);
        if (FingerPlay.IsOn) TakeHintsFromTheFight();

        wiring.On<GeometryChange>(hud.Hud.Parent!, _ => KeepToSafeArea());
        KeepToSafeArea();
    }

    protected override void Tick(double now) => hud.FollowCanvas();

    /// <summary>A thumb that rests on these has pressed them. It would read their hints instead.</summary>
    void TakeHintsFromTheFight()
    {
        hud.E("OfficialWindow/Quillmere Action Bar/Attack").Tooltip = "";
        foreach (var button in hud.E("OfficialWindow/bar_left").Children) button.Tooltip = "";
    }

    void KeepToSafeArea()
    {
        var style = hud.Hud.Style;
        (style.Left, style.Right, style.Top, style.Bottom) = QelHudFx.SafePad(hud.Hud);
    }
}
