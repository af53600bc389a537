/*
 * Checks the rules that windows of the GameWindow kind share, mostly on the sample's notes window.
 * Desk.Play enters the world with the notes open, unless a test asks for them closed. A small
 * window of the tests' own, Letters, counts its paints and can pretend to have a mock source.
 * Windows are reached through static members such as Open and IsOpen, which act on the one current
 * instance.
 */
using Qel;
using Sample;
using Selvane;
using static Tests.Windows.Desk;

namespace Tests.Windows;

public class GameWindowTests
{
    /// <summary>
    /// Takes the hotkey of the mail and paints nothing, so that Paints shows just how often the
    /// base class calls Paint.
    /// </summary>
    sealed class Letters() : GameWindow<Letters>("notes", order: 33650, binding: "mail")
    {
        public int Paints { get; private set; }
        public bool IsMocked { get; set; }

        protected override bool HasMockSource => IsMocked;

        protected override void Build(Wiring wiring) { }
        protected override void Paint() => Paints++;
    }

    [Fact]
    public void An_open_window_hides_the_HUD_and_holds_the_pointer_until_it_is_destroyed() => Desk.Play(async desk =>
    {
        Assert.Equal(("QEL_Window_PanelSettings (Notes)", 33640), (Notepad.Root.Panel!.Name, Notepad.Root.Panel.Order));
        Assert.True(QelHudSystem.Instance!.SuppressedOnlyBy("notes") && SelvaneUiSystem.IsOverUiWindow());
        Notepad.Object.Destroy();
        await desk.Game.Frames();
        Assert.True(QelHudSystem.Instance.IsDisplayed && !SelvaneUiSystem.IsOverUiWindow());
        Assert.Null(Door<INotesDoor>.Window);
        // With its instance destroyed, opening the window must pass without an error and without
        // effect.
        NotesWindow.Open();
        Assert.False(NotesWindow.IsOpen);
    });

    [Fact]
    public void A_window_that_is_hidden_with_the_whole_UI_stays_open_and_takes_no_Escape() => Desk.Play(async desk =>
    {
        QelHudSystem.Instance!.SetVisible(false);
        await desk.Game.Press(Key.Escape);
        // Open and shown are two states: Escape reached no hidden window, so this one is still
        // open and comes back with the HUD.
        Assert.Equal((true, false), (NotesWindow.IsOpen, Notepad.Root.IsShown));
        QelHudSystem.Instance.SetVisible(true);
        await desk.Game.Frames();
        Assert.True(Notepad.Root.IsShown);
    });

    [Fact]
    public void What_is_said_in_a_covered_window_waits_to_be_seen() => Desk.Play(async desk =>
    {
        QelMailWindow.Open();
        Notepad.Say("Struck from the list.");
        // Six seconds are enough for a message to go, as the end of the test shows, but they do
        // not count while the mail covers the notes.
        await desk.Game.Seconds(6);
        Assert.Equal((false, "Struck from the list."), (Notepad.IsInSight, Said));
        QelMailWindow.Close();
        await desk.Game.Seconds(6);
        Assert.Null(Said);
    });

    [Fact]
    public void A_window_on_its_way_out_takes_no_pointer_and_can_be_called_back() => Desk.Play(async desk =>
    {
        var middle = new Vector2(Screen.Width / 2f, Screen.Height / 2f);
        NotesWindow.Close();
        await desk.Game.Frames();
        // One frame after Close the window is still drawn, but a pointer in the middle of the
        // screen already finds nothing.
        Assert.True(Notepad.Root.IsShown && Router.Pick(middle) is null);
        await desk.Open();
        Assert.True(Notepad.Root.IsShown && Router.Pick(middle) is not null);
    });

    [Fact]
    public void A_hotkey_follows_its_binding_and_rests_while_the_overlay_has_the_keyboard() => Desk.Play(async desk =>
    {
        // The mail itself would answer the same key.
        QelMailWindow.Instance!.DestroyNow();
        new SceneObject("Letters").Add<Letters>();
        // The key is changed after Letters was added, so the window has to look up its binding
        // anew and not keep the old key.
        SelvaneSettings.Instance!.GetKeySettings().mail.altKey = Key.Semicolon;
        await desk.Game.Press(Key.Semicolon);
        await desk.Game.Press(Key.Comma);
        Assert.True(Letters.IsOpen && NotesWindow.IsOpen);
        // With the overlay holding the keyboard, Semicolon must not toggle Letters and Escape must
        // not close either window.
        ClientAPI.Instance!.UiElementFocused = true;
        await desk.Game.Press(Key.Semicolon);
        await desk.Game.Press(Key.Escape);
        Assert.True(Letters.IsOpen && NotesWindow.IsOpen);
    }, opens: false, touch: true);

    [Fact]
    public void A_window_paints_once_a_frame_and_never_while_closed() => Desk.Play(async desk =>
    {
        var letters = new SceneObject("Letters").Add<Letters>();
        // A request made while closed adds no paint of its own: opening gives one in all.
        letters.PaintSoon();
        Letters.Open();
        await desk.Game.Frames(2);
        Assert.Equal(1, letters.Paints);
        // Three requests before a frame make one paint, the second. The request after it is
        // dropped because the window closes before the next frame, so the count stays at 2.
        for (var i = 0; i < 3; i++) letters.PaintSoon();
        await desk.Game.Frames(2);
        letters.PaintSoon();
        Letters.Close();
        await desk.Game.Frames(2);
        Assert.Equal(2, letters.Paints);
    }, opens: false);

    [Fact]
    public void A_second_window_retires_and_leaves_the_first_alone() => Desk.Play(async desk =>
    {
        var first = Notepad;
        var second = new SceneObject("Twin").Add<NotesWindow>();
        // The twin refuses to open because the first window already holds the instance. Destroying
        // it must neither clear that instance nor bring back the HUD, which the first still hides.
        second.SetOpen(true);
        Assert.False(second.Enabled || second.IsBuilt);
        Assert.Contains(Log.Recent, line => line.Text == "[QEL Notes] duplicate notes window retired; the first window remains authoritative.");
        second.Destroy();
        await desk.Game.Frames();
        Assert.True(Notepad == first && NotesWindow.IsOpen && !QelHudSystem.Instance!.IsDisplayed);
    });

    [Fact]
    public void A_window_that_was_switched_off_is_built_anew_and_listens_once() => Desk.Play(async desk =>
    {
        // Counted while the window is listening, so a listener left behind by switching it off
        // would show as a higher number.
        var listeners = SelvaneEventSystem.ListenerCount;
        Notepad.Object.Active = false;
        Notepad.Object.Active = true;
        Assert.False(NotesWindow.IsOpen);
        await desk.Open();
        Assert.Equal((4, listeners), (Rows.Count, SelvaneEventSystem.ListenerCount));
        Assert.Single(Panel.TopDown, panel => panel.Name.EndsWith("(Notes)"));
    });

    [Fact]
    public void Without_a_world_only_a_window_with_a_mock_source_opens() => Game.Play(async game =>
    {
        var letters = new SceneObject("Letters").Add<Letters>();
        Letters.Open();
        // No world is loaded here, so HasMockSource alone decides whether Letters may open.
        Assert.False(Letters.IsOpen);
        letters.IsMocked = true;
        Letters.Open();
        await game.Frames(2);
        Assert.True(letters.Root.IsShown);
    }, Visit.AtTheLogin(more: typeof(NotesWindow)) with { Screen = ScreenKind.None, FirstScene = null });

    [Fact]
    public void A_notch_keeps_the_window_clear_on_both_sides() => Desk.Play(async desk =>
    {
        GameWindow.SafeAreaOverride = new(100, 0, Screen.Width - 100, Screen.Height);
        await desk.Settle();
        var screen = Notepad.Need("Screen");
        // The inset of 100 pixels is turned into panel units and added to the usual 60: at two
        // pixels per unit, 100 / 2 + 60 = 110. Both sides get it, and the top keeps 60.
        var side = 100 / screen.Panel!.PixelsPerUnit + 60;
        Assert.Equal<Length?>([side, side, 60], [screen.Style.PaddingLeft, screen.Style.PaddingRight, screen.Style.PaddingTop]);
    });
}
