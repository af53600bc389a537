namespace Qel;

/// <summary>The panel whose copies the game's windows and the pieces of its HUD are shown on.</summary>
public static class WindowPanel
{
    public const string Name = "QEL_Window_PanelSettings";

    static Panel? shared;

    public static Panel Shared => shared ??= new(Name);

    /// <summary>Gives an object a document on a panel of its own: "QEL_Window_PanelSettings (Trade)" for the label "Trade".</summary>
    public static Document Show(SceneObject owner, string layout, string label, float order) => owner.Add<Document>(document =>
    {
        document.Layout = Layout.Need(layout);
        document.Panel = Shared;
        document.TakeOwnPanel(label, order);
    });

    [OnLoad(StartStep.GameParts)]
    static void Reset() => shared = null;
}
