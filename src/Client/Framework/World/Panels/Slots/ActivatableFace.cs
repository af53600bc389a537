using Qel;

namespace Selvane;

/// <summary>How an item or an ability looks in a slot and under the pointer: icon, count, quality, the veil of too low a level, cooldown.</summary>
/// <param name="caption">Words for the whole seconds that a cooldown has left.</param>
public sealed class ActivatableFace(Element root, Func<int, string> caption)
{
    const float TickMs = 100;

    readonly Element m_Overlay = root.Need("activatable-item-overlay"), m_CooldownImage = root.Need("activatable-item-cooldown-image");
    readonly Label m_CooldownText = root.Need<Label>("activatable-item-cooldown-label");
    Activatable? shown;
    ScheduledJob? sheduler;

    public static Layout Layout =>
        SelvaneSettings.Instance?.UIActivatableDocument ?? Layout.Need("framework/activatable");

    public Element Icon { get; } = root.Need("activatable-item-icon");
    public Element Quality { get; } = root.Need("activatable-item-quality");
    public Label CountText { get; } = root.Need<Label>("activatable-item-label");

    /// <summary>Nothing is left of what it showed before.</summary>
    public void Show(Activatable? thing, UISelvaneDraggableSlot? slot)
    {
        shown = thing;
        var item = thing as SelvaneInventoryItem;
        var settings = SelvaneSettings.Instance;
        Icon.Style.BackgroundImage = item?.Icon ?? (thing as SelvaneAbility)?.Icon;

        var count = item is null ? 0 : slot is { IsOnActionBar: true } ? Inventory.Instance?.GetCountOfItem(item.templateId) : item.count;
        CountText.Text = count > 1 ? $"{count}" : "";
        Quality.Displayed = item is not null;
        Quality.Style.Tint = Quality.Style.BorderColour = item is null ? null : settings?.ItemQualityColor(item.quality);
        ShowLevel();
        RunCooldownUpdate();
    }

    public void ShowLevel() =>
        m_Overlay.Enabled = shown is SelvaneInventoryItem item && QelSafeClient.Stat(QelSafeClient.Player, "level") < item.RequiredLevel;

    /// <summary>It ticks only while there is a cooldown.</summary>
    public void RunCooldownUpdate()
    {
        sheduler?.Pause();
        if (ShowCooldown()) sheduler = root.Schedule.Every(TickMs, Tick);
    }

    void Tick()
    {
        if (!ShowCooldown()) sheduler?.Pause();
    }

    bool ShowCooldown()
    {
        var cooldown = shown?.GetLongestActiveCooldown();
        var left = cooldown is { length: > 0 } ? cooldown.expiration - Clock.Time : 0;
        m_CooldownText.Text = (int)Math.Round(left) is > 0 and var seconds ? caption(seconds) : "";
        m_CooldownImage.Displayed = left > 0;
        if (left <= 0) return false;

        var height = MathF.Max(Icon.Box.Height - 2, 1);
        m_CooldownImage.Style.Top = height - Math.Clamp((float)left / cooldown!.length * height, 1, height);
        return true;
    }
}
