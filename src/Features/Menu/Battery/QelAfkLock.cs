using Selvane;

namespace Qel;

/// <summary>Lets the client sleep on little power while the character plays on by itself.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelAfkLock : ListeningComponent
{
    /// <summary>1 once the player has read what sleeping does.</summary>
    public const string PrefSeen = "Qel.AfkLock.Explained";

    const string PrefAuto = "Qel.AfkLock.Auto";
    /// <summary>A pointer that moves no further, in pixels, is only trembling.</summary>
    const float Tremble = 2;

    /// <summary>One of the things that sleeping does.</summary>
    public readonly record struct Measure(string name, string detail);

    /// <summary>How long auto-play runs without any input before the client falls asleep. It is not stored.</summary>
    public float autoAfterMinutes = 3;

    double lastInputAt;

    public static QelAfkLock? Instance { get => field.Live(); private set; }

    public event Action<bool>? AsleepChanged;

    /// <summary>Whether it falls asleep by itself.</summary>
    public bool autoSleep => Preferences.GetInt(PrefAuto) == 1;

    public bool AutoPlaying { get; private set; }

    /// <summary>Seconds since the last input.</summary>
    public double IdleFor => Clock.UnscaledTime - lastInputAt;

    static bool AnyInput => Input.Touches.Count > 0 || Input.AnyHeld || Input.AnyWasPressed || Input.PointerStep.Length > Tremble;

    public void SetAutoSleep(bool on)
    {
        Preferences.Set(PrefAuto, on ? 1 : 0);
        Preferences.Save();
    }

    public void SetAutoPlaying(bool on)
    {
        AutoPlaying = on;
        if (!on) lastInputAt = Clock.UnscaledTime;
    }

    public Measure[] Measures() =>
    [
        new("The world stops being drawn", "camera renders nothing"),
        new("The interface comes down", "no panels, no batching"),
        new("Effects and post stop", "no depth, no bloom"),
        new("Fewer frames are drawn", $"{renderInterval}x fewer frames"),
        new("The screen dims", $"{MathF.Round(sleepBrightness * 100)}% brightness"),
        new("Your character keeps playing", "full speed, unseen"),
    ];

    public void Raise() => AsleepChanged?.Invoke(Asleep);

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Destroy();
            return;
        }
        Instance = this;
        lastInputAt = Clock.UnscaledTime;
        Add<LockScreen>();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(AutoPlayHandler.ToggleEvent, news => SetAutoPlaying(news.eventArgs is ["true", ..]));
        wiring.AtEnd(Restore);
    }

    protected override void OnFrame()
    {
        if (AnyInput) lastInputAt = Clock.UnscaledTime;
        if (!Asleep && AutoPlaying && IdleFor >= autoAfterMinutes * 60 && autoSleep && GameWindow.IsWorldReady) Sleep();
    }
}
