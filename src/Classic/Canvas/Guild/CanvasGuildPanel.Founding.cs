using System.Text.RegularExpressions;

namespace Selvane;

// Founding a guild, whose name bears a colour.
public sealed partial class CanvasGuildPanel
{
    public CanvasPopup createPopup = null!;
    public CanvasField guildNameField = null!;
    public GuildColorSwatchRow colorSwatchRow = null!;
    public CanvasLabel feeText = null!;
    public QelGuildBrowsePanel browsePanel = null!;

    /// <summary>Founds the guild. Only the chosen colour can tag its name.</summary>
    public void CreateGuildClicked()
    {
        if (AnyTag().Replace(guildNameField.Text, "").Trim() is not { Length: > 0 } name) return;
        if (!PaidRequests.Went(() => Guild.Create(colorSwatchRow.GetSelectedColorTag() + name))) return;
        guildNameField.SetSilently("");
        HideCreatePanel();
    }

    /// <summary>Perhaps there is one that takes the player in.</summary>
    public void BrowseGuilds()
    {
        HideCreatePanel();
        // That one leads into the guild by itself.
        create = false;
        browsePanel.Show();
    }

    /// <summary>The name shows in the colour that it will bear.</summary>
    public void OnSwatchColorChanged(Colour colour) => guildNameField.Label?.Colour = colour;

    public void HideCreatePanel() => createPopup.Hide();

    void ShowFee() => feeText.Text = Guild.FoundingFee;

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex AnyTag();
}
