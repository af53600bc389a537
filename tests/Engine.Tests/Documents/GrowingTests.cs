/*
 * Grows a tree of elements by random changes and checks that working from changes alone ends where
 * a fresh start would. Both tests let Change alter the tree under a seeded Random, so a failing
 * run can be repeated. The first compares Describe of the grown tree with Describe of a Copy that
 * has no past, which reveals styles or places left over from earlier steps. The second compares
 * the picture painted from changes with one painted after DisturbAll, using the tolerance of
 * PaintingTests.CountDifferent.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class GrowingTests
{
    /// <summary>
    /// Several rules depend on ancestors, so moving an element or toggling a class can restyle
    /// elements far below it. A pad below a rare element, for example, takes #FF0000 for its border
    /// instead of #102030, because it inherits --line.
    /// </summary>
    const string Sheet = """
        :root { --line: #102030; }
        .row { flex-direction: row; }
        .wrap { flex-wrap: wrap; gap: 5px; }
        .grow { flex-grow: 1; }
        .wide { width: 50%; min-width: 40px; }
        .pad { padding: 7px; border: 2px solid var(--line); }
        .gone { display: none; }
        .free { position: absolute; right: 10%; top: 5px; }
        .big { font-size: 40px; }
        .rare { --line: #FF0000; }
        .row > .grow .pad { margin-left: 3px; }
        .big .wide { height: 33px; }
        .rare.pad .grow { max-width: 80px; }
        .cut { overflow: hidden; }
        """;

    /// <summary>
    /// The class that hides must stay last: Change leaves out the last entry when it picks a class
    /// for a new element, and only toggling can bring it in.
    /// </summary>
    static readonly string[] classes = ["row", "wrap", "grow", "wide", "pad", "free", "big", "rare", "cut", "gone"];

    static Element Copy(Element from)
    {
        var copy = from is Label label ? new Label(label.Text) : new Element();
        foreach (var one in from.Classes) copy.Classes.Add(one);
        copy.Style.CopyFrom(from.Style);
        foreach (var child in from.Children) copy.Add(Copy(child));
        return copy;
    }

    /// <summary>
    /// Children are visited only while their parent is shown, so the recursive call can leave the
    /// second argument at true.
    /// </summary>
    static string Describe(Element element, bool shown = true)
    {
        shown &= element.Resolved.Display != Display.None;
        // Hidden elements keep what they had.
        if (!shown) return "";
        return $"{element} {element.Place} {element.Resolved.Colour} {element.Resolved.FontSize} {element.Resolved.BorderLeftColour}\n"
            + string.Concat(element.Children.Select(child => Describe(child)));
    }

    /// <summary>
    /// Makes one change at most. If the guard of the drawn case fails, the tree stays as it was.
    /// </summary>
    static void Change(Element root, Random random)
    {
        var all = root.Descendants.Append(root).ToArray();
        var element = all[random.Next(all.Length)];
        switch (random.Next(8))
        {
            case 0 or 1 when all.Length < 60:
                Element added = random.Next(3) == 0 ? new Label(random.Next(2) == 0 ? "lamp" : "a causeway over the night lake") : new Element();
                added.Classes.Add(classes[random.Next(classes.Length - 1)]);
                // A label gets no children here, so the new element goes beside it.
                var parent = element is Label ? element.Parent! : element;
                parent.Insert(random.Next(parent.Children.Count + 1), added);
                break;
            // The limit lets at most five elements go at once, the chosen one and four below it.
            case 2 when element != root && element.Descendants.Count() < 5: element.RemoveFromParent(); break;
            case 3 when element != root:
                var to = all[random.Next(all.Length)];
                // Moving an element into its own branch would close a cycle, so such a target is
                // passed over.
                if (to is not Label && !element.Holds(to)) to.Add(element);
                break;
            case 4: element.Style.Width = random.Next(3) switch { 0 => null, 1 => random.Next(200), _ => Length.Percent(random.Next(100)) }; break;
            case 5: element.Style.Colour = random.Next(2) == 0 ? null : new Colour(random.Next(2), 0, 0); break;
            case 6 when element is Label label: label.Text = new string('x', random.Next(30)); break;
            case 7 when element != root: element.Classes.Toggle(classes[random.Next(classes.Length)]); break;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_document_that_changed_step_by_step_looks_like_a_fresh_one(int seed) => Show(async (game, root) =>
    {
        var random = new Random(seed);
        var grown = root.Put("document");
        for (var step = 0; step < 300; step++)
        {
            for (var change = random.Next(1, 4); change > 0; change--) Change(grown, random);
            await game.Frames();
            var fresh = Copy(grown);
            root.Add(fresh);
            await game.Frames();
            Assert.Equal(Describe(fresh), Describe(grown));
            fresh.RemoveFromParent();
        }
    }, Sheet);

    const string Paint = """
        .document { padding: 20px; }
        .pad { background-color: #203040; border-radius: 6px; }
        .grow { background-image: linear-gradient(#FF0000, #00FF0080); }
        .wide { opacity: 0.6; background-color: #FFFFFF; }
        .free { box-shadow: 0 4px 12px #FFFF00; min-height: 20px; background-color: #0000FF; }
        .rare { scale: 0.8; translate: 10px 5px; filter: brightness(0.7); }
        .row { border: 3px solid #00FFFF; }
        """;

    [Fact]
    public void Painting_its_changes_gives_the_same_picture_as_painting_all_of_it() => Show(async (game, root) =>
    {
        var random = new Random(1);
        var grown = root.Put("document");
        for (var step = 0; step < 60; step++)
        {
            Change(grown, random);
            await game.Frames(2);
            var partly = Screen.Capture();
            // The reference is painted whole, and the next step starts from it, so a difference
            // belongs to the change of its own step.
            root.DisturbAll();
            await game.Frames(2);
            var all = Screen.Capture();
            var wrong = PaintingTests.CountDifferent(partly, all);
            Assert.True(wrong == 0, $"{wrong} pixels differ after step {step}.");
        }
    }, Sheet + Paint, new() { Screen = ScreenKind.OffScreen, Width = 400, Height = 300 });
}
