/*
 * Checks the settings window: that chosen values survive a restart, and how a key is bound to an
 * action. Control goes through one window, opened with Show and turned to a page with
 * TopMenuChange; the key buttons are looked up on page 3 after a wait for painting. Clicking such
 * a button starts a wait for a key, during which Router.KeysLocked is true. The tests end that
 * wait in different ways and then compare the stored keys and the lock, because a wait that ends
 * badly could change a binding or leave the keyboard dead.
 */
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

public class SettingsTests
{
    /// <summary>
    /// Looked up anew at each use, so the same expression serves both halves of the restart test
    /// without holding on to a window from before it.
    /// </summary>
    static UISelvaneSettings Window => Scenes.FindComponent<UISelvaneSettings>()!;
    static Element Root => Window.uiDocument!.Root!;
    static SelvaneVideoSettings Video => SelvaneSettings.Instance!.GetVideoSettings();

    /// <summary>
    /// Finds the label with exactly this text and takes the button beside it, under the same
    /// parent. Labels without such a button are passed over; if none is left, First throws.
    /// </summary>
    static Button KeyOf(string action) =>
        Root.FindAll<Label>().Where(label => label.Text == action)
            .Select(static label => label.Parent!.Find<Button>("button")).First(static button => button is not null)!;

    [Fact]
    public void Quality_smooth_edges_and_a_key_hold_after_a_restart_and_looking_changes_nothing() => Visit.AcrossARestart(async visit =>
    {
        Window.Show();
        Root.Need<UIDropdown>("GraphicQuality").Value = 2;
        Root.Need<UIDropdown>("Antialiasing").Value = 1;
        Root.Need<Toggle>("BloomToggle").Value = false;
        Window.TopMenuChange(3);
        await visit.Painted();
        await visit.Game.Click(KeyOf("Move Backward"));
        await visit.Game.Press(Key.F8);
        // The key has to be taken before Hide, since closing during the wait leaves the old
        // binding in place.
        await visit.Game.Seconds(0.3);
        Window.Hide();
    }, async visit =>
    {
        Window.Show();
        // Visits pages 0 to 3 and so ends on the key page, which KeyOf needs below. Building a
        // page must not count as a change.
        foreach (var page in Enumerable.Range(0, 4)) Window.TopMenuChange(page);
        await visit.Painted();
        Assert.Equal((2, false, 1, 2, false), (Quality.Level, Video.customSettings, Video.antialiasing, Quality.Samples, Video.bloom));
        Assert.Equal((Key.F8, "F8"), (SelvaneSettings.Instance!.GetKeySettings().moveBackward.key, KeyOf("Move Backward").Text));

        // The counterpart to the check above: a real change of one detail does turn customSettings
        // on, so the earlier false means that looking at the pages set nothing.
        Root.Need<UIDropdown>("TextureQualityPopup").Value = 1;
        Assert.True(Video.customSettings);
    }, ui: "documents");

    [Fact]
    public void A_window_that_closes_while_it_waits_for_a_key_leaves_all_keys_working() => Visit.ToTheWorld(async visit =>
    {
        var keys = SelvaneSettings.Instance!.GetKeySettings();
        var back = keys.moveBackward.key;
        Window.Show();
        Window.TopMenuChange(3);
        await visit.Painted();
        await visit.Game.Click(KeyOf("Move Backward"));
        Assert.True(ClientAPI.UIHasFocus());
        Window.Hide();
        await visit.Game.Press(Key.F8);
        Assert.Equal((back, false, false), (keys.moveBackward.key, ClientAPI.UIHasFocus(), Router.KeysLocked));
    }, new() { Ui = "documents" });

    [Fact]
    public void Only_a_key_that_is_pressed_for_it_becomes_the_key_of_an_action() => Visit.ToTheWorld(async visit =>
    {
        var keys = SelvaneSettings.Instance!.GetKeySettings();
        var (ahead, back) = (keys.moveForward.key, keys.moveBackward.key);
        Window.Show();
        Window.TopMenuChange(3);
        await visit.Painted();

        // The Escape that says no is not the new key, and neither is a quick click on the question.
        await visit.Game.Click(KeyOf("Move Backward"));
        // The pressed key already belongs to moving forward, so a question appears. Either refusal
        // returns to the wait with the lock still on, which is why the second round needs no new
        // click on the button.
        foreach (var answer in new Func<Task>[] { () => visit.Game.Press(Key.Escape), () => visit.Game.Click(Shown("button-cancel")) })
        {
            await visit.Game.Press(ahead);
            Assert.True(Shown("button-cancel").IsShown);
            await answer();
            await visit.Game.Frames(3);
            Assert.Equal((ahead, back, true), (keys.moveForward.key, keys.moveBackward.key, Router.KeysLocked));
        }

        // Another question takes the place of the one about the key.
        await visit.Game.Press(ahead);
        Qel.Question.Put(null, "Are you there?", yes: static () => { });
        await visit.Game.Frames(2);
        Assert.Equal((back, false, false), (keys.moveBackward.key, Router.KeysLocked, Root.Need("change-info-panel").Displayed));
        await visit.Game.Press(Key.Escape);

        await visit.Game.Click(KeyOf("Turn Left"));
        // Mouse buttons can be bound too: button 2 on the panel becomes Key.Mouse2. The plain
        // click further down only closes the panel and keeps that binding.
        await visit.Game.Click(Root.Need("change-info-panel"), button: 2);
        await visit.Game.Seconds(0.3);
        Assert.Equal(Key.Mouse2, keys.turnLeft.key);

        await visit.Game.Click(KeyOf("Turn Left"));
        await visit.Game.Click(Root.Need("change-info-panel"));
        await visit.Game.Frames(2);
        Assert.Equal((Key.Mouse2, false, false), (keys.turnLeft.key, Router.KeysLocked, Root.Need("change-info-panel").Displayed));

        await visit.Game.Click(KeyOf("Move Backward"));
        Assert.True(Router.KeysLocked);
        await visit.Game.Click(Root.Need("return-button"));
        await visit.Game.Frames(2);
        Assert.Equal((back, false, false), (keys.moveBackward.key, Router.KeysLocked, Window.IsVisible));

        Window.Show();
        Window.TopMenuChange(3);
        await visit.Painted();
        await visit.Game.Click(KeyOf("Move Backward"));
        Assert.True(Router.KeysLocked);
        // Leaves the world in the middle of the wait, without closing the window first; the lock
        // must not outlive the change.
        await visit.GoTo("Qel_MainWorld");
        Assert.False(Router.KeysLocked);
    }, new() { Ui = "documents" });
}
