namespace Qel;

/// <summary>One thing that the guild's next level takes.</summary>
/// <param name="Item">Its template.</param>
public sealed record GuildTribute(int Item, int Need, int Have)
{
    public bool IsMet => Have >= Need;
    public int Left => Need - Have;
    /// <summary>From 0 to 1.</summary>
    public float Share => IsMet ? 1 : (float)Have / Need;
}
