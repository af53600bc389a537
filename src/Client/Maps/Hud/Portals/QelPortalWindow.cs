/*
 * Lists the routes of one portal and sends the player along the one that is clicked. Open stores
 * the portal in `current` and shows the window, Paint fills the rows through Bind, and Travel
 * hands the chosen route to the portal and closes. While the window is open a timer compares the
 * player's distance with the portal's radius. `current` is null whenever no portal is being shown,
 * and each method that reads it allows for that.
 */
namespace Qel;

/// <summary>The routes of the portal at which the player stands. It closes when they walk away.</summary>
[StandsIn(Setups.All)]
public sealed class QelPortalWindow() : GameWindow<QelPortalWindow>("maps/portal", order: 33550)
{
    /// <summary>In metres beyond the portal's radius.</summary>
    const float ClosesBeyond = 2;

    QelPortal? current;
    KeyedList<QelPortal.Route, QelPortal.Route> rows = null!;

    public static bool IsShowing => IsOpen;

    static int Level => QelSafeClient.Stat(QelSafeClient.Player, "level");

    /// <summary>Opens the window on a portal. Where there is no such window, the portal's first route is taken at once.</summary>
    public static void Open(QelPortal portal)
    {
        if (Instance is { } window)
        {
            // The portal is set before the window opens, so that the first paint and the first
            // check of distance already find it.
            window.current = portal;
            window.SetOpen(true);
            return;
        }
        Log.Warning("[QEL Portal] no QelPortalWindow host in this scene");
        if (portal.routes is [var first, ..]) portal.Go(first);
    }

    protected override void Build(Wiring wiring)
    {
        Lanes.Open(Need("portal_lane"), LaneRank.Window);
        var list = Need<ScrollView>("portal_list");
        QelDragScroll.Enable(list);
        // A route is its own key, and Route defines no equality, so two routes with the same
        // objectId still get a row each.
        rows = new(list, "maps/portal-route", static route => route, Bind) { SelectedClass = null, Clicked = (route, _) => Travel(route) };
    }

    /// <summary>Where there is nothing to choose, Return enters.</summary>
    protected override Element? MainButton =>
        current?.routes is [var only] && !only.IsLockedAt(Level) ? Need($"portal_go_{only.objectId}") : null;

    protected override void Opened(Wiring wiring) => wiring.Every(Root, 100, CloseWhenLeft);

    protected override void Paint()
    {
        var routes = current?.routes ?? [];
        Need<Label>("portal_title").Text = current?.portalName ?? "";
        // With three routes, one of them from level 50, a player of level 40 reads "2 OF 3 OPEN".
        Need<Label>("portal_count").Text = routes.Count == 0 ? "" : $"{routes.Count(route => !route.IsLockedAt(Level))} OF {routes.Count} OPEN";
        rows.Show(routes);
    }

    protected override void Closed() => current = null;

    static void Bind(Element row, QelPortal.Route route)
    {
        var isLocked = route.IsLockedAt(Level);
        var isFree = route.fee < 1;
        // LeadsTo expects the name without its prefix, the second test the full one. In the scene
        // "Qel_Vedid" both "Vedid" and "Qel_Vedid" count as here.
        var isHere = route.LeadsTo(Scenes.Active.Name) || route.destMap == Scenes.Active.Name;
        row.Name = $"portal_route_{route.objectId}";
        row.Classes.Set("route--locked", isLocked);
        var glyph = route.dungeonPortalId > 0 ? '✦' : isHere ? '◈' : '◇';
        row.Need<Label>("glyph").Text = $"{glyph}";
        row.Classes.Set("route--no-glyph", !Fonts.CanDraw(glyph));
        row.Need<Label>("name").Text = route.destName;

        var sub = row.Need<Label>("sub");
        sub.Text = (isHere ? "This map" : route.destMap) + (route.minLevel > 0 ? $"  ·  {QelLevel.Text(route.minLevel)}+" : "");
        sub.Classes.Set("route__sub--here", isHere);
        sub.Classes.Set("route__sub--locked", isLocked);

        row.Need("fee").Classes.Set("route__fee--free", isFree);
        row.Need<Label>("amount").Text = isFree ? "FREE" : QelNum.N(route.fee);
        row.Need<Label>("lock").Text = $"{QelLevel.Text(route.minLevel, upper: true)} NEEDED";
        // MainButton looks the button up by this very name, so the two must change together.
        row.Find<Button>()!.Name = $"portal_go_{route.objectId}";
    }

    void Travel(QelPortal.Route route)
    {
        // The portal may have gone and the level may have changed since the row was painted, so
        // both are looked at again on the click.
        if (current.Live() is not { } portal || route.IsLockedAt(Level)) return;
        QelUIAudio.Confirm();
        portal.Go(route);
        Close();
    }

    void CloseWhenLeft()
    {
        if (current is null) return;
        // A portal with a radius of 14 m keeps the window open up to 16 m, so it does not close on
        // a player standing at the very edge. A portal or a player that is gone counts as not
        // near.
        var isNear = current.Live() is { } portal && QelSafeClient.Player is { } player
            && portal.DistanceTo(player.Position) <= portal.radius + ClosesBeyond;
        if (!isNear) Close();
    }
}
