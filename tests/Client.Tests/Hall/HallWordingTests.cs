/*
 * Checks the short texts by which the hall describes characters, places and realms. Each theory
 * fills a dictionary of properties, wraps it in CharacterFacts or RealmRow and compares the
 * finished strings. Only the place test needs a running game, so it goes through Play without a
 * screen or a first scene.
 */
using Qel;
using Selvane;

namespace Tests.Halls;

public class HallWordingTests
{
    /// <summary>
    /// Level 100 turns into Ridez 1, text that is no number is shown as it came, and a part that is
    /// null or empty drops out of the line together with its separator.
    /// </summary>
    [Theory]
    [InlineData("99", "Deva", "99", "LV 99  ·  DEVA  ·  SAMABAT")]
    [InlineData("100", "", "Ridez 1", "RIDEZ 1  ·  SAMABAT")]
    [InlineData("x7", "Deva", "x7", "LV x7  ·  DEVA  ·  SAMABAT")]
    [InlineData(null, "Deva", "", "DEVA  ·  SAMABAT")]
    public void A_character_is_summed_up_by_what_is_known(string? level, string tribe, string shown, string line)
    {
        var facts = CharacterFacts.Of(new(new Dictionary<string, EncodedValue> { ["level"] = level, ["race"] = tribe, ["aspect"] = "Samabat" }));
        Assert.Equal((shown, line), (facts.Level, facts.IdLine));
    }

    [Theory]
    [InlineData(" qel_yard ", "Temple Town")]
    [InlineData("Qel_DarkForest2", "Dark Forest 2")]
    [InlineData("PVPArena", "PVP Arena")]
    [InlineData("Qel_old_mill", "old mill")]
    public void A_place_has_its_title_or_a_name_made_of_its_scene(string scene, string place) => Play(game =>
    {
        // With locationName empty the title has to come from the scene, so the zone name Far must
        // not show up.
        var entry = new Dictionary<string, EncodedValue> { ["locationName"] = "", ["instanceName"] = scene, ["zoneName"] = "Far" };
        Assert.Equal(place, CharacterFacts.Of(new(entry)).Place);
        return Task.CompletedTask;
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });

    [Theory]
    [InlineData("Naga", null, 490, "ONLINE", "LOW", true)]
    [InlineData("Naga", "oNLINE", 491, "ONLINE", "MEDIUM", true)]
    [InlineData("Naga", "Online", 1000, "ONLINE", "FULL", true)]
    [InlineData("Naga", "Maintenance", 800, "MAINTENANCE", "MEDIUM", false)]
    [InlineData("Naga", "", 801, "OFFLINE", "HIGH", false)]
    [InlineData("Home", "Online", 0, "CURRENT", "LOW", false)]
    public void A_realm_says_how_it_is(string name, string? status, int load, string says, string busy, bool canBeChosen)
    {
        var entry = new WorldServerEntry(new Dictionary<string, EncodedValue> { ["name"] = name, ["load"] = load });
        // An entry without a status counts as ONLINE but an empty status as OFFLINE, so null has
        // to leave the key out.
        if (status is not null) entry["status"] = status;
        var row = new RealmRow(entry, currentWorld: "Home");
        Assert.Equal((says, busy, canBeChosen), (row.RealmStatus, row.RealmLoadLabel, row.RealmSelectable));
    }
}
