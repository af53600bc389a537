namespace Diya.Art.Sounds;

/// <summary>How a sound is made: how long it is, how strong at its loudest, and what is laid on the tape.</summary>
sealed record Recipe(float Seconds, float Peak, Action<Tape> Play, bool Stereo = true, bool Loops = false)
{
    public SoundClip Make(string name) => new(name, (int)(Seconds * Tape.Rate) / (float)Tape.Rate, Stereo ? 2 : 1, Tape.Rate, () =>
    {
        var tape = new Tape(Seconds, Loops);
        Play(tape);
        return tape.Finish(Peak, Stereo);
    });
}
