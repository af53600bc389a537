namespace Qel;

/// <summary>
/// Gives every document of a scene the same feel: what is pressed gives way, and a panel's children can enter one after another.
/// </summary>
public sealed class QelUIMotionUI : DocumentFollower
{
    public const string Press = "qel-press", Tag = "qel-motion";
    const string Stagger = "qel-stagger", StaggerIn = "qel-stagger-in", Step = "qel-sd";

    /// <summary>How many elements, from the pressed one upwards, may be the control.</summary>
    const int ControlDepth = 8;

    static QelUIMotionUI? live;
    static Element? pressed;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (Scenes.FindComponent<QelUIMotionUI>(inactive: true) is null) new SceneObject("Qel_UIMotion").Add<QelUIMotionUI>();
    }

    protected override void OnCreated()
    {
        if (live.Exists()) Destroy();
        else live = this;
    }

    protected override void Hook(Element? root)
    {
        if (root is null || root.Classes.Has(Tag)) return;
        root.Classes.Add(Tag);
        root.On<PointerDown>(OnDown, Way.Down);
        root.On<PointerUp>(Release, Way.Down);
        root.On<PointerCancel>(Release, Way.Down);
    }

    /// <summary>The button or toggle that an element is, or is a part of.</summary>
    internal static Element? Control(Element? target)
    {
        for (var depth = 0; target is not null && depth < ControlDepth; depth++, target = target.Parent)
            if (target is Button or Toggle) return target;
        return null;
    }

    static void OnDown(PointerDown press)
    {
        if (Control(press.Target) is not { EnabledInTree: true } control) return;
        Release(press);
        pressed = control;
        control.Classes.Add(Press);
        // Only the element that was left hears of it, not the root.
        control.On<PointerLeave>(Release);
    }

    static void Release(PointerEvent happened)
    {
        pressed?.Classes.Remove(Press);
        pressed?.Off<PointerLeave>(Release);
        pressed = null;
    }

    /// <summary>Lets the shown children enter one after another; those beyond <paramref name="maxSteps"/> come with the last.</summary>
    public static void Reveal(Element? panel, int stepMs = 40, int maxSteps = 6)
    {
        if (panel is null) return;
        var shown = 0;
        foreach (var child in panel.Children.Where(child => child.Resolved.Display != Display.None))
        {
            for (var step = 0; step <= maxSteps; step++) child.Classes.Remove(Step + step);
            child.Classes.Remove(StaggerIn);
            child.Classes.Add(Stagger);
            child.Classes.Add(Step + Math.Min(shown++, maxSteps));
        }
        // They must have been styled as hidden once, or there is nothing to glide from.
        panel.Schedule.Once(() =>
        {
            foreach (var child in panel.Children.Where(child => child.Classes.Has(Stagger))) child.Classes.Add(StaggerIn);
        }, Math.Max(16, stepMs / 2));
    }
}
