/*
 * Fires a guild effect in a running world while game time stands still, and counts the pictures
 * named "Spark" to see that one burst adds seven and that none is left when the wait of 1.3 ends.
 */
using Qel;
using Selvane;

namespace Tests.Guild;

public class BurstTests
{
    static CanvasPicture[] Lights => [.. Scenes.FindComponents<CanvasPicture>().Where(static picture => picture.Object.Name == "Spark")];

    [Fact]
    public void A_passed_exam_is_celebrated_for_a_second_also_while_the_game_stands_still() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 1000");
        SelvaneGuild.Instance!.CreateGuild("Kings");
        await visit.Game.Until(() => SelvaneGuild.Instance!.GuildName == "Kings");
        await visit.Arrange("guild exam");
        await visit.Game.Until(() => Lights.Length >= 21);
        // What the exam has unlocked lights up, too.
        await visit.Answered();
        // Lights searches the scene anew on every read, so the number before the burst has to be
        // kept for the comparison.
        var lights = Lights.Length;
        QelGuildFX.Fire("GuildRecipeCrafted");
        Clock.Scale = 0;
        await visit.Game.Frames(2);
        Assert.Equal(lights + 7, Lights.Length);
        await visit.Game.Until(() => Lights.Length == 0, 1.3);
        Clock.Scale = 1;
    });
}
