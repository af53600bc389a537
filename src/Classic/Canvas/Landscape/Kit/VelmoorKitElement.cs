using System.Reflection;

namespace Qel;

/// <summary>Dresses an element from a theme: whoever puts another theme on hands it to all of them.</summary>
public sealed class VelmoorKitElement : CanvasPart
{
    /// <summary>The names of the theme's fields that hold its picture and its typeface.</summary>
    public string spriteSlot = "", fontSlot = "";

    /// <summary>False when it wears all of that already.</summary>
    public bool Apply(VelmoorUITheme? theme)
    {
        if (theme is null) return false;
        var changed = false;
        if (Resolve<Picture>(theme, spriteSlot) is { } sprite && Get<CanvasPicture>() is { } picture && picture.Picture != sprite)
            (picture.Picture, changed) = (sprite, true);
        if (Resolve<string>(theme, fontSlot) is { Length: > 0 } font && Get<CanvasLabel>() is { } label && label.Font != font)
            (label.Font, changed) = (font, true);
        return changed;
    }

    static T? Resolve<T>(VelmoorUITheme theme, string slot) where T : class
    {
        if (slot.Length == 0) return null;
        if (theme.GetType().GetField(slot, BindingFlags.Instance | BindingFlags.Public) is { } field && field.FieldType == typeof(T))
            return field.GetValue(theme) as T;
        Log.Warning($"[VelmoorKit] theme slot '{slot}' does not exist as a {typeof(T).Name}");
        return null;
    }
}
