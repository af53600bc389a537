namespace Diya;

/// <summary>Equal lists count as equal values, so that setting a list anew costs nothing when it says the same.</summary>
static class Equality
{
    public static EqualityComparer<T> Of<T>() =>
        typeof(T) == typeof(BoxShadow[]) ? (EqualityComparer<T>)(object)new OfLists<BoxShadow>()
        : typeof(T) == typeof(Transition[]) ? (EqualityComparer<T>)(object)new OfLists<Transition>()
        : EqualityComparer<T>.Default;

    sealed class OfLists<T> : EqualityComparer<T[]>
    {
        public override bool Equals(T[]? a, T[]? b) => a.AsSpan().SequenceEqual(b);
        public override int GetHashCode(T[] list) => list.Length;
    }
}
