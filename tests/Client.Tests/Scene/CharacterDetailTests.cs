/*
 * Sets characters before a camera and checks their shadow, bone quality and visibility. InView
 * makes the camera first, then Somebody builds a character with one skin and a detail component.
 * The component looks at distances at intervals, so the tests move or add something, wait longer
 * than an interval and then read. The crowd test also sets a static limit that the characters
 * share.
 */
using Qel;

namespace Tests.Scene;

/// <summary>How much of a character is drawn, by its distance and by who stands nearer.</summary>
public class CharacterDetailTests
{
    static SceneObject eye = null!;

    static void InView(Func<Game, Task> body) => Play(game =>
    {
        eye = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>().Object;
        return body(game);
    });

    /// <summary>Somebody who stands so many metres ahead.</summary>
    static QelCharacterLOD Somebody(float ahead, Action<QelCharacterLOD>? set = null) => SceneObject.Build("Somebody", root =>
    {
        root.Position = new(0, 0, ahead);
        root.Child("Chest").Add<SkinRenderer>();
        root.Add(set);
        // The short interval lets a wait of 0.2 seconds span at least one check.
        root.Get<QelCharacterLOD>()!.checkInterval = 0.1f;
    }).Get<QelCharacterLOD>()!;

    [Fact]
    public void Borders_lie_farther_out_on_the_way_away_than_on_the_way_back() => InView(async game =>
    {
        var somebody = Somebody(5);
        var skin = somebody.GetInChildren<SkinRenderer>()!;
        (float Ahead, bool HasShadow, int Bones, bool IsHidden)[] way =
        [
            (25, true, 4, false), (27, false, 2, false), (48, false, 2, false), (50, false, 1, false), (93, false, 1, false), (95, false, 1, true),
            (87, false, 1, true), (85, false, 1, false), (42, false, 1, false), (40, false, 2, false), (19, false, 2, false), (17, true, 4, false),
        ];
        foreach (var step in way)
        {
            // The height of 30 must not count. With it, 17 ahead would be over 34 away and the
            // last step would fail.
            somebody.Object.Position = new(0, 30, step.Ahead);
            await game.Seconds(0.2);
            Assert.Equal(step, (step.Ahead, skin.CastsShadow, skin.Quality, skin.Object.HiddenInTree));
            Assert.Equal(step.IsHidden, somebody.CrowdHidden);
        }
    });

    [Fact]
    public void What_is_put_on_far_away_comes_into_view_with_its_wearer_and_as_it_was() => InView(async game =>
    {
        var somebody = Somebody(100);
        await game.Seconds(0.2);
        // The cloak comes when its wearer is already hidden, so it has to be found later, and with
        // its own shadow setting remembered.
        var cloak = new SceneObject("Cloak", somebody.Object).Add<SkinRenderer>(skin => skin.CastsShadow = false);
        await game.Seconds(0.2);
        Assert.Equal((true, 1), (cloak.Object.HiddenInTree, cloak.Quality));
        // Switching off must give back at once what each part had before: no shadow for the cloak,
        // but one for the body.
        somebody.Enabled = false;
        Assert.Equal((false, false, 4), (cloak.Object.HiddenInTree, cloak.CastsShadow, cloak.Quality));
        Assert.True(somebody.GetInChildren<SkinRenderer>()!.CastsShadow);
    });

    [Fact]
    public void Only_those_who_were_measured_and_stand_nearer_hide_somebody_in_a_crowd() => InView(async game =>
    {
        QelCharacterLOD.MaxFullyRendered = 2;
        QelCharacterLOD[] crowd = [Somebody(10), Somebody(20), Somebody(30), Somebody(40)];
        // This one and the next stand nearest, but one is exempt and the other switched off.
        // Neither may use up one of the two places, or the character at 20 would be hidden.
        Somebody(1, static player => player.exempt = true);
        Somebody(2, static late => late.Enabled = false);
        var beast = SceneObject.Build("Beast", static root =>
        {
            root.Position = new(0, 0, 35);
            root.Add<MeshRenderer>();
            root.Add<QelCharacterLOD>();
        }).Get<QelCharacterLOD>()!;
        await game.Seconds(1);
        Assert.Equal([false, false, true, true, true], crowd.Append(beast).Select(who => who.CrowdHidden));

        // The freed place must go to the next in line, so 20 and 30 are now shown.
        crowd[0].Object.Destroy();
        await game.Seconds(1);
        Assert.Equal([false, false, true, true], crowd[1..].Append(beast).Select(who => who.CrowdHidden));
        // Zero means no limit, not that nobody may be shown.
        QelCharacterLOD.MaxFullyRendered = 0;
        await game.Seconds(1);
        Assert.DoesNotContain(crowd[1..].Append(beast), who => who.Object.Hidden);
    });
}
