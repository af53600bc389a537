/*
 * Shows the selected recipe with its facts, model, by-products and materials. BuildDetail must run
 * first, as it creates the lists and the stage that the paint methods use. PaintDetail then fills
 * everything from Selected and ends with the foot. The model is drawn apart from this: PaintStage
 * tells the stage what to show, and the stage's OutputChanged brings the picture in through
 * PaintShot. ReportViewport keeps the picture's size in step with the layout.
 */
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

// The chosen recipe: its facts, its model, and what goes in and comes out.
public sealed partial class QelCraftingWindow
{
    /// <summary>In pixels, of the picture of an item before the window knows its own size.</summary>
    const int FirstSide = 256;

    /// <param name="Item">0 for the fee.</param>
    /// <param name="Lack">How many more are needed.</param>
    sealed record Line(int Place, int Item, string Name, string Value, long Lack = 0);

    KeyedList<int, Line> materials = null!, byProducts = null!;
    QelItemStage stage = null!;
    /// <summary>
    /// With stagedPath, what the stage was last told to show. PaintStage compares against both so
    /// that a repaint does not load the same model again.
    /// </summary>
    int stagedTid;
    string? stagedPath;

    void BuildDetail(Wiring wiring)
    {
        // Rows are keyed by their place in the list, since the fee has no item id to be known by.
        materials = new(Piece("cw_mats"), "crafting/material", line => line.Place, BindLine)
        {
            SelectedClass = null, Clicked = (line, _) => QelTooltip.ShowItem(Src.Item(line.Item), materials.RowOf(line.Place)),
        };
        byProducts = new(Piece("cw_yield"), "crafting/material", line => line.Place, BindLine) { SelectedClass = null };
        // A press comes before its click, so the old tooltip is gone by the time a click on a
        // material opens a new one.
        wiring.On<PointerDown>(Root, _ => QelTooltip.Hide(), Way.Down);

        stage = Object.GetOrAdd<QelItemStage>();
        // Its true size follows the first layout. The memory of the picture that it makes by itself would take longer than the window.
        stage.SetViewport(FirstSide, FirstSide);
        stage.OutputChanged += PaintShot;
        // Taken off at the end, so that the stage does not call PaintShot on a window that is
        // gone.
        wiring.AtEnd(() => stage.OutputChanged -= PaintShot);
        var area = Piece("cw_stage");
        wiring.On<GeometryChange>(Piece("cw_shot"), _ => ReportViewport());
        // Capturing the pointer lets a drag go on outside the area. Moves without capture are
        // ignored, so merely passing over does not turn the model.
        wiring.On<PointerDown>(area, press => area.Capture(press.Pointer));
        wiring.On<PointerMove>(area, move =>
        {
            if (area.HasCapture(move.Pointer)) stage.Drag(move.Step.X);
        });
        wiring.On<PointerUp>(area, release =>
        {
            area.ReleaseCapture(release.Pointer);
            stage.EndDrag();
        });
    }

    void PaintDetail()
    {
        var entry = Selected;
        Show("cw_detailin", entry is not null);
        Show("cw_foot", entry is not null);
        // Before the return below, so that losing the selection also clears the model.
        PaintStage(entry is null ? 0 : RecipeBook.ResultOf(entry.Recipe));
        if (entry is null) return;

        Set("cw_heron", Book.Title(entry.Recipe));
        Set("cw_heros", InWords.Joined(Dot, Facts(entry)));
        // The number is what one batch can hold: with 1200 craftable it reads x500.
        Set("cw_heropip", entry.Craftable < 1 ? "SHORT" : $"READY  ·  x{N(BatchOf(entry))}");
        Mark("cw_heropip", "k-pip--on", entry.Craftable > 0);
        Mark("cw_heropip", "k-pip--bad", entry.Craftable < 1);
        PaintYield(entry);
        PaintMats(entry);
        PaintFoot(entry);
    }

    IEnumerable<string> Facts(Entry entry)
    {
        var recipe = entry.Recipe;
        var direct = Direct?.Of(entry.Id);
        var result = RecipeBook.ResultOf(recipe);
        yield return Book.BenchName(entry.Bench);
        // A direct recipe's own subtype comes before the item's general type.
        yield return (direct?.subType).Or(Src.ItemType(result)).ToUpperInvariant();
        yield return Src.ItemSlot(result).ToUpperInvariant();
        if (RecipeBook.ResultCountOf(recipe) is > 1 and var count) yield return $"{count} PER CRAFT";
        if (recipe.creationTime > 0) yield return $"{recipe.creationTime}s AT THE BENCH";
        if (!RecipeBook.NoStation(recipe)) yield return $"AT THE {recipe.stationReq.ToUpperInvariant()}";
        // Shown only for direct recipes that can fail, and never below 1%: a successPct of 0 reads
        // as 1%.
        if (direct is { successPct: <= 99 }) yield return $"{Math.Max(1, direct.successPct)}% SUCCESS";
    }

    void PaintYield(Entry entry)
    {
        byProducts.Show(RecipeBook.ByProducts(entry.Recipe)
            .Select((made, place) => new Line(place, made.Item, Book.ItemName(made.Item), $"x{N(Math.Max(1, made.Count))}")));
        Show("cw_yieldcap", byProducts.Items.Count > 0);
    }

    void PaintMats(Entry entry)
    {
        List<Line> lines = [];
        foreach (var (item, need) in RecipeBook.Needs(entry.Recipe))
        {
            var have = Src.Count(item);
            // Negative when there is more than enough: a need of 3 with 10 in the bag gives -7,
            // and BindLine marks only what is above 0.
            lines.Add(new(lines.Count, item, Book.ItemName(item), $"{N(have)} / {N(need)}", (long)need - have));
        }
        // The fee comes last, as item 0, and its lack is measured against the purse for a single
        // craft.
        if (Book.FeeOf(entry) is > 0 and var fee) lines.Add(new(lines.Count, 0, "Verida, a craft's fee", N(fee), fee - Direct!.Verida));
        materials.Show(lines);
        Show("cw_matcap", entry.Recipe.itemsReq.Count > 0);
        Show("cw_matnone", entry.Recipe.itemsReq.Count == 0);
    }

    /// <summary>
    /// Sets each mark and text both ways, so a row that was short before does not keep its warning.
    /// </summary>
    static void BindLine(Element row, Line line)
    {
        var icon = row.Need("icon");
        Wells.Fill(icon, Src.Item(line.Item)?.quality, line.Item > 0 ? () => Src.ItemIcon(line.Item) : null);
        icon.Classes.Set("qel-cur--verida", line.Item == 0);
        row.Classes.Set("cw__mat--short", line.Lack > 0);
        row.Need<Label>("name").Text = line.Name;
        row.Need<Label>("lack").Text = line.Lack > 0 ? $"{N(line.Lack)} MORE NEEDED" : "";
        row.Need<Label>("value").Text = line.Value;
    }

    /// <param name="tid">0 clears the stage.</param>
    void PaintStage(int tid)
    {
        // The recipe's own model path is tried first, then the catalog, then the item's ground
        // prefab. A later one is asked only if the one before gave null.
        var path = tid < 1 ? null
            : Direct?.ModelPathFor(tid) ?? QelItemStage.CatalogPath(tid) ?? QelItemStage.ResourcePathOf(Src.GroundPrefab(tid));
        // The path is compared too, so the same item is loaded again when a different model is
        // found for it.
        if ((tid, path) != (stagedTid, stagedPath))
        {
            stagedTid = tid;
            stagedPath = path;
            if (path is null) stage.Clear();
            else stage.Show(path);
        }
        // The stage above is updated even while the window is closed; only the window's own
        // elements wait until it is open.
        if (!IsOpen) return;
        Wells.Fill(Piece("cw_faceicon"), Src.Item(tid)?.quality, () => Src.ItemIcon(tid));
        PaintShot();
    }

    /// <summary>
    /// Picture and item icon take turns: without output from the stage, the icon and the note stand
    /// in.
    /// </summary>
    void PaintShot()
    {
        if (!IsOpen) return;
        var shot = stage.Output;
        Piece("cw_shot").Style.BackgroundImage = shot;
        Show("cw_shot", shot is not null);
        Show("cw_spin", shot is not null);
        Show("cw_face", shot is null);
        Set("cw_stagenote", shot is null ? "THIS ONE HAS NO MODEL OF ITS OWN" : "");
    }

    void ReportViewport()
    {
        // Turns layout units into screen pixels: 300 units, in a root 1080 high on a screen of
        // 2160, make 600 pixels.
        var pixels = Piece("cw_shot").Box.Size * (Screen.Height / Root.Box.Height);
        // Before the first layout the size is zero or not a number. Both fail this test, and the
        // stage keeps the size it had.
        if (pixels is { X: > 0, Y: > 0 }) stage.SetViewport((int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
    }

    /// <summary>The stage flinches, as under a hammer.</summary>
    void Strike()
    {
        if (!IsOpen) return;
        var area = Piece("cw_stage");
        area.Classes.Add("cw__struck");
        // The class has to come off again, or the next strike would add nothing new.
        area.Schedule.Once(() => area.Classes.Remove("cw__struck"), 140);
    }
}
