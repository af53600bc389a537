/*
 * Holds the id and description of one ranking: UpdateInfo stores them, Select requests that
 * ranking, and checkSelected colours the name once places have arrived.
 */
namespace Selvane;

/// <summary>One of the rankings, which a click shows.</summary>
public sealed class CanvasRankingMenuSlot : CanvasPart
{
    public CanvasLabel? menuName;
    public Colour currentRankingColor = new(0, 1, 0), defaultRankingColor = Colour.White;

    int id = -1;
    string desc = "";

    public bool MouseEntered
    {
        set
        {
            // A ranking without a description hides the tooltip, so that the text of another entry
            // does not linger.
            if (!value || desc.Length == 0)
            {
                CanvasMiniTooltip.Instance?.Hide();
                return;
            }
            CanvasMiniTooltip.Instance?.SetDescription(desc);
            CanvasMiniTooltip.Instance?.Show(Object);
        }
    }

    public void UpdateInfo(RankingMenuTreeEntry kind)
    {
        id = kind.id;
        desc = kind.desc;
        menuName?.Text = kind.name;
    }

    public void Select() => Rankings.Request(id);

    /// <summary>
    /// The parameter hides the field of the same name, hence this.id.
    /// </summary>
    public void checkSelected(int id) => menuName?.Colour = this.id == id ? currentRankingColor : defaultRankingColor;
}
