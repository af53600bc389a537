/*
 * Fills windows of the kit with invented items, wares and people, and saves a picture of each. A
 * station names a picture and a layout and hands Show a callback; Show opens the layout through
 * Open, waits for styles, runs the callback, saves, and removes document and panel. Items are
 * written as short strings that Cell takes apart, and wares as longer ones that Ware and Bought
 * turn into cards and rows. Person puts a body with its gear on a stage for the windows that show
 * somebody.
 */
using Diya.Art;

/// <summary>Windows put together from the kit alone: what every later window is measured by.</summary>
static class KitStations
{
    /// <summary>
    /// Each entry is read by Cell: rarity, relief, and if there is one a count or an upgrade, with
    /// single spaces between.
    /// </summary>
    static readonly string[] bag =
    [
        "6 steel/AxeBattle +9", "4 wood/BowArrow +5", "5 gilt/MagicStaff +4", "1 blood/own/potion 48", "1 water/own/potion 31", "1 wood/FoodDrumstick 9",
        "4 spirit/DiamondStone 6", "2 herb/DiamondStone 14", "3 water/Feather 20", "5 gilt/Key 2", "3 paper/ScriptText 5", "2 blood/Mushroom 63",
        "2 steel/Pickaxe", "7 fire/Egg", "1 gilt/own/lamp 12", "1 steel/Anvil", "3 bone/Skull 7", "2 F0A0B8/own/lotus 40",
        "5 steel/own/trident +2", "1 gilt/Gold 118", "1 bone/Bone 37",
    ];

    /// <summary>
    /// An entry that begins with "icon/" stands for a slot with nothing worn in it; the others are
    /// items in the form that Cell reads.
    /// </summary>
    static readonly string[] left = ["5 gilt/own/helm +7", "4 steel/own/earring +3", "6 steel/own/cuirass +9",
        "3 steel/own/gauntlet +7", "4 gilt/own/belt +6", "icon/own/orb"];
    static readonly string[] right =
        ["6 steel/AxeBattle +7", "5 gilt/Necklace", "3 gilt/Ring +2", "2 steel/own/bracelet", "3 wood/own/boots +7", "icon/Feather"];

    [Station(20, Scene = "Yard")]
    static Task A_window_with_items_and_an_item_card(Tour tour) => Show(tour, "kit-window", "satchel", root =>
    {
        var grid = root.Find("bag")!;
        // The bag has 21 entries, so the remaining 15 of the 36 places become empty cells.
        for (var i = 0; i < 36; i++) grid.Add(i < bag.Length ? Cell(bag[i]) : Layout.Need("kit/empty-cell").CreateOne());
        // The mark is a child of the first cell, so it can only be added once the grid is filled.
        grid.Children[0].Add(Marked("k-chosen"));
        // The first word of each pair is the name of the element in the layout that takes the
        // column.
        foreach (var (side, worn) in new[] { ("left", left), ("right", right) })
            foreach (var item in worn) root.Find(side)!.Add(item.StartsWith("icon/") ? EmptyCell(item) : Cell(item));
        var stage = Person(root.Find<StageView>("hero")!, "Bodies/Woman/Guard", "Vigil", 14, ("Spear", "Main Hand"));
        stage.Look(new(0, 1.35f, 5.4f), new(0.10f, 1.16f, 0), 35);
    });

    [Station(21, Scene = "Yard")]
    static Task A_shop(Tour tour) => Show(tour, "kit-shop", "shop", root =>
    {
        // Prices such as "1,900,000" contain commas, which is why the fields are parted by
        // semicolons.
        foreach (var ware in wares) root.Find("wares")!.Add(Ware(ware.Split(';')));
        // These two wares are the ones with a count in their last field, so the basket agrees with
        // the badges on the cards.
        foreach (var bought in new[] { wares[0], wares[4] }) root.Find("basket")!.Add(Bought(bought.Split(';')));
        var stage = Person(root.Find<StageView>("keeper")!, "Bodies/Man/Merchant", "Lamp", 20, ("Lantern", "Off Hand"));
        stage.Look(new(-0.02f, 1.62f, 2.6f), new(-0.05f, 1.40f, 0), 29);
    });

    /// <summary>
    /// The callback is empty because the layout already holds all that this picture shows.
    /// </summary>
    [Station(22, Scene = "Yard")]
    static Task A_sign_in_board_and_a_dialog(Tour tour) => Show(tour, "kit-board", "board", root => { });

    [Station(23, Scene = "Yard")]
    static Task The_bars_seals_and_tools_of_the_hud(Tour tour) => Show(tour, "kit-hud", "hud", root =>
    {
        // Both numbers are widths in percent. Health at 83 with a trail of 91 leaves 8 percent of
        // trail to be seen beyond the fill, mana has both ends at 62, and cast has no trail.
        foreach (var (bar, share, trail) in new[] { ("health", 83, 91), ("mana", 62, 62), ("foe", 58, 66), ("cast", 70, 0) })
        {
            root.Find(bar)!.Find("fill")!.Style.Width = Length.Percent(share);
            root.Find(bar)!.Find("trail")!.Style.Width = Length.Percent(trail);
        }
        root.Find("way")!.Style.Width = Length.Percent(68.156f);
        foreach (var (skill, colour) in new[] { ("q", "#FF7A3C"), ("e", "#8FA8FF"), ("r", "#E8BE62"),
            ("f", "#7FD08A"), ("one", "#E2685C"), ("two", "#5FB0FF"), ("three", "#EB9650") })
            root.Find(skill)!.Find("light")!.Style.Tint = Colour.Parse(colour);
    });

    /// <summary>Whoever stands in an arch is seen from as near as people ever are.</summary>
    [Station(24, Scene = "Yard")]
    static Task People_in_arches(Tour tour) => Show(tour, "kit-people", "people", root =>
    {
        // Returns the stage, so that each line below can go on to set its view with Look.
        Stage In(string arch, string template, string clip, float turn, params (string, string)[] gear) =>
            Person(root.Find<StageView>(arch)!, template, clip, turn, gear);
        In("guard", "Bodies/Man/Guard", "Stand", -22, ("Sword", "Rest Main Hand")).Look(new(0, 1.62f, 2.9f), new(0, 1.42f, 0), 34);
        In("traveller", "Bodies/Man/Traveller", "Idle", 16, ("Bow", "WeaponSpine")).Look(new(0, 1.64f, 2.6f), new(0, 1.38f, 0), 34);
        In("elder", "Bodies/Woman/Elder", "Lamp", 14, ("Lantern", "Off Hand")).Look(new(0, 1.54f, 2.3f), new(-0.04f, 1.28f, 0), 34);
        In("old", "Bodies/Man/Elder", "Vigil", -12, ("Staff", "Main Hand")).Look(new(0, 1.60f, 3.6f), new(0.08f, 1.42f, 0), 34);
        In("warden", "Creatures/Stonewarden", "Stonewarden_STD", 20).Look(new(0, 2.4f, 8.2f), new(0, 1.75f, 0), 34);
    });

    /// <summary>Type, plates, ornaments and the game's own icons with their names: the place to look for what there is.</summary>
    [Station(25, Scene = "Yard")]
    static Task Everything_the_kit_has(Tour tour) => Show(tour, "kit-sheet", "sheet", root =>
    {
        // The index serves as rarity too, so the eight plates run through rarities 0 to 7: the
        // first is "0 steel/AxeBattle", the last "7 fire/AxeBattle".
        string[] materials = ["steel", "wood", "herb", "water", "spirit", "gilt", "bone", "fire"];
        for (var i = 0; i < 8; i++) root.Find("plates")!.Add(Sized(Cell($"{i} {materials[i]}/AxeBattle"), "sx__plate"));
        foreach (var name in "lotus crest divider corner corners mandala jaali seal seal-gold seal-foe lamp coin-gold coin-silver coin-jade tool tool-on skill arch-rim knob-on check-on".Split(' '))
        {
            var entry = Marked("sx__entry");
            entry.Add(Sized(new Icon("kit/" + name), "sx__picture"));
            entry.Add(Line("t-micro", "kit/" + name));
            root.Find("pictures")!.Add(entry);
        }
        foreach (var name in "helm cuirass gauntlet boots belt earring bracelet orb trident lotus potion lamp".Split(' '))
            root.Find("icons")!.Add(Sized(new Icon("icon/own/" + name), "sx__icon"));
        foreach (var name in "void well panel card raise garnet edge brass gold gold-hi ember ink value cream body dim off bad warn good jade info hp mp xp r0 r1 r2 r3 r4 r5 r6 r7 d2 d3 d4 d5 d6 d7".Split(' '))
        {
            var swatch = Marked("sx__colour");
            swatch.Add(Line("t-micro", name));
            // The colour is read from the element's resolved styles and not repeated here, so a
            // swatch follows the style sheet. This needs the frames that Show waits before it
            // fills a window.
            root.Find("colours")!.Resolved.TryGet("--" + name, out Colour colour);
            swatch.Style.BackgroundColour = colour;
            root.Find("colours")!.Add(swatch);
        }
    });

    /// <summary>Lets somebody live on a stage behind an element, a little turned away.</summary>
    static Stage Person(StageView view, string template, string clip, float turn, params (string Gear, string Socket)[] gear)
    {
        // The stage is made in the scene "Kit", apart from the document that shows it.
        var stage = new SceneObject("Stage", Scenes.Find("Kit")).Add<Stage>().LightPerson();
        var body = Resources.Load<Template>(template)!.Make();
        // Gear is made straight under its socket, so the body must exist first and must have a
        // socket of that name.
        foreach (var (thing, socket) in gear) Resources.Load<Template>("Gear/" + thing)!.Make(body.FindNearest(socket));
        stage.Add(body);
        body.LocalRotation = Quaternion.About(Vector3.Up, turn);
        // A body with a VATPlayer plays its clip by name, looped. Any other body gets a ClipMixer,
        // and its clip is loaded from "Clips/".
        if (body.GetInChildren<VATPlayer>() is { } creature) creature.Play(clip, loopClip: true);
        else body.Add<ClipMixer>().Play(Resources.Load<Clip>("Clips/" + clip)!);
        return view.Stage = stage;
    }

    /// <summary>
    /// Gives back the same element, so that a class can be added in the middle of an expression.
    /// </summary>
    static Element Sized(Element element, string by)
    {
        element.Classes.Add(by);
        return element;
    }

    /// <summary>Shows one of the layouts that lie beside the stations, with the sheet of the same name.</summary>
    internal static Document Open(string layout)
    {
        // The sheet is added under the layout's name before the layout is parsed, so that it is
        // there when the document is built. Both texts come from resources called after the
        // layout, with ".css" and ".xml".
        Resources.Add(layout, StyleSheet.Parse(Text(layout + ".css"), layout + ".css"));
        return new SceneObject("Kit").Add<Document>(made =>
        {
            made.Panel = new("Kit") { Order = 100 };
            made.Layout = Layout.Parse(Text(layout + ".xml"), layout + ".xml");
        });
    }

    /// <summary>
    /// The callback runs once, after the first frames, and may therefore read resolved styles. What
    /// it changes has half a second to settle before the picture is saved under the given name.
    /// </summary>
    internal static async Task Show(Tour tour, string picture, string layout, Action<Element> fill)
    {
        var document = Open(layout);
        // Styles are known after the first whole frame.
        await tour.Frames(2);
        fill(document.Root!);
        await tour.Seconds(0.5);
        await tour.Save(picture);
        // The panel is not part of the document's object and has to be destroyed by itself. The
        // two frames after it let both go before the next station begins.
        document.Object.Destroy();
        document.Panel!.Destroy();
        await tour.Frames(2);
    }

    /// <summary>Item; name; price; a remark; how many are in the basket, or why it cannot be bought.</summary>
    static readonly string[] wares =
    [
        "1 blood/own/potion;Health Potion;120;You have 48;2", "1 water/own/potion;Mana Potion;140;You have 31;",
        "3 fire/own/lamp;Oil of Embers;2,400;6 left;",
        "5 gilt/CompassRose;Wayfarer's Pass;8,000;Without limit;", "2 steel/Pickaxe;Iron Pickaxe;5,600;3 left;1",
        "4 wood/BowArrow;River Bow;48,000;1 left;",
        "6 gilt/Bugle;Horn of Dawn;1,900,000;Beyond your purse;t-danger", "5 steel/MagicStaff;Moon Staff;96,000;Needs Lv 60;k-warn",
    ];

    /// <summary>
    /// The last field decides the look. With a hyphen it is a class such as "t-danger": the item is
    /// faded, the name dimmed and the remark gets that class. With a single character, such as "2",
    /// it is the count in the basket: the card is marked and gets a badge. Empty, it adds nothing.
    /// </summary>
    static Element Ware(string[] ware)
    {
        var card = Marked("k-card sh__ware");
        var item = Cell(ware[0]);
        // The hyphen is what tells a class from a count, so a class given here must contain one.
        var cannot = ware[4].Contains('-');
        if (cannot) item.Style.Opacity = 0.5f;
        card.Add(item);
        card.Add(Line("sh__name" + (cannot ? " t-dim" : ""), ware[1]));
        var price = Layout.Need("kit/price").CreateOne();
        price.Find<Label>("value")!.Text = ware[2];
        card.Add(price);
        card.Add(Line("t-small " + (cannot ? ware[4] : ""), ware[3]));
        // Only a field of exactly one character counts as an amount, so amounts here go from 1 to
        // 9. Both "" and "k-warn" leave at this point.
        if (ware[4].Length != 1) return card;
        card.Classes.Add("k-card--on");
        card.Add(Line("k-badge", ware[4]));
        return card;
    }

    /// <summary>
    /// Uses only the item, the name and the price of the same strings that Ware reads.
    /// </summary>
    static Element Bought(string[] ware)
    {
        var row = Marked("qel-row sh__bought");
        row.Add(Cell(ware[0]));
        var body = Marked("qel-row__body");
        body.Add(Line("qel-row__title", ware[1]));
        var price = Layout.Need("kit/price").CreateOne();
        price.Find<Label>("value")!.Text = ware[2];
        body.Add(price);
        row.Add(body);
        row.Add(new Icon("icon/MinusCircleOutline") { Style = { Width = 50, Height = 50, Tint = Colour.Parse("#B9A06B") } });
        return row;
    }

    static Label Line(string classes, string text)
    {
        var label = new Label(text);
        // Empty pieces are dropped because Ware passes "t-small " with a space at its end when a
        // ware can be bought.
        foreach (var one in classes.Split(' ', StringSplitOptions.RemoveEmptyEntries)) label.Classes.Add(one);
        return label;
    }

    static string Text(string file)
    {
        // The file must be embedded in this assembly under exactly this name. Otherwise the stream
        // is null and the reader throws.
        using var reader = new StreamReader(typeof(KitStations).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }

    /// <summary>Rarity, relief, and a count or an upgrade.</summary>
    static Element Cell(string item)
    {
        // "6 steel/AxeBattle +9" becomes the class "k-cell--6", the icon "relief/steel/AxeBattle"
        // and the text "+9" in "plus". "1 wood/FoodDrumstick 9" writes "9" into "count", and "2
        // steel/Pickaxe" has no third part and leaves both labels alone.
        var parts = item.Split(' ');
        var cell = Layout.Need("kit/cell").CreateOne();
        cell.Classes.Add("k-cell--" + parts[0]);
        cell.Find<Icon>("icon")!.Source = "relief/" + parts[1];
        if (parts.Length > 2) cell.Find<Label>(parts[2][0] == '+' ? "plus" : "count")!.Text = parts[2];
        return cell;
    }

    /// <summary>
    /// Takes the whole path of the icon, where Cell puts "relief/" in front.
    /// </summary>
    static Element EmptyCell(string icon)
    {
        var cell = Layout.Need("kit/empty-cell").CreateOne();
        cell.Find<Icon>("icon")!.Source = icon;
        return cell;
    }

    /// <summary>
    /// The element lets the pointer through, so a mark laid over a cell does not catch it. Classes
    /// must be parted by single spaces, since empty pieces are not dropped here.
    /// </summary>
    static Element Marked(string classes)
    {
        var element = new Element { IgnoresPointer = true };
        foreach (var one in classes.Split(' ')) element.Classes.Add(one);
        return element;
    }
}
