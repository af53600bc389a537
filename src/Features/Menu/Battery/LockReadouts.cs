/*
 * Fills the labels and bars of the lock screen from the device and the player's stats. LockScreen
 * makes a new one whenever the card comes up and calls Paint at once and then every second, so the
 * time asleep counts from that moment. Paint reads health first, updates the time of death from
 * it, and only then asks for the status line, which depends on both.
 */
using System.Globalization;

namespace Qel;

/// <summary>The readouts of the lock screen during one sleep: time, network, battery, and how the character fares.</summary>
sealed class LockReadouts(Element root, QelAfkLock afk)
{
    const float LowHealth = 0.5f, LowBattery = 0.2f;

    readonly double lockSince = Clock.UnscaledTime;
    double? deadSince;

    public static int LockBars() => Device.Reachability == Reachability.None ? 0 : 3;

    public void Paint()
    {
        PaintDevice();
        var (isDead, share, most) = ReadVitals();
        // Keeps the moment at which death was first seen, so that repeated paints do not restart
        // the count; being alive again clears it.
        deadSince = isDead ? deadSince ?? Clock.UnscaledTime : null;
        PaintVitals(isDead, share, most);

        var status = root.Need<Label>("lock_afk");
        status.Text = Status(share);
        status.Classes.Set("lock__afk--alarm", share <= LowHealth);
        root.Need("lock_release").Classes.Set("lock__release--on", isDead);
    }

    void PaintDevice()
    {
        root.Need<Label>("lock_hh").Text = Clock.Now.ToString("HH", CultureInfo.InvariantCulture);
        root.Need<Label>("lock_mm").Text = Clock.Now.ToString("mm", CultureInfo.InvariantCulture);
        root.Need<Label>("lock_net").Text = Device.Reachability switch
        {
            Reachability.None => "OFFLINE",
            Reachability.Carrier => "MOBILE",
            _ => "WI-FI",
        };
        foreach (var arcs in root.Need("lock_sig").Children) arcs.Repaint();

        var charge = Device.Battery;
        var cell = root.Need("lock_cell");
        var percent = root.Need<Label>("lock_bat");
        // A negative charge hides the cell, the number and the divider together, so what is
        // painted into them below is not seen.
        cell.Displayed = percent.Displayed = root.Need("lock_pdiv").Displayed = charge >= 0;
        cell.Classes.Set("lock__cell--low", charge <= LowBattery);
        percent.Text = $"{MathF.Round(charge * 100)}%";
        root.Need("lock_batf").Style.Width = Length.Percent(Maths.Clamp01(charge) * 100);
    }

    /// <summary>Health that is not known counts as full, so that nobody is alarmed for nothing.</summary>
    static (bool IsDead, float Share, int Most) ReadVitals()
    {
        var player = QelSafeClient.Player;
        var most = QelSafeClient.FirstProp(player, "health-max", "healthmax", "maxhealth") is { } name ? QelSafeClient.Stat(player, name) : 0;
        // Death comes before the health check, which would take a health of 0 for unknown and show
        // a full bar.
        if (player?.CheckBooleanProperty("deadstate") is true) return (true, 0, most);
        var health = QelSafeClient.Stat(player, "health");
        // 300 of 1,200 gives 0.25. Health above its maximum is cut to 1.
        return (false, most < 1 || health < 1 ? 1 : Maths.Clamp01((float)health / most), most);
    }

    void PaintVitals(bool isDead, float share, int most)
    {
        var vitals = root.Need("lock_vitals");
        vitals.Classes.Set("lock__vitals--dead", isDead);
        vitals.Classes.Set("lock__vitals--low", !isDead && share <= LowHealth);
        root.Need("lock_hpfill").Style.Width = Length.Percent(share * 100);
        // The number is worked back from the share, so unknown health reads as the full amount.
        root.Need<Label>("lock_hpn").Text = isDead ? "DEFEATED" : most < 1 ? "" : $"{MathF.Round(most * share):N0}  /  {most:N0}";
    }

    string Status(float share)
    {
        // The order is the rank: death hides low health, and low health hides whether auto-play
        // runs.
        if (deadSince is { } death) return $"You died.{DeadFor(death)} Auto-play is still on, but nothing is being earned.";
        if (share <= LowHealth) return "Health is low  ·  asleep " + AsleepFor;
        return afk.AutoPlaying ? "Auto-play running  ·  asleep " + AsleepFor : "Auto-play is not running. Nothing is being earned.";
    }

    string AsleepFor => MinutesSince(lockSince) switch
    {
        0 => "just now",
        1 => "1 minute",
        var minutes => $"{minutes} minutes",
    };

    static string DeadFor(double death) => MinutesSince(death) switch
    {
        0 => "",
        1 => " That was a minute ago.",
        var minutes => $" That was {minutes} minutes ago.",
    };

    /// <summary>
    /// The cast drops the fraction: 59 seconds are 0 minutes and 119 are 1.
    /// </summary>
    static int MinutesSince(double then) => (int)((Clock.UnscaledTime - then) / 60);
}
