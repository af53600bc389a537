/*
 * Walks the whole way from registration to the world with each click doubled, to show that a
 * second click neither undoes nor repeats a step. The pauses between steps let the stage and its
 * panels settle before the next click.
 */
using Qel;
using Selvane;

namespace Tests.Logins;

/// <summary>Many click twice out of habit, and want no more than others.</summary>
public class DoubleClickTests
{
    [Fact]
    public void Whoever_clicks_everything_twice_opens_an_account_makes_a_character_and_enters_the_world() => LoginVisit.ToTheForm(async login =>
    {
        var game = login.Game;
        // Has to come before the first click, as it changes how the later ones are made.
        game.ClickAllTwice();
        await login.FillRegistration("Stranger");
        await login.Click("qel_registerSubmit");
        await login.InTheHall();

        var stage = Scenes.FindComponent<QelCharacterStage>()!;
        await game.Until(() => stage.IntroLanded);
        await game.Seconds(1);
        await login.Click("qel_cs_createButton");
        await game.Seconds(1);
        foreach (var choice in (string[])["tribeChoice_4", "stationPath", "classChoice_3", "stationName"])
        {
            await login.Click("qel_cc_" + choice);
            await game.Seconds(0.6);
        }
        await game.Type("Vinata");
        await login.Click("qel_cc_forgeButton");
        // One occupied place, not two, proves that the doubled click on the forge button made a
        // single character.
        await game.Until(() => stage is { OccupiedCount: 1, Mode: StageMode.Focused });
        await game.Seconds(1.6);
        await login.Click("qel_cs_enterButton");
        await game.Until(() => GameWindow.IsWorldReady && !SceneCover.IsShown && ClientAPI.GetPlayerObject() is not null);
        // Race 4 is the choice made with tribeChoice_4, carried through to the player's
        // properties.
        Assert.Equal(("Vinata", 4), (QelSafeClient.Player!.Name, (int)QelSafeClient.Player.Properties["race"]));
    });
}
