/*
 * Shows the player's name, level, face, leader mark and premium currency, and answers clicks on
 * them. Listen ties two refresh methods to the group, currency and property events, then calls
 * both once so the frame is filled before any event arrives. Clicks change nothing drawn here
 * directly: the left button sets the target, the right one works the popup menu, whose button ends
 * in LeaveGroup.
 */
using Qel;

namespace Selvane;

/// <summary>The player's own frame. A left click makes the player the target, a right one offers to leave the party.</summary>
public sealed class CanvasPortrait : ListeningComponent, IClickable
{
    public CanvasLabel? RichName, levelText, RichLevelText;
    public new CanvasLabel? Name;
    public CanvasPicture? portrait, leaderIcon;
    public CanvasFrameMenu? popupMenu;
    public int premiumCurrency = 4;
    public CanvasCurrency? currencyPrem;

    public void UpdatePortrait()
    {
        // Without a player the frame keeps what it last showed.
        if (QelSafeClient.Player is not { } player) return;
        (Name, RichName).WritePlain(player.Name);
        (levelText, RichLevelText).Write($"{Portrayed.LevelOf(player)}");
        if (portrait is not null && UTILS.GetPortrait(player) is { } face) portrait.Picture = face;
        leaderIcon?.Object.Active = Portrayed.Leads(player.Oid);
    }

    public void UpdateCurrencies() => currencyPrem?.UpdateCurrency(Inventory.Instance?.GetCurrency(premiumCurrency));

    /// <summary>For the menu's button.</summary>
    public void LeaveGroup()
    {
        SelvaneGroup.Instance!.LeaveGroup();
        popupMenu?.Close();
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (pointer.Button == 0) ClientAPI.SetTarget(QelSafeClient.PlayerOid);
        if (pointer.Button != 1 || popupMenu is null) return;
        // An open menu is closed even when the group has emptied meanwhile; opening needs at least
        // one member, and a missing SelvaneGroup counts as none.
        if (popupMenu.Object.Active) popupMenu.Close();
        else if (SelvaneGroup.Instance?.Members.Count > 0) popupMenu.Open();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GROUP_UPDATE, UpdatePortrait);
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], UpdateCurrencies);
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["level", "model", "portrait"], UpdatePortrait);
        UpdatePortrait();
        UpdateCurrencies();
    }
}
