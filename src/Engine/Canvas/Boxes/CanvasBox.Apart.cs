namespace Diya;

// What does not go with the boxes around it, for those who paint a tree or look for the pointer in it.
public sealed partial class CanvasBox
{
    CanvasBox[] groupsApart = [];
    (int Tree, int Groups) collectedAt = (-1, -1);

    /// <summary>It carries a canvas that is painted by itself, or is switched off.</summary>
    internal bool HasCanvasApart => Get<Canvas>() is { } canvas && (!canvas.Enabled || canvas.IsLayer);

    /// <summary>The outermost active boxes below it whose groups ignore those around them: all that is left of a hidden tree.</summary>
    internal CanvasBox[] GroupsApart
    {
        get
        {
            if (CanvasGroup.ApartVersion == 0 || collectedAt == (Object.TreeVersion, CanvasGroup.ApartVersion)) return groupsApart;
            collectedAt = (Object.TreeVersion, CanvasGroup.ApartVersion);
            return groupsApart = [.. CollectGroupsApart()];
        }
    }

    IEnumerable<CanvasBox> CollectGroupsApart() => Object.Children
        .Where(child => child is { Active: true, Box.HasCanvasApart: false })
        .SelectMany(child => child.Get<CanvasGroup>() is { IgnoresOuterGroups: true } ? [child.Box!] : child.Box!.CollectGroupsApart());
}
