/*
 * Writes one stat's translated name and value into a row, with the name as tooltip too. The row's
 * element carries this object in its UserData.
 */
namespace Selvane;

/// <summary>A line of a window's stats.</summary>
public sealed class UISelvaneCharacterStatEntry
{
    readonly Label m_statText, m_statValueText;

    public UISelvaneCharacterStatEntry(Element root)
    {
        m_Root = root;
        root.UserData = this;
        m_statText = root.Need<Label>("stat-label");
        m_statValueText = root.Need<Label>("stat-label-value");
    }

    public Element m_Root { get; }
    public bool IsEmpty => m_statText.Text.Length == 0;

    public void UpdateStat(string statName, string statValue)
    {
        // An empty name skips the translation and leaves the label empty, which is how IsEmpty
        // knows an unused row.
        var name = statName.Length > 0 ? Translations.Say(statName) : "";
        m_statText.Text = name;
        m_statValueText.Text = statValue;
        m_Root.Tooltip = name;
    }

    public void Show() => UITools.ShowElement(m_Root);
    public void Hide() => UITools.HideElement(m_Root);
}
