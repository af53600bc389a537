namespace Selvane;

/// <summary>A panel of the framework's documents above somebody: a name plate, a number of the fight, a bubble.</summary>
public sealed partial class UISelvaneFloatingMobPanel(UISelvaneFloatingMobPanelController FloatingPanelController, Element m_root) : IFloatingPanel, IHangs
{
    readonly Label m_name = m_root.Need<Label>("name"), m_tag = m_root.Need<Label>("tag"), m_level = m_root.Need<Label>("level");
    SelvaneObjectNode? mobNode;
    bool showName;

    /// <summary>In layout units from the top of the screen: the target's frame, and the way that a number rises.</summary>
    const float RoomAbove = 500;

    public float renderDistance = 50;

    public Element Root => m_root;
    public bool IsShown { get => m_root.Displayed; set => m_root.Displayed = value; }
    public float RenderDistance => renderDistance;

    public void SetMobDetails(SelvaneObjectNode? mobNode, bool showName)
    {
        foreach (var property in Overhead.Watched) this.mobNode?.RemovePropertyChangeHandler(property, OnChanged);
        this.mobNode = mobNode;
        this.showName = showName;
        if (showName)
            foreach (var property in Overhead.Watched) mobNode?.RegisterPropertyChangeHandler(property, OnChanged);
        UpdateNameDisplay();
    }

    public void RunUpdate(Camera cam, Vector3 foot)
    {
        if (m_root.Panel is { } panel)
        {
            // The head of a giant nearby is out of sight, or behind the frames: what stands over it slides down along the body.
            Vector2 head = panel.FromScreen(cam.WorldToScreen(foot + Vector3.Up * Overhead.HeightOf(mobNode))),
                feet = panel.FromScreen(cam.WorldToScreen(foot));
            m_root.Style.Translate = head with { Y = MathF.Max(head.Y, MathF.Min(RoomAbove, feet.Y)) };
        }
        UpdateCombatText();
    }

    void OnChanged(SelvaneObjectNode sender, PropertyChangeEventArgs args) => UpdateNameDisplay();

    void UpdateNameDisplay()
    {
        var plate = Overhead.PlateOf(showName ? mobNode : null);
        m_name.Plain = plate.Name;
        m_tag.Plain = plate.Guild;
        m_level.Text = plate.Level;
        m_level.Classes.Set("floating-panel-target-level-high", plate.LevelsAbove > Overhead.LevelGap);
        m_level.Classes.Set("floating-panel-target-level-low", plate.LevelsAbove < -Overhead.LevelGap);

        foreach (var label in (ReadOnlySpan<Label>)[m_name, m_tag])
        {
            label.Classes.Set("floating-panel-name-enemy", plate.Reaction < 0);
            label.Classes.Set("floating-panel-name-friendly", plate.Reaction > 0);
        }
    }
}
