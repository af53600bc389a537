/*
 * Checks the vault window: storing, taking out, sorting, paging, searching and closing, and what
 * happens when the keeper is slow, silent or refuses. AtSisels prepares the kit and opens the
 * vault, and its extra commands fill the vault or grant patronage. Most tests run against the test
 * realm, while DeafKeeper takes the place of the window's source when no answer should come.
 * Stored and InBag find stacks by their contents, so tests need not know bag slots. The sort is
 * covered twice, as a whole in the window and step by step through VaultOrder.PlanSortMove.
 */
using Qel;
using Selvane;

namespace Tests.Trading;

public class VaultTests
{
    /// <summary>The real vault, whose keeper hears nothing.</summary>
    sealed class DeafKeeper : QelVaultWindow.SelvaneSource
    {
        /// <summary>
        /// Counts the moves the window asked for, none of which reach the realm.
        /// </summary>
        public int Moves { get; private set; }

        /// <summary>
        /// No page is ever sent, so a window that has asked for one goes on waiting until it gives
        /// up by itself.
        /// </summary>
        public override void RequestPage(int page) { }
        /// <summary>
        /// Nothing is stored and no update follows. A test that wants the window to think it was
        /// answered dispatches BANK_UPDATE itself.
        /// </summary>
        public override void Store(int vault, int slot, SelvaneInventoryItem item, int count) => Moves++;
    }

    /// <summary>
    /// The extra commands run after the kit and before the vault opens, so the window's first page
    /// already shows their effect.
    /// </summary>
    static void AtSisels(Func<Visit, Counter, Task> body, params string[] more) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange(["kit market", .. more]);
        await body(visit, await visit.AtTheVault());
    });

    /// <summary>
    /// Lists the stacks in slot order as "count name". Key 0 holds the page that is being shown, so
    /// on the second page this gives the second page's stacks.
    /// </summary>
    static string[] Stored(Visit visit) =>
        [.. visit.Inventory.storageItems[0].items.OrderBy(slot => slot.Key).Select(slot => $"{slot.Value.count} {slot.Value.name}")];

    /// <summary>
    /// Finds the cell through the item's present slot. Call it anew after a move, because an
    /// element kept from before may stand for another stack.
    /// </summary>
    static Element InBag(Visit visit, Counter vault, string name) => vault.Cell("vt_baggrid", visit.BagSlotOf(name));

    [Fact]
    public void What_is_stored_is_there_after_a_restart() => Visit.AcrossARestart(async visit =>
    {
        await visit.Arrange("kit market", "give Reedcutter +3");
        var vault = await visit.AtTheVault();
        await visit.DoubleClick(InBag(visit, vault, "Reedcutter"));
        // Only 500 of the 1,200 shells go in. The other 700 stay in the bag, even through the
        // deposit of materials, which reports just the three other stacks.
        await visit.Choose(InBag(visit, vault, "Cracked Shell"), "PUT SOME IN...");
        await visit.NamePrice(500);
        await vault.Click("vt_depmat");
        await vault.Says("vt_toast", "Deposited 3 stacks.");
        // The button has its usual label again once the deposit is over, so the restart does not
        // cut it short.
        await vault.Says("vt_depall_t", "Deposit all");
    }, async visit =>
    {
        var vault = await visit.AtTheVault();
        Assert.Equal(["1 Reedcutter", "500 Cracked Shell", "12 Moon Iron", "20 River Hide", "2 Ember Garnet"], Stored(visit));
        // The enchantment is compared apart from the list, which shows only counts and names.
        Assert.Equal(3, visit.Inventory.storageItems[0].items[0].enchantLeval);
        await visit.Choose(vault.Cell("vt_vaultgrid", 1), "TAKE OUT OF THE VAULT");
        // The 500 taken out join the 700 left in the bag, so none were lost or doubled by the
        // restart.
        Assert.Equal(1200, visit.CountOf("Cracked Shell"));
    });

    [Fact]
    public void Over_a_slow_line_the_sort_and_the_deposit_lose_nothing() => AtSisels(async (visit, vault) =>
    {
        var before = Pieces();
        // Each answer now comes late, so the sort and the deposit must wait for one move before
        // they plan the next.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(300);
        await visit.Game.Click(vault["vt_sort"]);
        await vault.Says("vt_toast", "Sort");
        Assert.Equal("Sorted, 1 stack merged.", vault.Text("vt_toast"));
        // The vault starts with 12 stacks. One merge leaves 11, which must fill slots 0 to 10
        // without a gap.
        Assert.Equal(Enumerable.Range(0, 11), visit.Inventory.storageItems[0].items.Keys.Order());
        Assert.Equal(["Armor", "Weapon", "Consumable", "Material"],
            visit.Inventory.storageItems[0].items.OrderBy(slot => slot.Key).Select(slot => slot.Value.itemType).Distinct());

        await vault.Click("vt_sort");
        await vault.Says("vt_toast", "Already in order.");
        await vault.Click("vt_depall");
        await vault.Says("vt_toast", "Deposited 11 stacks.");
        await visit.Painted();
        Assert.Empty(visit.Inventory.CarriedItems);
        // Merging changes the number of stacks but not of pieces, so the sum over bag and vault
        // must equal the one taken before the sort.
        Assert.Equal((before, 48_000), (Pieces(), visit.Purse()));

        int Pieces() => visit.Inventory.CarriedItems.Concat(visit.Inventory.storageItems[0].items.Values).Sum(item => item.count);
    }, "vault");

    [Fact]
    public void A_sort_ends_when_the_keeper_is_silent_or_does_nothing() => AtSisels(async (visit, vault) =>
    {
        var keeper = new DeafKeeper();
        // The source is replaced after the vault has opened, so the window still shows the real
        // stacks while its requests go nowhere.
        QelVaultWindow.MockSource = keeper;
        await vault.Click("vt_sort");
        await vault.Says("vt_toast", "Sorting stopped: the keeper did not answer. Tap Sort to carry on.");

        await vault.Click("vt_sort");
        for (var answer = 0; answer < 2; answer++)
        {
            // An update that leaves the stacks where they were is an answer without effect. After
            // the second one the sort gives up and names the stack, instead of asking forever.
            SelvaneEventSystem.DispatchEvent(EVENTS.BANK_UPDATE, "False");
            await visit.Game.Seconds(0.3);
        }
        // The count covers both sorts, since the same keeper served them.
        Assert.Equal(("Sorting stopped: the keeper would not move Moon Iron.", 3), (vault.Text("vt_toast"), keeper.Moves));
    }, "vault");

    [Theory]
    [InlineData(30, 40, false, 8, "merge into 0")]
    [InlineData(30, 40, true, 8, "move to 1")]
    [InlineData(60, 50, false, 8, "move to 1")]
    [InlineData(50, 60, false, 8, "move to 1")]
    [InlineData(50, 60, false, 2, "move to -1")]
    [InlineData(60, 50, false, 2, "done")]
    public void Only_whole_stacks_of_one_binding_merge(int first, int second, bool secondIsBound, int slots, string plan)
    {
        var bag = new Bag { numSlots = slots };
        bag.items[0] = new() { itemId = new(1), templateId = 5, stackLimit = 100, count = first };
        // The second stack lies in the last slot, which leaves a gap with 8 slots and none with 2.
        bag.items[slots - 1] = new() { itemId = new(2), templateId = 5, stackLimit = 100, count = second, isBound = secondIsBound };
        Assert.Equal(plan, VaultOrder.PlanSortMove(bag) is { } move ? $"{(move.Merges ? "merge into" : "move to")} {move.ToSlot}" : "done");
    }

    [Fact]
    public void The_second_page_is_a_patrons_and_never_passes_for_the_first() => AtSisels(async (visit, vault) =>
    {
        // Without patronage the click must leave the first page in place. The patron window, if it
        // came up, is closed before going on.
        await vault.Click("vt_page1");
        Assert.Equal("Cargo I", vault.Text("vt_vname"));
        Door<IPatronDoor>.Window?.Close();

        await visit.Arrange("patron 1");
        await vault.Click("vt_page1");
        await visit.DoubleClick(InBag(visit, vault, "Moth Dagger"));
        Assert.Equal("Cargo II · Patron", vault.Text("vt_vname"));
        // The dagger is alone here, so it went to the second page and the first page's stacks are
        // not shown under the second's name.
        Assert.Equal(["1 Moth Dagger"], Stored(visit));

        await vault.Click("vt_cg_x");
        Door<IVaultDoor>.Window!.OpenCargo();
        await visit.Opened<QelVaultWindow>();
        // Reopening starts on the first page, still with 12 stacks, so the dagger was not counted
        // there.
        Assert.Equal("Cargo I · 12 / 60", vault.Text("vt_vaultn"));
    }, "vault");

    [Fact]
    public void A_patronage_that_ends_turns_back_to_the_first_page() => AtSisels(async (visit, vault) =>
    {
        await vault.Click("vt_page1");
        Assert.Empty(Stored(visit));

        await visit.Arrange("patron 0");
        // The command changes the realm, and this event makes the open window look at the
        // patronage again.
        SelvaneEventSystem.DispatchEvent(EVENTS.CURRENCY_UPDATE, "");
        await vault.Says("vt_vaultn", "Cargo I · 12 / 60");
        Assert.StartsWith("Cargo II locks when the patronage ends.", vault.Text("vt_toast"), StringComparison.Ordinal);
    }, "vault", "patron 1");

    [Fact]
    public void The_menu_leads_a_high_patron_to_the_vault_and_to_the_smith() => Visit.ToTheWorld(async visit =>
    {
        // No keeper is visited in this test. Patronage of level 2 lets the menu open the vault and
        // the smith directly.
        await visit.Arrange("level 45", "patron 2", "vault");
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_cargo");
        var vault = await visit.Opened<QelVaultWindow>();
        await vault.Says("vt_vaultn", "Cargo I · 12 / 60");
        await vault.Click("vt_cg_x");

        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tab_repair");
        await visit.Opened<QelRepairWindow>();
    });

    [Fact]
    public void The_realm_shows_the_second_page_to_patrons_only() => AtSisels(async (visit, vault) =>
    {
        // Asks the realm directly, past the window's own check. Pages count from 0, so 1 is the
        // second, and the 12 stacks of the first must stay.
        new QelVaultWindow.SelvaneSource().RequestPage(1);
        await visit.Painted();
        Assert.Equal(12, Stored(visit).Length);
        Assert.NotEmpty(vault.Text("vt_toast"));
    }, "vault");

    [Fact]
    public void Nothing_moves_while_a_page_is_on_its_way() => AtSisels(async (visit, vault) =>
    {
        var keeper = new DeafKeeper();
        QelVaultWindow.MockSource = keeper;
        await vault.Click("vt_page1");
        // The window still waits for the second page. A store now could land on the wrong page, so
        // no move may be asked for.
        await visit.DoubleClick(InBag(visit, vault, "Moth Dagger"));
        Assert.Equal(0, keeper.Moves);

        // After this time the window has stopped waiting, and the same double click does ask for a
        // move.
        await visit.Game.Seconds(4);
        await visit.DoubleClick(InBag(visit, vault, "Moth Dagger"));
        Assert.Equal(1, keeper.Moves);
    }, "patron 1");

    [Fact]
    public void A_turned_page_ends_the_sort_that_was_planned_for_the_last() => AtSisels(async (visit, vault) =>
    {
        QelVaultWindow.MockSource = new DeafKeeper();
        await vault.Click("vt_sort");
        Assert.Equal("Sorting 1", vault.Text("vt_sort_t"));
        await vault.Click("vt_page1");
        // The planned moves name slots of the first page, so the sort must be over as soon as the
        // page is turned.
        Assert.Equal("Sort", vault.Text("vt_sort_t"));
    }, "vault", "patron 1");

    [Fact]
    public void Escape_leaves_the_card_then_the_chosen_stack_then_the_vault() => AtSisels(async (visit, vault) =>
    {
        await visit.OpenCard(InBag(visit, vault, "Moth Dagger"));
        // The first entry is the state before any press. The second press only drops the chosen
        // stack, so it changes neither value and the same pair appears twice.
        List<(bool Card, bool Vault)> steps = [(QelTooltip.Visible, QelVaultWindow.IsOpen)];
        for (var press = 0; press < 3; press++)
        {
            await visit.Game.Press(Key.Escape);
            steps.Add((QelTooltip.Visible, QelVaultWindow.IsOpen));
        }
        Assert.Equal([(true, true), (false, true), (false, true), (false, false)], steps);
    });

    [Fact]
    public void A_bank_without_bags_takes_nothing() => AtSisels(async (visit, vault) =>
    {
        // A message with no bags leaves the vault without a single slot. The window must then
        // treat it as full and disable the deposit, not fail.
        await visit.Hear("BankInventoryUpdate", new() { ["numBags"] = 0, ["numItems"] = 0, ["open"] = true });
        await vault.Says("vt_vaultn", "No vault on this client yet");
        await visit.DoubleClick(InBag(visit, vault, "Moth Dagger"));
        Assert.Equal(("This vault is full.", false), (vault.Text("vt_toast"), vault["vt_depall"].Enabled));
    });

    [Fact]
    public void Search_and_filter_narrow_both_grids() => AtSisels(async (visit, vault) =>
    {
        await vault.Click("vt_search");
        // Spaces around the word and its case must not matter, and the count is the sum of both
        // grids.
        await visit.Game.Type(" IRON ");
        await vault.Says("vt_selhint", "3 match · 2 in the vault, 1 in your bag");
        // The filter applies on top of the search, and none of the three matches passes both.
        await vault.Click(vault["vt_filters"].Children[1]);
        Assert.Equal("0 match · 0 in the vault, 0 in your bag", vault.Text("vt_selhint"));
    }, "vault");

    [Fact]
    public void The_question_for_an_amount_goes_with_the_vault() => AtSisels(async (visit, vault) =>
    {
        await visit.Choose(InBag(visit, vault, "Cracked Shell"), "PUT SOME IN...");
        Assert.True(QelOverlay.IsAsking);
        // Closing comes from an event here, not from a click, and the open question must not
        // outlive the vault it asks about.
        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_STORAGE_WINDOW, "");
        await visit.Game.Until(() => !QelOverlay.IsAsking, seconds: 2);
    });
}
