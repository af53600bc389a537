/*
 * Shows the world without menu and names, and saves that view as a picture. Opened hides the names
 * and repeats the search on a timer, while ShowNames, registered for the end of the wiring, gives
 * them back. Shoot starts the routine ShotCapture, which hides the window's own controls, waits
 * for a drawn frame, saves it and brings the buttons back. The flag isBusy spans that routine;
 * Paint derives the buttons' visibility from it.
 */
using Selvane;

namespace Qel;

/// <summary>The world alone, with a shutter and a way back.</summary>
[StandsIn(Setups.Game)]
public sealed class ScreenshotMode() : GameWindow<ScreenshotMode>("menu/screenshot", QelMainMenu.Order, suppressor: QelOverlay.TakingPictures, hold: "Qel.Shot")
{
    const string Album = "Vellumar";
    const float HintMs = 2600, FlashMs = 60;

    const float LookForNamesMs = 100;

    /// <summary>
    /// What this window has forced off and has to give back in ShowNames.
    /// </summary>
    readonly HashSet<Renderer> names = [];
    bool isBusy;

    protected override string Title => "Screenshot";
    protected override bool ShowsWorldAlone => true;

    protected override void Build(Wiring wiring)
    {
        WireSeal("shot_back", reach: 10, phase: 0.3f, Dismiss);
        WireSeal("shot_go", reach: 12, phase: 0, Shoot);

        void WireSeal(string name, float reach, float phase, Action press)
        {
            QelHudFx.AttachSealRing(Need(name), () => QelHudFx.EmberDrift(phase, 1), points: 2, reach, ticks: 0, rimNight: true);
            wiring.Tap(Need<Button>(name), press);
        }
    }

    protected override void Opened(Wiring wiring)
    {
        QelMainMenu.Close();
        HideNames();
        // Others come into sight while the player looks for the right place.
        wiring.Every(Root, LookForNamesMs, HideNames);
        wiring.AtEnd(ShowNames);
        var hint = Need("shot_hint");
        hint.Displayed = true;
        hint.Classes.Remove("shot__hint--gone");
        wiring.Once(hint, () => hint.Classes.Add("shot__hint--gone"), HintMs);
    }

    /// <summary>Hides the names, with the emblems above them.</summary>
    void HideNames()
    {
        // A text that is already off is either in the set or was hidden by other code, and
        // ShowNames must not reveal the latter.
        foreach (var name in Scenes.FindComponents<WorldText>())
            if (!name.ForcedOff) names.UnionWith([name, .. name.Object.GetAllInChildren<SpriteRenderer>(inactive: true)]);
        // The whole set is forced off again at each pass, in case something has been switched on
        // since the last one.
        foreach (var name in names) name.ForcedOff = true;
    }

    void ShowNames()
    {
        foreach (var name in names) name.ForcedOff = false;
        names.Clear();
    }

    protected override void Paint() => Need("shot_back").Displayed = Need("shot_go").Displayed = !isBusy;

    void Shoot()
    {
        // A second press during a capture is dropped, so that two routines never share isBusy.
        if (!isBusy) StartRoutine(ShotCapture());
    }

    IEnumerable<Wait?> ShotCapture()
    {
        isBusy = true;
        Need("shot_hint").Displayed = false;
        Paint();
        // The hidden controls need a new frame to vanish from, and the capture has to wait until
        // that frame is drawn to its end.
        yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;

        // Whoever has left meanwhile would get a picture of the HUD or of a loading screen.
        var isSaved = IsOpen && SavePicture();
        yield return Wait.NextFrame;
        isBusy = false;
        Paint();
        // The flash follows the capture, so it cannot be in the picture, and it appears only when
        // the file was written.
        if (isSaved) Flash();
    }

    static bool SavePicture()
    {
        var picture = Screen.Capture();
        var path = Gallery.Save(Album, Gallery.FreeName(Album, "Qel_"), picture.ToPng(quickly: true));
        // Released before the result is examined, so that a failed save frees it as well.
        picture.Destroy();
        if (path is null) SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, "The picture could not be saved.");
        return path is not null;
    }

    void Flash()
    {
        var flash = Need("shot_flash");
        flash.Classes.Add("shot__flash--on");
        flash.Schedule.Once(() => flash.Classes.Remove("shot__flash--on"), FlashMs);
    }
}
