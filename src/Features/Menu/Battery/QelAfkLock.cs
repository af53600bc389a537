namespace Qel;

/// <summary>Lets the client sleep on little power while the character plays on by itself.</summary>
public sealed partial class QelAfkLock : Component
{
    const string PrefAuto = "Qel.AfkLock.Auto";

    /// <summary>How long auto-play runs without any input before the client falls asleep. It is not stored.</summary>
    public float autoAfterMinutes = 3;

    public static QelAfkLock? Instance { get => field.Live(); private set; }

    /// <summary>Whether it falls asleep by itself.</summary>
    public bool autoSleep => Preferences.GetInt(PrefAuto) == 1;

    protected override void OnCreated() => Instance ??= this;

    public void SetAutoSleep(bool on)
    {
        Preferences.Set(PrefAuto, on ? 1 : 0);
        Preferences.Save();
    }
}
