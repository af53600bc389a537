/*
 * Checks what ends a character's stay in the world and what outlasts a change of scene. A stay
 * ends when the character is logged out, changed or cut off; Stay.Ended then fires, and the notes,
 * their window and any open question go with it. A move to another scene ends nothing: the window
 * and its data remain, while the HUD is made anew. Several tests act on the realm itself through
 * InRealm or its switches.
 */
using Qel;
using Sample;
using Selvane;
using static Tests.Windows.Desk;

namespace Tests.Windows;

public class StayTests
{
    /// <summary>
    /// Throws from Closed, so that clearing the windows away meets a failure on its way.
    /// </summary>
    sealed class Stubborn() : GameWindow<Stubborn>("notes", order: 33650)
    {
        protected override void Build(Wiring wiring) { }
        protected override void Paint() { }
        protected override void Closed() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void A_window_that_fails_to_close_leaves_no_other_to_the_next_character() => Desk.Play(async desk =>
    {
        var first = Notepad;
        new SceneObject("Stubborn").Add<Stubborn>().SetOpen(true);
        // Announces the exception that Stubborn will throw when the character changes.
        desk.Game.Expect("on purpose");
        await desk.Visit.ChangeCharacter("Second");
        Assert.NotSame(first, Notepad);
    });

    [Fact]
    public void The_character_of_a_client_that_has_fallen_silent_leaves_the_realm() => Visit.ToTheWorld(async visit =>
    {
        var guest = visit.Guest;
        var switches = GameServers.OwnRealm!.Switches;
        // With everything lost, the message below gets no reply, and after 200 milliseconds of
        // silence the realm may give the character up.
        switches.Loss = 1;
        switches.LongestSilence = TimeSpan.FromMilliseconds(200);
        visit.InRealm(_ => guest.Inform("Are you there?"));
        Assert.True(SpinWait.SpinUntil(() => guest.HasLeft, TimeSpan.FromSeconds(30)));
        // The loss ends before the wait, and the client still has to find its way to the login.
        switches.Loss = 0;
        await visit.Game.Until(() => Scenes.Active.Name == "Login");
    });

    [Theory]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void A_realm_that_is_killed_leads_back_to_the_login_in_words(string ui) => Visit.ToTheWorld(async visit =>
    {
        visit.Game.Expect("prefab server");
        visit.Game.Expect("Prefab request dropped");
        await visit.Answered();
        var warnings = 0;
        // Warnings are counted because the silence has to be announced before the connection is
        // given up, but not over and over: one to three are accepted.
        SelvaneEventSystem.RegisterEvent(EVENTS.SERVER_SILENT, _ => warnings++);
        Visit.KillTheRealm();
        await visit.Game.Until(static () => Scenes.Active.Name == "Login" && Visit.WordAtTheLogin is not null, seconds: 60);
        Assert.Equal("The connection to the server was lost. Please try again.", Visit.WordAtTheLogin);
        Assert.InRange(warnings, 1, 3);
        Visit.BringTheRealmBack();
    }, new() { Ui = ui });

    [Fact]
    public void Windows_are_kept_across_scenes_and_the_HUD_is_made_anew() => Desk.Play(async desk =>
    {
        var window = Notepad;
        var hud = QelHudSystem.Instance;
        var ends = 0;
        Stay.Ended += () => ends++;
        // Leads to a newly opened copy of the same map, so the scene changes while the character
        // stays.
        desk.Visit.InRealm(world => world.TakeTo(desk.Visit.Guest, world.Open(world.Home.Map)));
        await desk.Game.Until(() => QelHudSystem.Instance is { IsDisplayed: true } fresh && fresh != hud);
        // Same window, now closed, with all four notes still there and no end of the stay.
        Assert.Equal((window, false, 4, 0), (Notepad, NotesWindow.IsOpen, Notes.All.Count, ends));
    });

    [Theory]
    [InlineData("to the characters")]
    [InlineData("out of the game")]
    [InlineData("by a lost server")]
    public void Whatever_road_the_character_takes_its_stay_ends_once_and_takes_everything_along(string road) => Desk.Play(async desk =>
    {
        var (ends, answers) = (0, 0);
        Stay.Ended += () => ends++;
        // Both answers raise the same counter, so 0 at the end proves that the question was
        // dropped and not answered with a no.
        var question = Question.Put(Notepad, "Sure?", yes: () => answers++, no: () => answers++);
        // Decides where the logout leads; the road of the lost server sends no logout at all.
        desk.Visit.InRealm(world => world.LogoutToCharacters = road == "to the characters");
        if (road == "by a lost server") desk.Visit.Me.Disconnected();
        else NetworkAPI.SendLogoutMessage();
        await desk.Game.Until(() => Scenes.Active.Name is "Login" or "CharacterSelection");
        // Further frames give a second Ended the chance to show itself.
        await desk.Game.Frames(5);
        Assert.Equal((1, 0, false), (ends, answers, question.IsPending));
        Assert.Empty(Notes.All);
        Assert.Null(Door<INotesDoor>.Window);
        Assert.False(SelvaneUiSystem.IsOverUiWindow());
    });

    [Theory]
    [InlineData("game")]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void In_a_new_scene_nothing_is_asked_twice(string ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Answered();
        // That of the patronage carries what shows on weapon and wings, too.
        var asked = visit.Overhear(static request => request.StartsWith("sv.QEL_", StringComparison.Ordinal) && request != QelPatronState.Subtype);
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        // The old scene is still ready at first, so the wait is for readiness to go and then to
        // return. Waiting only for its return would succeed at once.
        await visit.Game.Until(() => !GameWindow.IsWorldReady);
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        await visit.Game.Seconds(5);
        await visit.Answered();
        // A request may be sent once or not at all in the new scene; any count above 1 fails.
        Assert.DoesNotContain(asked.CountBy(static request => request), static request => request.Value > 1);
    }, new() { Ui = ui });

    [Theory]
    [InlineData("game", true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void A_door_leads_nowhere_in_a_set_up_without_its_window(string ui, bool leads) => Desk.Play(desk =>
    {
        // Only the "game" set-up has a window behind this door; in the other two it must be null.
        Assert.Equal(leads, Door<INotesDoor>.Window is not null);
        return Task.CompletedTask;
    }, opens: false, ui);
}
