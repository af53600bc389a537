/*
 * Builds canvas boards from markup text and checks what comes out: references and listeners
 * resolved by name, and faults reported with their place. The first test makes a board around the
 * Till component declared at the end, copies parts of it and compares the counts kept by the
 * original and the copy. The second puts one broken line into a small document and reads what
 * reaches the log while it is made.
 */
namespace Tests.Canvases;

public class LayoutTests
{
    /// <summary>
    /// The markup below uses Till as an element, so the assembly that declares it is listed here.
    /// </summary>
    static readonly EngineOptions withThisAssembly = new() { Screen = ScreenKind.None, Assemblies = [typeof(Till).Assembly] };

    [Fact]
    public void References_and_calls_are_set_by_name_and_go_along_with_a_copy() => Play(async game =>
    {
        Resources.Add("canvas/kit/coin-button", """
            <CanvasLayout><Box size="40"><CanvasButton/><Box name="caption"><CanvasLabel text="{text|Coin}"/></Box></Box></CanvasLayout>
            """);
        var board = new Board("""
            <Box name="till">
              <Till caption="Five" buttons="Coins/*" row="Row"/>
              <Box name="Coins">
                <CoinButton name="One" clicked="Ring"/>
                <CoinButton name="Five" text="Five coins" width="90" clicked="Take(5), till.Ring"/>
              </Box>
              <Box name="switch"><CanvasToggle changed="IsOpen"/></Box>
              <Template><CoinButton name="Row" clicked="Take(2)"/></Template>
            </Box>
            """);
        var till = board.Get<Till>("till");
        // The caption names a button but the field is a CanvasLabel, so the label inside that
        // button is what it holds. Width 90 wins over the kit's size of 40.
        Assert.Equal(("Five coins", 90), (till.caption!.Text, board["Five"].Width));
        Assert.Equal((till, "Ring"), till.buttons[0].Listeners.Select(call => (call.Target, call.Method.Name)).Single());

        // Calls within the copied part must go to the copy: Five adds 5 and rings once on twin.
        // The row copied under the original till adds its 2 there, which leaves 2 and 0 on one
        // side, 5 and 1 on the other.
        var twin = till.Object.Copy(board.Root).Get<Till>()!;
        twin.buttons[1].Invoke();
        twin.GetInChildren<CanvasToggle>()!.IsOn = true;
        till.row!.Object.Copy(till.Object).Get<CanvasButton>()!.Invoke();
        await game.Frames();
        Assert.Equal((2, 0, false), (till.Taken, till.Rings, till.IsOpen));
        Assert.Equal((5, 1, true, "Five coins"), (twin.Taken, twin.Rings, twin.IsOpen, twin.caption!.Text));
    }, withThisAssembly);

    [Theory]
    [InlineData("""<Lantern/>""", "there is no component \"Lantern\"")]
    [InlineData("""<Box glow="1"/>""", "there is no attribute \"glow\"")]
    [InlineData("""<Box size="1 2 3"/>""", "size: ")]
    [InlineData("""<Box><CanvasPicture colour="var(--none)"/></Box>""", "colour: there is no variable")]
    [InlineData("""<Box><CanvasSlider fill="nobody"/></Box>""", "Fill: there is no element \"nobody\"")]
    [InlineData("""<Box><CanvasField label="before"/></Box>""", "Label: \"before\" has no CanvasFieldText")]
    [InlineData("""<Box><CanvasButton clicked="Fly"/></Box>""", "Clicked: nothing here has a \"Fly\"")]
    [InlineData("""<Use layout="canvas/none"/>""", "there is no layout \"canvas/none\"")]
    [InlineData("""<Box size=1/>""", "")]
    public void A_fault_is_named_with_file_and_line_and_the_rest_shows(string broken, string fault) => Play(game =>
    {
        var errors = new List<string>();
        void Hear(LogLine line)
        {
            // What other tests have left running may speak as well.
            if (line.Text.StartsWith("shop", StringComparison.Ordinal)) errors.Add(line.Text);
        }

        game.Expect("shop, line 3");
        Log.Written += Hear;
        var root = CanvasLayouts.Parse($"<CanvasLayout><Box>\n<Box name=\"before\"/>\n{broken}\n<Box name=\"after\"/></Box></CanvasLayout>", "shop")
            .Make();
        Log.Written -= Hear;
        Assert.StartsWith("shop, line 3: " + fault, Assert.Single(errors));
        // The unquoted attribute is no well-formed XML, so there just what precedes it is looked
        // for. With the other faults the element behind must be there too.
        Assert.NotNull(root.Find(fault == "" ? "before" : "after"));
        return Task.CompletedTask;
    });
}

public sealed class Till : Component
{
    public CanvasLabel? caption;
    public List<CanvasButton> buttons = [];
    public CanvasButton? row;
    public int Taken, Rings;

    public bool IsOpen { get; set; }

    public void Ring() => Rings++;
    public void Take(int coins) => Taken += coins;
}
