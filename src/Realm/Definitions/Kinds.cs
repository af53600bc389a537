/*
 * Turns each definition from the files into the row of named values that a client reads for its
 * kind. The table pairs a kind's name and file with the method that describes one definition, and
 * these methods keep no state between calls. Names of other things become ids on the way, so a
 * name that its file lacks ends in a fault instead of a row. Lists are flattened, either to a
 * count with numbered keys from 0, or to ids in one text. The keys are the client's words, so odd
 * spellings such as "abilites" have to stay.
 */
namespace Realm;

/// <summary>The kinds of definitions, with what the client is told of each, by its own words for it.</summary>
static class Kinds
{
    const int MinutesADay = 1440;

    /// <summary>
    /// The second text is the kind under which the book finds the definitions, the same word that
    /// links use, such as "items". No row holds the definition's own id or icon. Global events have
    /// nothing to tell beyond those, so their row is empty.
    /// </summary>
    public static IReadOnlyList<Kind> All { get; } =
    [
        new("Stats", "stats", Stat) { Prefix = "s" },
        new("Item", "items", Item),
        new("ItemSet", "item-sets", ItemSet),
        new("WeaponProfile", "weapon-profiles", WeaponProfile),
        new("ItemAudioProfile", "item-sounds", ItemSounds),
        new("Quest", "quests", Quest),
        new("Currency", "currencies", Currency),
        new("Skill", "skills", Skill),
        new("Ability", "abilities", Ability),
        new("Effect", "effects", Effect),
        new("BuildingObject", "buildings", Building),
        new("CraftingRecipe", "recipes", Recipe),
        new("GlobalEvents", "global-events", static _ => []) { ComesWithIcon = true },
        new("InteractiveObjects", "interactive-objects", InteractiveObject) { ComesWithIcon = true },
        new("SlotsProfile", "slots", Slots),
        new("Faction", "factions", static faction =>
            new() { ["name"] = faction.Name, ["color"] = faction.Text("colour", "#FFFFFF") }) { ComesWithIcon = true },
    ];

    static Properties Stat(Definition stat) => new() { ["name"] = stat.Name, ["prec"] = stat.Int("decimals") };

    /// <summary>
    /// Fills the plain values first, then gathers effects and requirements as triples, which List
    /// numbers into the same row at the end.
    /// </summary>
    static Properties Item(Definition item)
    {
        // What stands for "none" differs by key: a link that is left out gives -1, but a missing
        // set gives 0 and a missing currency gives the id 1. Without "highest damage" both ends of
        // the range are "damage". The limit is the number of slots for a bag and the size of a
        // stack for all else.
        var row = new Properties
        {
            ["name"] = item.Name, ["tooltip"] = Figures.TextOfItem(item), ["itemType"] = item.Text("type", "Material"),
            ["subType"] = item.Text("kind"), ["slot"] = item.Text("slot"),
            ["quality"] = item.Int("quality", 1), ["gear_score"] = item.Int("score"),
            ["currType"] = item.Has("currency") ? item.Link("currency", "currencies") : 1, ["cost"] = item.Long("price"),
            ["sellable"] = item.Flag("sellable", true), ["aH"] = item.Flag("sellable", true),
            ["binding"] = item.Text("binds") switch { "when worn" => 1, "when found" => 2, _ => 0 }, ["unique"] = item.Flag("unique"),
            ["dValue"] = item.Int("damage"), ["dMValue"] = item.Int("highest damage", item.Int("damage")),
            ["wSpeed"] = item.Thousandths("seconds a strike", 2),
            ["setId"] = item.Has("set") ? item.Link("set", "item-sets") : 0, ["enchId"] = Altar.LadderOf(item),
            ["sockettype"] = item.Text("fits socket"),
            ["sLimit"] = item.Int(item.Text("type") == "Bag" ? "slots" : "stack", 1), ["durability"] = item.Int("durability"),
            ["repairable"] = item.Flag("repairable", item.Has("durability")), ["weight"] = item.Int("weight"), ["deathLoss"] = 0,
            ["autoattack"] = item.Link("strikes with", "abilities"), ["ammotype"] = item.Int("ammunition", -1), ["parry"] = item.Flag("parries"),
            ["wp"] = item.Link("weapon profile", "weapon-profiles"), ["apid"] = item.Link("sounds", "item-sounds"), ["gp"] = Items.DropPath(item),
            ["reqType"] = "", ["reqNames"] = "", ["reqValues"] = "",
        };
        // The order of adding decides the numbers in the keys, with stats first. { "muscle": 4 }
        // becomes ("Stat", "muscle", "4").
        List<(string Type, string Name, string Value)> effects =
            [.. item.Numbers("stats").Select(static stat => ("Stat", stat.Name, Number(stat.Number)))];
        // The link is looked up only when the key is there; otherwise an effect with the id -1
        // would go out.
        if (item.Has("use")) effects.Add(("UseAbility", item.Text("use"), Number(item.Link("use", "abilities"))));
        // Here the id stands in the place of the name too, unlike "use", which sends the name as
        // written.
        if (item.Has("instils")) effects.Add(("UseAbility", Number(item.Link("instils", "abilities")), Number(item.Link("instils", "abilities"))));
        if (item.Has("builds")) effects.Add(("ClaimObject", item.Text("builds"), Number(item.Link("builds", "buildings"))));
        // Cards look for the first, and stalls for the second.
        if (item.Has("teaches"))
            foreach (var word in (string[])["CraftsItem", "Blueprint"]) effects.Add((word, item.Text("teaches"), Number(item.Link("teaches", "recipes"))));
        // Written in days and sent in minutes: 30 days become "43200".
        if (item.Has("patron days")) effects.Add(("VipTime", "", Number(item.Int("patron days") * MinutesADay)));
        if (item.Has("stone grade")) effects.Add(("QelAltarStone", "grade", Number(item.Int("stone grade"))));
        // Without "aids by" the value is "0", but the effect is still sent.
        if (item.Has("aid")) effects.Add(("QelAltarAid", item.Text("aid"), Number(item.Int("aids by"))));
        // Effects are copied into the row here, so any new one has to be added above this line.
        List("enum", "e", effects);
        // The level is the one requirement told this way. Level 12 gives rnum 1 with rT0 and rN0
        // "Level" and rV0 "12"; without a level only rnum 0 is written.
        List("rnum", "r", item.Has("level") ? [("Level", "Level", Number(item.Int("level")))] : []);
        return row;

        // Writes to the row of the enclosing method. Two effects give enum 2, then eT0, eN0, eV0
        // and eT1, eN1, eV1.
        void List(string count, string prefix, List<(string Type, string Name, string Value)> entries)
        {
            row[count] = entries.Count;
            for (var k = 0; k < entries.Count; k++) (row[$"{prefix}T{k}"], row[$"{prefix}N{k}"], row[$"{prefix}V{k}"]) = entries[k];
        }
    }

    /// <summary>
    /// Numbers run on two levels, first the set's level and then the entry within it: the name of
    /// the second stat of the first level is under l0s1n.
    /// </summary>
    static Properties ItemSet(Definition set)
    {
        var levels = set.Parts("levels");
        var row = new Properties { ["name"] = set.Name, ["items"] = Ids(set.Links("items", "items")), ["lnum"] = levels.Length };
        for (var l = 0; l < levels.Length; l++)
        {
            // Stat names are sent as written and not looked up, unlike the effects and abilities
            // below, which become ids.
            var stats = levels[l].Numbers("stats");
            row[$"l{l}numParts"] = levels[l].Int("worn");
            row[$"l{l}snum"] = stats.Length;
            for (var s = 0; s < stats.Length; s++)
            {
                row[$"l{l}s{s}n"] = stats[s].Name;
                row[$"l{l}s{s}v"] = stats[s].Number;
                row[$"l{l}s{s}p"] = 0;
            }
            All($"l{l}efnum", $"l{l}ef", levels[l].Links("effects", "effects"));
            All($"l{l}abnum", $"l{l}ab", levels[l].Links("abilities", "abilities"));
        }
        return row;

        // Two effects in the first level give l0efnum 2, l0ef0v and l0ef1v. An empty list still
        // writes its count, 0.
        void All(string count, string name, int[] ids)
        {
            row[count] = ids.Length;
            for (var k = 0; k < ids.Length; k++) row[$"{name}{k}v"] = ids[k];
        }
    }

    /// <summary>
    /// An action's place in the file is its number in the keys, so reordering the list changes what
    /// the client gets under s0, s1 and so on.
    /// </summary>
    static Properties WeaponProfile(Definition profile)
    {
        var actions = profile.Parts("actions");
        var row = new Properties { ["name"] = profile.Name, ["sNum"] = actions.Length };
        for (var k = 0; k < actions.Length; k++)
        {
            var action = actions[k];
            // An action without an ability is sent with -1.
            row[$"s{k}ab"] = action.Link("ability", "abilities");
            row[$"s{k}ac"] = action.Text("action");
            row[$"s{k}s"] = action.Text("slot");
            row[$"s{k}c"] = action.Text("coordinated effect");
            row[$"s{k}z"] = action.Flag("zooms");
        }
        return row;
    }

    /// <summary>
    /// A sound that is left out is sent as an empty text, so every key is there.
    /// </summary>
    static Properties ItemSounds(Definition sounds) => new()
    {
        ["name"] = sounds.Name, ["u"] = sounds.Text("use"), ["db"] = sounds.Text("lift"), ["de"] = sounds.Text("lay"),
        ["d"] = sounds.Text("throw away"),
        ["b"] = sounds.Text("break"), ["pu"] = sounds.Text("pick up"), ["f"] = sounds.Text("fall"), ["dr"] = sounds.Text("drop"),
    };

    /// <summary>
    /// Objectives and rewards are numbered separately. Each entry of "rewards" is a grade with its
    /// own texts and gifts.
    /// </summary>
    static Properties Quest(Definition quest)
    {
        var (objectives, grades) = (quest.Parts("objectives"), quest.Parts("rewards"));
        var row = new Properties
        {
            ["name"] = quest.Name, ["description"] = quest.Text("text"), ["objectiveText"] = quest.Text("task"),
            ["progressText"] = quest.Text("under way"),
            ["objectives"] = objectives.Length, ["numGrades"] = grades.Length,
        };
        for (var m = 0; m < objectives.Length; m++)
        {
            row[$"objectiveT{m}"] = objectives[m].Text("type");
            row[$"objectiveTe{m}"] = objectives[m].Text("text");
            // An objective without a count asks for one.
            row[$"objectiveC{m}"] = objectives[m].Int("count", 1);
        }
        for (var g = 0; g < grades.Length; g++)
        {
            row[$"experience{g}"] = grades[g].Int("experience");
            row[$"completionText{g}"] = grades[g].Text("text");
            // The grade comes before the underscore and the gift after it: the first grade's
            // second currency is under currency0_1, and its amount under currencyC0_1.
            Give($"currencies{g}", $"currency{g}_", $"currencyC{g}_", grades[g].Amounts("currencies", "currencies"));
            Give($"rewards{g}", $"reward{g}_", $"rewardc{g}_", grades[g].Amounts("items", "items"));
            Give($"rewardsC{g}", $"rewardCh{g}_", $"rewardChc{g}_", grades[g].Amounts("one of", "items"));
            // Factions go out by name, not by id, since Numbers looks nothing up. This is why Give
            // takes any type for what is given.
            Give($"factions{g}", $"faction{g}_", $"factionR{g}_", grades[g].Numbers("reputation"));
        }
        return row;

        void Give<T>(string count, string what, string amount, (T What, int Amount)[] gifts)
        {
            row[count] = gifts.Length;
            for (var k = 0; k < gifts.Length; k++) (row[$"{what}{k}"], row[$"{amount}{k}"]) = gifts[k];
        }
    }

    /// <summary>
    /// A currency that becomes no other has -1 as convId, and convAmo is then the usual 1.
    /// </summary>
    static Properties Currency(Definition currency) => new()
    {
        ["name"] = currency.Name, ["desc"] = currency.Text("text"), ["max"] = Ledger.MostOf(currency), ["group"] = currency.Int("group", 1),
        ["pos"] = currency.Int("place", 1),
        ["convId"] = currency.Link("becomes", "currencies"), ["convAmo"] = currency.Int("for each", 1),
    };

    static Properties Skill(Definition skill)
    {
        // The number beside an ability is sent as a level and not as an amount. Both texts come
        // from this one array, so their places match: ids 3 and 8 at levels 5 and 10 give "3;8;"
        // and "5;10;".
        var abilities = skill.Amounts("abilities", "abilities");
        // Any type but "craft" and "gathering", even a missing one, is sent as 1. A talent is
        // therefore a 1 too, and told apart by its own flag.
        return new()
        {
            ["name"] = skill.Name, ["mAsp"] = -1, ["opose"] = -1, ["mAspO"] = false,
            ["type"] = skill.Text("type") switch { "craft" => 0, "gathering" => 2, _ => 1 }, ["talent"] = skill.Text("type") == "talent",
            ["pskill"] = -1, ["pskilllevreq"] = -1, ["plylevreq"] = skill.Int("level", 1), ["pcost"] = skill.Int("points", 1),
            ["abilites"] = Ids(abilities.Select(static ability => ability.Id)),
            ["abilitesLev"] = Ids(abilities.Select(static ability => ability.Count)),
        };
    }

    static Properties Ability(Definition ability)
    {
        // One number serves as both dist and maxRange; 4 when none is given.
        var range = ability.Int("range", 4);
        var stages = ability.Parts("stages");
        // Clients read the level that a rank asks for from the head of its text.
        var levelMark = ability.Has("level") ? $"(Level {ability.Int("level")}) " : "";
        // The book has already filled in what an ability takes from the one it is "like", but the
        // key "like" remains. It still marks such an ability here, whose cooldown name then comes
        // from Abilities and not from "cools with". Times are in thousandths: a cooldown of 1.5 is
        // sent as 1500.
        var row = new Properties
        {
            ["name"] = ability.Name, ["tooltip"] = levelMark + Figures.TextOf(ability), ["cost"] = ability.Int("cost"),
            ["costP"] = 0, ["costProp"] = "mana",
            ["pcost"] = 0, ["pcostP"] = 0, ["pcostProp"] = "mana",
            ["globancd"] = ability.Flag("shares cooldown", true), ["weaponcd"] = false,
            ["cooldT"] = ability.Has("like") ? Abilities.CooldownOf(ability) : ability.Text("cools with"),
            ["cooldL"] = ability.Thousandths("cooldown"),
            ["reqWeap"] = ability.Text("weapon"), ["reqReag"] = ability.Link("uses up", "items"),
            ["dist"] = range, ["minRange"] = 0, ["maxRange"] = range,
            ["castInRun"] = ability.Flag("while running"), ["castTime"] = ability.Thousandths("cast"), ["speed"] = ability.Thousandths("speed"),
            ["passive"] = ability.Flag("passive"), ["toggle"] = ability.Flag("toggle"),
            ["targetType"] = ability.Text("target", "Single Target"), ["targetSubType"] = ability.Text("against", "Enemy"),
            ["aoeType"] = ability.Text("area"), ["aoePrefab"] = ability.Text("marker"), ["aoeRadius"] = ability.Int("radius", 1),
            ["punum"] = stages.Length,
        };
        // The cast makes the time a long, while the other times of the row are ints. Rows are
        // named pu0, pu1 and so on, up to punum.
        foreach (var (k, stage) in stages.Index()) row.AddRow($"pu{k}", new() { ["t"] = (long)stage.Thousandths("from"), ["ef"] = "", ["ab"] = "" });
        return row;
    }

    /// <summary>
    /// The file says what is hidden and the client asks what to show, so the flag is turned round:
    /// an effect that says nothing is shown.
    /// </summary>
    static Properties Effect(Definition effect) => new()
    {
        ["name"] = effect.Name, ["tooltip"] = effect.Text("text"), ["buff"] = effect.Flag("good"), ["stackL"] = effect.Int("stack", 1),
        ["stackT"] = false, ["aM"] = false, ["show"] = !effect.Flag("hidden"),
    };

    static Properties Building(Definition building)
    {
        var needs = building.Amounts("items", "items");
        var design = new Design(building);
        // Items of all stages together, each id once and without its count: stages that need 5 and
        // 7, then 7 and 9, give "5;7;9;".
        var better = building.Parts("stages").SelectMany(static stage => stage.Amounts("items", "items")).Select(static need => need.Id).Distinct();
        return new()
        {
            ["name"] = building.Name, ["skill"] = building.Link("skill", "skills"), ["skillreqlev"] = building.Int("skill level"),
            // Clients choose by what kind of object it is; here that is the category itself.
            ["cat"] = building.Int("category"), ["objCat"] = Ids([building.Int("category")]), ["reqWeapon"] = building.Text("tool"),
            ["distreq"] = building.Thousandths("distance", 4), ["bTime"] = (int)design.BuildTime, ["taskreqply"] = design.NeedsBuilder,
            ["claimtype"] = Ids(Claims.TypesFor(building)), ["itemOnly"] = building.Flag("from an item only"),
            // What hangs on the pointer is what will be built, and not what may once become of it.
            ["lstage"] = design.Stages[0].Model, ["upditems"] = Ids(better),
            ["reqitem"] = Ids(needs.Select(static need => need.Id)), ["reqitemC"] = Ids(needs.Select(static need => need.Count)),
        };
    }

    /// <summary>
    /// Products, seldom products and ingredients each go out as two texts, ids and counts, matched
    /// by place. Both have to be made from the same array in the same order. The client's third and
    /// fourth lists stay empty.
    /// </summary>
    static Properties Recipe(Definition recipe)
    {
        var makes = recipe.Amounts("makes", "items");
        var seldom = recipe.Amounts("seldom", "items");
        var needs = recipe.Amounts("from", "items");
        return new()
        {
            ["name"] = recipe.Name, ["skillid"] = recipe.Link("skill", "skills"), ["skillreqlev"] = recipe.Int("skill level"),
            ["statreq"] = recipe.Text("at", "none"), ["ctime"] = recipe.Int("seconds"),
            ["items1"] = Ids(makes.Select(static item => item.Id)), ["items1c"] = Ids(makes.Select(static item => item.Count)),
            ["items2"] = Ids(seldom.Select(static item => item.Id)), ["items2c"] = Ids(seldom.Select(static item => item.Count)),
            ["items3"] = "", ["items3c"] = "", ["items4"] = "", ["items4c"] = "",
            ["itemsreq"] = Ids(needs.Select(static item => item.Id)), ["itemsreqc"] = Ids(needs.Select(static item => item.Count)),
        };
    }

    static Properties InteractiveObject(Definition thing)
    {
        // Only the first item counts, though an unknown name further on is still a fault. With
        // none, the default pair gives id 0 and count 0, not the -1 of a link.
        var item = thing.Amounts("item", "items").FirstOrDefault();
        var currency = thing.Amounts("currency", "currencies").FirstOrDefault();
        // One flag, "takes them", decides for item and currency alike. The distance is sent as a
        // float as it is written, whereas a building's goes out in thousandths.
        return new()
        {
            ["name"] = thing.Name, ["it"] = thing.Text("use"), ["nl"] = thing.Int("lowest level"), ["ml"] = thing.Int("highest level"),
            ["ul"] = thing.Int("times", -1), ["qr"] = thing.Has("quest") ? thing.Link("quest", "quests") : 0,
            ["ir"] = item.Id, ["irg"] = thing.Flag("takes them"), ["icr"] = item.Count, ["cr"] = currency.Id,
            ["crg"] = thing.Flag("takes them"), ["ccr"] = currency.Count, ["r"] = thing.Float("distance", 4),
        };
    }

    /// <summary>
    /// Slots are plain texts and are not looked up. Two of them give num 2, s0 and s1.
    /// </summary>
    static Properties Slots(Definition profile)
    {
        var slots = profile.Texts("slots");
        var row = new Properties { ["name"] = profile.Name, ["num"] = slots.Length };
        for (var k = 0; k < slots.Length; k++) row[$"s{k}"] = slots[k];
        return row;
    }

    /// <summary>
    /// Each id is followed by a semicolon, the last one too: 3 and 7 give "3;7;", and no ids give
    /// an empty text. It serves for counts and levels as well.
    /// </summary>
    static string Ids(IEnumerable<int> ids) => string.Concat(ids.Select(static id => $"{id};"));

    /// <summary>
    /// Values of effects and requirements are texts. The invariant culture keeps the sign of a
    /// negative number the same whatever the machine's settings.
    /// </summary>
    static string Number(int number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
