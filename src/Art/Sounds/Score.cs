namespace Diya.Art.Sounds;

/// <summary>Notes by their step in a scale of five, which sounds well in any order.</summary>
static class Score
{
    /// <summary>D below the middle, the game's own keynote.</summary>
    public const float Keynote = 146.83f;

    static readonly int[] evening = [0, 3, 5, 7, 10], morning = [0, 2, 4, 7, 9];

    public static float Evening(int step, float key = Keynote) => Note(evening, step, key);
    public static float Morning(int step, float key = Keynote) => Note(morning, step, key);

    static float Note(int[] scale, int step, float key)
    {
        var octave = (int)MathF.Floor(step / 5f);
        return key * MathF.Pow(2, octave + scale[step - octave * 5] / 12f);
    }
}
