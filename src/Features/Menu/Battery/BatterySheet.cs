/*
 * Wires the power button and paints the sheet on which the player sets automatic sleep. A tap
 * shows the sheet until the player has agreed once; after that it asks for sleep at once, while a
 * press of half a second still shows the sheet. The settings live in QelAfkLock, so each change is
 * written there first and then painted from it. Auto-play being toggled repaints the sheet too.
 */
using Selvane;

namespace Qel;

/// <summary>The power button, and the sheet that explains it: at the first tap, and from then on at a long press.</summary>
sealed class BatterySheet : MenuSheet
{
    const float HoldMs = 500;

    static readonly float[] Delays = [1, 3, 5, 10, 20];

    readonly QelAfkLock afk;
    /// <summary>The press was a long one, so its end is no tap.</summary>
    bool powerHeld;

    public BatterySheet(Element root, Wiring wiring, QelAfkLock afk) : base(root, wiring, "bat")
    {
        this.afk = afk;
        WirePower(root.Need<Button>("util_power"), wiring);
        wiring.TapOnce(Scrim.Need<Button>("bat_auto"), ToggleAuto);
        wiring.Tap(Scrim.Need<Button>("bat_note_b"), NextDelay);
        wiring.Tap(Scrim.Need<Button>("bat_go"), Agree);
        wiring.Event(AutoPlayHandler.ToggleEvent, Paint);
    }

    public override void Paint()
    {
        Scrim.Need("bat_auto").Classes.Set("bat__tog--on", afk.autoSleep);
        Scrim.Need<Button>("bat_note_b").Text = afk.autoSleep
            ? $"After {InWords.Counted((long)MathF.Round(afk.autoAfterMinutes), "minute")} of auto-play with no input.  Tap to change."
            : "Sleeping stays something you ask for.  Tap to set a delay.";
        // The place of a measure is part of its labels' names, so the layout needs a bat_n_ and a
        // bat_v_ label for each, numbered from 0.
        foreach (var (index, measure) in afk.Measures().Index())
            (Label($"bat_n_{index}").Text, Label($"bat_v_{index}").Text) = (measure.name, measure.detail);

        var state = Label("bat_state");
        state.Text = afk.AutoPlaying
            ? "Auto-play is running. Your character will keep fighting."
            : "Auto-play is not running — you would sleep for nothing.";
        state.Classes.Set("bat__state--live", afk.AutoPlaying);
    }

    void WirePower(Button power, Wiring wiring)
    {
        var holding = wiring.Once(power, () =>
        {
            powerHeld = true;
            Show();
        }, HoldMs);
        // Paused at once, so that the half second runs only from a press.
        holding.Pause();
        wiring.On<PointerDown>(power, _ =>
        {
            // A long press that ended off the button brought no tap to clear this, and would
            // otherwise swallow the next one.
            powerHeld = false;
            holding.Restart();
        }, Way.Down);
        wiring.On<PointerUp>(power, _ => holding.Pause(), Way.Down);
        wiring.On<PointerCancel>(power, _ => holding.Pause(), Way.Down);
        wiring.On<PointerLeave>(power, _ => holding.Pause());
        wiring.Tap(power, TapPower);
    }

    void TapPower()
    {
        if (powerHeld) powerHeld = false;
        else if (Preferences.GetInt(QelAfkLock.PrefSeen) == 1) Sleep();
        else Show();
    }

    void ToggleAuto()
    {
        afk.SetAutoSleep(!afk.autoSleep);
        Paint();
    }

    /// <summary>A delay that is not among ours counts as the first.</summary>
    void NextDelay()
    {
        var now = Math.Max(0, Array.IndexOf(Delays, afk.autoAfterMinutes));
        // After 3 minutes, at place 1, comes 5; after 20, at place 4, (4 + 1) % 5 leads back to 1
        // minute.
        afk.autoAfterMinutes = Delays[(now + 1) % Delays.Length];
        afk.SetAutoSleep(true);
        Paint();
    }

    static void Agree()
    {
        Preferences.Set(QelAfkLock.PrefSeen, 1);
        Preferences.Save();
        Sleep();
    }

    static void Sleep() => LockScreen.Instance?.Sleep();
}
