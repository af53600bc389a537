/*
 * Works through the land window: looking after one's own land, building and improving a lamp post,
 * and buying, giving up and creating a claim. A station moves to a plot, opens the window from the
 * toolbar and uses its buttons through Press. Where the realm has a say, the station waits on the
 * state of the claim or its pieces and not on the window alone. Side panels are cancelled before
 * the next one is opened.
 */
using Selvane;
using static Tests.Visit;

/// <summary>Land and what is built on it, in the framework's documents.</summary>
static class DocumentLandStations
{
    /// <summary>
    /// Window and Root are looked up at each use and need the window's component to be in the
    /// scene.
    /// </summary>
    static UISelvaneWorldBuilder Window => Scenes.FindComponent<UISelvaneWorldBuilder>()!;
    static Element Root => Window.uiDocument!.Root!;

    [Station(33, Ui = "documents")]
    static async Task The_documents_window_of_ones_own_land(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.MoveTo("Lakeside");
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-worldbuilder"));
        await visit.Painted();
        await Press(tour, "limits-button");
        await tour.Save("document-land/own");
        await Press(tour, "permissions-button");
        await tour.Click(Root.Need("player-name"));
        await tour.Type("Ana");
        await Press(tour, "add-player-button");
        // The wait is on the claim itself, which holds one permission once Ana has been accepted.
        await tour.Until(static () => Land.permissions.Count == 1);
        await visit.Painted();
        await tour.Save("document-land/shared");
        await Press(tour, "permission-cancel-button");
        await Press(tour, "sell-button");
        await tour.Save("document-land/sale");
        await Press(tour, "sell-cancel-button");
        await Press(tour, "upgrade-button");
        await tour.Until(static () => Root.Need("upgrade-panel").Displayed);
        await visit.Painted();
        await tour.Save("document-land/enlarge");
        await Press(tour, "upgrade-cancel-button");
        await Press(tour, "pay-tax-button");
        // The tax button leads to a question that comes after an answer from the realm, so
        // painting alone is not waited for.
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("document-land/tax");
        // Several documents may hold a button of this name, so the one on show is taken.
        await tour.Click(DocumentUi.Panel.Root.Descendants.First(static element => element is { Name: "button-yes", IsShown: true }));
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-claimlist"));
        await visit.Painted();
        await tour.Save("document-land/claims");
    }

    [Station(33, Ui = "documents")]
    static async Task A_lamp_post_is_built_and_improved_in_the_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.MoveTo("Lakeside");
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-worldbuilder"));
        await visit.Painted();
        var land = Visit.Land.loc;
        // Holds the view so that the spot for the post can be seen and clicked. Every point is
        // reckoned from the claim's own place, so the steps do not depend on where it lies.
        HeldView.Hold(land + new Vector3(-4, 5, -14), land + new Vector3(-6, 0, -4));
        await tour.Frames(2);
        await tour.Click(Root.Need<ListView>("list-grid").FindAll<Label>().First(static label => label.Text == "Lamp Post"));
        // Pointing comes before the click, so that the post can be saved while it is still being
        // placed. The click below uses the same point.
        await visit.PointInWorld(land + new Vector3(-5, 0, -4));
        await tour.Save("document-land/placing");
        // Counted before the click, so that posts already standing do not end the wait. With 2
        // there, it ends at 3.
        var posts = Pieces("Lamp Post").Count;
        await visit.ClickInWorld(land + new Vector3(-5, 0, -4));
        await tour.Until(() => Pieces("Lamp Post").Count > posts);
        await tour.Until(static () => Pieces("Lamp Post").TrueForAll(static piece => piece.complete));
        // The highest id is taken for the post just built.
        var post = Pieces("Lamp Post").MaxBy(static piece => piece.id)!;

        await Press(tour, "select-object-button");
        // Aims one unit above the post's position, to meet the post and not the ground under it.
        await visit.ClickInWorld(post.Object.Position + Vector3.Up);
        await tour.Until(static () => Root.Need("construct-panel").Displayed && Slots().Any());
        await tour.Press(Key.I);
        await visit.Painted();
        // The slots are gathered once, before the first drag. Each takes the carried item with the
        // same template, and First throws if that material is missing.
        foreach (var slot in Slots())
            await tour.Drag(Scenes.FindComponent<UISelvaneInventory>()!.Slots.First(own => own.item?.templateId == slot.component!.templateId), slot);
        await visit.Painted();
        await tour.Save("document-land/filled");
        await Press(tour, "construct-build-button");
        // Improving takes time, hence the limit of 30 seconds.
        await tour.Until(static () => Root.Need("edit-object-panel").Displayed, seconds: 30);
        await visit.Painted();
        await tour.Save("document-land/improved");

        // Slots without a component ask for nothing and are left out. The wait above needs at
        // least one that does.
        static UISelvaneBuildMaterialSlot[] Slots() =>
            [.. Root.Need("construct-panel").FindAll<UISelvaneBuildMaterialSlot>().Where(static slot => slot.component is not null)];
    }

    [Station(33, Ui = "documents")]
    static async Task Land_is_bought_and_laid_out_in_the_documents(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The visitor comes to this plot without owning it, so that there is something to buy.
        await visit.MoveTo("Reed Bank", own: false);
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-worldbuilder"));
        await visit.Painted();
        await Press(tour, "buy-button");
        await tour.Save("document-land/for-sale");
        await tour.Click(DocumentUi.Panel.Root.Descendants.First(static element => element is { Name: "button-yes", IsShown: true }));
        await tour.Until(static () => Land.playerOwned);
        await visit.Painted();
        await Press(tour, "delete-button");
        await tour.Click(DocumentUi.Panel.Root.Descendants.First(static element => element is { Name: "button-yes", IsShown: true }));
        // Waits until the claim is gone and the window has closed, so that the toolbar click below
        // starts from a closed window.
        await tour.Until(static () => Builder.activeClaim is null && !Window.Showing);

        await visit.Try("admin 5");
        await tour.Click(DocumentUi.Panel.Root.Need("toolbar-worldbuilder"));
        await Press(tour, "create-button");
        // A click gives the field the focus before its text is typed, or the words would go to the
        // field before it.
        foreach (var (field, text) in new[] { ("create-name", "Heron Hill"), ("tax-amount", "5"), ("tax-interval", "24"), ("tax-time-pay", "12") })
        {
            await tour.Click(Root.Need(field));
            await tour.Type(text);
        }
        await tour.Save("document-land/create");
        await Press(tour, "create-create-button");
        // The new claim is known by the name typed above.
        await tour.Until(static () => Builder.activeClaim is { name: "Heron Hill" });
    }

    /// <summary>
    /// The short wait lets a panel open or close. Steps that depend on the realm need a wait of
    /// their own after this.
    /// </summary>
    static async Task Press(Tour tour, string button)
    {
        await tour.Click(Root.Need<Button>(button));
        await tour.Seconds(0.3);
    }
}
