/*
 * Spreads the one rain strength that TownAir smooths over drops, paving, lake and sound, frame by
 * frame. Lightning goes the other way: Thunder and Strike write Air.Flash, from which TownAir
 * brightens the sky and the ambient light. Air and Rain must be set before the first frame, as
 * LetItRain does, while Lake may stay null.
 */
namespace Diya.Art;

/// <summary>Rain in the town: it falls, stones shine, the lake is rough, and there is thunder when the weather has it.</summary>
sealed class TownRain : Component
{
    static readonly ShaderProperty shine = "_Shine", wetness = "_Wet", rippleHeight = "_RippleHeight", rippleSize = "_RippleSize";

    public TownAir Air = null!;
    public Rain Rain = null!;
    public Water? Lake;

    SoundSource? rush, rumble;
    double nextFlash;
    /// <summary>
    /// Below the range of the rain, so that the first call of Wet gets past its comparison and
    /// writes the materials.
    /// </summary>
    float rough = -1;

    protected override void OnStarted()
    {
        if (Engine.Options.Screen == ScreenKind.None) return;
        rush = Object.Child("Rush").Add<SoundSource>(source =>
        {
            source.IsLooping = true;
            source.Group = Mixer.Main.Find("Ambient");
        });
        rumble = Object.Child("Rumble").Add<SoundSource>(source => source.Group = Mixer.Main.Find("Ambient"));
    }

    protected override void OnFrame()
    {
        var strength = Air.Rain;
        Rain.Strength = strength;
        Rain.Fall = Quaternion.About(Vector3.Up,
            Weather.Get(WeatherValue.WindDirection)) * new Vector3(0.25f * Weather.Get(WeatherValue.WindSpeed), -9, 0);
        Rain.Colour = Colour.Lerp(Ambient.Sky, Colour.White, 0.35f).WithAlpha(0.4f);
        Wet(strength);
        // Kept out of Wet, because dew can change it by night while the rain stays the same.
        Stone.Floor.Set(wetness, Air.Wet);
        Sound(strength);
        Thunder(Weather.On ? Weather.Get(WeatherValue.ThunderPower) : 0);
    }

    protected override void OnDisabled()
    {
        Wet(0);
        Stone.Floor.Set(wetness, Stone.Polish);
    }

    void Wet(float strength)
    {
        if (strength == rough) return;
        rough = strength;
        Stone.Floor.Set(shine, Maths.Lerp(0.5f, 1, strength * 2));
        Stone.Floor.Tint = Colour.Lerp(Colour.White, new(0.66f, 0.68f, 0.72f), strength * 2);
        Lake?.Material?.Set(rippleHeight, Maths.Lerp(0.16f, 0.30f, strength));
        Lake?.Material?.Set(rippleSize, Maths.Lerp(9, 4, strength));
    }

    void Sound(float strength)
    {
        if (rush is null) return;
        rush.Volume = strength;
        // The > binds before the ==, so this returns while playing already agrees with rain above
        // 0.02.
        if (strength > 0.02f == rush.IsPlaying) return;
        if (rush.IsPlaying)
        {
            rush.Stop();
            return;
        }
        rush.Clip ??= Resources.Load<SoundClip>("Sounds/rain");
        rush.Play();
    }

    /// <summary>Lightning flickers, and the thunder takes its time.</summary>
    void Thunder(float power)
    {
        Air.Flash = MathF.Max(0, Air.Flash - Clock.Step * 5);
        if (power <= 0 || Clock.Time < nextFlash) return;
        // At 0 no strike has been planned yet, so this pass only sets a time. With a power of 0.5
        // the gap is 12 to 60 seconds.
        var first = nextFlash == 0;
        nextFlash = Clock.Time + Chance.Range(6f, 30f) / power;
        if (first) return;
        StartRoutine(Strike(power));
    }

    IEnumerator<Wait?> Strike(float power)
    {
        // Thunder takes off 5 a second, so 0.6 has sunk to about 0.05 when the brighter second
        // flash comes, and the two show as a flicker.
        Air.Flash = 0.6f;
        yield return Wait.Seconds(0.11f);
        Air.Flash = 1;
        yield return Wait.Seconds(Chance.Range(0.8f, 3.5f));
        rumble?.PlayOnce(Resources.Load<SoundClip>("Sounds/thunder"), power);
    }
}
