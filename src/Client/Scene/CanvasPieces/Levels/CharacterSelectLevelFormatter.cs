namespace Selvane;

/// <summary>The same for a line that may say "Level" before the number.</summary>
public sealed class CharacterSelectLevelFormatter : LevelLabel
{
    const string Word = "Level ";

    protected override bool TryRead(string text, out int level) =>
        base.TryRead(text.StartsWith(Word, StringComparison.Ordinal) ? text[Word.Length..] : text, out level);

    protected override string Write(int level, bool prestige, string before) => prestige ? base.Write(level, prestige, before) : before;
}
