/*
 * Writes a faction's translated name and the change in standing into one row, and colours the
 * value through style classes.
 */
namespace Selvane;

/// <summary>A quest's effect on the player's name with a faction.</summary>
public sealed class UISelvaneReputationDisplay
{
    readonly Label m_name, m_value;

    public UISelvaneReputationDisplay(Element root)
    {
        Root = root;
        root.UserData = this;
        m_name = root.Need<Label>("reputation-name");
        m_value = root.Need<Label>("reputation-value");
    }

    public Element Root { get; }

    public void SetData(QuestRepRewardEntry data)
    {
        m_name.Text = Translations.Say(data.name);
        m_value.Text = QuestGains.Digits(data.count);
        m_value.Classes.Set("reputation-positive", data.count > 0);
        // The two conditions are opposites, so exactly one class is on: 25 is positive, 0 and -25
        // are negative.
        m_value.Classes.Set("reputation-negative", data.count <= 0);
    }
}
