/*
 * Tries out canvas components on small boards written as layout text. Board() wraps the elements
 * in a canvas, and the tests find their parts by box name, act on them through pointer, keys or
 * label texts, let frames or seconds pass, and read what became of them. Time has to pass because
 * many of these components do their work frame by frame. The game runs without a screen, at a
 * fixed 1280 by 720.
 */
using Selvane;

namespace Tests.Scene;

/// <summary>What the canvases of scenes are made of.</summary>
public class CanvasPieceTests
{
    static readonly EngineOptions wide = new() { Screen = ScreenKind.None, Width = 1280, Height = 720, Assemblies = [typeof(ClientAPI).Assembly] };

    static SceneObject Board(string elements) =>
        CanvasLayouts.Parse($"""<CanvasLayout><Box name="Board"><Canvas/>{elements}</Box></CanvasLayout>""").Make();

    /// <summary>
    /// No page lies before the first, so a pull of 100 to the right moves the strip by just 35. To
    /// the left the strip follows the pointer fully. The page turns somewhere between 59 and 61, on
    /// a bar 400 wide.
    /// </summary>
    [Theory]
    [InlineData(100, 35, 0)]
    [InlineData(-59, -59, 0)]
    [InlineData(-61, -61, 1)]
    public void A_bar_gives_way_at_its_ends_and_turns_when_it_was_pulled_far_enough(float pull, float shown, int page) => Play(async game =>
    {
        var board = Board("""
            <Box name="Bar" size="400 100">
              <CanvasPicture/>
              <PaginatedSkillBar viewport="Bar" content="Strip" pages="Strip/*"/>
              <Box name="Strip" anchor="left"><Box anchor="left"/><Box anchor="left"/><Box anchor="left"/></Box>
            </Box>
            """);
        var bar = board.FindFirst("Bar")!.Get<PaginatedSkillBar>()!;
        var strip = board.FindFirst("Strip")!.Box!;
        var from = Visitor.PlaceOf(bar);
        await game.Point(InputKind.PointerMove, from);
        await game.Point(InputKind.PointerDown, from);
        // The pull is spread over ten moves, so the last one is exactly the full distance that is
        // compared below.
        for (var step = 1; step <= 10; step++) await game.Point(InputKind.PointerMove, from + new Vector2(pull * step / 10, 0));
        Assert.Equal(shown, strip.AnchoredPosition.X, 0.1f);
        // Held still, it is no flick.
        await game.Seconds(0.2);
        await game.Point(InputKind.PointerUp, from + new Vector2(pull, 0));
        await game.Seconds(1);
        // Pages are as wide as the bar, so the strip must come to rest at 0 or at -400.
        Assert.Equal((page, -400f * page), (bar.CurrentPage, strip.AnchoredPosition.X));
    }, wide);

    /// <summary>
    /// Levels from 100 up are shown less 99, so 250 becomes 151, 100 becomes 1 and 120 becomes 21.
    /// 99 stays as it is, and so does text that does not have the expected form, such as "-" or
    /// "Lvl 500".
    /// </summary>
    [Theory]
    [InlineData(typeof(LevelTextFormatter), "99", "99")]
    [InlineData(typeof(LevelTextFormatter), "250", "151")]
    [InlineData(typeof(LevelTextFormatter), "-", "-")]
    [InlineData(typeof(GuildLevelFormatter), "100", "Ridez 1")]
    [InlineData(typeof(CharacterSelectLevelFormatter), "Level 42", "Level 42")]
    [InlineData(typeof(CharacterSelectLevelFormatter), "Level 120", "Ridez 21")]
    [InlineData(typeof(CharacterSelectLevelFormatter), "Lvl 500", "Lvl 500")]
    public void High_levels_are_counted_anew_and_only_once(Type kind, string written, string shown) => Play(async game =>
    {
        var label = Board($"""<Box name="Level"><CanvasLabel text="{written}"/><{kind.Name}/></Box>""").FindFirst("Level")!.Get<CanvasLabel>()!;
        var crown = new SceneObject("Crown");
        // The other two kinds have no such formatter, and the condition skips the assignment for
        // them.
        label.Get<LevelTextFormatter>()?.prestigeObject = crown;
        await game.Frames(2);
        // Somebody else switches it, and the 151 must not be read as a level.
        crown.Active = false;
        await game.Frames(2);
        // The formatter must switch the crown on again although the label now reads 151. Counting
        // that text anew would give 52.
        Assert.Equal((shown, written == "250"), (label.Text, crown.Active));
    }, wide);

    [Fact]
    public void A_seal_that_showed_somebody_of_level_120_shows_level_21_as_such() => Play(async game =>
    {
        var seal = Board("""
            <Box name="Seal"><Box name="word" active="false"/><QelCarvedNumeral wordmark="word"/>
            <CanvasLabel/><LevelTextFormatter carvedNumeral="Seal"/></Box>
            """).FindFirst("Seal")!;
        // 120 is shown as 21, so the real 21 that follows is the very text the formatter wrote
        // itself. It must be told apart by more than the text, or the wordmark would stay lit. 100
        // and 1 make the same pair.
        foreach (var (level, isRidez) in new[] { ("120", true), ("21", false), ("100", true), ("1", false) })
        {
            seal.Get<CanvasLabel>()!.Text = level;
            await game.Frames(2);
            Assert.Equal((level, isRidez), (level, seal.Find("word")!.Active));
        }
    }, wide);

    /// <summary>
    /// Whole tags go, a lone "&gt;" may stay, and "#" is dropped with both spaces around it kept. A
    /// "&lt;" that is never closed takes the rest with it. The last case is cut to 20 characters.
    /// </summary>
    [Theory]
    [InlineData("a<b>c</b>d", "acd")]
    [InlineData("a > b # c", "a > b  c")]
    [InlineData("open <b and gone", "open ")]
    [InlineData("abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrst")]
    public void A_field_keeps_what_may_stand_in_it(string typed, string kept) => Play(game =>
    {
        var field = Board("""<Box name="Field"><CanvasField/><RichInputSanitizer/></Box>""").FindFirst("Field")!.Get<CanvasField>()!;
        field.Text = typed;
        // The caret must follow the shortened text, as its old place could lie past the end.
        Assert.Equal((kept, kept.Length), (field.Text, field.CaretPosition));
        return Task.CompletedTask;
    }, wide);

    [Fact]
    public void A_panel_grows_into_its_place_whenever_it_appears_and_stands_there_exactly() => Play(async game =>
    {
        var panel = Board("""
            <Box name="Panel" at="30 40"><CanvasPicture/><CanvasGroup/><CanvasGroupToggler primary-key="G" require-ctrl="true"/>
            <CanvasMotion start-offset="0 -20"/><CanvasGroupAnimatedElementBridge/></Box>
            """).FindFirst("Panel")!;
        await game.Frames(2);
        await game.Press(Key.G);
        // The toggler asks for Ctrl, so the key alone must do nothing.
        Assert.False(panel.Get<CanvasGroup>()!.Shown);
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftControl });
        await game.Press(Key.G);
        Assert.True(panel.Get<CanvasGroup>()!.Shown);
        Assert.InRange(panel.LocalScale.X, 0.9f, 0.999f);
        // The panel is moved while it still grows. The motion must not write back the place it
        // started from, so it ends at 30 + 100 and 40, with nothing left of its start offset.
        panel.Box!.AnchoredPosition += new Vector2(100, 0);
        await game.Seconds(0.3);
        Assert.Equal(Vector3.One, panel.LocalScale);
        Assert.Equal(new(130, 40), panel.Box.AnchoredPosition);
    }, wide);

    [Fact]
    public void A_throttled_button_rests_and_is_left_as_it_was_when_its_panel_closes() => Play(async game =>
    {
        var button = Board("""<Box name="Button"><CanvasPicture colour="#FF0000"/><CanvasButton/><HandleButtonClick/></Box>""")
            .FindFirst("Button")!.Get<CanvasButton>()!;
        var clicks = 0;
        button.Clicked += () => clicks++;
        async Task Click(int expected)
        {
            await game.Click(button);
            // The second click falls into the rest that the first one began, so it must not count.
            await game.Click(button);
            Assert.Equal((expected, false), (clicks, button.Interactable));
        }

        await game.Frames(2);
        await Click(1);
        await game.Seconds(1.1);
        await Click(2);
        // Closing comes in the middle of the rest. No frame passes before the check, so the button
        // and its colour must be restored at once, or the panel would reopen with a dead button.
        button.Object.Active = false;
        Assert.Equal((true, new Colour(1, 0, 0)), (button.Interactable, button.Target!.Colour));
    }, wide);

    [Fact]
    public void The_guide_passes_over_broken_lines() => Play(async game =>
    {
        Resources.Add("quests",
            "head\n1,Ford,1,Carry oil,BeginnersQuest,Isha\r\n2,Short,1\n3,Lost,1,Do,NoQuest,Isha\n4,Bells,5,Ring, mainquest ,Nobody,more");
        var board = Board("""
            <Box><QuestGuideLoader quest-guide-prefab="Quest" beginners-quest-container="First" main-quest-container="Main"/></Box>
            <Box name="First"/><Box name="Main"/>
            <Template><Box name="Quest"><QuestGuideEntryUI quest-level-text="level" npc-images-parent="givers"/>
              <Box name="level"><CanvasLabel/></Box><Box name="givers"><Box name="Isha"/><Box name="Vanu"/></Box></Box></Template>
            """);
        await game.Frames(2);
        // Joins the level of each quest with the names of the givers still switched on, so "Level
        // 1Isha" also proves that Vanu is hidden.
        string Show(string section) => string.Join(';', board.FindFirst(section)!.Children.Select(static quest =>
            quest.FindFirst("level")!.Get<CanvasLabel>()!.Text
            + string.Concat(quest.FindFirst("givers")!.Children.Where(static one => one.Active).Select(static one => one.Name))));
        Assert.Equal(("Level 1Isha", "Level 5"), (Show("First"), Show("Main")));
    }, wide);

    [Fact]
    public void A_long_line_runs_past_and_rests_at_both_ends() => Play(async game =>
    {
        var label = Board("""
            <Box size="100 30"><Box name="News" inset="0"><CanvasLabel text="The causeway lamps are lit again"/><RichMarqueeScroller/></Box></Box>
            """).FindFirst("News")!.Get<CanvasLabel>()!;
        // The line travels by what sticks out of the 100 wide box, and 12 more.
        var way = label.PreferredWidth - 100 + 12;
        await game.Seconds(1);
        Assert.Equal(0, label.Box.AnchoredPosition.X);
        // After a first rest of about 1.2 seconds it runs at 35 a second. The extra half second
        // falls into the rest at the far end.
        await game.Seconds(0.2 + way / 35 + 0.5);
        Assert.Equal(-way, label.Box.AnchoredPosition.X, 0.01f);
        // A text that fits must go back to the start and take the box's width again, not keep the
        // offset of the long one.
        label.Text = "Short";
        await game.Frames(2);
        Assert.Equal((0, 100), (label.Box.AnchoredPosition.X, label.Box.Width));
    }, wide);
}
