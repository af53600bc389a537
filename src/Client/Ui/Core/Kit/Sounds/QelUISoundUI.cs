using Selvane;

namespace Qel;

/// <summary>
/// Lets every button and toggle sound when it is pressed. For the login and the hall only: the world's windows play cues of their own.
/// It wants an object to itself, which a second one removes.
/// </summary>
public sealed class QelUISoundUI : DocumentFollower
{
    const string Hooked = "qel-sound";

    public SoundClip? clickClip = Resources.Load<SoundClip>("Sounds/tick");
    public SoundClip? loginClip = Resources.Load<SoundClip>("Sounds/confirm");
    public SoundClip? toggleClip = Resources.Load<SoundClip>("Sounds/move");
    public MixerGroup? output;
    public float volume = 0.9f;

    /// <summary>The names of the buttons that play <see cref="loginClip"/>.</summary>
    public List<string> heavyButtons = ["loginButton", "qel_registerSubmit", "qel_pickerSubmit"];

    static QelUISoundUI? live;
    SoundSource? src;

    protected override void OnCreated()
    {
        if (live.Exists())
        {
            Object.Destroy();
            return;
        }
        live = this;
        src = Object.GetOrAdd<SoundSource>();
        src.PlaysAtStart = false;
        src.IsLooping = false;
        src.Spatial = 0;
        src.Group = output;
    }

    protected override void Hook(Element? root)
    {
        if (root is null or { UserData: Hooked }) return;
        root.UserData = Hooked;
        root.On<PointerDown>(static press => live.Live()?.OnPointerDown(press), Way.Down);
    }

    void OnPointerDown(PointerDown press) => Play(QelUIMotionUI.Control(press.Target) switch
    {
        Toggle => toggleClip ?? clickClip,
        Button button when heavyButtons.Contains(button.Name) => loginClip ?? clickClip,
        Button => clickClip,
        _ => null,
    });

    public void Play(SoundClip? clip)
    {
        // A mixer group brings the player's volume with it; without one it is applied here.
        var level = output is null && SelvaneSettings.Instance is { } settings ? settings.GetAudioSettings().uiLevel : 0;
        src.Live()?.PlayOnce(clip, volume * Maths.Clamp01(Mixer.ToGain(level)));
    }
}
