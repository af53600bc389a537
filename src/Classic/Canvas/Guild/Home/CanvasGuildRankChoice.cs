namespace Selvane;

/// <summary>One of the ranks whose rights can be looked at.</summary>
public sealed class CanvasGuildRankChoice : CanvasPart
{
    public CanvasLabel caption = null!;
    public CanvasToggle select = null!;

    public void Show(string name, bool isChosen)
    {
        caption.Plain = name;
        select.SetSilently(isChosen);
    }

    public void Choose() => GetInParents<QelGuildSettingsTab>()?.SelectRank(this);
}
