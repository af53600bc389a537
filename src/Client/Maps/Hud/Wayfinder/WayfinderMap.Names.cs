namespace Qel;

// The names of places below their pins. One that would lie on another pin or name stands above its own, or waits until the map is closer.
sealed partial class WayfinderMap
{
    const float NameHeight = 36, NamePadding = 20;

    readonly List<Rect> taken = [];

    void PlaceNames()
    {
        if (View.Zoom < NamesFrom) return;
        taken.Clear();
        foreach (var pin in rowPins.Append(playerPin).Append(selectedPin))
            if (pin.Displayed) taken.Add(InFrame(pin));
        if (selectedPin.Displayed) taken.Add(NameOf(selectedPin, above: true));
        foreach (var pin in rowPins)
        {
            if (!pin.Displayed || !pin.Classes.Has("wf-pin--place")) continue;
            Rect below = NameOf(pin, above: false), above = NameOf(pin, above: true);
            var isBelow = IsFree(below);
            var isAbove = false;
            if (!isBelow) isAbove = IsFree(above);
            pin.Classes.Set("wf-pin--name-above", isAbove);
            pin.Classes.Set("wf-pin--nameless", !isBelow && !isAbove);
            if (isBelow || isAbove) taken.Add(isBelow ? below : above);
        }
    }

    bool IsFree(Rect name) => !taken.Exists(other => name.Overlaps(other));

    /// <summary>All marks keep their size there. Their margins bring them from their spot to their place.</summary>
    Rect InFrame(Element pin)
    {
        var margin = new Vector2(pin.Resolved.MarginLeft, pin.Resolved.MarginTop);
        var place = View.MapToFrame(pin.Place.Position - margin) + margin;
        return new(place.X, place.Y, pin.Place.Width, pin.Place.Height);
    }

    Rect NameOf(Element pin, bool above)
    {
        var own = InFrame(pin);
        var width = pin.Need<Label>("caption").MeasureText().X + NamePadding;
        // A pixel apart, or a name would lie on its own pin.
        return new(own.Centre.X - width / 2, above ? own.Y - NameHeight - 1 : own.Bottom + 1, width, NameHeight);
    }
}
