using System.Runtime.InteropServices;

namespace Diya;

// Any code may move, switch or reorder an element through its scene object. So what can be seen is gone through in each frame and compared
// with the last: no change can be missed, and a hidden window is not entered at all.
sealed partial class CanvasDrawing
{
    /// <summary>Place, groups, clip and states that an element hands down to everything below it.</summary>
    record struct Setting(Affine ToPixels, Groups Groups, Rect Clip, Rect Disc = default, ControlStates States = default);

    static int surveys;

    List<CanvasStroke> earlier = [];
    UiPicture? onto;
    int survey, surveyBefore;

    // The highest place in the last list among the graphics found so far. One with a lower place has risen above it.
    int highestBefore;
    bool changed;

    /// <summary>Finds what is to be painted and marks in a picture what is not as it was. False when that is nothing.</summary>
    public bool Survey(Canvas canvas, in Affine toPixels, Rect all, UiPicture? picture)
    {
        (strokes, earlier) = (earlier, strokes);
        surveyBefore = survey;
        survey = ++surveys;
        highestBefore = -1;
        onto = picture;
        changed = false;
        pictureScale = canvas.Root.PictureScale;
        canvas.Box.Settle();
        Visit(canvas.Box, new(toPixels, Groups.Of(canvas.Object), all));

        foreach (ref var stroke in CollectionsMarshal.AsSpan(earlier))
            if (stroke.Graphic.Painted.Survey != survey) Spoil(stroke.Reach);
        earlier.Clear();
        return changed;
    }

    void Visit(CanvasBox box, Setting setting)
    {
        if (setting.Groups.Opacity <= 0)
        {
            foreach (var apart in box.GroupsApart) Visit(apart, SettingWithin(box, apart, setting));
            return;
        }

        var parts = box.Object.Components;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is CanvasControl { Enabled: true } control) setting.States = control.Show(setting.Groups.Interactable);
            else if (parts[i] is CanvasMask { Enabled: true } mask) Cut(ref setting, mask);
        }
        if (setting.Clip.IsEmpty) return;
        for (var i = 0; i < parts.Count; i++)
            if (parts[i] is CanvasGraphic { Enabled: true } graphic) Add(graphic, setting);

        var children = box.Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is not { Active: true, Box: { } child } || child.HasCanvasApart) continue;
            Visit(child, setting with { ToPixels = setting.ToPixels * child.InParent, Groups = setting.Groups.With(child.Object) });
        }
    }

    static Setting SettingWithin(CanvasBox outer, CanvasBox inner, Setting setting)
    {
        var within = Affine.Identity;
        for (var at = inner; at != outer; at = at.Parent!) within = at.InParent * within;
        return setting with { ToPixels = setting.ToPixels * within, Groups = Groups.Of(inner.Object) };
    }

    static void Cut(ref Setting setting, CanvasMask mask)
    {
        var area = setting.ToPixels.Around(mask.Box.Area);
        area = Rect.FromEdges(MathF.Round(area.X), MathF.Round(area.Y), MathF.Round(area.Right), MathF.Round(area.Bottom));
        setting.Clip = Rect.Intersect(setting.Clip, area);
        if (mask.IsRound) setting.Disc = area;
    }

    void Add(CanvasGraphic graphic, in Setting setting)
    {
        graphic.StateLook = CanvasStateLook.Choose(graphic.Object, setting.States);
        var area = graphic.Box.Area;
        var place = setting.ToPixels * new Affine(1, 0, 0, -1, area.X, area.Bottom);
        // On whole pixels lines stay sharp, and the copy kept of a drawn picture serves wherever its window is dragged.
        if (place.IsUpright) place = place with { X = MathF.Round(place.X), Y = MathF.Round(place.Y) };

        var stroke = new CanvasStroke(graphic, graphic.Version, place, area.Size, setting.Groups.Opacity, setting.Clip, setting.Disc);
        ref var painted = ref graphic.Painted;
        var wasThere = painted.Survey == surveyBefore && surveyBefore != 0;
        if (wasThere && stroke.LooksLike(painted) && painted.Index > highestBefore)
        {
            stroke.Reach = painted.Reach;
            stroke.Solid = painted.Solid;
            highestBefore = painted.Index;
        }
        else
        {
            Measure(ref stroke);
            if (wasThere) Spoil(painted.Reach);
            Spoil(stroke.Reach);
        }
        stroke.Survey = survey;
        stroke.Index = strokes.Count;
        strokes.Add(painted = stroke);
    }

    void Measure(ref CanvasStroke stroke)
    {
        var area = new Rect(0, 0, stroke.Size.X, stroke.Size.Y);
        if (stroke.Graphic.Reach(area, pictureScale) is not { IsEmpty: false } reach) return;
        reach = stroke.Place.Around(reach).Grown(1);
        reach = Rect.FromEdges(MathF.Floor(reach.X), MathF.Floor(reach.Y), MathF.Ceiling(reach.Right), MathF.Ceiling(reach.Bottom));
        stroke.Reach = Rect.Intersect(reach, stroke.Clip);
        if (stroke is { Opacity: >= 1, Place.IsUpright: true, Disc.IsEmpty: true } && stroke.Graphic.Solid(area) is { IsEmpty: false } solid)
            stroke.Solid = Rect.Intersect(stroke.Place.Around(solid), stroke.Clip);
    }

    void Spoil(Rect area)
    {
        if (area.IsEmpty) return;
        changed = true;
        onto?.Spoil(area);
    }
}
