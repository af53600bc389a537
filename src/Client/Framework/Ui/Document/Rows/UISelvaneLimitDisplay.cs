namespace Selvane;

/// <summary>A row of a list of limits, such as "Towers: 2 / 4".</summary>
public sealed class UISelvaneLimitDisplay
{
    readonly Element m_Root;
    readonly Label? m_nameText, m_valueText;

    public UISelvaneLimitDisplay(Element element, Element grid)
    {
        m_Root = element;
        m_nameText = element.Find<Label>("limit-name");
        m_valueText = element.Find<Label>("limit-value");
        grid.Add(element);
    }

    /// <param name="name">A term of the player's language.</param>
    public void Display(string value, string name)
    {
        m_valueText?.Text = value;
        m_nameText?.Text = name;
    }

    public void Show() => UITools.ShowElement(m_Root);
    public void Hide() => UITools.HideElement(m_Root);
}
