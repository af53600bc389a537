using Qel;
using Selvane;
using static Tests.Visit;

/// <summary>Land and what is built on it, in the older interface.</summary>
static class CanvasLandStations
{
    static CanvasWorldBuilder Window => Scenes.FindComponent<CanvasWorldBuilder>()!;

    [Station(33, Ui = "canvas")]
    static async Task The_canvas_window_of_ones_own_land(Tour tour)
    {
        var visit = await GoTo(tour, "Lakeside");
        await tour.Save("canvas-land/prompts");
        Window.Show();
        await visit.Painted();
        await tour.Save("canvas-land/own");
        await Press(tour, "Limits");
        await tour.Save("canvas-land/limits");
        await Press(tour, "Share");
        Window.permissionPlayerName.Text = "Ana";
        await Press(tour, "Add");
        await tour.Until(static () => Land.permissions.Count == 1);
        await visit.Painted();
        await tour.Save("canvas-land/shared");
        await Press(tour, "Remove");
        await tour.Until(static () => Land.permissions.Count == 0);
        await Press(tour, "Sell");
        await tour.Save("canvas-land/sale");
        await Press(tour, "Cancel");
        await Press(tour, "Enlarge");
        await tour.Until(() => Window.upgradePanel.Active);
        await visit.Painted();
        await tour.Save("canvas-land/enlarge");
        var side = Land.sizeX;
        await tour.Click(Buttons(Window.upgradePanel).First());
        await tour.Seconds(1);
        await tour.Save("canvas-land/enlarged");
        await tour.Until(() => Land.sizeX > side);
        await Press(tour, "Pay tax");
        await tour.Until(static () => QelOverlay.IsAsking);
        await tour.Seconds(0.5);
        await tour.Save("canvas-land/tax");
        await visit.Agree();
        Scenes.FindComponent<CanvasPlayerClaimList>()!.Show();
        await visit.Painted();
        await tour.Save("canvas-land/claims");
    }

    [Station(33, Ui = "canvas")]
    static async Task A_lamp_post_is_built_and_improved_on_the_canvas(Tour tour)
    {
        var visit = await GoTo(tour, "Lakeside");
        Window.Show();
        await visit.Painted();
        var land = Land.loc;
        HeldView.Hold(land + new Vector3(-4, 5, -14), land + new Vector3(-6, 0, -4));
        await tour.Frames(2);
        await tour.Click(Rows().First(static row => row.nameText.Text == "Lamp Post"));
        await visit.PointInWorld(land + new Vector3(-5, 0, -4));
        await tour.Save("canvas-land/placing");
        var posts = Pieces("Lamp Post").Count;
        await visit.ClickInWorld(land + new Vector3(-5, 0, -4));
        await tour.Until(() => Pieces("Lamp Post").Count > posts);
        await tour.Until(static () => Pieces("Lamp Post").TrueForAll(static piece => piece.complete));
        var post = Pieces("Lamp Post").MaxBy(static piece => piece.id)!;

        await Press(tour, "Select");
        await visit.ClickInWorld(post.Object.Position + Vector3.Up);
        await tour.Until(() => Window.constructObjectPanel.Active && Window.requiredItems[0].Object.Active);
        Scenes.FindComponent<CanvasInventory>()!.Show();
        await visit.Painted();
        await tour.Save("canvas-land/needs");
        foreach (var slot in Window.requiredItems.Where(static slot => slot.Object.Active).ToArray()) await Fill(slot);
        await visit.Painted();
        await tour.Save("canvas-land/filled");
        await Press(tour, "Build");
        await tour.Until(() => Window.editObjectPanel.Active, seconds: 30);
        await visit.Painted();
        await tour.Save("canvas-land/improved");
        await Press(tour, "Take apart");
        await tour.Until(() => Pieces("Lamp Post").Count == posts);

        async Task Fill(CanvasBuildMaterialSlot slot)
        {
            await tour.PointAt(Scenes.FindComponents<CanvasInventorySlot>().First(place => place.CurrentItem?.templateId == slot.component!.templateId), InputKind.PointerDown);
            await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(slot) + new Vector2(14, -14));
            await tour.PointAt(slot, InputKind.PointerUp);
        }
    }

    [Station(33, Ui = "canvas")]
    static async Task Land_for_sale_on_the_canvas(Tour tour)
    {
        var visit = await GoTo(tour, "Reed Bank", own: false);
        Window.Show();
        await visit.Painted();
        await tour.Save("canvas-land/for-sale");
        await Press(tour, "Buy");
        await tour.Until(static () => QelOverlay.IsAsking);
        await tour.Seconds(0.5);
        await tour.Save("canvas-land/buy-question");
        await visit.Agree();
        await tour.Until(static () => Land.playerOwned);
        await Press(tour, "Delete");
        await tour.Until(static () => QelOverlay.IsAsking);
        await visit.Agree();
        await tour.Until(static () => Builder.activeClaim is null);
        await visit.Arrange("admin 5");
        Window.Show();
        await visit.Painted();
        await tour.Save("canvas-land/nobodys");
        await Press(tour, "Lay out land here");
        await tour.Save("canvas-land/new-claim");
    }

    static async Task<Visit> GoTo(Tour tour, string plot, bool own = true)
    {
        var visit = await tour.EnterWorld();
        await visit.MoveTo(plot, own);
        return visit;
    }

    static IEnumerable<CanvasBuildObject> Rows() => Window.Object.GetAllInChildren<CanvasBuildObject>().Where(static row => row.Box.IsShown);

    static IEnumerable<CanvasButton> Buttons(SceneObject within) => within.GetAllInChildren<CanvasButton>().Where(static button => button.Box.IsShown);

    static async Task Press(Tour tour, string caption)
    {
        await tour.Click(Buttons(Window.Object).First(button => button.Object.GetAllInChildren<CanvasLabel>().Any(label => label.Text == caption)));
        await tour.Seconds(0.3);
    }
}
