using Qel;

namespace Tests;

public sealed partial class Visit
{
    public Element Atlas => QelAtlasWindow.Instance!.Root;

    /// <summary>The names in the atlas's middle pane.</summary>
    public string[] Destinations => [.. QelAtlasWindow.Instance!.Listed.Select(place => place.entry.displayName)];

    public string AtlasText(string name) => ((TextElement)Atlas.Need(name)).Text;

    public async Task OpenAtlas()
    {
        await Game.Press(Key.N);
        await AtlasAtRest();
    }

    public async Task ClickInAtlas(params string[] names)
    {
        foreach (var name in names) await ClickInAtlas(Atlas.Need(name));
    }

    public async Task ClickInAtlas(Element element)
    {
        await Game.Click(element);
        await AtlasAtRest();
    }

    /// <summary>The row, card or seat that bears a name.</summary>
    public Element AtlasRow(string list, string name) =>
        Atlas.Need(list).FindAll<Label>().First(label => label is { Name: "name", IsShown: true } && label.Text == name)
            .SelfAndAncestors.First(row => row.Classes.Any(look => look is "rr" or "dr" or "seat" or "inv__row"));

    public async Task PickDestination(string region, string name)
    {
        await ClickInAtlas(AtlasRow("ak_regions", region));
        await PickDestination(name);
    }

    public async Task PickDestination(string name)
    {
        Atlas.Need<ListView>("ak_dests").ScrollTo(Array.IndexOf(Destinations, name));
        await Game.Frames(3);
        await ClickInAtlas(AtlasRow("ak_dests", name).Need("name"));
    }

    /// <summary>Presses a gold button of the atlas, agrees, and waits until the player can play in a scene.</summary>
    public async Task JourneyTo(string scene, string button = "ak_go")
    {
        await Game.Click(Atlas.Need(button));
        await Game.Seconds(0.5);
        await Game.Click(Above("ov_cnf_yes"));
        await Game.Until(() => Scenes.Active.Name == scene && IsConnected && GameWindow.IsWorldReady, what: $"the player is in {scene}");
        await Answered();
    }

    public async Task OpenHalls()
    {
        await OpenAtlas();
        await ClickInAtlas("at_tab_1");
    }

    /// <summary>The server offers nothing but the Vuded Dungeon, with three tiers from level 1 unless the changes say otherwise.</summary>
    public async Task BeOffered(params (string Key, object Value)[] changes)
    {
        var offer = new Realm.Properties
        {
            ["enabled"] = true, ["n"] = 1, ["d0_key"] = "vuded", ["d0_name"] = "Vuded Dungeon", ["d0_mode"] = "RUN", ["d0_min"] = 1,
            ["d0_max"] = 999, ["d0_roster"] = 8, ["d0_timer"] = 1200, ["d0_dayCap"] = 1, ["d0_tiers"] = 3,
        };
        for (var tier = 0; tier < 9; tier++) offer[$"d0_t{tier}_tier"] = tier;
        foreach (var (key, value) in changes) offer[key] = value;
        // Hearing it may make the atlas ask for the realm's own, longer offer, which it then does not do again for some seconds.
        do
        {
            await Hear("qelDungeon.snapshot", offer);
            await Game.Frames(2);
            await Answered();
        }
        while (QelDungeonClient.Defs.Count > 1);
    }

    /// <summary>A paint may ask the realm, and its answer paints again.</summary>
    async Task AtlasAtRest()
    {
        await Answered();
        await Game.Seconds(0.7);
        await Answered();
    }
}
