/*
 * Covers the emblem text of background, symbol and colour, from parsing and pricing to the sprite
 * shown over a player. Rules exist on both sides, in GuildEmblemData for the client and in
 * Realm.Emblem for the realm, and one test walks through the ids to keep them equal. The
 * compositor bakes sprites and shares them between equal requests until the character is changed.
 */
using Qel;

namespace Tests.Services;

public class EmblemTests
{
    [Theory]
    [InlineData(" 5|30|2|x", true, 5, 30, 2), InlineData("5|30", false, 0, 0, 0), InlineData("7|x|2", false, 7, 0, 0),
        InlineData(null, false, 0, 0, 0)]
    public void An_emblem_is_three_numbers(string? text, bool reads, int background, int symbol, int colour) =>
        Assert.Equal((reads, background, symbol, colour), (GuildEmblemData.TryParse(text, out var a, out var b, out var c), a, b, c));

    [Theory]
    [InlineData(32, 9, true), InlineData(33, 9, false), InlineData(33, 10, true), InlineData(5, 0, true)]
    [InlineData(13, 0, false), InlineData(0, 0, false), InlineData(73, 11, false)]
    public void A_background_is_for_all_or_for_one_faction(int background, int faction, bool allowed) =>
        Assert.Equal(allowed, GuildEmblemData.IsBackgroundAllowed(background, faction));

    [Theory]
    [InlineData(12, 24, 300), InlineData(13, 24, 750), InlineData(13, 25, 1200), InlineData(0, 0, 1200)]
    public void An_emblem_costs_its_two_parts(int background, int symbol, long cost) =>
        Assert.Equal(cost, GuildEmblemData.TotalCost(background, symbol));

    [Fact]
    public void The_realm_allows_and_charges_what_the_client_says()
    {
        for (var god = GuildEmblemData.FACTION_BRAHMA; god <= GuildEmblemData.FACTION_SHIVA; god++)
            for (var id = 0; id <= GuildEmblemData.SYM_COUNT + 1; id++)
            {
                Realm.Emblem ground = new(id, 1, 0), symbol = new(1, id, 0);
                Assert.Equal(GuildEmblemData.IsBackgroundAllowed(id, god), ground.Suits(god));
                Assert.Equal(GuildEmblemData.IsSymbolAllowed(id), symbol.Suits(god));
                if (ground.Suits(god)) Assert.Equal(GuildEmblemData.TotalCost(id, 1), ground.Price);
                if (symbol.Suits(god)) Assert.Equal(GuildEmblemData.TotalCost(1, id), symbol.Price);
            }
    }

    [Fact]
    public void Emblems_are_baked_once_for_each_colour_and_released_in_the_hall() => Visit.ToTheYard(async visit =>
    {
        var set = GuildEmblemSet.Active!;
        Assert.NotNull(set.Background(GuildEmblemData.BG_COUNT));
        Assert.All(Enumerable.Range(1, GuildEmblemData.SYM_COUNT), id => Assert.NotNull(set.Symbol(id)));
        Sprite? Bake(string text, int faction) => GuildEmblemCompositor.Compose(set, text, faction);

        var golden = Bake("5|30|8", 9)!;
        // Sprites are shared by the colour that results, not by the text: 100 with faction 0 ends
        // up as 8 does with faction 9. Colour 8 differs between factions 9 and 11, while 0 and -1
        // give one sprite for both.
        Assert.Same(golden, Bake("5|30|100", 0));
        Assert.NotSame(golden, Bake("5|30|8", 11));
        Assert.Same(Bake("5|30|0", 9), Bake("5|30|-1", 11));
        // A background alone makes an emblem; without background and symbol there is none.
        Assert.NotNull(Bake("5|0|0", 9));
        Assert.Null(Bake("0|0|0", 9));

        await visit.ChangeCharacter("Bela");
        await visit.Game.Until(() => golden.Destroyed);
        Assert.NotSame(golden, Bake("5|30|8", 9));
    });

    [Fact]
    public void The_emblem_of_somebody_elses_guild_is_seen_over_his_head_as_soon_as_it_is_chosen() => Visit.ToTheWorld(async visit =>
    {
        var belan = await visit.SeeFounded("Belan", "Herons", "14|52|0", new(0, 0, 3));
        await visit.Game.Until(() => Visit.EmblemOver(belan) is not null);
        var first = Visit.EmblemOver(belan);
        visit.SetEmblemOf("Belan", "14|52|8");
        await visit.Game.Until(() => Visit.EmblemOver(belan) != first);
        // The wait would also end if the emblem had vanished, so this makes sure that a new one
        // took its place.
        Assert.NotNull(Visit.EmblemOver(belan));
        visit.InRealm(world => world.Try(world.Companion("Belan"), "guild leave"));
        await visit.Game.Until(() => Visit.EmblemOver(belan) is null);
    });
}
