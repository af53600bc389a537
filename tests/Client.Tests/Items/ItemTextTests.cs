/*
 * Checks the tooltip text built for items, recipes, building plans and abilities by comparing rows
 * flattened to strings. InTheWorld brings a player into the game and runs the test body once the
 * realm has answered. The body makes pieces by name, sets what is worn with Believe, and reads the
 * result through Lines. Label, value, tone and marks are compared together, so a changed space or
 * tone fails a test as surely as a changed number. Several tests first alter the shared Instance
 * objects that the text is built from.
 */
using Selvane;
using static Tests.Visit;

namespace Tests.Items;

public sealed class ItemTextTests
{
    /// <summary>
    /// Unknown must match no definition, for the tests use it as an effect, a socketed item, a
    /// template and a skill that can't be looked up. The other three must exist.
    /// </summary>
    const int Warded = 220281, Strike = 220550, Ring = 1107, Unknown = 987654;

    /// <summary>A row as "label|value", then its tone and its marks where it has any.</summary>
    static List<string> Lines(TooltipText text) =>
    [
        .. from row in text.Rows
           where row.Kind != RowKind.Separator
           select $"{row.Label}|{row.Value}{(row.Tone == Tone.Plain ? "" : $" [{row.Tone}]")}{string.Concat(row.Against.Select(mark => $" {mark}"))}",
    ];

    static List<string> Lines(SelvaneInventoryItem item) => Lines(ItemText.Of(item));

    static void InTheWorld(Action<Visit> body) => ToTheWorld(async visit =>
    {
        await visit.Answered();
        body(visit);
    });

    [Fact]
    public void A_weapon_tells_its_sections_in_order_and_stands_against_the_worn_one() => InTheWorld(_ =>
    {
        // The worn sword's muscle comes to 10 + 5 = 15, which is why the new sword's 12 is marked
        // Lower. Its 1600 weapon speed is the 1.6 of the new one, hence Equal.
        Believe(Piece("Gatewatch Shield"), Piece("Reedcutter", worn =>
        {
            worn.AddItemEffect("Stat", "muscle", "10");
            worn.gear_score = 140;
            worn.weaponSpeed = 1600;
            worn.slot = "main hand";
            worn.enchantStats["muscle"] = 5;
        }));
        var text = ItemText.Of(Piece("Nightwarden", sword =>
        {
            sword.enchantLeval = 3;
            sword.gear_score = 120;
            sword.count = 2;
            // Gear score and damage are given here as new totals, the other stats as bonuses. So
            // 135 on a base of 120 shows as (15), still Lower than the worn 140, while attack rate
            // 20 shows its 8 unchanged. Damage rises from 42 - 58 to 50 - 61 and gets a single
            // figure, 5. Nerve has no base value, so its bonus stands alone.
            sword.enchantStats = new() { ["gearScore"] = 135, ["dmg-base"] = 50, ["dmg-max"] = 61, ["attack_rate"] = 8, ["nerve"] = 3 };
            // The effect that can't be found gets no row; the 2 is how often Warded applies and
            // shows as "x 2".
            sword.enchantEffects = new() { [Unknown] = 1, [Warded] = 2 };
            // A socket holding 0 and one holding an item that can't be found both read "Empty"; a
            // known item lists its stats instead.
            sword.socketSlots["Gem"] = new() { [1] = 0, [2] = Ring, [3] = Unknown };
        }));

        Assert.Equal(("Nightwarden +3", " One Hand Sword", "Weight: 4(8)", "Epic"), (text.Title, text.Type, text.Weight, text.Grade));
        Assert.Equal(
        [
            "Main Hand|", "Gear Score|120 (15) Lower",
            "Stats| [Section]", "Damage|42 - 58 (5) Higher", "Attack speed|1.6 Equal",
            "Muscle|12  Lower", "Attack rate|20 (8) Higher", "Critical chance|3.5  New", "Nerve|(3) New",
            "Enchant Effects| [Section]", "Warded x 2\nSomebody stands behind you.|",
            "Sockets of Gem| [Section]", "Empty|", "Mental +9\nMax mana +80\n|", "Empty|",
            "Required level|20 [Lower]", "Soulbound when worn|", "Sellable|", "Enchantable|",
            "Durability |120/120 [ItemType]", "Repairable|", "Auto Attack |Strike [ItemType]",
        ], Lines(text));
    });

    /// <summary>
    /// A ring gets one mark for each worn ring it is compared with. Against mental 9 + 1 = 10 the
    /// plain 9 is Lower, and against the ring without effects it is New. The stronger ring skips
    /// itself and keeps only the New. With a template that can't be found no comparison is made,
    /// which leaves just the space after the 9.
    /// </summary>
    [Fact]
    public void A_ring_stands_against_both_worn_rings_but_never_against_itself() => InTheWorld(_ =>
    {
        var stronger = Piece("Ring of Still Water", ring => (ring.slot, ring.enchantStats["mental"]) = ("Main Ring", 1));
        var bare = Piece("Ring of Still Water", ring => ring.slot = "Off Ring");
        bare.ClearEffects();
        Believe(stronger, bare);

        Assert.Contains("Mental|9  Lower New", Lines(Piece("Ring of Still Water")));
        Assert.Contains("Mental|9 (1) New", Lines(stronger));
        Assert.Contains("Mental|9 ", Lines(Piece("Ring of Still Water", ring => ring.templateId = Unknown)));
    });

    /// <summary>
    /// VIP time is given in minutes and changes unit only beyond a full hour or day: 60 stays in
    /// minutes, 1440 is still 24 hours, and 1441 becomes one whole day. A bonus reads as
    /// amount|percent|name, where a zero amount has no row and the third part replaces the effect's
    /// own name. Zero stats, text that is no number and recipes that can't be found give no rows.
    /// </summary>
    [Theory]
    [InlineData("VipTime", "1", "VIP time|1 minute")]
    [InlineData("VipTime", "60", "VIP time|60 minutes")]
    [InlineData("VipTime", "1440", "VIP time|24 hour")]
    [InlineData("VipTime", "1441", "VIP time|1 day")]
    [InlineData("VipPoints", "5", "VIP points|5")]
    [InlineData("TalentPoints", "2", "Talent Points|2")]
    [InlineData("Bonus", "0|12.5|crit", "Crit|12.5%")]
    [InlineData("Bonus", "5|2.5", "Luck|5", "Luck|2.5%")]
    [InlineData("Bonus", "5", "Luck|5")]
    [InlineData("Bonus", "much|more")]
    [InlineData("Stat", "0")]
    [InlineData("Stat", "many")]
    [InlineData("CraftsItem", "987654")]
    public void An_effect_gives_its_rows(string kind, string value, params string[] expected) => InTheWorld(_ =>
    {
        var item = new SelvaneInventoryItem();
        item.AddItemEffect(kind, "luck", value);
        // Even an empty item has the "Sellable" row, so it closes each expected list. Section
        // headings are left out to keep the cases to the rows of the effect itself.
        Assert.Equal([.. expected, "Sellable|"], Lines(item).Where(line => !line.EndsWith("[Section]", StringComparison.Ordinal)));
    });

    /// <summary>
    /// Two worn parts of the set light up the two-part level and leave the three-part level
    /// inactive. A level equal to the required one is enough, so 5 against 5 has no Lower tone.
    /// </summary>
    [Fact]
    public void Requirements_and_set_levels_follow_what_the_player_has() => InTheWorld(visit =>
    {
        visit.Player.SetProperty("level", 5);
        visit.Player.SetProperty("aspect", 3);
        var lines = Lines(Piece("Helm of the Lamplit Watch", helm =>
        {
            helm.setCount = 2;
            helm.AddItemRequirement("Class", "Warden", "1");
            helm.AddItemRequirement("Stat", "wit", "1");
        }));

        Assert.Equal(
        [
            "Set Effects The Lamplit Watch| [Section]", "Set 2 parts| [Section]", "Defense|+20 [Set]",
            "Set 3 parts| [InactiveSet]", "Damage|+6 [InactiveSet]", "Heart|+10 [InactiveSet]", "Warded|Somebody stands behind you. [InactiveSet]",
            "Required level|5", "Required class|Warden [Lower]", "Required Wit|1 [Lower]",
        ], lines.SkipWhile(line => !line.StartsWith("Set", StringComparison.Ordinal)).Take(10));
    });

    [Fact]
    public void A_recipe_names_its_resources_plainly_and_asks_for_the_skill() => InTheWorld(visit =>
    {
        var recipe = Inventory.Instance!.GetCraftingRecipe(2)!;
        string[] rows = ["Crafts|Reedcutter", "Resources : |", "Moon Iron|4", "River Hide|1", "Required Station|Anvil"];
        Assert.Equal("Reedcutter", RecipeText.Of(recipe).Title);
        // A skill the player lacks turns the requirement Lower; it is put back at level 1 below,
        // which just meets the required 1.
        Skills.Instance!.PlayerSkills.Remove(recipe.skillID);
        Assert.Equal([.. rows, "Required Skill Smithing|1 [Lower]"], Lines(RecipeText.Of(recipe)));

        Skills.Instance.PlayerSkills[recipe.skillID] = new() { currentLevel = 1 };
        // The effect's value is the recipe's id, so the scroll shows the rows of that same recipe
        // after its own.
        var scroll = Piece("Lampwort", item => item.AddItemEffect("CraftsItem", "", "2"));
        Assert.Equal(["Sellable|", .. rows, "Required Skill Smithing|1"], Lines(scroll));

        // A skill without a definition is logged and its row dropped, while the rest of the recipe
        // stays. The log line is announced before the call that causes it.
        recipe.skillID = Unknown;
        visit.Game.Expect($"Craft Skill {Unknown} can't be found");
        Assert.Equal(rows, Lines(RecipeText.Of(recipe)));
    });

    [Fact]
    public void Plans_tell_where_and_with_what_they_are_built() => InTheWorld(_ =>
    {
        var builder = WorldBuilder.Instance!;
        builder.claimTypes.Clear();
        // Claim types are matched by the number inside the entry, not by the dictionary key: 3
        // finds Guild although its key is 0. The names follow the order of validClaimTypes, hence
        // Home before Guild, and the 2 that matches nothing is left out.
        builder.claimTypes[0] = new("Guild", 3);
        builder.claimTypes[1] = new("Home", 1);
        var post = builder.GetBuildObjectTemplate(1)!;
        post.validClaimTypes = [1, 2, 3];
        post.reqWeapon = "Hammer";

        Assert.Equal(
        [
            "Sellable|", "Claim Object : Lamp Post|", "Claim type : Home, Guild|", "Resources : |", "Moon Iron|2", "Lampwort|1",
            "Required weapon in hand|Hammer [Lower]",
        ], Lines(Piece("Lamp Post Plans")));

        // The player may hold several weapon types, and a match anywhere in the list meets the
        // requirement.
        ClientAPI.GetPlayerObject()!.Properties["weaponType"] = new List<EncodedValue> { "Shield", "Hammer" };
        Assert.Contains("Required weapon in hand|Hammer", Lines(Piece("Lamp Post Plans")));
    });

    [Fact]
    public void A_scroll_shows_what_it_teaches_and_whether_that_is_known() => InTheWorld(_ =>
    {
        var scroll = Piece("Lampwort", item => item.AddItemEffect("UseAbility", $"{Strike}", "1"));
        // Having a UseAbility effect does not make an item a teacher. Only after the name starts
        // with "TeachAbility" does the text carry the ability.
        Assert.Null(ItemText.Of(scroll).Teaches);

        scroll.name = "TeachAbility Strike";
        Abilities.Instance!.PlayerAbilities.Clear();
        Assert.Equal(Strike, ItemText.Of(scroll).Teaches?.id);
        Assert.DoesNotContain("Already learned| [Lower]", Lines(scroll));
        Abilities.Instance.PlayerAbilities.Add(new() { id = Strike });
        Assert.Contains("Already learned| [Lower]", Lines(scroll));
    });

    [Fact]
    public void An_ability_tells_its_aim_its_times_and_its_costs() => InTheWorld(_ =>
    {
        var ability = new SelvaneAbility
        {
            name = "Gale", targetType = TargetType.AoE, castTime = 1.5f, cooldownLength = 12, distance = 30,
            cost = 25, costPercentage = 5, pulseCostPercentage = 2.5f, weaponReq = "Staff", reqLevel = 30,
        };
        var text = AbilityText.Of(ability);
        Assert.Equal(("Gale", "Target: AoE Enemy", "Cast time: 1.5 seconds"), (text.Title, text.Type, text.Weight));
        Assert.Equal(
        [
            "Cooldown: |12s", "Required weapon: |Staff",
            "Cost: |25 points and 5% mana [Cost]", "Pulse Cost: |2.5% mana [Cost]", "Range: |30m [Range]",
        ], Lines(text));
        // This index counts in the raw Rows, separators included, whereas Lines leaves them out. A
        // row or separator added earlier in the text shifts it.
        Assert.Equal(Tone.Lower, AbilityText.Of(ability, TooltipPlace.FirstBeside).Rows[2].ValueTone);

        // A passive ability is never cast, so cooldown, costs and range go and the weapon
        // requirement remains.
        ability.passive = true;
        Assert.Equal(["Required weapon: |Staff"], Lines(AbilityText.Of(ability, TooltipPlace.FirstBeside)));
    });
}
