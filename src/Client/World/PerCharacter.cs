namespace Selvane;

/// <summary>
/// A service's knowledge of the character, in one object that is made anew after each <see cref="Stay"/>. Nothing has to be emptied, so nothing can
/// be forgotten: <c>static readonly PerCharacter&lt;Standing&gt; standing = new();</c>
/// </summary>
public sealed class PerCharacter<T> where T : class, new()
{
    object? stay;

    public T Value
    {
        get
        {
            if (stay != Stay.Token) Value = new();
            return field!;
        }
        set => (field, stay) = (value, Stay.Token);
    }
}
