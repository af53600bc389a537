/*
 * Three stations take pictures of windows filled with made-up data. The first two go through
 * OpenFellows, which opens the "fellows" layout, fills its rail, list, language picker and purse,
 * paints the ground and waits half a second before the station clicks or drags. The third hands
 * its filling to KitStations.Show, which opens, saves and removes the window itself. Rail items,
 * rows and language chips share Choose, so a mark sits on one sibling at a time.
 */
using Qel;

/// <summary>What the kit does for any window: languages, a rail, a list that is dragged, coins and grounds.</summary>
static class WindowKitStations
{
    /// <summary>
    /// The order matters: the rail station clicks the item at index 2, which is "Party".
    /// </summary>
    static readonly string[] pages = ["Friends", "Requests", "Party", "Blocked"];

    // Two of them are called like words that the languages know.
    static readonly string[] people =
        ["Ana", "Silver", "Devraj", "Ishani", "Gold", "Kiran", "Leela", "Madhav", "Nila", "Omkar", "Priya", "Ravi", "Sita", "Tarun"];

    static readonly string[] grounds =
    [
        "zurorud", "forge", "mudha", "sarvatoda", "ruzize", "ravodeze", "emperors-tomb", "vuded-dungeon", "zivu-dungeon", "shambala-dungeon",
        "dragon-grave", "high-vedid",
    ];

    [Station(30, Scene = "Yard")]
    static async Task One_window_in_six_languages(Tour tour)
    {
        var root = await OpenFellows(tour);
        // FillLanguages adds its buttons by walking the same list, so an index here finds the
        // button of the same language.
        foreach (var (index, language) in QelLocalize.Languages.Index())
        {
            await tour.Click(root.Find("languages")!.Children[index]);
            await tour.Seconds(0.3);
            await tour.Save("kit-language-" + language.Code);
        }
    }

    [Station(31, Scene = "Yard")]
    static async Task A_rail_and_a_list_that_is_dragged(Tour tour)
    {
        var root = await OpenFellows(tour);
        // Index 0 is chosen when the rail is filled, so going to index 2 leads the mark past one
        // item.
        await tour.Click(root.Find("rail")!.Children[2]);
        await tour.Seconds(0.25);
        await tour.Save("kit-rail-sweeps");
        var rows = root.Find("list")!.Children;
        // Dragging the seventh row, "Leela", to the place of the first pulls the list along by six
        // rows.
        await tour.Drag(rows[6], rows[0]);
        await tour.Seconds(1.4);
        await tour.Save("kit-list-dragged");
    }

    [Station(32, Scene = "Yard")]
    static Task The_grounds_of_windows(Tour tour) => KitStations.Show(tour, "kit-grounds", "grounds", root =>
    {
        foreach (var key in grounds)
        {
            var ground = new Element { Classes = { "gr__one" } };
            ground.Add(new Label(key) { Classes = { "t-label" } });
            root.Find("all")!.Add(ground);
            // A key without a ground is only logged, so the other grounds still come into the
            // picture.
            if (!QelWindowGround.Paint(ground, key)) Log.Error($"There is no ground \"{key}\".");
        }
    });

    static async Task<Element> OpenFellows(Tour tour)
    {
        var root = KitStations.Open("fellows").Root!;
        FillRail(root.Find("rail")!);
        FillList(root.Find<ScrollView>("list")!);
        FillLanguages(root.Find("languages")!);
        foreach (var currency in Enumerable.Range(1, 19).Where(QelCurrencyArt.Has))
        {
            var price = Make("kit/price");
            QelCurrencyArt.Apply(price.Children[0], currency);
            // Whole-number division by the square gives amounts of different length: 48,500 for
            // currency 1, 12,125 for 2 and 134 for 19.
            price.Find<Label>("value")!.Text = QelNum.N(48_500 / (currency * currency));
            root.Find("purse")!.Add(price);
        }
        QelWindowGround.Paint(root.Find("ground"), "zurorud");
        await tour.Seconds(0.5);
        return root;
    }

    static void FillRail(Element rail)
    {
        foreach (var page in pages)
        {
            var item = new Button { Classes = { "rw-ri" } };
            item.Add(new Element { Classes = { "rw-ri__glow" } });
            item.Add(new Element { Classes = { "rw-ri__line" } });
            item.Add(new Label(page) { Classes = { "rw-ri__t", "rw-keep" } });
            item.Clicked += () => Choose(item, "rw-ri--on");
            rail.Add(item);
        }
        // Choose reads the parent of the item, so this can only come after the items have been
        // added.
        Choose(rail.Children[0], "rw-ri--on");
        QelRailFx.Attach(rail);
    }

    static void FillList(ScrollView list)
    {
        foreach (var (index, name) in people.Index())
        {
            var row = Make("kit/row");
            row.Classes.Add("qel-row--tall");
            row.Find<Icon>("icon")!.Source = "icon/own/lotus";
            row.Find<Label>("title")!.Text = name;
            // Names such as "Silver" and "Gold" must stay as they are when the language changes.
            row.Find("title")!.Classes.Add("qel-noloc");
            // Levels fall by seven a row, from 104 for the first to 13 for the fourteenth; the
            // first nine are online and the last five offline.
            row.Find<Label>("sub")!.Text = $"{QelLevel.Word(104 - index * 7)} · {(index < 9 ? "Online" : "Offline")}";
            row.FindByClass("qel-row__end")!.Add(new Button("Whisper") { Classes = { "k-b" } });
            row.On<Click>(_ => Choose(row, "qel-row--selected"));
            list.Add(row);
        }
        QelDragScroll.Enable(list);
        QelScrollFade.Attach(list);
    }

    static void FillLanguages(Element picker)
    {
        foreach (var (index, language) in QelLocalize.Languages.Index())
            picker.Add(new Button(language.Display, () => QelLocalize.SetLanguage(index)) { Classes = { "k-chip" } });
        Choose(picker.Children[0], "k-chip--on");
        // The mark follows the language in force and not the click, so it is also right when the
        // language is changed from elsewhere.
        QelLocalize.LanguageChanged += _ => Choose(picker.Children[QelLocalize.CurrentIndex], "k-chip--on");
    }

    static void Choose(Element chosen, string mark)
    {
        // Setting the class by comparison also takes it off the other siblings. The chosen element
        // must already have a parent.
        foreach (var sibling in chosen.Parent!.Children) sibling.Classes.Set(mark, sibling == chosen);
    }

    static Element Make(string layout) => Layout.Need(layout).CreateOne();
}
