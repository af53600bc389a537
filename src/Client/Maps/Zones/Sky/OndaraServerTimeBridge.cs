using System.Diagnostics;
using Selvane;

namespace Qel;

/// <summary>Sets the hour of the cycle on its object by the server's clock, so that all players have the same sky.</summary>
[Needs(typeof(OndaraDayNightCycle))]
public sealed class OndaraServerTimeBridge : Component
{
    public static readonly DateTime Epoch = new(2020, 1, 1);

    /// <summary>How long a day of the sky takes on the server's clock.</summary>
    public double cycleLengthSeconds = 14400;
    public float hourBeforeSync = 12;
    public bool logFirstSync = true;
    /// <summary>For developers: a fast day of its own.</summary>
    public bool timeLapse;
    public float timeLapseDaySeconds = 60;
    public Key timeLapseKey = Key.F10;

    OndaraDayNightCycle cycle = null!;

    public float SkyHour { get; private set => cycle.timeOfDay = field = value; }
    public bool HasServerTime { get; private set; }

    protected override void OnCreated()
    {
        cycle = Get<OndaraDayNightCycle>()!;
        cycle.advanceAutomatically = false;
        SkyHour = hourBeforeSync;
    }

    protected override void OnFrame()
    {
        TakeKey();
        if (timeLapse) SkyHour = Maths.Repeat(cycle.timeOfDay + Clock.Step * 24 / MathF.Max(timeLapseDaySeconds, 1), 24);
        else if (TimeManager.Instance?.CurrentServerTime is { } time && time != DateTime.MinValue) Follow(time);
    }

    void Follow(DateTime time)
    {
        var length = Math.Max(cycleLengthSeconds, 1);
        var days = (time - Epoch).TotalSeconds / length;
        SkyHour = (float)((days - Math.Floor(days)) * 24);
        if (!HasServerTime && logFirstSync)
            Log.Info($"[OndaraSky] server time {time:yyyy-MM-dd HH:mm:ss} -> sky hour {SkyHour:F2} ({length / 3600:F1}h cycle)");
        HasServerTime = true;
    }

    [Conditional("DEBUG")]
    void TakeKey()
    {
        if (timeLapseKey == Key.None || !Router.Take(timeLapseKey)) return;
        timeLapse = !timeLapse;
        Log.Info("[OndaraSky] time-lapse " + (timeLapse ? $"ON — one day every {timeLapseDaySeconds}s" : "OFF — back to server time"));
    }
}
