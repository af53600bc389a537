using Selvane;

namespace Qel;

/// <summary>The settings in the world: six sections in one list, and a spine that leads to them. Every change acts at once.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelSettingsWindow()
    : GameWindow<QelSettingsWindow>("settings/window", order: 33720, suppressor: "settings", hold: "Qel.Settings"), IGameSettingsDoor
{
    const string FallbackArt = "zurorud";
    const float SavedMs = 1200;

    SettingRows rows = null!;
    SettingsSpine spine = null!;

    static SelvaneGeneralSettings? General => SelvaneSettings.Instance?.GetGeneralSettings();

    /// <summary>Brings a section's head, or any other element of the list, into view.</summary>
    public void DebugScrollTo(string name)
    {
        if (IsOpen && Root.Find(name) is { } element) spine.ScrollTo(element);
    }

    protected override void Listen(Wiring wiring) => wiring.Event(QelLogout.CalledOff, () =>
    {
        Say(QelLogout.WordOfCallingOff);
        PaintSoon();
    });

    protected override void Build(Wiring wiring)
    {
        var saved = new Toast(Need<Label>("cx_saved"), "cx__saved--on", SavedMs);
        Toast = Toast.Float(Need("cx_toast"));
        QuestionCard = new(wiring, Need("cx_modal"));
        spine = new(wiring, Need("cx_spine"), Need<ScrollView>("cx_scroll"));
        rows = new(wiring, Root, changed: () => saved.Show("SAVED"));
        WireGraphics();
        WireAudio();
        WireControls();
        WireGameplay();
        WireAutoPlay();
        WireAccount();
    }

    protected override void Opened(Wiring wiring)
    {
        PaintBackground();
        wiring.Every(Root, CountdownMs, PaintSignOut);
    }

    protected override void Paint()
    {
        rows.Repaint();
        PaintIdentity();
        PaintSignOut();
    }

    /// <summary>Saves at once, so that "SAVED" holds even if the game never ends in good order.</summary>
    protected override void Closed() => SelvaneSettings.SaveAll();

    void PaintBackground()
    {
        var place = Resources.Load<QelLoaderAtlas>(QelLoaderAtlas.ResourcePath)?.Resolve(Scenes.Active.Name);
        if (!QelWindowGround.Paint(Need("cxz_paint"), place?.art)) QelWindowGround.Paint(Need("cxz_paint"), FallbackArt);
    }

    void Confirm(string head, string text, bool danger, Action action) =>
        new Question { Title = head, Message = text, Danger = danger, Verb = "CONFIRM", WayOut = "CANCEL", Yes = action }.Put(this);
}
