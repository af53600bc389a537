/*
 * Builds the buttons by which the creation screen offers tribes and paths. Portrait and Emblem
 * both start from Build, which hooks up the choice, stacks the layers and sets the halo turning;
 * each then adds its own style class, and Portrait an initial too. The selected look is set only
 * while building, so a changed choice is shown by making the buttons anew.
 */
namespace Qel;

/// <summary>The medallions by which a tribe or a path is chosen.</summary>
static class ChoiceButton
{
    /// <summary>
    /// 0.35° every 33 ms is about 10.6° a second, or one turn in some 34 seconds.
    /// </summary>
    const float HaloTickMs = 33, HaloDegreesPerTick = 0.35f;

    /// <summary>For a tribe. Without a picture it shows the first letter of its name.</summary>
    public static Button Portrait(string name, string text, Picture? icon, bool selected, Action choose)
    {
        var button = Build(name, text, icon, selected, choose);
        button.Classes.Add("qel-cc-choice--portrait");
        var initial = Part<Label>("initial");
        initial.Displayed = icon is null && text.Length > 0;
        initial.Plain = initial.Displayed ? text[..1].ToUpperInvariant() : "";
        // Build has added glow, halo, icon and caption, so index 2 lies between halo and icon.
        // Another order there needs another index here.
        button.Insert(2, initial);
        return button;
    }

    /// <summary>For a path.</summary>
    public static Button Emblem(string name, string text, Picture? icon, bool selected, Action choose)
    {
        var button = Build(name, text, icon, selected, choose);
        button.Classes.Add("qel-cc-choice--emblem");
        return button;
    }

    static Button Build(string name, string text, Picture? picture, bool selected, Action choose)
    {
        var button = new Button { Name = name };
        button.Classes.Add("qel-cc-choice");
        button.Classes.Set("qel-cc-choice--selected", selected);
        button.Clicked += choose;

        var halo = Part<Element>("halo");
        var icon = Part<Element>("icon");
        var caption = Part<Label>("name");
        icon.Style.BackgroundImage = picture;
        caption.Plain = text;
        foreach (var part in new[] { Part<Element>("glow"), halo, icon, caption }) button.Add(part);
        TurnWhileSeen(halo);
        return button;
    }

    static T Part<T>(string name) where T : Element, new()
    {
        // The name also makes the style class: "halo" gets "qel-cc-choice__halo".
        var part = new T { Name = name, IgnoresPointer = true };
        part.Classes.Add("qel-cc-choice__" + name);
        return part;
    }

    static void TurnWhileSeen(Element halo)
    {
        // A random start keeps neighbouring halos from turning in step.
        var angle = Chance.Range(0f, 360f);
        halo.Style.Rotate = angle;
        halo.Schedule.Every(HaloTickMs, () =>
        {
            // A halo that is hidden or faded out keeps its angle and goes on from there. The
            // remainder keeps it below 360: 359.8 becomes about 0.15.
            if (halo.IsShown && halo.Resolved.Opacity > 0.01f) halo.Style.Rotate = angle = (angle + HaloDegreesPerTick) % 360;
        });
    }
}
