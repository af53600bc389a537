/*
 * Drives a Deck by hand in a game without a screen and checks that its tracks come in the order of
 * the list. The local Tick feeds it fixed values, and NextTrack ticks until the clip of the shared
 * SoundSource changes.
 */
using Qel;

namespace Tests.Maps;

public class DeckTests
{
    [Fact]
    public void A_deck_waits_for_its_next_track_and_skips_none() => Game.Play(async game =>
    {
        string[] keys = ["Tracks/first", "Tracks/second", "Tracks/third"];
        foreach (var key in keys) Resources.Add(key, new SoundClip(key, new short[48000]));
        var source = new SceneObject("Speaker").Add<SoundSource>();
        var deck = new Deck(source, new());
        void Tick() => deck.Tick(step: 1, level: 1, changeSeconds: 1.5f, pauseAfterSeconds: 2.5f);
        async Task<string> NextTrack()
        {
            // Taken at the call, so only a change made by later ticks counts as the next track.
            var last = source.Clip;
            await game.Until(() =>
            {
                Tick();
                return source.Clip != last;
            });
            return source.Clip!.Name;
        }

        deck.SetList([.. keys.Select(static key => new QelMusicTable.Clip { track = new(key) })]);
        Assert.Equal(keys[0], await NextTrack());
        source.Stop();
        // No load can end before the next frame.
        Tick();
        Tick();
        Assert.Equal(keys[1], await NextTrack());
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });
}
