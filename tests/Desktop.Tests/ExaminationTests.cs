/*
 * Builds small windows from markup and compares what Examiner finds in them with what each row
 * expects. The first theory makes a document styled by Sheet, the second a canvas. Both wait three
 * frames, so that sizes and places are settled before the examination. Only findings within
 * "Examined" are kept, which shuts out anything else on the screen. The element at fault is named
 * "it", so a row fixes the culprit as well as the kind of flaw.
 */
namespace Tests;

/// <summary>The tour's eyes: each flaw is found, and what only resembles one is not.</summary>
public class ExaminationTests
{
    /// <summary>
    /// The rows for cut text need it to be wider than 200 pixels; it has 42 characters, set at 30
    /// pixels in the documents.
    /// </summary>
    const string Long = "A name that is much too long for its place";

    /// <summary>
    /// Places are chosen for the rows below: .first covers 100 to 400 across and .second 300 to
    /// 600, so they share 100 pixels. .card lies exactly over .first with a solid background. The
    /// rules for .second and .beyond must stay after the shared one, whose left they override.
    /// </summary>
    const string Sheet = """
        .document { font-size: 30px; }
        .narrow { width: 200px; white-space: nowrap; }
        .clip { overflow: hidden; }
        .dots { overflow: hidden; text-overflow: ellipsis; }
        .low { width: 200px; height: 50px; }
        .low Label { white-space: normal; flex-shrink: 0; }
        .first, .second, .beyond, .card { position: absolute; left: 100px; top: 100px; width: 300px; height: 100px; }
        .second { left: 300px; }
        .beyond { left: 2800px; }
        .card { background-color: #000000; }
        .tall { height: 3000px; flex-shrink: 0; }
        .gone { opacity: 0; }
        """;

    /// <summary>
    /// A null flaw marks a harmless likeness: text shortened by an ellipsis, text or buttons that
    /// scrolling can reach, text in something wholly transparent, and a button covered by an opaque
    /// card. As raw keys count joined words, capitals with underscores and even "Server version
    /// mismatch", whereas the name "McAllister" does not.
    /// </summary>
    [Theory]
    [InlineData($"""<Label name="it" class="narrow clip" text="{Long}"/>""", Flaw.CutText)]
    [InlineData($"""<Label name="it" class="narrow" text="{Long}"/>""", Flaw.CutText)]
    [InlineData($"""<Element class="low clip"><Label name="it" text="{Long}"/></Element>""", Flaw.CutText)]
    [InlineData($"""<Label class="narrow dots" text="{Long}"/>""", null)]
    [InlineData($"""<ScrollView class="low"><Label text="{Long}"/></ScrollView>""", null)]
    [InlineData($"""<Element class="gone"><Label class="narrow clip" text="{Long}"/></Element>""", null)]
    [InlineData("""<Button name="it" class="beyond"/>""", Flaw.OffScreen)]
    [InlineData("""<ScrollView class="low"><Element class="tall"/><Button text="Far"/></ScrollView>""", null)]
    [InlineData("""<Button class="first"/><Toggle name="it" class="second"/>""", Flaw.Overlap)]
    [InlineData("""<Button class="first"/><Element class="card"><Button text="Yes"/></Element>""", null)]
    [InlineData("""<Icon name="it" class="first" source="relief/wood/Sack"/>""", Flaw.StandIn)]
    [InlineData("""<Icon class="first" source="relief/steel/Sword"/>""", null)]
    [InlineData("""<Label name="it" text="cooldownNoEnd"/>""", Flaw.RawKey)]
    [InlineData("""<Label name="it" text="Server version mismatch"/>""", Flaw.RawKey)]
    [InlineData("""<Label name="it" text="BAG_IS_FULL"/>""", Flaw.RawKey)]
    [InlineData("""<Label text="McAllister"/>""", null)]
    public void A_flaw_is_found_with_the_name_of_its_element(string elements, Flaw? flaw) => Play(async game =>
    {
        // The layout refers to its sheet by this name, so the sheet is registered before the
        // layout is parsed.
        Resources.Add("examined", StyleSheet.Parse(Sheet));
        var layout = Layout.Parse($"""<Layout sheets="examined">{elements}</Layout>""", "examined");
        // The document gets a panel of its own, whose name the filter below looks for.
        new SceneObject("Window").Add<Document>(window => (window.Layout, window.Panel) = (layout, new("Examined")));
        await game.Frames(3);
        var found = Examiner.Examine().Where(finding => finding.IsWithin("Examined"));
        // The whole list is compared: a second finding or one on another element fails the row,
        // and null demands none.
        Assert.Equal(flaw is { } expected ? [(expected, "it")] : [], found.Select(finding => (finding.Flaw, finding.Element.Name)));
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    /// <summary>
    /// Canvas labels shorten themselves with an ellipsis unless told otherwise, so a label of width
    /// 200 is harmless and the first row has to switch that off. Buttons collide when they share a
    /// box, but not when one of them sits in a frame of its own. A hidden frame is not examined,
    /// even with a raw key in it.
    /// </summary>
    [Theory]
    [InlineData($"""<Label name="it" width="200" ellipsis="false" text="{Long}"/>""", Flaw.CutText)]
    [InlineData($"""<Text name="it" size="200 28" text="{Long}"/>""", Flaw.CutText)]
    [InlineData($"""<Box size="200 40"><CanvasMask/><Label name="it" text="{Long}"/></Box>""", Flaw.CutText)]
    [InlineData($"""<Label width="200" text="{Long}"/>""", null)]
    [InlineData($"""<ScrollView size="200 40"><Text text="{Long}"/><Button text="Far"/></ScrollView>""", null)]
    [InlineData("""<Frame shown="false"><Label text="BAG_IS_FULL"/></Frame>""", null)]
    [InlineData("""<Button name="it" anchor="right" at="20 0"/>""", Flaw.OffScreen)]
    [InlineData("""<Box><CanvasGroup/><Button/><Toggle name="it" at="30 0"/></Box>""", Flaw.Overlap)]
    [InlineData("""<Box><CanvasGroup/><Button/><Frame><Button/></Frame></Box>""", null)]
    [InlineData("""<Frame><Button/></Frame><Frame><Button/></Frame>""", null)]
    [InlineData("""<Picture name="it" picture="relief/wood/Sack"/>""", Flaw.StandIn)]
    [InlineData("""<Label name="it" text="cooldownNoEnd"/>""", Flaw.RawKey)]
    public void A_flaw_on_a_canvas_is_found_as_well(string elements, Flaw? flaw) => Play(async game =>
    {
        // The markup is set inside a box that carries the name the filter looks for, together with
        // its canvas.
        CanvasLayouts.Parse($"""<CanvasLayout><Box name="Examined"><Canvas/>{elements}</Box></CanvasLayout>""").Make();
        await game.Frames(3);
        var found = Examiner.Examine().Where(finding => finding.IsWithin("Examined"));
        // As with documents, exactly one finding on "it" is accepted, or none for null.
        Assert.Equal(flaw is { } expected ? [(expected, "it")] : [], found.Select(finding => (finding.Flaw, finding.Element.Name)));
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });
}
