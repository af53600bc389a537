namespace Selvane;

/// <summary>What the framework's documents show above somebody: a name plate, a number of the fight, a bubble.</summary>
public sealed partial class UISelvaneFloatingMobPanel(UISelvaneFloatingMobPanelController FloatingPanelController, Element m_root) : IFloatingPanel
{
    readonly Label m_name = m_root.Need<Label>("name"), m_tag = m_root.Need<Label>("tag"), m_level = m_root.Need<Label>("level");
    SelvaneObjectNode? mobNode;
    bool showName;

    public float renderDistance = 50;

    public Element Root => m_root;
    public bool IsShown { get => m_root.Displayed; set => m_root.Displayed = value; }
    public float RenderDistance => renderDistance;

    public void SetMobDetails(SelvaneObjectNode? mobNode, bool showName)
    {
        foreach (var property in Overhead.Watched) this.mobNode?.RemovePropertyChangeHandler(property, OnChanged);
        (this.mobNode, this.showName) = (mobNode, showName);
        if (showName)
            foreach (var property in Overhead.Watched) mobNode?.RegisterPropertyChangeHandler(property, OnChanged);
        UpdateNameDisplay();
    }

    public void RunUpdate(Camera cam, Vector3 foot)
    {
        m_root.Style.Translate = m_root.Panel?.FromScreen(cam.WorldToScreen(foot + Vector3.Up * Overhead.HeightOf(mobNode)));
        UpdateCombatText();
    }

    void OnChanged(SelvaneObjectNode sender, PropertyChangeEventArgs args) => UpdateNameDisplay();

    void UpdateNameDisplay()
    {
        var plate = Overhead.PlateOf(showName ? mobNode : null);
        (m_name.Plain, m_tag.Plain, m_level.Text) = (plate.Name, plate.Guild, plate.Level);
        m_level.Classes.Set("floating-panel-target-level-high", plate.LevelsAbove > Overhead.LevelGap);
        m_level.Classes.Set("floating-panel-target-level-low", plate.LevelsAbove < -Overhead.LevelGap);

        foreach (var label in (ReadOnlySpan<Label>)[m_name, m_tag])
        {
            label.Classes.Set("floating-panel-name-enemy", plate.Reaction < 0);
            label.Classes.Set("floating-panel-name-friendly", plate.Reaction > 0);
        }
    }
}
