/*
 * Checks how layout files become elements, how layouts use one another and how faults in content
 * are reported. Content writes the files of a test into a folder of its own and returns options
 * that point the game at it, after which the tests go through Layout.Need and Create,
 * DocumentFiles.Check or Layout.Parse. Portrait is the custom element whose properties the
 * attributes must reach.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

/// <summary>A kind of element that a game might add.</summary>
public class Portrait : Element
{
    public enum Frame { Round, PointedArch }

    public string ShowTitle { get; set; } = "";
    public int Level { get; set; } = 1;
    public float Share { get; set; }
    public Colour Light { get; set; }
    public Frame FrameForm { get; set; }
    public int PartsWhenLoaded { get; private set; }
    /// <summary>
    /// Keeps the number of children at the moment of the call, so a test can tell whether the parts
    /// were in place by then.
    /// </summary>
    protected internal override void OnLoaded() => PartsWhenLoaded = Children.Count;
}

public class LayoutTests
{
    /// <summary>A folder with layouts and sheets, as the game's content.</summary>
    static EngineOptions Content(params (string Path, string Text)[] files)
    {
        // Each call gets a new folder with a unique name, so tests cannot see each other's files.
        var folder = Directory.CreateTempSubdirectory("qel-content-").FullName;
        foreach (var (path, text) in files)
        {
            var file = Path.Combine(folder, path);
            // The paths hold subfolders such as layouts/hall, which must exist before the file is
            // written. Creating one that is already there does nothing.
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        // The assembly of Portrait is handed over so that its tag can be found by name.
        return new() { Screen = ScreenKind.None, ContentFolder = folder, Assemblies = [typeof(Portrait).Assembly] };
    }

    [Fact]
    public void A_layout_is_made_with_its_sheets_its_parts_and_those_of_others() => Show(async (game, root) =>
    {
        var layout = Layout.Need("hall/Seat");
        var first = layout.Create();
        root.Add(first);
        // A second copy from the same layout shows that creating one does not use it up; the count
        // of two portraits at the end rests on this.
        root.Add(layout.Create());
        await game.Frames();
        var portrait = first.Find<Portrait>("hero")!;
        // Attribute names match without regard to case and hyphens, so frame-form sets FrameForm
        // and pointed-arch gives PointedArch. The final 2 counts the plain element and the used
        // layout, both present when OnLoaded ran.
        Assert.Equal(("a < b", 7, 0.5f, "#FF9000", Portrait.Frame.PointedArch, 2),
            (portrait.ShowTitle, portrait.Level, portrait.Share, portrait.Light.ToString(), portrait.FrameForm, portrait.PartsWhenLoaded));
        Assert.True(portrait.IgnoresPointer);
        // The name given where the layout is used replaces the "line" that its own file gives.
        Assert.Equal("Name", first.Find("row")!.Find<Label>()!.Text);
        // The width needs both classes of .seat.big. The height comes from the sheet that only the
        // inner layout asks for.
        Assert.Equal((300, 60), (portrait.Resolved.Width, first.Find("row")!.Resolved.Height));
        Assert.Equal(2, root.FindAll<Portrait>().Count);
    }, options: Content(
        ("layouts/hall/Seat.xml", """
            <Layout sheets="hall">
              <Portrait name="hero" class="seat big" pointer="ignore" Show-Title="a &lt; b" level="7" share="0.5" light="#FF9000" frame-form="pointed-arch">
                <Element/>
                <Use layout="kit/row" name="row"/>
              </Portrait>
            </Layout>
            """),
        ("layouts/kit/row.xml", """<Layout sheets="kit"><Element name="line" class="row"><Label text="Name"/></Element></Layout>"""),
        ("styles/hall.css", ".seat.big { width: 300px; }"),
        ("styles/kit.css", ".row { height: 60px; }")));

    [Fact]
    public void A_layout_is_filled_in_where_another_uses_it() => Play(game =>
    {
        var made = Layout.Need("shop").Create();
        var board = made.Find("board")!;
        // The title is passed in by the user of the window, while the button falls back to the
        // text after the bar in {close|Close}, as nobody passes it. The board still has two
        // children, because the ware went into its body.
        Assert.Equal((2, "Lamps", "12", "Close"),
            (board.Children.Count, board.Find<Label>("title")!.Text, board.Find<Label>("count")!.Text, board.Find<Button>()!.Text));
        Assert.True(board.Classes.Has("win") && board.Classes.Has("wide"));
        // Content written inside the Use lands in the element marked inside="here".
        Assert.Equal("body", board.Find("ware")!.Parent!.Name);
        return Task.CompletedTask;
    }, Content(
        ("layouts/window.xml", """
            <Layout><Element class="win">
              <Element><Label name="title" text="{title}"/><Button text="{close|Close}"/></Element>
              <Element name="body" inside="here"/>
            </Element></Layout>
            """),
        ("layouts/shop.xml", """
            <Layout>
              <Use layout="window" name="board" class="wide" title="Lamps">
                <Element name="ware"><Use layout="badge" name="count" n="12"/></Element>
              </Use>
            </Layout>
            """),
        ("layouts/badge.xml", """<Layout><Label class="badge" text="{n}"/></Layout>""")));

    [Fact]
    public void Every_fault_of_the_content_is_named_with_file_and_line() => Play(game =>
    {
        // The faults are sorted by ordinal comparison, so the list must be kept in that order.
        // Names that do exist are absent from it: the sheet "good", and --rare, which bad.css uses
        // though only good.css declares it.
        Assert.Equal(
        [
            "layouts/bad.xml, line 1: there is no style sheet \"nowhere\"",
            "layouts/bad.xml, line 2: there is no element type \"Buton\"",
            "layouts/bad.xml, line 3: there is no attribute \"colour\"",
            "layouts/bad.xml, line 4: Level: \"many\" is not a whole number",
            "layouts/bad.xml, line 5: there is no layout \"kit/none\"",
            "layouts/bad.xml, line 6: the layout \"plain\" asks for no \"titel\"",
            "layouts/broken.xml, line 2: The 'Element' start tag on line 1 position 10 does not match the end tag of 'Layout'. Line 2, position 3.",
            "layouts/self.xml, line 1: the layout \"self\" uses itself",
            "styles/bad.css, line 1: there is no property \"widht\"",
            "styles/bad.css, line 2: background-image: there is no picture \"kit/none\"",
            "styles/bad.css, line 3: color: there is no variable \"--none\"",
        ], DocumentFiles.Check().Select(fault => fault.ToString()).Order(StringComparer.Ordinal));
        return Task.CompletedTask;
    }, Content(
        ("layouts/bad.xml", """
            <Layout sheets="nowhere good">
              <Buton/>
              <Element colour="red"/>
              <Portrait Level="many"/>
              <Use layout="kit/none"/>
              <Use layout="plain" titel="x"/>
            </Layout>
            """),
        ("layouts/plain.xml", "<Layout><Element/></Layout>"),
        ("layouts/self.xml", "<Layout><Use layout=\"self\"/></Layout>"),
        ("layouts/broken.xml", "<Layout><Element>\n</Layout>"),
        ("styles/bad.css", ".a { widht: 1px; }\n.a { background-image: url(kit/none); }\n.a { color: var(--none); border-color: var(--rare); }"),
        ("styles/good.css", ".b { --rare: #FFFFFF; }")));

    [Fact]
    public void A_broken_layout_shows_what_can_be_read() => Show(async (game, root) =>
    {
        // The expected messages are announced before the parsing that causes them.
        game.Expect("there is no element type");
        game.Expect("does not match the end tag");
        Layout.Parse("<Layout>\n<Nothing name=\"a\"><Label name=\"b\" text=\"here\"/></Nothing><Element></Layout>").Fill(root);
        await game.Frames();
        // The unknown tag still yields an element with its name and its child, and the text before
        // the broken end is kept.
        Assert.Equal("here", root.Find("a")!.Find<Label>("b")!.Text);
    });
}
