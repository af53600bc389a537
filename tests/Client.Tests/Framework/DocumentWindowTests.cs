/*
 * Tests the behaviour of UISelvaneWindowBase, and of the sounds and the question popup that go
 * with it, on the login form. Open builds an object with a Document, a Furnish that supplies the
 * frame and a bare Window, and applies the settings a test wants. Tests then act through clicks,
 * pointer moves and keys, or call the window directly, and wait some frames before they read the
 * layout. SelvaneSettings is shared: it holds the lists of open windows and the saved positions.
 */
using Selvane;

namespace Tests.Framework;

public class DocumentWindowTests
{
    sealed class Window : UISelvaneWindowBase;

    /// <summary>
    /// The frame is 600 by 400, and the positions expected below follow from that. The name Bag
    /// matters too, since the saved position is filed under it.
    /// </summary>
    static Window Open(Action<Window> set) => SceneObject.Build("Bag", owner =>
    {
        var frame = new Element { Name = "Window", Style = { Position = Placement.Absolute, Width = 600, Height = 400 } };
        frame.Add(new Element { Name = "Window-Draggable-Trigger", Style = { Height = 100 } });
        frame.Add(new Button { Name = "Window-close-button", Style = { Height = 100 } });
        owner.Add<Document>(document => document.Panel = new("Windows") { Order = 100 });
        owner.Add<Furnish>(furnish => furnish.Frame = frame);
        owner.Add(set);
    }).Get<Window>()!;

    sealed class Furnish : Component
    {
        public Element Frame = null!;

        /// <summary>
        /// Needs the Document on the same object, with its Root already there, and Frame set before
        /// enabling.
        /// </summary>
        protected internal override void OnEnabled() => Get<Document>()!.Root!.Add(Frame);
    }

    static Element Part(Window window, string name) => window.uiDocument!.Root!.Find(name)!;

    [Fact]
    public void A_window_shown_twice_is_listed_once_and_leaves_the_lists_when_disabled() => LoginVisit.ToTheForm(async login =>
    {
        var settings = SelvaneSettings.Instance!;
        var window = Open(made => made.hideOnEscKey = true);
        await login.Game.Frames(3);
        await login.Game.Click(Part(window, "Window-close-button"));
        // The window has come up by itself, without a call to Show. If it had been listed twice,
        // this one close would leave an entry behind.
        Assert.Equal((false, false, false), (window.IsVisible, settings.IsAnyOpenedWindowEscKey(), settings.isWindowOpened()));
        window.Show();
        // Disabled without Hide, so it must take itself off both lists.
        window.Enabled = false;
        Assert.Equal((false, false), (settings.IsAnyOpenedWindowEscKey(), settings.isWindowOpened()));
    });

    [Fact]
    public void A_window_comes_up_in_the_middle_and_later_where_it_was_left_but_on_the_screen() => LoginVisit.ToTheForm(async login =>
    {
        var game = login.Game;
        var window = Open(made => made.isDraggable = made.showOnCenter = made.saveWindowPosition = true);
        await game.Frames(3);
        var frame = Part(window, "Window");
        // Centred at 1180 with a width of 600, the frame lies in a panel 2960 wide (2 × 1180 +
        // 600).
        Assert.Equal(1180, frame.Resolved.Left, 1f);

        var grip = frame.Panel!.ToScreen(Part(window, "Window-Draggable-Trigger").PanelArea.Centre);
        await game.Point(InputKind.PointerMove, grip);
        await game.Point(InputKind.PointerDown, grip);
        // Dragging the middle of the grip into the upper left corner would pull the frame off the
        // screen on two sides, so it has to stop at (0, 0). Showing it again must keep that place
        // in spite of showOnCenter.
        await game.Point(InputKind.PointerMove, new(1, Screen.Height - 1));
        await game.Point(InputKind.PointerUp, new(1, Screen.Height - 1));
        window.Hide();
        window.Show();
        await game.Frames(2);
        Assert.Equal((0, 0), (frame.Resolved.Left, frame.Resolved.Top));

        SelvaneSettings.Instance!.SetWindowPosition("Bag", new(9000, 40, 0));
        window.Hide();
        await game.Frames(2);
        window.Show();
        await game.Frames(2);
        // A saved 9000 is cut to the last place where the whole frame fits: 2960 - 600 = 2360.
        Assert.Equal(2360, frame.Resolved.Left, 2f);
    });

    [Fact]
    public void A_window_that_fades_is_gone_after_five_frames() => LoginVisit.ToTheForm(async login =>
    {
        var window = Open(made => made.showUseFade = true);
        await login.Game.Frames(8);
        var frame = Part(window, "Window");
        Assert.Equal(1, frame.Resolved.Opacity);
        window.Toggle();
        await login.Game.Frames(3);
        // After three frames the fade is still running, so the frame must not yet be taken away;
        // after six it must be.
        Assert.True(frame.Displayed);
        await login.Game.Frames(3);
        Assert.False(frame.Displayed);
    });

    [Fact]
    public void A_press_sounds_once_with_the_sound_of_its_class() => LoginVisit.ToTheForm(async login =>
    {
        SoundClip tick = Resources.Load<SoundClip>("Sounds/tick")!, coin = Resources.Load<SoundClip>("Sounds/coin")!;
        var sounds = new SceneObject("Sounds").Add<UISelvaneAudioManager>(manager =>
            manager.sfxTemplate = new() { ButtonMouseDown = tick, AudioEvents = [new() { StyleClass = Button.ClassName, MouseDownClip = coin }] });
        var played = new List<SoundClip>();
        sounds.Played += played.Add;
        var window = Open(_ => { });
        sounds.RegisterSFX(window.uiDocument!);
        await login.Game.Frames(3);
        await login.Game.Click(Part(window, "Window-Draggable-Trigger"));
        await login.Game.Click(Part(window, "Window-close-button"));
        // The grip has no matching class and gets the general sound. The button gets that of its
        // class alone, not both.
        Assert.Equal([tick, coin], played);
    });

    [Fact]
    public void A_question_counts_down_without_an_answer_and_Escape_answers_no() => LoginVisit.ToTheForm(async login =>
    {
        var popup = UISelvaneDialogPopupManager.Instance!;
        var answers = "";
        void Ask() => popup.ShowDialogPopup("<b>Ana</b> failed to wait. Join?", () => answers += "yes", "Yes", () => answers += "no", "No");
        Ask();
        popup.SetTimeout(3);
        await login.Game.Seconds(0.5);
        // With 2.5 of the 3 seconds left, the button shows the whole seconds, 2.
        Assert.Equal(("(2) Yes", "CONFIRM"), (login.Text("confirmButton"), login.Text("qel_noticeEyebrow")));
        // Markup in a message has to appear as plain characters, so that a name cannot format the
        // text.
        Assert.StartsWith("<b>Ana</b>", login.Find<Label>("messageLabel").ShownText);
        await login.Game.Seconds(2.8);
        // 3.3 seconds have passed: the popup is gone and neither callback has run.
        Assert.Equal((false, ""), (popup.IsVisible, answers));

        Ask();
        await login.Game.Seconds(0.5);
        await login.Game.Press(Key.Escape);
        await login.Game.Press(Key.Return);
        // Answers are appended, so the text also shows their order, with the no from Escape first.
        Assert.Equal("noyes", answers);
    });
}
