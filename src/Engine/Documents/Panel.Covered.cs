namespace Diya;

public sealed partial class Panel
{
    /// <summary>What is fainter leaves the world behind it to be read.</summary>
    const float FaintestCover = 0.25f;

    /// <summary>
    /// Adds where the panel lies over the world with a ground, a picture or letters, in pixels from the bottom left. What is
    /// as large as the screen only tints it. Allocates nothing once the list is as long as it gets.
    /// </summary>
    /// <param name="except">What bears this class is left out, with all that is in it.</param>
    public void FindCovered(List<Rect> into, string except)
    {
        if (Target is null) FindCovered(Root, ToPixels, 1, default, into, except);
    }

    /// <param name="known">What has been added around it.</param>
    void FindCovered(Element element, in Affine above, float opacity, Rect known, List<Rect> into, string except)
    {
        var look = element.Now;
        opacity *= look.Opacity;
        if (look.Display == Display.None || !element.HasPlace || opacity < FaintestCover || element.Classes.Has(except)) return;
        var inPixels = above * element.InParent;
        if (look.Visibility != Visibility.Hidden)
        {
            var hasGround = look.BackgroundImage != Diya.Picture.None || look.BackgroundColour.A * opacity >= FaintestCover;
            var area = inPixels.Around(hasGround ? element.Box : element.Letters);
            if (area is { Width: > 1, Height: > 1 } && !known.Holds(area) && !IsVeil(area))
            {
                known = area;
                into.Add(new(area.X, Pixels.Y - area.Bottom, area.Width, area.Height));
            }
        }
        foreach (var child in element.Inner) FindCovered(child, inPixels, opacity, known, into, except);
    }

    bool IsVeil(Rect area) => area.Width > 0.97f * Pixels.X && area.Height > 0.97f * Pixels.Y;
}
