/*
 * Drives the desktop mode frame by frame and owns the helpers that do the work. OnFrame fits the
 * documents first, then handles the pointer, walking, clicks and keys; OnLateFrame settles the
 * cursor's picture and notes the target once that is done. The same errands object serves both
 * clicks and keys, so either can act on what the other began.
 */
using Selvane;

namespace Qel;

public static partial class QelDesktopMode
{
    /// <summary>Does in each frame what keys and mouse ask for. There is one for the whole run.</summary>
    [Order(ComponentStep.SpareKeys)] // After the windows, whose own keys come first.
    public sealed class Runner : ListeningComponent
    {
        readonly ClickPoint marker = new();
        readonly DeskFitting fitting = new();
        readonly DeskDiagnosis diagnosis = new();
        readonly DeskErrands errands = new();
        readonly MouseLook look = new();
        readonly DeskWalk walk = new();
        /// <summary>
        /// Made in OnCreated, because a field initialiser cannot refer to Object or to the other
        /// fields.
        /// </summary>
        DeskClicks clicks = null!;
        DeskKeys keys = null!;

        protected override void OnCreated()
        {
            clicks = new(Object, errands, marker);
            keys = new(errands);
            Cursors.Load();
        }

        protected override void Listen(Wiring wiring)
        {
            Document.Built += fitting.ScanSoon;
            wiring.AtEnd(() => Document.Built -= fitting.ScanSoon);
            // Without this, an end in the middle of a turn would leave the pointer still and
            // hidden.
            wiring.AtEnd(look.EndTurn);
        }

        protected override void OnFrame()
        {
            fitting.DesktopSettings();
            fitting.Scan();
            Letterbox.Tick();

            var isTyping = QelSafeClient.UIHasFocus();
            look.TurnCursor();
            look.KeepCursorFree();
            DeskDiagnosis.MoveDiag();
            if (isTyping) walk.WasdRelease();
            else walk.Wasd();
            clicks.ClickToMove();
            errands.TalkGoal();
            if (!isTyping && Input.AnyWasPressed && QelSafeClient.HasPlayer) keys.Keys();
        }

        protected override void OnLateFrame()
        {
            look.KeepCursorFree();
            Cursors.Tick(Input.IsHeld(Key.Mouse0), look.IsTurning);
            diagnosis.Shots();
            clicks.TrackTarget();
        }

        protected override void OnFocus(bool focused)
        {
            // The button may be let go while another window has the focus. A turn begins only with
            // a new press, so it does not resume on return.
            if (!focused) look.EndTurn();
        }
    }
}
