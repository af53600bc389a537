/*
 * Shows connection, frame rate and battery, each graded good, fair or poor with a colour. The
 * painter calls CountFrame in each frame to feed the average, while a timer from Wire repaints
 * four times a second. PaintAdmin runs apart from that, with PushLive. The ping comes from the
 * painter's field, and so does the battery unless that is below 0.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>How well the game runs: the line to the server, the frame rate and the battery. Also the administrator's button.</summary>
sealed class StatusCorner
{
    const int PingGood = 100, PingFair = 424, FpsGood = 50, FpsFair = 30, BatteryGood = 50, BatteryFair = 20;
    const float TickMs = 250;

    static readonly Grade NetGood = new("GOOD", 3, new(0.588f, 0.839f, 0.47f));
    static readonly Grade NetFair = new("FAIR", 2, new(0.937f, 0.827f, 0.443f));
    static readonly Grade NetPoor = new("POOR", 1, new(0.898f, 0.451f, 0.384f));

    readonly QelHudW7Driver state;
    readonly Label word, frameRate, batteryText;
    readonly Element batteryFill, admin;
    float fpsAvg, shownFps;
    int? lastBattPct;
    bool battBlink;

    public StatusCorner(Element root, QelHudW7Driver state)
    {
        this.state = state;
        word = root.Need<Label>("hud_net_word");
        frameRate = root.Need<Label>("hud_fps");
        batteryText = root.Need<Label>("hud_batt_pct");
        batteryFill = root.Need("hud_batt_fill");
        admin = root.Need("hud_admin");
        // Passed as functions, so the arcs can follow the ping without another call from here.
        QelHudFx.AttachSignalArcs(root.Need("hud_net_ico"), () => Network.Arcs, () => Network.Colour, () => Network == NetPoor);
    }

    /// <summary>
    /// A ping of 100 is still good and 424 still fair; 425 is poor.
    /// </summary>
    Grade Network => state.pingMs switch { <= PingGood => NetGood, <= PingFair => NetFair, _ => NetPoor };

    public void Wire(Wiring wiring) => wiring.Every(word, TickMs, () =>
    {
        if (word.Text != Network.Word) (word.Text, word.Style.Colour) = (Network.Word, Network.Colour);
        frameRate.Displayed = DisplayPreferences.ShowFps;
        if (frameRate.Displayed) PaintFrameRate();
        PaintBattery();
    });

    public void PaintAdmin() => admin.Displayed = state.adminLevel >= state.adminGate;

    /// <summary>Smooths the rate over about half a second.</summary>
    public void CountFrame(float seconds)
    {
        // A frame of no length would divide by zero below.
        seconds = MathF.Max(seconds, 0.0001f);
        // The first frame sets the average outright. After that the weight grows with the frame's
        // length: at an average of 60, a frame of 0.1 s has a rate of 10 and a weight of 0.18,
        // which gives about 50.9.
        fpsAvg = fpsAvg <= 0 ? 1 / seconds : fpsAvg + (1 / seconds - fpsAvg) * (1 - MathF.Exp(-2 * seconds));
    }

    void PaintFrameRate()
    {
        var fps = MathF.Round(fpsAvg, 1);
        if (fps == shownFps) return;
        shownFps = fps;
        frameRate.Text = string.Create(CultureInfo.InvariantCulture, $"{fps:0.0} FPS");
        frameRate.Style.Colour = (fps switch { >= FpsGood => NetGood, >= FpsFair => NetFair, _ => NetPoor }).Colour;
    }

    void PaintBattery()
    {
        var percent = state.batteryPct >= 0 ? state.batteryPct : DeviceBattery();
        // Unlike the frame rate, a battery exactly on a border gets the lower grade: 50 is fair
        // and 20 poor.
        var colour = (percent switch { > BatteryGood => NetGood, > BatteryFair => NetFair, _ => NetPoor }).Colour;
        if (percent != lastBattPct)
        {
            lastBattPct = percent;
            batteryText.Text = $"{percent}%";
            batteryText.Style.Colour = colour;
            batteryFill.Style.Width = Length.Percent(Math.Min(percent, 100));
            batteryFill.Style.BackgroundColour = colour;
        }
        // From 20 down the fill changes shade at each tick. A rise above that differs from
        // lastBattPct, so the block above has already put the plain colour back.
        if (percent > BatteryFair) return;
        battBlink = !battBlink;
        batteryFill.Style.BackgroundColour = battBlink ? (colour * 0.42f).WithAlpha(1) : colour;
    }

    static int DeviceBattery() => Device.Battery is var share and >= 0 ? (int)MathF.Round(share * 100) : 100;

    sealed record Grade(string Word, int Arcs, Colour Colour);
}
