/*
 * Checks playback by recording what the mixer puts out and measuring it. Tests build a SoundSource
 * around a generated sine tone, let game frames pass, and use Listen to get peak, pitch and
 * largest leap from the samples. Most changes are followed by a few frames before listening, so
 * that sound already under way does not blur the result. The last tests decode wave bytes and
 * check the sounds that Resources supplies.
 */
namespace Tests.Sounds;

public class SoundTests
{
    /// <summary>A steady tone of half strength.</summary>
    static SoundClip Tone(float frequency = 500, float seconds = 1, int rate = 24000) => new("Tone",
        [.. Enumerable.Range(0, (int)(seconds * rate)).Select(i => SoundClip.ToSample(0.5f * MathF.Sin(i * frequency / rate * MathF.Tau)))], 1, rate);

    /// <summary>
    /// Records some frames: how strong each side is at its peak, how often the left one swings in a second, and how far it ever leaps.
    /// </summary>
    static async Task<(float Left, float Right, float Frequency, float Leap)> Listen(Game game, int frames = 6)
    {
        // Samples come interleaved, left at even and right at odd places. At least two per side
        // must arrive, as Max throws on an empty sequence. Heard is cleared before the measuring,
        // so the list no longer grows while it is read.
        var heard = new List<float>();
        Sound.Heard = samples => heard.AddRange(samples);
        await game.Frames(frames);
        Sound.Heard = null;
        float[] left = [.. heard.Where((_, i) => i % 2 == 0)], right = [.. heard.Where((_, i) => i % 2 == 1)];
        // Counts the steps from below zero to zero or above, one per swing. 100 swings within a
        // tenth of a second of samples give 1000 a second.
        var swings = left.Zip(left.Skip(1), (a, b) => a < 0 && b >= 0 ? 1 : 0).Sum();
        return (left.Max(MathF.Abs), right.Max(MathF.Abs), swings * (float)Sound.Rate / left.Length,
            left.Zip(left.Skip(1), (a, b) => MathF.Abs(b - a)).Max());
    }

    /// <summary>
    /// The tone is set first, so that the callback can replace it with another clip.
    /// </summary>
    static SoundSource Source(Action<SoundSource>? set = null) => new SceneObject("Source").Add<SoundSource>(source =>
    {
        source.Clip = Tone();
        set?.Invoke(source);
    });

    [Fact]
    public void A_clip_plays_at_its_pitch_loops_pauses_and_ends() => Play(async game =>
    {
        // Double pitch turns 500 swings into 1000 and shortens the clip from 1 s to 0.5 s, which
        // is why it has ended after the 0.6 s further down.
        var source = Source(source => source.Pitch = 2);
        source.Play();
        var heard = await Listen(game);
        Assert.Equal(1000, heard.Frequency, 20f);
        Assert.Equal(0.5f, heard.Left, 0.01f);
        Assert.True(source.IsPlaying);
        source.Pause();
        await game.Frames(2);
        Assert.Equal(0, (await Listen(game)).Left);
        var time = source.Time;
        source.Resume();
        await game.Frames(2);
        Assert.True(source.Time > time);
        await game.Seconds(0.6);
        Assert.False(source.IsPlaying);

        source.IsLooping = true;
        source.Play(delay: 0.5f);
        Assert.Equal(0, (await Listen(game)).Left);
        await game.Seconds(2);
        // The end joins the start without a crack.
        Assert.True((await Listen(game, 60)).Leap < 0.08f);
    });

    [Fact]
    public void Place_distance_and_group_shape_the_strength() => Play(async game =>
    {
        new SceneObject("Ears") { Rotation = Quaternion.FromAngles(0, 90, 0) }.Add<SoundListener>();
        var source = Source(source =>
        {
            source.IsLooping = true;
            source.Spatial = 1;
            source.Falloff = SoundFalloff.Linear;
            source.LargestDistance = 31;
            source.PlaysAtStart = true;
            source.Group = Mixer.Main.Find("SFX");
        });
        // The ears look along X, so Z is to their left.
        source.Object.Position = new(0, 0, 16);
        await game.Frames(2);
        var heard = await Listen(game);
        Assert.True(heard.Left > 2.5f * heard.Right, $"{heard}");
        // The tone's 0.5 is halved by distance, which fits a linear fall from 1 to 31: (31 - 16) /
        // 30 = 0.5. The side facing the source gains the root of 1.8, so about 0.335 is left.
        Assert.Equal(0.25f * MathF.Sqrt(1.8f), heard.Left, 0.01f);
        // A distance of 32 lies just past the largest distance of 31, so nothing may be left.
        source.Object.Position = new(32, 0, 0);
        await game.Frames(2);
        Assert.Equal(0, (await Listen(game)).Left, 1e-4f);

        // Without spatial sound the distance of 32 no longer counts. -6.02 dB halves the strength,
        // so 0.5 becomes 0.25.
        source.Spatial = 0;
        Mixer.Main.SetVolume("sfxVol", -6.02f);
        await game.Frames(2);
        Assert.Equal(0.25f, (await Listen(game)).Right, 0.01f);
        // The blend takes 0.2 s and the wait is longer, so the end value is measured. It comes on
        // top of the group's volume: 0.25 times the gain of -16 dB.
        Mixer.Main.Blend(Mixer.NoFocus, 0.2f);
        await game.Seconds(0.4);
        Assert.Equal(0.25f * Mixer.ToGain(-16), (await Listen(game)).Right, 0.01f);
        Mixer.Main.SetVolume("masterVol", Mixer.Silence);
        await game.Frames(2);
        Assert.Equal(0, (await Listen(game)).Right);
        Assert.False(Mixer.Main.SetVolume("unknown", 0));
    });

    [Fact]
    public void Many_sounds_at_once_do_not_crack_and_stop_with_their_source() => Play(async game =>
    {
        var source = Source();
        source.Play();
        // With the first tone, 21 play at once; their peaks could add up to 0.5 + 20 * 0.4 = 8.5.
        // The output must stay loud yet never pass 1.
        for (var i = 0; i < 20; i++) source.PlayOnce(Tone(300 + i * 7), 0.8f);
        var heard = await Listen(game, 20);
        Assert.InRange(heard.Left, 0.8f, 1);
        source.Object.DestroyNow();
        // Listens at once, without letting frames pass, to catch the moment of stopping: the sound
        // has to fade instead of breaking off.
        heard = await Listen(game, 3);
        Assert.True(heard.Leap < 0.3f);
        Assert.Equal(0, (await Listen(game)).Left);
    });

    [Fact]
    public void A_sound_that_is_still_being_made_starts_when_it_is_ready() => Play(async game =>
    {
        var ready = new TaskCompletionSource();
        var tone = Tone();
        // Somebody listens from the start, or it would not be made at all.
        Sound.Heard = _ => { };
        // The maker blocks its thread until ready is set. The frames in the first Listen can pass
        // meanwhile only because the clip is not made on the game's thread.
        var late = new SoundClip("Late", 1, 1, 24000, () =>
        {
            ready.Task.Wait();
            return tone.Samples!;
        });
        var source = Source(source => source.Clip = late);
        source.Play();
        Assert.Equal(0, (await Listen(game)).Left);
        ready.SetResult();
        // Waits until the samples are there, so that the next recording does not race with the
        // maker.
        late.Load().Wait();
        Assert.Equal(0.5f, (await Listen(game)).Left, 0.01f);
        Assert.InRange(source.Time, 0.01f, 0.3f);
    });

    [Fact]
    public void What_nobody_hears_takes_its_time_but_is_never_made() => Play(async game =>
    {
        var source = new SceneObject("Bell").Add<SoundSource>();
        // The length is stated up front, so the source can run through its 1 s without samples: it
        // still plays after 0.8 s and has ended after 1.2 s. Calling Listen here would make
        // somebody hear it and spoil the test.
        source.Clip = new("Toll", length: 1, channels: 1, Sound.Rate, () => new short[Sound.Rate]);
        source.Play();
        await game.Seconds(0.8);
        Assert.True(source.IsPlaying);
        await game.Seconds(0.4);
        Assert.Equal((false, false), (source.IsPlaying, source.Clip.IsLoaded));
    });

    [Fact]
    public void Wave_files_are_read_and_broken_ones_refused()
    {
        byte[] file = [.. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 2, 0, 0x80, 0xBB,
            0, 0, 0, 0, 0, 0, 4, 0, 16, 0, .. "data"u8, 8, 0, 0, 0, 1, 0, 2, 0, 3, 0, 4, 0];
        var clip = SoundClip.Decode("Wave", file)!;
        Assert.Equal((2, 48000), (clip.Channels, clip.Rate));
        Assert.Equal([1, 2, 3, 4], clip.Samples!);
        // The first 30 bytes end inside the format chunk, before any samples. Broken input gives
        // null and no exception.
        Assert.Null(SoundClip.Decode("Cut", file.AsSpan(0, 30)));
        Assert.Null(SoundClip.Decode("Text", "no sound at all"u8));
    }

    [Fact]
    public void The_game_has_sounds_for_every_name_and_the_same_one_each_time() => Play(game =>
    {
        foreach (var path in new[] { "Sounds/tick", "Sounds/altarSuccess", "Sounds/step3", "Sounds/lakeNight",
            "Sounds/rain", "Sounds/thunder", "QelFx/Map_S_2310028", "Monsters/wolf_ATK1" })
        {
            var clip = Resources.Load<SoundClip>(path)!;
            clip.Load().Wait();
            var samples = clip.Samples!;
            // Samples of all channels lie in one array, so 96,000 of them in two channels at
            // 48,000 a second last 1 s.
            Assert.Equal(clip.Length, samples.Length / (float)clip.Channels / clip.Rate, 0.001f);
            // The cast to int comes first because Math.Abs throws for the lowest short, -32768.
            Assert.InRange(samples.Max(sample => Math.Abs((int)sample)) / 32768f, 0.2f, 0.9f);
        }
        return Task.CompletedTask;
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Diya.Art.ArtMakers).Assembly] });
}
