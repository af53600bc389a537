/*
 * Shows a round button with a shrinking ring and the seconds left, and flies a crown to its place
 * beforehand. FlyCrownFrom starts the flight, Show then brings the button in, Count refreshes it
 * while the time runs, and Hide ends both. The owner keeps the clock and passes the time left.
 * Seat works out the button's place for the flight and for the countdown, so that the crown lands
 * where the button will stand.
 */
using static Qel.QelBossLootPopup;

namespace Qel;

/// <summary>The round button beside the HUD's tools that counts down how long a boss's result can still be read.</summary>
sealed class BossButton
{
    const float ButtonSize = 124, ButtonGap = 38, CrownSize = 100, BeatMs = 1100;

    readonly Element button = Layout.Need("loot/boss-button").CreateOne();
    readonly Element fly = Layout.Need("loot/boss-crown").CreateOne();
    readonly Element screen;
    readonly Paint ring;
    ScheduledJob? beat;
    int shownSeconds;
    bool wasSeen = true;

    public BossButton(Element screen, Action pressed)
    {
        this.screen = screen;
        screen.Insert(0, button);
        screen.Insert(1, fly);
        // Each call inserts at index 0 of the button, so the ring ends on top, the light under it
        // and the glow at the bottom.
        ring = Paint.Beneath(button, Paint.Mode.Ring, "bl-btn__ring");
        Paint.Beneath(button, Paint.Mode.Spot, "bl-btn__light");
        Paint.Beneath(button, Paint.Mode.Glow, "bl-btn__glow");
        button.On<Click>(_ => pressed());
    }

    /// <summary>False when there is no place to fly from.</summary>
    public bool FlyCrownFrom(Rect? inPanel)
    {
        if (inPanel is not { Width: > 1 } from) return false;
        fly.Classes.Remove("bl-fly--go");
        fly.PlaceAt(screen.ToLocalArea(from));
        fly.Displayed = true;
        // The crown first has to stand at its starting place; the class and the target follow 30
        // ms later, so there is a place to move from.
        fly.Schedule.Once(() =>
        {
            var seat = Seat().Centre;
            fly.Classes.Add("bl-fly--go");
            fly.PlaceAt(new(seat.X - CrownSize / 2, seat.Y - CrownSize / 2, CrownSize, CrownSize));
        }, 30);
        return true;
    }

    public void Show(bool unseen)
    {
        // Hiding first pauses an earlier beat job, which would otherwise toggle the same class
        // alongside the new one, and removes the entry class so that it can be added afresh.
        Hide();
        // No time left above zero rounds up to -1, so the next Count must write the text and place
        // the button.
        shownSeconds = -1;
        button.Need("dot").Displayed = unseen;
        button.Displayed = true;
        button.Schedule.Once(() => button.Classes.Add("bl-btn--in"), 20);
        QelUIFx.Sparkle(button, 8, new(1, 0.88f, 0.6f, 1), 0.3f, 360);
        beat = button.Schedule.Every(BeatMs, () => button.Classes.Set("bl-btn--beat", !button.Classes.Contains("bl-btn--beat")), BeatMs);
    }

    public void MarkSeen() => button.Need("dot").Displayed = false;

    public void Hide()
    {
        beat?.Pause();
        button.Displayed = fly.Displayed = false;
        button.Classes.Remove("bl-btn--in");
        button.Classes.Remove("bl-btn--beat");
    }

    public void Count(float left, float total, bool isSeen)
    {
        // Visibility only covers the button for a while. Displayed stays the sign that it is in
        // use at all, which Count tests below.
        if (isSeen != wasSeen) button.Style.Visibility = isSeen ? Visibility.Visible : Visibility.Hidden;
        wasSeen = isSeen;
        // Rounding up shows 180 for 179.2 and 1 for 0.3. Text, ring and place are renewed only
        // when this number changes, which also lets the button follow tools that have moved.
        var seconds = (int)MathF.Ceiling(left);
        if (!button.Displayed || seconds == shownSeconds) return;
        shownSeconds = seconds;
        button.Need<Label>("time").Text = ClockText.Of(seconds);
        ring.Frac = left / total;
        button.PlaceAt(Seat());
    }

    /// <summary>Left of the HUD's tools, or of where they would be.</summary>
    Rect Seat()
    {
        const float InsetAbsorbed = 150, ToolsFromRight = 728, Top = 41;
        // A width of 1 or less counts as not laid out, and the fixed place is used instead.
        if (QelHudSystem.Instance?.Root?.Find("hud_tools") is { PanelArea.Width: > 1 } tools)
        {
            var at = tools.ConvertTo(screen, new(0, tools.Box.Height / 2));
            return new(at.X - ButtonGap - ButtonSize, at.Y - ButtonSize / 2, ButtonSize, ButtonSize);
        }
        // The first 150 units of a right inset cost nothing: an inset of 200 shifts the button by
        // 50. Without a shift, a screen 1920 wide puts its left edge at 1920 - 728 - 38 - 124 =
        // 1030.
        var inset = MathF.Max((screen.Panel?.InsetsOf(GameWindow.SafeAreaOverride ?? Screen.SafeArea).Right ?? 0) - InsetAbsorbed, 0);
        return new(screen.Box.Width - inset - ToolsFromRight - ButtonGap - ButtonSize, Top, ButtonSize, ButtonSize);
    }
}
