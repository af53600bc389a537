using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// With 600 recipes the book is to open within 150 ms, and a typed letter or a change of the bags may cost 30 ms.
/// The forge's rite is to keep 30 frames a second; closed, neither window may cost anything.
/// </summary>
static class CraftingBench
{
    const int Recipes = 600, Items = 120;

    [Measures("crafting")]
    public static void Run()
    {
        Yard.StartWithItems(Items);
        FillTheBook();
        SceneObject.Build("Crafting", static owner => owner.Add<QelCraftingWindow>());
        SceneObject.Build("Forge", static owner => owner.Add<QelForgeWindow>());
        Pace.Measure("with both windows closed");

        Pace.MeasureOpenings(QelCraftingWindow.Open, QelCraftingWindow.Close);
        var search = QelCraftingWindow.Instance!.Need<TextField>("cw_search");
        Pace.Cost("nothing", _ => { });
        Pace.Cost("a change of the bags", _ => SelvaneEventSystem.DispatchEvent("INVENTORY_UPDATE", ""));
        Pace.Cost("a letter of the search", round => search.Value = round % 2 == 0 ? "work " : "work 1");
        QelCraftingWindow.Close();

        QelForgeWindow.Open();
        Pace.Measure("the forge at rest");
        Pace.Measure("the rite", QelForgeWindow.Instance!.ProbeRitual);
        QelForgeWindow.Close();
        Pace.Measure("with both closed again");
        Engine.Stop();
    }

    static void FillTheBook()
    {
        var rows = Enumerable.Range(0, Recipes).Select(static n =>
            $"r{n}|weapon|Work {n}||{n % Items + 1}|1|{n}|100|0|"
            + $"{n * 3 % Items + 1}:1,{n * 7 % Items + 1}:2,{n * 11 % Items + 1}:1|||||Group {n / 20}|{n / 20}");
        QelCraftNet.EnsureAttached();
        NetworkAPI.HandleExtensionMessage(new ExtensionMessage(0, false)
        {
            Properties = { ["ext_msg_subtype"] = "qelCraft.catalog", ["rows"] = $"R:{string.Join(';', rows)}", ["on"] = 1 },
        });
    }
}
