/*
 * Sets up the desktop controls and drives them frame by frame. Boot registers the kept object when
 * desktop mode is on, and its Runner then calls the steps that the rest of QelDesktopMode holds.
 * OnFrame turns, walks and reads keys, while OnLateFrame settles the cursor and what follows from
 * the frame. Both lean on shared state such as nextScan and turning.
 */
using Selvane;

namespace Qel;

public static partial class QelDesktopMode
{
    const string Tag = "[QEL-DESKTOP]";

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot()
    {
        if (On) Scenes.Kept.Add("QelDesktopMode", made => made.Add<Runner>());
    }

    /// <summary>Does in each frame what keys and mouse ask for. There is one for the whole run.</summary>
    [Order(2)] // After the windows, whose own keys come first.
    public sealed partial class Runner : ListeningComponent
    {
        static SelvaneUniversalInput? Controller =>
            SelvaneClient.Instance.Live()?.WorldManager.ActiveInputController as SelvaneUniversalInput;
        static SceneObject? Me => QelSafeClient.Player?.SceneObject;

        static bool Typing() => QelSafeClient.UIHasFocus();

        protected override void OnCreated() => Cursors.Load();

        protected override void Listen(Wiring wiring)
        {
            Document.Built += ScanSoon;
            wiring.AtEnd(() => Document.Built -= ScanSoon);
            // A turn still under way ends with the listener, as it does when focus is lost.
            wiring.AtEnd(EndTurn);
        }

        protected override void OnFrame()
        {
            DesktopSettings();
            if (Clock.UnscaledTime >= nextScan) Scan();
            Letterbox.Tick();

            var isTyping = Typing();
            TurnCursor();
            KeepCursorFree();
            MoveDiag();
            // While a text field has the focus, walking is released instead of skipped, so a key
            // held when typing began doesn't keep the player moving.
            if (isTyping) WasdRelease();
            else Wasd();
            ClickToMove();
            LootGoal();
            TalkGoal();
            if (!isTyping && Input.AnyWasPressed && QelSafeClient.HasPlayer) Keys();
        }

        protected override void OnLateFrame()
        {
            KeepCursorFree();
            Cursors.Tick(Input.IsHeld(Key.Mouse0), turning);
            Shots();
            TrackTarget();
        }

        protected override void OnFocus(bool focused)
        {
            if (!focused) EndTurn();
        }
    }
}
