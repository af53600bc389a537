using Qel;

namespace Selvane;

/// <summary>Somebody who goes on the expedition, or could.</summary>
public sealed class CanvasGuildSeat : CanvasPart
{
    public CanvasLabel slotText = null!, nameText = null!, detailText = null!;
    public CanvasToggle picked = null!;

    /// <summary>The red of somebody who kept the others from starting.</summary>
    public SceneObject hindered = null!;

    public Colour usualColor = new(1, 1, 1), hinderedColor = new(1, 0, 0);

    long oid;

    /// <param name="place">Among the picked; -1 for somebody who is not.</param>
    /// <param name="isHindered">The last expedition could not start because of them.</param>
    public void Show(long oid, string name, int level, int place, bool isHindered, bool canPick)
    {
        this.oid = oid;
        var isPicked = place >= 0;
        slotText.Text = isPicked ? $"{place + 1:00}" : canPick ? "+" : "";
        hindered.Active = isHindered;
        nameText.Plain = name;
        nameText.Colour = isHindered ? hinderedColor : usualColor;
        detailText.Text = $"{QelLevel.Text(level)}  ·  {(isPicked ? "READY" : "ONLINE")}";
        picked.SetSilently(isPicked);
        picked.Interactable = canPick;
    }

    public void Pick() => GetInParents<QelGuildDungeonView>()?.TogglePick(oid);
}
