namespace Selvane;

/// <summary>A rank of the guild. The master gives it another name, and does away with the last.</summary>
public sealed class CanvasGuildRank : CanvasPart
{
    public CanvasLabel rankTextRich = null!;
    public CanvasField inputRich = null!;
    public CanvasButton deleteButton = null!;

    /// <summary>Its level; -1 for none.</summary>
    int rankId = -1;

    CanvasGuildPanel? Panel => field ??= GetInParents<CanvasPopup>()?.owner as CanvasGuildPanel;

    public void Show(SelvaneGuildRank? rank, int place, bool mayRename, bool mayDelete)
    {
        Object.Active = rank is not null;
        rankId = rank?.rankLevel ?? -1;
        rankTextRich.Text = $"{Translations.Say("Rank")} {place + 1}:";
        // News must not take the pen out of the player's hand.
        if (!inputRich.IsFocused) inputRich.SetSilently(rank?.rankName);
        inputRich.Interactable = mayRename;
        deleteButton.Interactable = mayDelete;
    }

    public void UpdateRankName()
    {
        if (rankId >= 0) Panel?.RenameRank(rankId, inputRich.Text);
    }

    public void DeleteRank() => Panel?.DeleteRank(rankId);
}
