/*
 * Checks the game's own content in a desktop game that starts with no screen and no first scene.
 * Layouts and style sheets are searched for faults, the kit's pictures are painted and searched
 * for pixels, and colours kept both in code and in a sheet or the settings are compared. Each test
 * hands its check to WithContent, which runs it inside Play.
 */
using Diya.Art.Kit;
using Selvane;

namespace Tests;

public class ContentTests
{
    static void WithContent(Action check) => Play(game =>
    {
        check();
        return Task.CompletedTask;
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });

    [Fact]
    public void Every_layout_and_style_sheet_of_the_game_is_sound() => WithContent(() => Assert.Empty(DocumentFiles.Check()));

    [Fact]
    public void Every_picture_of_the_kit_can_be_drawn() => WithContent(() =>
    {
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(400, 400));
        foreach (var name in KitPictures.Names)
        {
            // All pictures share one surface, and what the last one left would let an empty one
            // pass.
            surface.Canvas.Clear();
            Resources.Load<Picture>(name)!.Paint(surface.Canvas, new(100, 100, 200, 200), Colour.White);
            using var pixels = surface.PeekPixels();
            Assert.True(pixels.GetPixelSpan<byte>().ContainsAnyExcept((byte)0), $"{name} shows nothing.");
        }
    });

    [Fact]
    public void The_kits_pictures_and_the_style_sheet_agree_on_colours() => WithContent(() =>
    {
        var variables = Resources.Load<StyleSheet>("kit")!.Variables;
        // The name is part of both pairs so that a failure tells which colour differs.
        void Same(string name, Colour colour) => Assert.Equal((name, colour.ToString()), (name, Colour.Parse(variables["--" + name]).ToString()));
        string[] namedAlike = ["Panel", "Edge", "Brass", "Gold", "Ember", "Ink"];
        foreach (var name in namedAlike) Same(name.ToLowerInvariant(), (Colour)typeof(Palette).GetField(name)!.GetValue(null)!);
        Same("gold-hi", Palette.GoldHi);
        for (var i = 0; i < 8; i++)
        {
            Same("r" + i, Palette.Rarity[i]);
            Same("d" + i, Palette.Plate[i]);
        }
        foreach (var (name, colour) in Palette.Materials) Same(name, colour);
    });

    [Fact]
    public void The_settings_and_the_dices_sheet_have_the_colours_of_the_table_of_qualities() => WithContent(() =>
    {
        // Index counts from 0 and qualities from 1, so the first colour belongs to quality 1.
        foreach (var (place, colour) in Resources.Load<GeneralSettings>("Settings/GeneralSettings")!.itemQualityColor.Index())
            Assert.Equal((place + 1, Rarity.ColourOf(Rarity.OfQuality(place + 1))), (place + 1, colour));

        var dressed = Resources.Load<StyleSheet>("loot-dice")!.Rules.Where(static rule => rule.Selector.Subject.Classes is [var name]
            && (name.StartsWith("lq--", StringComparison.Ordinal) || name.StartsWith("loot__sock--", StringComparison.Ordinal))).ToArray();
        // Without this, renamed classes would leave the loop nothing to check and the test would
        // pass.
        Assert.NotEmpty(dressed);
        foreach (var rule in dressed)
        {
            var name = rule.Selector.Subject.Classes[0];
            // The quality is the number after the last dash, 3 in lq--3, and the colour has to be
            // the rule's first declaration.
            Assert.Equal((name, ItemQuality.Of(int.Parse(name[(name.LastIndexOf('-') + 1)..])).Dice), (name, rule.Declarations[0].Text));
        }
    });
}
