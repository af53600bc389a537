using Qel;

namespace Selvane;

/// <summary>What the framework's documents show above somebody: a name plate, a number of the fight, a bubble.</summary>
public sealed partial class UISelvaneFloatingMobPanel(UISelvaneFloatingMobPanelController FloatingPanelController, Element m_root)
{
    /// <summary>Levels that lie farther from the player's are marked.</summary>
    const int LevelGap = 5;

    static readonly string[] watched = ["level", "reaction", "nameDisplay", "guildName"];

    readonly Label m_name = m_root.Need<Label>("name"), m_tag = m_root.Need<Label>("tag"), m_level = m_root.Need<Label>("level");
    SelvaneObjectNode? mobNode;
    bool showName;

    /// <summary>In metres from the camera.</summary>
    public float renderDistance = 50;

    public Element Root => m_root;

    /// <summary>With nobody, the plate is emptied and the last one is let go.</summary>
    public void SetMobDetails(SelvaneObjectNode? mobNode, bool showName)
    {
        foreach (var property in watched) this.mobNode?.RemovePropertyChangeHandler(property, OnChanged);
        (this.mobNode, this.showName) = (mobNode, showName);
        if (showName)
            foreach (var property in watched) mobNode?.RegisterPropertyChangeHandler(property, OnChanged);
        UpdateNameDisplay();
    }

    /// <param name="foot">Where its character or building stands.</param>
    public void RunUpdate(Camera cam, Vector3 foot)
    {
        var mount = mobNode?.Parent.Live()?.Get<Mover>();
        var height = (mobNode?.MobController?.nameHeight ?? 0) + (mount is null ? 0 : mount.Height * mount.Object.LocalScale.Y);
        m_root.Style.Translate = m_root.Panel?.FromScreen(cam.WorldToScreen(foot + Vector3.Up * height));
        UpdateCombatText();
    }

    void OnChanged(SelvaneObjectNode sender, PropertyChangeEventArgs args) => UpdateNameDisplay();

    void UpdateNameDisplay()
    {
        var named = showName && UISelvaneFloatingMobPanelController.ShowsName(mobNode) ? mobNode : null;
        var guild = named?.Properties.GetValueOrDefault("guildName").Boxed as string;
        m_name.Plain = named?.Name ?? "";
        m_tag.Plain = string.IsNullOrEmpty(guild) ? "" : $"<{guild}>";

        var (level, own) = (QelSafeClient.Stat(named, "level"), QelSafeClient.Stat(QelSafeClient.Player, "level"));
        m_level.Text = named?.PropertyExists("level") is true ? $"[{Translations.Say("Level")} {level}]" : "";
        m_level.Classes.Set("floating-panel-target-level-high", level - own > LevelGap);
        m_level.Classes.Set("floating-panel-target-level-low", own - level > LevelGap);

        var reaction = QelSafeClient.Stat(named, "reaction");
        foreach (var label in (ReadOnlySpan<Label>)[m_name, m_tag])
        {
            label.Classes.Set("floating-panel-name-enemy", reaction < 0);
            label.Classes.Set("floating-panel-name-friendly", reaction > 0);
        }
    }
}
