/*
 * Checks the standing height that is read back from a vertex animation texture, using a table of
 * known heights and a few named clips. The readback takes some frames, so the tests ask, let
 * frames pass and ask again.
 */
using Qel;
using static Tests.Fx.FxFixtures;

namespace Tests.Fx;

public class StandingHeightTests
{
    /// <summary>One vertex, which is as high in each frame as the number of its row.</summary>
    static Texture Frames() =>
        Texture.FromHalves(1, 64, [.. Enumerable.Range(0, 64).SelectMany(row => new[] { (Half)99, (Half)row, (Half)99, (Half)99 })]);

    static MeshRenderer Body(Texture frames, params VATPlayer.Clip[] clips)
    {
        var body = new SceneObject("Body").Add<MeshRenderer>(renderer => renderer.Material = new("Qel/VertexAnimated"));
        body.Material!.Set("_VAT", frames);
        body.Add<VATPlayer>(player => player.clips = [.. clips]);
        return body;
    }

    /// <summary>
    /// Clip i starts at row 10 * i. Here STD goes before std, std before IDL, and the first clip
    /// serves when none is there. At most 16 frames count: e_STD runs from 40 to 55. A start beyond
    /// the 64 rows, such as 70, falls back to 0 and gives 15; a start at 60 stops at row 63.
    /// </summary>
    [Theory]
    [InlineData("a_IDL a_std a_STD", 2, 21), InlineData("a_IDL a_std a_RUN", 2, 11), InlineData("a_RUN a_IDL", 2, 11)]
    [InlineData("a_RUN a_DIE", 2, 1)]
    [InlineData("a b c d e_STD", 60, 55), InlineData("a b c d e f g h_STD", 60, 15), InlineData("a b c d e f g_STD", 60, 63)]
    public void The_height_is_that_of_the_first_frames_of_standing(string clips, int frames, float expected) => Rehearse(async game =>
    {
        var body = Body(Frames(), [.. clips.Split(' ').Select((name, i) => new VATPlayer.Clip(name, 10 * i, frames, 1))]);
        Assert.False(QelVatStandingHeight.TryGetLocalTop(body, out _));
        // Asking again while the readback is pending must not count as a second result: Version is
        // 1 below.
        Assert.False(QelVatStandingHeight.TryGetLocalTop(body, out _));
        await game.Frames(3);
        Assert.True(QelVatStandingHeight.TryGetLocalTop(body, out var top));
        Assert.Equal((expected, 1), (top, QelVatStandingHeight.Version));
    });

    [Fact]
    public void A_table_that_cannot_be_read_is_tried_once() => Rehearse(async game =>
    {
        var body = Body(Texture.FromPixels(1, 1, [Colour.White]));
        for (var i = 0; i < 3; i++)
        {
            Assert.False(QelVatStandingHeight.TryGetLocalTop(body, out _));
            await game.Frames(3);
        }
        Assert.Single(Log.Recent, line => line.Text.Contains("readback failed"));
    });
}
