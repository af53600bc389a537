using Qel;
using Selvane;

namespace Tests.Documents;

public class SettingsTests
{
    static UISelvaneSettings Window => Scenes.FindComponent<UISelvaneSettings>()!;
    static Element Root => Window.uiDocument!.Root!;
    static SelvaneVideoSettings Video => SelvaneSettings.Instance!.GetVideoSettings();

    static Button KeyOf(string action) =>
        Root.FindAll<Label>().Where(label => label.Text == action).Select(static label => label.Parent!.Find<Button>("button")).First(static button => button is not null)!;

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
        await visit.Game.Seconds(0.3);
        Window.Hide();
    }, async visit =>
    {
        Window.Show();
        foreach (var page in Enumerable.Range(0, 4)) Window.TopMenuChange(page);
        await visit.Painted();
        Assert.Equal((2, false, 1, 2, false), (Quality.Level, Video.customSettings, Video.antialiasing, Quality.Samples, Video.bloom));
        Assert.Equal((Key.F8, "F8"), (SelvaneSettings.Instance!.GetKeySettings().moveBackward.key, KeyOf("Move Backward").Text));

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
}
