namespace Selvane;

/// <summary>The one panel on which all documents of the framework lie, so that their orders count against each other.</summary>
public static class DocumentUi
{
    // From the lowest: what lies between or above the windows, which have 20 to 50.
    public const float Floating = 2, Prompts = 4, MiniMap = 8, Hud = 10, Notices = 55, Tooltip = 60, Ring = 65,
        LargeMap = 66, Death = 67, LogoutBox = 70, Dragged = 500, Question = 510, MiniTooltip = 520;

    /// <summary>Above the windows' own place among those who wait for Escape: an open list of choices is closed before its window.</summary>
    public const float PanelOrder = 100;

    static Panel? panel;

    public static Panel Panel => panel ??= new("Framework") { Order = PanelOrder };

    public static Document Show(SceneObject owner, string layout, float order) => owner.Add<Document>(document =>
    {
        document.Layout = Layout.Need(layout);
        document.Panel = Panel;
        document.Order = order;
    });

    [OnLoad(StartStep.GameParts)]
    static void Reset() => panel = null;
}
