/*
 * Claims land, builds on it, shares it, sells it and taxes it through the requests of a client,
 * and checks the messages that come back. Settle comes first in most tests, since it makes the
 * plot whose id Piece and Edit put into their requests. Piece sets up a building and waits until
 * it stands, and Edit acts on one that is there. Requests carry positions in the world, while the
 * answers about pieces give them from the middle of the plot.
 */
namespace Tests;

/// <summary>Land that players own. Ann's plot is 30 metres wide, and lies in the Yard.</summary>
public class ClaimsTests : RealmTest
{
    const int Foundation = 33001, Wall = 33002, Roof = 33004, LampPost = 1;

    static readonly Place middle = new(200, 0, 200);

    /// <summary>
    /// The id of the claim, which Settle takes from the answer. It is 0 before that, so Piece and
    /// Edit need Settle to have run.
    /// </summary>
    int plot;

    /// <summary>Makes Ann a plot, with all that she may need to build on it.</summary>
    void Settle()
    {
        World.Try(Ann, "admin 5");
        World.Try(Ann, "kit land");
        Ann.StepTo(middle);
        Ann.Ask("voxel.CREATE_CLAIM", new() { ["loc"] = middle, ["size"] = 30 });
        // A refused claim brings no claim_data, and then the test ends here with an exception.
        plot = (int)Ann.Last("claim_data")!["claimID"]!;
    }

    /// <summary>
    /// Takes a place as seen from the middle of the plot and sends it as one in the world. A parent
    /// of -1 means that the piece rests on no other.
    /// </summary>
    static Properties Pose(Place at, int parent = -1) => new() { ["loc"] = middle + at, ["orient"] = Turn.None, ["parent"] = parent };

    /// <summary>
    /// The last refusal may belong to an earlier request, unless what was heard has been forgotten
    /// in between.
    /// </summary>
    static Properties? Refusal(Companion player) => player.Last("error_message");

    /// <summary>
    /// Returns the id of the new piece, or 0 if it was refused. It first forgets all that Ann
    /// heard, so that the answer, and any refusal read afterwards, belongs to this request. Without
    /// plans the item id is -1 and the piece is paid for in materials.
    /// </summary>
    int Piece(int building, Place at, int parent = -1, Item? plans = null)
    {
        Ann.ForgetHeard();
        Ann.Ask("voxel.PLACE_CLAIM_OBJECT", new(Pose(at, parent))
        {
            ["claim"] = plot, ["parents"] = "", ["buildObjectTemplateID"] = building, ["itemID"] = plans?.Template ?? -1,
            ["itemOID"] = plans is null ? null : new Oid(plans.Id),
        });
        // Long enough for the building to be finished, so the last claim_object shows it complete.
        Pass(10);
        return Ann.Last("claim_object") is { } piece ? (int)piece["id"]! : 0;
    }

    /// <summary>
    /// Copies the extra values before it adds its own three, so the caller's set stays as it was.
    /// </summary>
    void Edit(Companion player, string action, int piece, Properties? more = null) =>
        player.Ask("voxel.EDIT_CLAIM_OBJECT", new(more ?? []) { ["action"] = action, ["claimID"] = plot, ["objectID"] = piece });

    [Fact]
    public void A_piece_takes_its_materials_rises_and_gives_them_back()
    {
        Settle();
        var bricks = Ledger.Count(Ann, "Lake Brick");
        var floor = Piece(Foundation, default);
        // The piece is told of twice, first as a scaffold and then as the finished building.
        Assert.Equal(["Scaffolds/Foundation", "Buildings/Foundation"],
            Ann.Heard.Where(heard => heard.Subtype == "claim_object").Select(heard => heard.Values!["gameObject"]));
        Assert.Equal(bricks - 8, Ledger.Count(Ann, "Lake Brick"));

        Edit(Ann, "convert", floor, new() { ["confirmed"] = false });
        Assert.Equal(floor, Ann.Last("remove_claim_object")!["id"]);
        // The 8 bricks that the foundation took are all back.
        Assert.Equal(bricks, Ledger.Count(Ann, "Lake Brick"));
    }

    [Fact]
    public void What_was_set_up_from_plans_becomes_plans_again()
    {
        (long, long) Held() => (Ledger.Count(Ann, "Lamp Post Plans"), Ledger.Count(Ann, "Moon Iron"));

        Settle();
        var (plans, iron) = Held();
        // With an item given, the piece is made from those plans.
        var post = Piece(LampPost, default, plans: Ann.Belongings.In(Area.Bags).First(item => Ledger.DefinitionOf(item).Name == "Lamp Post Plans"));
        // One set of plans is gone and the iron is untouched, so plans are not paid for in
        // materials as well.
        Assert.Equal((plans - 1, iron), Held());
        Edit(Ann, "convert", post, new() { ["confirmed"] = false });
        Assert.Equal((plans, iron), Held());
    }

    /// <summary>
    /// The first floor lies at the middle. The plot reaches 15 metres from there, so a floor
    /// centred at 14 would hang over its edge, while one at 4 fits beside the first. No objection
    /// means that it has to be built.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "Something else stands there.")]
    [InlineData(14, 0, "That is not on your land.")]
    [InlineData(4, 0, null)]
    public void A_floor_finds_room_beside_another_but_not_in_it(float x, float z, string? objection)
    {
        Settle();
        Piece(Foundation, default);
        Assert.Equal(objection is null, Piece(Foundation, new(x, 0, z)) != 0);
        // Piece has forgotten the earlier messages, so a refusal found here is that of the second
        // floor.
        Assert.Equal(objection, Refusal(Ann)?["ErrorText"]);
    }

    [Fact]
    public void What_stands_on_a_wall_falls_with_it_but_only_after_a_yes()
    {
        Settle();
        var floor = Piece(Foundation, default);
        var wall = Piece(Wall, new(0, 0.3f, 2), floor);
        // The roof names the wall as its parent, and the wall the floor, which makes a chain of
        // what rests on what.
        var roof = Piece(Roof, new(0, 3.1f, -2), wall);

        // Without a yes the server only asks back: it names the one piece that would fall and
        // moves nothing.
        Edit(Ann, "save", wall, new(Pose(new(0, 0.3f, -2), floor)) { ["confirmed"] = false });
        Assert.Equal((1, roof), (Ann.Last("move_claim_object_confirm")!["num"], Ann.Last("move_claim_object_confirm")!["chaildId0"]));
        Assert.Null(Ann.Last("move_claim_object"));
        // The same move with a yes. The wall goes to its new place, and the roof is removed and
        // marked as dependent.
        Edit(Ann, "save", wall, new(Pose(new(0, 0.3f, -2), -1)) { ["confirmed"] = true });
        Assert.Equal(new Place(0, 0.3f, -2), Ann.Last("move_claim_object")!["loc"]);
        Assert.Equal((roof, true), (Ann.Last("remove_claim_object")!["id"], Ann.Last("remove_claim_object")!["dependent"]));
    }

    [Fact]
    public void Strangers_may_do_what_they_were_allowed_and_nothing_else()
    {
        Settle();
        var floor = Piece(Foundation, default);
        Ben.StepTo(middle);
        // Ben has no permission yet, so this first try must be refused.
        Try("convert");
        Assert.Equal("You may not do that on this land.", Refusal(Ben)!["ErrorText"]);

        Ann.Ask("voxel.CLAIM_PERMISSION", new() { ["claimID"] = plot, ["playerName"] = "Ben", ["action"] = "Add", ["permissionLevel"] = 3 });
        Assert.Equal(3, Ben.Last("claim_data")!["permissionLevel"]);
        // With that he can neither invite others nor sell the land.
        Ben.ForgetHeard();
        Ben.Ask("voxel.CLAIM_PERMISSION", new() { ["claimID"] = plot, ["playerName"] = "Ben", ["action"] = "Add", ["permissionLevel"] = 5 });
        Ben.Ask("voxel.DELETE_CLAIM", new() { ["claimID"] = plot });
        // One refusal for each of the two requests. Level 3 lets him pull down a piece but neither
        // raise his own level nor delete the claim.
        Assert.Equal(2, Ben.Heard.Count(heard => heard.Subtype == "error_message"));
        Try("convert");
        Assert.Equal(floor, Ben.Last("remove_claim_object")!["id"]);

        void Try(string action)
        {
            Ben.ForgetHeard();
            Edit(Ben, action, floor, new() { ["confirmed"] = true });
        }
    }

    [Fact]
    public void A_refused_move_puts_the_piece_back()
    {
        Settle();
        var floor = Piece(Foundation, default);
        Piece(Foundation, new(8, 0, 0));
        // A floor stands at 8, so 7 would run into it.
        Edit(Ann, "save", floor, new(Pose(new(7, 0, 0))) { ["confirmed"] = false });
        // A refused move is answered with the old place as well as an error, which is how the
        // mover's view is set right.
        Assert.Equal(default(Place), Ann.Last("move_claim_object")!["loc"]);
        Assert.NotNull(Refusal(Ann));
    }

    [Fact]
    public void Land_is_paid_for_and_the_buyer_shares_it_with_nobody()
    {
        Settle();
        World.Try(Ben, "give Verida 900");
        Ben.StepTo(middle);
        var purse = Ledger.Count(Ann, "Verida");
        // Ben is given a permission before he buys, so that the count of 0 further down shows that
        // the sale has wiped it.
        Ann.Ask("voxel.CLAIM_PERMISSION", new() { ["claimID"] = plot, ["playerName"] = "Ben", ["action"] = "Add", ["permissionLevel"] = 5 });
        Ben.Ask("voxel.PURCHASE_CLAIM", new() { ["claimID"] = plot });
        Assert.Equal("This land is not for sale.", Refusal(Ben)!["ErrorText"]);

        Ann.Ask("voxel.EDIT_CLAIM", new() { ["claimID"] = plot, ["name"] = " Hill ", ["forSale"] = true, ["cost"] = 700L, ["currency"] = 1 });
        Ben.Ask("voxel.PURCHASE_CLAIM", new() { ["claimID"] = plot });
        // Ben had 900 and pays 700, which leaves 200, and Ann gets the whole price.
        Assert.Equal((200, purse + 700), (Ledger.Count(Ben, "Verida"), Ledger.Count(Ann, "Verida")));
        var facts = Ben.Last("claim_data")!;
        // The name has lost its outer spaces, and the owner stands at level 6, above the 5 that
        // was given to a guest.
        Assert.Equal(("Hill", true, 6, 0), (facts["claimName"], facts["myClaim"], facts["permissionLevel"], facts["permissionCount"]));
        Assert.Equal((false, 0), (Ann.Last("claim_data")!["myClaim"], Ann.Last("claim_data")!["permissionLevel"]));
    }

    [Fact]
    public void A_price_that_is_none_leaves_the_land_off_the_market()
    {
        Settle();
        Ann.Ask("voxel.EDIT_CLAIM", new() { ["claimID"] = plot, ["name"] = "Hill", ["forSale"] = true, ["cost"] = long.MaxValue, ["currency"] = 1 });
        Assert.Equal("That is no price.", Refusal(Ann)!["ErrorText"]);
        // The claim is told of again although the price was refused, and it is not for sale.
        Assert.False((bool)Ann.Last("claim_updated")!["forSale"]!);
    }

    [Fact]
    public void Land_grows_for_what_its_owner_was_told()
    {
        Settle();
        // With "get" Ann is only told the terms. Her purse and goods are counted after this and
        // before the upgrade itself.
        Ann.Ask("voxel.UPGRADE_CLAIM", new() { ["claimID"] = plot, ["action"] = "get" });
        var offer = Ann.Last("claim_upgrade")!;
        var purse = Ledger.Count(Ann, "Verida");
        var goods = Ann.Belongings.In(Area.Bags).Sum(static item => item.Count);
        Ann.Ask("voxel.UPGRADE_CLAIM", new() { ["claimID"] = plot, ["action"] = "upgrade" });
        var land = Ann.Last("claim_data")!;
        Assert.Equal((offer["sizeX"], offer["sizeY"], offer["sizeZ"]), (land["usizeX"], land["usizeY"], land["usizeZ"]));
        Assert.Equal(purse - (long)offer["cost"]!, Ledger.Count(Ann, "Verida"));
        // The offer lists the goods parted by commas, and one of each is taken: for a list of
        // three, the sum falls by 3.
        Assert.Equal(goods - ((string)offer["items"]!).Split(',').Length, Ann.Belongings.In(Area.Bags).Sum(static item => item.Count));
    }

    [Fact]
    public void Land_is_laid_out_on_the_terms_of_its_maker()
    {
        World.Try(Ann, "admin 5");
        Ann.StepTo(middle);
        Properties wish = new()
        {
            ["loc"] = middle, ["size"] = 20, ["name"] = "Fen", ["owned"] = false, ["forSale"] = true,
            ["cost"] = 70L, ["currency"] = 1, ["claimType"] = 2,
            ["taxCurrency"] = 1, ["taxAmount"] = 5L, ["taxInterval"] = 0L, ["taxTimePay"] = 12L, ["taxTimeSell"] = 0L,
        };
        Ann.Ask("voxel.CREATE_CLAIM", wish);
        // A tax of 5 with an interval of 0 is refused.
        Assert.Equal("Nobody could ever pay that tax.", Refusal(Ann)!["ErrorText"]);

        // Copies the wish and changes the interval alone, so that this is what decides.
        Ann.Ask("voxel.CREATE_CLAIM", new(wish) { ["taxInterval"] = 48L });
        var facts = Ann.Last("claim_data")!;
        Assert.Equal(("Fen", 2, false, 70L), (facts["claimName"], facts["claimType"], facts["myClaim"], facts["cost"]));
        Assert.Equal((5L, 48L, 12L, 1), (facts["taxAmount"], facts["taxInterval"], facts["taxPeriodPay"], facts["taxCurrency"]));
    }

    [Fact]
    public void Land_whose_tax_stays_unpaid_is_for_sale_again()
    {
        World.Try(Ann, "admin 5");
        Ann.StepTo(middle);
        Ann.Ask("voxel.CREATE_CLAIM", new()
        {
            ["loc"] = middle, ["size"] = 20, ["name"] = "Fen", ["owned"] = true, ["cost"] = 70L, ["currency"] = 1,
            ["taxCurrency"] = 1, ["taxAmount"] = 5L, ["taxInterval"] = 48L, ["taxTimePay"] = 12L, ["taxTimeSell"] = 24L,
        });
        // The land goes back on the market 24 hours after the tax ran out. At -23 it is still
        // Ann's, and at -24 it is lost, so the limit itself already counts.
        World.Try(Ann, "claim tax -23");
        Pass(60);
        Assert.True((bool)Ann.Last("claim_data")!["myClaim"]!);
        World.Try(Ann, "claim tax -24");
        // The loss comes with the passing of time and not with the command, so the world has to
        // run before the facts are read.
        Pass(60);
        var facts = Ann.Last("claim_data")!;
        Assert.Equal((false, true, 70L), (facts["myClaim"], facts["forSale"], facts["cost"]));
    }

    [Fact]
    public void A_lamp_post_waits_for_its_builder_and_can_be_hurt_and_mended()
    {
        Settle();
        // Sent directly and not through Piece, which would wait until the post is finished. Here
        // the work has to be broken off after 3 seconds.
        Ann.Ask("voxel.PLACE_CLAIM_OBJECT", new(Pose(default))
        {
            ["claim"] = plot, ["parents"] = "", ["buildObjectTemplateID"] = LampPost, ["itemID"] = -1, ["itemOID"] = null,
        });
        var post = (int)Ann.Last("claim_object")!["id"]!;
        Pass(3);
        Ann.StepTo(middle + new Place(12, 0, 0));
        Assert.Equal(post, Ann.Last("build_task_interrupted")!["id"]);
        Pass(60);
        // A minute without the builder changes nothing: the post does not finish by itself.
        Assert.False((bool)Ann.Last("claim_object")!["complete"]!);
        Ann.StepTo(middle);
        // Back at the post, Ann takes up the work by using it.
        Edit(Ann, "use", post);
        Pass(3.5);
        Assert.True((bool)Ann.Last("claim_object")!["complete"]!);

        Ann.Ask("voxel.UPGRADE_BUILDING_OBJECT", new() { ["claimID"] = plot, ["objectID"] = post, ["itemsCount"] = 0 });
        Pass(10);
        Assert.Equal(("Buildings/GreatLampPost", true), (Ann.Last("claim_object")!["gameObject"], Ann.Last("claim_object")!["fstage"]));

        // The ability is found through the name that the book gives for a plain blow, so the test
        // does not depend on its id.
        var blow = World.Book.Find("abilities", World.Book.Features["abilities"].Text("plain blow"))!.Id;
        for (var i = 0; i < 5; i++) Ann.Command($"/ability {blow} {plot} {post}");
        // Five blows of 12 take 60 from 100 and leave 40, and the post shows smoke.
        Assert.Equal((40, "Buildings/Smoke"), (Ann.Last("claim_object")!["health"], Ann.Last("claim_object")!["damage"]));
        Assert.Equal((12, plot, $"{post}"), (Ann.Last("combat_event")!["value1"], Ann.Last("combat_event")!["value2"], Ann.Last("combat_event")!["value3"]));
        Edit(Ann, "useRepair", post);
        Pass(5);
        // Mending brings back the full 100 and clears the look of damage.
        Assert.Equal((100, ""), (Ann.Last("claim_object")!["health"], Ann.Last("claim_object")!["damage"]));
    }

    [Fact]
    public void A_house_stands_once_after_a_restart_and_stays_behind_on_a_journey()
    {
        Settle();
        var floor = Piece(Foundation, default);
        Ann.Leave();
        Close();
        // Forgets what was told before Close, so the bulk messages counted below all come from
        // after it.
        Ann.ForgetHeard();
        World.Try(Ann, "go Yard");
        Ann.Leave();
        var lines = Ann.Heard.Where(heard => heard.Subtype == "claim_object_bulk").ToArray();
        // One bulk message and no second, so the house has not been doubled. The text starts with
        // the id of the piece and its template, and its order is what the client reads, so a field
        // that is moved or added breaks it.
        Assert.Equal($"{floor};{Foundation};Buildings/Foundation;0,0,0;0,0,0,1;;400;400;True;;-1;0;False;False;;False;;0;0;0;False;0",
            Assert.Single(lines).Values!["object_0"]);

        World.Try(Ann, "go Qel_VudedDungeon");
        // On leaving for another map Ann is told to drop the claim, or her client would go on
        // showing it.
        Assert.Equal(plot, Ann.Last("remove_claim")!["claimID"]);
    }
}
