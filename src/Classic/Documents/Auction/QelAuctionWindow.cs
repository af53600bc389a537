using Selvane;

namespace Qel;

/// <summary>
/// The game has no newer auction house than the framework's. An auctioneer opens that one here, among the game's own windows. Few players go there,
/// so it is made for the first visit.
/// </summary>
[StandsIn(Setups.Game)]
public sealed class QelAuctionWindow()
    : GameWindow<QelAuctionWindow>("framework/auction-ground", order: 33530, suppressor: "auction", hold: "Qel.Auction"), IAuctionDoor
{
    UISelvaneAuction house = null!;
    UISelvaneAuctionTrade board = null!;

    /// <summary>From the first visit on the house hears it by itself.</summary>
    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.AUCTION_OPEN, () =>
    {
        if (!IsBuilt) Open();
    });

    protected override void Build(Wiring wiring)
    {
        house = Make<UISelvaneAuction>();
        board = Make<UISelvaneAuctionTrade>();
        house.onShowEvent += Open;
        house.onHideEvent += Close;
    }

    /// <summary>The framework's windows and cards share one panel. Here it belongs right before this window's ground.</summary>
    protected override void CameToFront(float order)
    {
        DocumentUi.Panel.Order = order;
        house.uiDocument?.BringToFront();
        FollowGround();
    }

    protected override void Opened(Wiring wiring)
    {
        if (QelHudSystem.Instance is { } hud)
        {
            hud.DisplayChanged += FollowGround;
            wiring.AtEnd(() => hud.DisplayChanged -= FollowGround);
        }
        if (!house.IsVisible) house.OnlyShow();
    }

    protected override void Paint() { }

    protected override bool CloseLayer()
    {
        if (!board.IsVisible) return false;
        board.Hide();
        return true;
    }

    protected override void Closed() => house.Hide();

    /// <summary>What hides this window's ground, such as a picture of the world, hides what lies on it.</summary>
    void FollowGround()
    {
        foreach (var window in (UISelvaneWindowBase[])[house, board]) window.uiDocument?.Root?.Displayed = Root.Displayed;
    }

    T Make<T>() where T : UISelvaneWindowBase, new() => new SceneObject(typeof(T).Name, Object).Add<T>();
}
