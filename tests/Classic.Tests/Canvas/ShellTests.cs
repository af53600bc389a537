/*
 * Exercises the parts that canvas windows are built from: lists, windows, resizing, shared frames,
 * paging, menu rows, the small tooltip and money fields. A test puts a piece of markup on the
 * canvas, works it by pointer, key or direct call, and compares positions, texts or visibility.
 * Three small components at the top give abstract or message-driven code something concrete to act
 * on. Most effects appear a frame or two after their cause, which is why frames are awaited
 * between an action and its check.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class ShellTests
{
    /// <summary>
    /// The smallest list that shows its own order: a cell's text is its current index, while its
    /// name tells which place it was given when it was put in.
    /// </summary>
    sealed class Names : VyList<CanvasLabel>
    {
        public int Count;

        public IEnumerable<CanvasLabel> Cells => cells;

        public override int NumberOfCells() => Count;
        public override void UpdateCell(int index, CanvasLabel cell) => cell.Text = $"{index}";
    }

    /// <summary>
    /// Opens by J and wires no events, so what the test sees comes from the base window alone.
    /// </summary>
    sealed class Plain : CanvasWindowBase
    {
        protected override bool KeyWasPressed => Input.WasPressed(Key.J);
        protected override void Listen(Wiring wiring) { }
    }

    /// <summary>
    /// Keeps the last colour it was sent. The swatch reaches Dye by the name in its markup, so
    /// renaming the method breaks the test without a compile error.
    /// </summary>
    sealed class Cloth : Component
    {
        public Colour Dyed;

        [Notice]
        public void Dye(Colour colour) => Dyed = colour;
    }

    [Fact]
    public void A_swatch_sends_its_colour_and_a_field_takes_the_keys_as_it_comes_up() => OnABareCanvas(async game =>
    {
        var cloth = Put("""
            <Column>
              <Button name="Swatch" normal-colour="#00FF00" clicked="SendButtonColor"><CanvasSendColor receiver="Form" functionName="Dye"/></Button>
              <Column name="Form"><Field name="Motto" active="false"><SetFocus/></Field></Column>
            </Column>
            """).Find("Form")!.Add<Cloth>();
        await game.Click(Named("Swatch"));
        // The field starts inactive and is never clicked. The typed text can arrive only if
        // SetFocus gives it the keys as it becomes active.
        Named("Motto").Object.Active = true;
        await game.Type("Light");
        Assert.Equal((new Colour(0, 1, 0), "Light"), (cloth.Dyed, Named("Motto").Get<CanvasField>()!.Text));
    });

    [Fact]
    public void A_list_hides_its_first_cells_and_takes_them_back_behind_the_others() => OnABareCanvas(async game =>
    {
        var column = Put("<Column/>");
        var list = column.Add<Names>(made =>
        {
            made.gridTransform = column;
            made.cellPrefab = Put("<Label/>").Get<CanvasLabel>();
        });
        // Gives the visible cells as name=text in the order in which they stand in the column;
        // hidden ones are left out.
        string Show(int count)
        {
            list.Count = count;
            list.Refresh();
            return string.Join(' ', column.GetAllInChildren<CanvasLabel>().Select(cell => $"{cell.Name}={cell.Text}"));
        }

        // Five cells are C0 to C4. Shrinking to three hides C0 and C1, and C2 to C4 are numbered 0
        // to 2. Growing again puts the two hidden cells behind the others under the new names C3
        // and C4, so names repeat; the comparison with the first array proves that the same
        // objects came back.
        Show(5);
        var first = list.Cells.ToArray();
        Assert.Equal("C2=0 C3=1 C4=2", Show(3));
        Assert.Equal("C2=0 C3=1 C4=2 C3=3 C4=4", Show(5));
        Assert.Equal([.. first[2..], .. first[..2]], list.Cells);

        // Clearing starts the names at C0 again. The old cells may linger until the frames have
        // passed, so the children are counted after that.
        list.ClearAllCells();
        Assert.Equal("C0=0 C1=1", Show(2));
        await game.Frames(2);
        Assert.Equal(2, column.Children.Count);
    });

    [Fact]
    public void A_window_opens_by_its_key_is_dragged_comes_to_the_front_and_closes_by_its_cross() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var window = Put("""<Window name="Plain"><Field name="Field"/></Window>""").Add<Plain>();
        var other = Put("""<Window at="-500 0"/>""");
        await game.Press(Key.J);
        Assert.True(window.IsOpen && SelvaneSettings.Instance!.isWindowOpened());

        await game.Drag(Visitor.PlaceOf(window.titleBar!), new Vector2(900, 500));
        Assert.True(Vector2.Distance(new(900, 500), Visitor.PlaceOf(window.titleBar!)) < 0.1f);
        Assert.True(SelvaneCursor.PointsAtUI);
        // The click on the other window and then on the field has to bring this one back to the
        // front. J now goes to the field as text and must not close the window. Index compares
        // only siblings, hence the check of the parent.
        await game.Click(other.Box!);
        await game.Click(Named("Field"));
        await game.Press(Key.J);
        Assert.True(window.IsOpen && window.Object.Index > other.Index && window.Object.Parent == other.Parent);

        await game.Click(window.Object.FindFirst("close")!.Box!);
        Assert.False(window.IsOpen || SelvaneSettings.Instance.isWindowOpened());
        // Nothing may be left to catch the pointer where the title bar was.
        Assert.Null(Router.Pick(new(900, 500)));
        await game.Click(other.FindFirst("close")!.Box!);
        Assert.False(other.Active);
    });

    [Fact]
    public void Windows_at_rest_allocate_nothing_shown_or_hidden() => Play(async game =>
    {
        // Lets things settle for 20 frames, then takes the least of three rounds of 8 frames. A
        // stray allocation spoils one round but not the least of them, whereas a steady one shows
        // in all three. The counter covers the calling thread alone.
        async Task<long> Allocated()
        {
            await game.Frames(20);
            var least = long.MaxValue;
            for (var round = 0; round < 3; round++)
            {
                var before = GC.GetAllocatedBytesForCurrentThread();
                await game.Frames(8);
                least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
            }
            return least;
        }

        // The pointer rests in the middle of the 320 by 180 screen for both measurements, and the
        // first, without any windows, is the limit for the second.
        await game.Point(InputKind.PointerMove, new(160, 90));
        var without = await Allocated();
        Resources.Load<Template>("canvas/interface")!.Make();
        // The first two windows are hidden and the last two shown, so both states are measured at
        // once.
        for (var i = 0; i < 4; i++)
            Put($"""<Window title="Satchel" shown="{i > 1}"><Slot/><Field/><ScrollView><Button text="Sort"/></ScrollView></Window>""");
        Assert.InRange(await Allocated(), 0, without);
    }, Desktop.Options([]) with { Screen = ScreenKind.OffScreen, FirstScene = null, Width = 320, Height = 180 });

    [Fact]
    public void A_window_starts_off_the_middle_and_a_reset_puts_it_off_the_other_way() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var window = Put("""<Window size="400 200" resetPositionOnStartup="true"/>""");
        await game.Frames(2);
        // The middle is (960, 540). The window starts 100 right and 50 up in these coordinates,
        // and the reset puts it the same distance to the other side.
        Assert.Equal(new Vector3(1060, 590), window.LocalPosition);
        SelvaneEventSystem.DispatchEvent(EVENTS.WINDOWS_RESET);
        await game.Frames(2);
        Assert.Equal(new Vector3(860, 490), window.LocalPosition);
    });

    /// <summary>
    /// The panel begins 200 wide and the drag is added or, with up false, subtracted: 200 + 50 =
    /// 250 and 200 - 50 = 150. Then the limits apply: 200 + 700 stops at 400 and 200 - 150 stops at
    /// 100. The height stays, as the drag is level.
    /// </summary>
    [Theory]
    [InlineData(true, 50, 250)]
    [InlineData(false, 50, 150)]
    [InlineData(true, 700, 400)]
    [InlineData(true, -150, 100)]
    public void A_panel_is_resized_within_its_limits(bool up, float dragged, float width) => OnABareCanvas(async game =>
    {
        var panel = Put($"""<Picture size="200" takes-pointer="true"><CanvasResize panelToResize="." resizeUp="{up}"/></Picture>""").Box!;
        await game.Drag(Visitor.PlaceOf(panel), Visitor.PlaceOf(panel) + new Vector2(dragged, 0));
        Assert.Equal(new Vector2(width, 200), panel.Size);
    });

    [Fact]
    public void A_shared_frame_keeps_the_last_page_that_opened_and_closes_with_it() => OnABareCanvas(async game =>
    {
        var frame = Put("""
            <Box>
              <CanvasSharedUIFrameParent childFrameButtons="openers/*"/>
              <Box name="a"/><Box name="b"/>
              <Box name="openers">
                <Box><CanvasSharedParentButton targetFrame="a" toggleKey="J"/></Box>
                <Box><CanvasSharedParentButton targetFrame="b" toggleKey="K"/></Box>
              </Box>
            </Box>
            """);
        await game.Frames(2);
        // Another page's key swaps the pages, while the key of the page that is showing closes it
        // and the frame too. The openers box is the third child and stays out of the comparison.
        foreach (var (key, shown) in new[] { (Key.K, "b"), (Key.J, "a"), (Key.K, "b"), (Key.K, "") })
        {
            await game.Press(key);
            await game.Frames(2);
            Assert.Equal(shown, string.Concat(frame.Children.Take(2).Where(page => page.Active).Select(page => page.Name)));
            Assert.Equal(shown != "", frame.Box!.IsShown);
        }
    });

    [Fact]
    public void A_pager_starts_on_the_active_page_and_goes_round() => OnABareCanvas(async game =>
    {
        var pager = Put("""<Box><CanvasPagination pagesParent="."/><Box active="false"/><Box/><Box active="false"/></Box>""")
            .Get<CanvasPagination>()!;
        await game.Frames(2);
        var seen = new List<int>();
        // The middle page, index 1, is the active one at the start. Two steps forward give 2 and,
        // past the end, 0; one step back gives 2 again. Switching the pager off keeps its page,
        // and a click on it then changes nothing.
        foreach (var turn in new Action[] { pager.OnNextClick, pager.OnNextClick, pager.OnPrevClick, () => pager.Enabled = false, pager.OnPrevClick })
        {
            turn();
            seen.Add(pager.Object.Children.Single(page => page.Active).Index);
        }
        Assert.Equal([2, 0, 2, 2, 2], seen);
    });

    [Fact]
    public void A_menu_row_is_indented_opens_its_parent_and_reports_its_path() => OnABareCanvas(async game =>
    {
        CanvasMenuSlot parent = Put("<MenuRow/>").Get<CanvasMenuSlot>()!, row = Put("<MenuRow/>").Get<CanvasMenuSlot>()!;
        var asked = "";
        parent.Setup("Weapons", 0, "Type", "Weapon", null, "0", 0, hasChildren: true, null);
        // The row sits at level 2, hence twice the margin per level. Its callback gets the
        // category, the value and the path as they were passed in.
        row.Setup("Bows", 2, "SubType", "Bow",
            (category, value, path) => asked = $"{category} {value} {path}", "0;1", 1, hasChildren: false, parent);
        row.Show();
        row.SetupMark(true);
        await game.Click(row);
        Assert.Equal(("<sprite=1>Weapons", "Bows", "SubType Bow 0;1"), (parent.Name!.Text, row.Name!.Text, asked));
        Assert.Equal(2 * row.leftMarginPer, row.Name.Margin.Left);
    });

    /// <summary>
    /// The tooltip is 200 by 50 on a 1920 by 1080 screen. Show puts it 5 beyond the pointer and
    /// holds it on the screen: 1920 - 200 = 1720 and 1080 - 50 = 1030. On the next frame it goes to
    /// the other side where room is short: 1800 - 5 - 200 = 1595 and 1060 - 5 - 50 = 1005. In the
    /// last case x also moves on from 105 to 135.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 15, 15, 15, 15)]
    [InlineData(1800, 10, 1720, 15, 1595, 15)]
    [InlineData(100, 1060, 105, 1030, 135, 1005)]
    public void The_mini_tooltip_keeps_beside_the_pointer(float x, float y, float firstX, float firstY, float thenX, float thenY) =>
        OnABareCanvas(async game =>
    {
        var tip = CanvasMiniTooltip.Instance!;
        var target = Put("<Box/>");
        // Without this the box would fit itself to its content and the expected positions would
        // not hold.
        tip.Box.Fit = BoxFit.None;
        tip.Box.Size = new(200, 50);
        await game.Point(InputKind.PointerMove, new(x, y));
        tip.Show(target);
        Assert.Equal(new Vector3(firstX, firstY), tip.Object.Position);
        await game.Frames();
        Assert.Equal(new Vector3(thenX, thenY), tip.Object.Position);
        // A tooltip must not outlive its target; it notices on the next frame.
        target.Active = false;
        await game.Frames();
        Assert.False(tip.Box.IsShown);
    });

    [Fact]
    public void Money_is_shown_as_it_changes_and_entered_by_denomination() => OnTheCanvas(async visit =>
    {
        var purse = Put("<Purse/>").Box!;
        await visit.Arrange("give Verida 1000000", "give Dovoz 7");
        Assert.Equal([.. new[] { 2, 1 }.Select(position => $"{visit.Inventory.GetMainCurrency(position)!.current:N0}")], TextsOn(purse));

        // Three coins, 901 to 903, of which 100 make one of the next. The last converts to
        // nothing.
        Currency[] chain = [.. Enumerable.Range(901, 3)
            .Select(id => new Currency { id = id, group = 9, position = id - 901, conversionAmountReq = 100 })];
        chain[0].convertsTo = 902;
        chain[1].convertsTo = 903;
        foreach (var coin in chain) visit.Inventory.currencies[coin.id] = coin;
        var panel = Put("""<MoneyFields width="600"/>""").Get<CanvasCurrencyInputPanel>()!;
        (int, long) Entered()
        {
            panel.GetCurrencyAmount(out var id, out var amount);
            return (id, amount);
        }

        Assert.Equal((-1, 0), Entered());
        panel.SetCurrencies(chain);
        // 12345 of the lowest coin splits into 45, then 123 into 23 and 1.
        panel.SetCurrencyAmounts(901, 12345);
        Assert.Equal(["45", "23", "1"], TextsOn(panel));
        // The middle field counts hundreds beside an unchanged 45 and 10000: 5 gives 500 + 10045 =
        // 10545, and a lone minus counts as 0. The long entry gives a sum beyond the range of int,
        // so the arithmetic has to be done in long.
        foreach (var (typed, sum) in new[] { ("5", 10545L), ("-", 10045L), ("999999999", 100_000_009_945L) })
        {
            panel.RichInputFields[1].Text = typed;
            Assert.Equal((901, sum), Entered());
        }
    });
}
