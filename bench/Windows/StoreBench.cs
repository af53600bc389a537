using Qel;

namespace Bench;

/// <summary>With 150 products the store opens within 200 ms and changes its tab within 50; a shelf scrolls at 30 frames a second.</summary>
static class StoreBench
{
    const int Products = 150, ScrollStep = 40;

    static readonly string[] categories = ["Premium Cosmetics", "PETS", "Gears", "Artifacts", "Boosts", "Patronage"];

    [Measures("store")]
    public static void Run()
    {
        Yard.StartWithItems(Products);
        var store = new SceneObject("Store").Add<QelBazaarWindow>();
        store.catalogJson = Json.Write(new QelBazaarWindow.CatalogDoc { products = [.. Enumerable.Range(1, Products).Select(Product)] });
        LookAtThePaintings();
        Pace.MeasureOpenings(QelBazaarWindow.Open, QelBazaarWindow.Close);
        if (!QelBazaarWindow.IsOpen) throw new InvalidOperationException("The store has not opened.");
        Pace.Measure("the store at rest");

        Pace.Cost("a change of tab", round => store.DebugHome(QelBazaarWindow.SWardrobe + round % 3));
        var shelf = store.Need<ScrollView>("bz_grid_scroll");
        Pace.Cost("a shelf that scrolls", round => shelf.Offset = new(0, round * ScrollStep));
        Engine.Stop();
    }

    /// <summary>In play they are painted while the player signs in, and a window only reads them.</summary>
    static void LookAtThePaintings()
    {
        var wall = new Element();
        foreach (var painting in (string[])["forge", "sarvatoda"])
        {
            QelWindowGround.Paint(wall, painting);
            QelWindowGround.Release(wall);
        }
    }

    static QelBazaarWindow.CatalogProduct Product(int id) =>
        new() { id = id, sku = id, name = $"Product {id}", php = 10 * id, cats = [categories[id % categories.Length]], featured = id <= 8 };
}
