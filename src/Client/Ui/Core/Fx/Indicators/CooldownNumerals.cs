namespace Qel;

/// <summary>The time that a cooldown still takes, in the middle of its slot.</summary>
sealed class CooldownNumerals
{
    /// <summary>From so many seconds on, the numerals warn that the skill is about to be ready.</summary>
    const float Soon = 3;

    readonly Label label = new() { Name = "native-cooldown-num", Classes = { "cd-num" }, IgnoresPointer = true };
    readonly Func<float>? secondsLeft;

    /// <summary>The whole seconds that the text was made for: it is not made anew thirty times a second.</summary>
    float written;

    public CooldownNumerals(Element layer, Func<float>? secondsLeft)
    {
        this.secondsLeft = secondsLeft;
        label.Style.Position = Placement.Absolute;
        label.Style.Inset = 0;
        layer.Add(label);
    }

    public void Show(bool shown)
    {
        var seconds = shown ? secondsLeft?.Invoke() ?? 0 : 0;
        label.Classes.Set("cd-num--soon", seconds is > 0 and <= Soon);
        var whole = seconds > Cooldowns.NoTimeLeft ? MathF.Ceiling(seconds) : 0;
        if (whole == written) return;
        written = whole;
        label.Text = QelHudFx.FormatCooldown(seconds);
    }
}
