/*
 * Paints one guild member and, if the viewer may manage them, opens the roster tab's menu at the
 * pointer on a click. Show settles both: it keeps the member only for a manageable row, and the
 * click does nothing without one.
 */
using Qel;

namespace Selvane;

/// <summary>A member on the roster of the ashram.</summary>
public sealed class CanvasGuildRosterRow : CanvasPart, IClickable
{
    public CanvasLabel nameText = null!, rankText = null!, tribeText = null!, levelText = null!, statusText = null!;
    public CanvasPicture dot = null!;

    /// <summary>The mark of the tribe.</summary>
    public CanvasPicture raceBadge = null!;

    /// <summary>Tells that a click opens a menu.</summary>
    public SceneObject more = null!;

    public Colour onlineColor = new(0, 1, 0), offlineColor = new(0.5f, 0.5f, 0.5f);

    SelvaneGuildMember? member;

    public void Show(SelvaneGuildMember member, bool isManageable)
    {
        // Null also clears what an earlier call left, so a row that can no longer be managed stops
        // opening the menu.
        this.member = isManageable ? member : null;
        nameText.Plain = member.name;
        rankText.Plain = CanvasGuildPanel.Guild.RankTitle(member.rank);
        tribeText.Plain = member.race is { Length: > 0 } race ? race : "—";
        raceBadge.Picture = SelvanePrefabManager.Instance?.FindRaceIcon(member.race);
        // The badge is hidden when no icon is found for the race or there is no prefab manager to
        // ask.
        raceBadge.Enabled = raceBadge.Picture is not null;
        levelText.Text = QelLevel.IsRidez(member.level) ? QelLevel.Text(member.level, upper: true) : $"{member.level}";
        // A status above zero counts as online, zero and below as offline.
        var isOnline = member.status > 0;
        statusText.Text = isOnline ? "Online" : "Offline";
        statusText.Colour = isOnline ? onlineColor : offlineColor;
        dot.Colour = isOnline ? onlineColor : offlineColor.WithAlpha(0.35f);
        more.Active = Get<CanvasButton>()!.Interactable = isManageable;
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (member is not null) GetInParents<QelGuildRosterTab>()?.OpenRowMenu(member, pointer.Position);
    }
}
