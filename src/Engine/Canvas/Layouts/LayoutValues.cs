/*
 * Turns the text of an attribute into a value of its member's type. Read chooses the notation by
 * that type and calls itself for each item of a list, and ElementType reads what has no case here.
 * ListOf also serves CanvasBuilder, for lists of references and for fresh copies of lists already
 * read.
 */
using System.Collections;

namespace Diya;

/// <summary>How the values of a canvas layout are written.</summary>
static class LayoutValues
{
    /// <summary>
    /// Shadows count as one value, since StyleText reads their text whole. A float[] gives float, a
    /// List&lt;Template&gt; gives Template, and a string gives null because it is neither an array
    /// nor generic.
    /// </summary>
    public static Type? ItemTypeOf(Type type) => type == typeof(BoxShadow[]) ? null
        : type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) ? type.GenericTypeArguments[0]
        : null;

    public static string[] Items(string text) => text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>An array or a list, whichever a member of this type takes.</summary>
    public static object ListOf(Type type, IEnumerable items)
    {
        var itemType = ItemTypeOf(type)!;
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        foreach (var item in items) list.Add(item);
        // A List<T> also fits a member declared as an interface that it implements, such as
        // IReadOnlyList<T>.
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(itemType, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    public static object Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // For a Vector2[], "1 2, 3" is split at the comma and becomes (1, 2) and (3, 3).
        if (ItemTypeOf(type) is { } itemType) return ListOf(type, Items(text).Select(item => Read(itemType, item)));
        if (type == typeof(Vector2)) return PairOf(Numbers(text, 2));
        if (type == typeof(Rect)) return AreaOf(Numbers(text, 4));
        if (type == typeof(Sides<float>)) return SidesOf(Numbers(text, 4));
        if (type == typeof(BoxShadow[])) return StyleText.Shadows(text);
        if (type == typeof(TextShadow)) return StyleText.TextShadow(text);
        if (type == typeof(TextOutline)) return StyleText.Outline(text);
        // A bare path such as "ui/coin" is passed on as "url(ui/coin)".
        if (type == typeof(Picture)) return StyleText.Picture(text.Contains('(') || text == "none" ? text : $"url({text})");
        if (type == typeof(Template)) return Resources.Load<Template>(text) ?? throw new FormatException($"there is no template \"{text}\"");
        return ElementType.Read(type, text);
    }

    static Vector2 PairOf(float[] numbers) => new(numbers[0], numbers[1]);
    static Rect AreaOf(float[] numbers) => new(numbers[0], numbers[1], numbers[2], numbers[3]);
    static Sides<float> SidesOf(float[] numbers) => new(numbers[0], numbers[1], numbers[2], numbers[3]);

    /// <summary>Fewer numbers are repeated: "8 4" for four sides is left and right 8, top and bottom 4.</summary>
    static float[] Numbers(string text, int count)
    {
        var given = Array.ConvertAll(StyleText.Split(text), StyleText.Number);
        // The count must divide evenly: four places take 1, 2 or 4 numbers, but not 3. Emptiness
        // is tested first, as the remainder would otherwise divide by zero.
        if (given.Length == 0 || count % given.Length != 0 || !given.All(float.IsFinite)) throw StyleText.Not(text, $"{count} numbers");
        return [.. Enumerable.Range(0, count).Select(place => given[place % given.Length])];
    }
}
