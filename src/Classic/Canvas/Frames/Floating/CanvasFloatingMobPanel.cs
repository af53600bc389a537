namespace Selvane;

/// <summary>A panel of the canvas above somebody: a name plate, a number of the fight, a bubble.</summary>
public sealed partial class CanvasFloatingMobPanel : Component, IFloatingPanel, IMayLeaveScreen, IHangs
{
    public CanvasLabel? nameText, nameTextRich, tagText, tagTextRich, levelText;
    public float renderDistance = 50;

    public Colour friendlyNameColour = new(0, 1, 0), neutralNameColour = Colour.FromBytes(255, 235, 4), enemyNameColour = new(1, 0, 0);
    /// <summary>The colours of levels: of those far above the player's, of those far below, and of others.</summary>
    public Colour strongLevelColour = new(1, 0, 0), weakLevelColour = new(0, 1, 0), levelColour = Colour.White;

    SelvaneObjectNode? mobNode;
    bool showName;

    public bool IsShown { get => Object.Active; set => Object.Active = value; }
    public float RenderDistance => renderDistance;

    public void SetMobDetails(SelvaneObjectNode? mobNode, bool showName)
    {
        // Those for the pool have no plate, and so nothing to hear.
        var hasPlate = nameText is not null || nameTextRich is not null;
        foreach (var property in Overhead.Watched) this.mobNode?.RemovePropertyChangeHandler(property, OnChanged);
        this.mobNode = mobNode;
        this.showName = showName;
        if (!hasPlate) return;
        if (showName)
            foreach (var property in Overhead.Watched) mobNode?.RegisterPropertyChangeHandler(property, OnChanged);
        UpdateNameDisplay();
    }

    public void RunUpdate(Camera cam, Vector3 foot)
    {
        Object.Position = (Vector2)cam.WorldToScreen(foot + Vector3.Up * Overhead.HeightOf(mobNode));
        UpdateCombatText();
    }

    void OnChanged(SelvaneObjectNode sender, PropertyChangeEventArgs args) => UpdateNameDisplay();

    void UpdateNameDisplay()
    {
        var plate = Overhead.PlateOf(showName ? mobNode : null);
        (nameText, nameTextRich).WritePlain(plate.Name);
        (tagText, tagTextRich).WritePlain(plate.Guild);
        levelText?.Text = plate.Level;
        levelText?.Colour = plate.LevelsAbove > Overhead.LevelGap ? strongLevelColour
            : plate.LevelsAbove < -Overhead.LevelGap ? weakLevelColour
            : levelColour;
        var colour = plate.Reaction < 0 ? enemyNameColour : plate.Reaction > 0 ? friendlyNameColour : neutralNameColour;
        (nameText, nameTextRich).Tint(colour);
        (tagText, tagTextRich).Tint(colour);
    }
}
