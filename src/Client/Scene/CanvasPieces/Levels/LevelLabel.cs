using System.Globalization;

namespace Selvane;

/// <summary>Rewrites the plain level that somebody has put into a label: from the hundredth on, levels are counted anew and have a name.</summary>
public abstract class LevelLabel : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasLabel? target;
    public string aboveLabel = "Ridez";
    /// <summary>The first level with a name, and what is taken off all of those.</summary>
    public int threshold = 100, aboveOffset = 99;

    /// <summary>Never read as a level: the 151 of level 250 would become 52.</summary>
    string? lastApplied;

    public void Apply()
    {
        if (target.Live() is not { } label) return;
        if (label.Text != lastApplied && TryRead(label.Text, out var level))
        {
            var prestige = level >= threshold;
            label.Text = lastApplied = Write(prestige ? level - aboveOffset : level, prestige, label.Text);
        }
        Applied();
    }

    protected virtual bool TryRead(string text, out int level) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out level);

    /// <param name="before">The text that is replaced.</param>
    protected virtual string Write(int level, bool prestige, string before) => prestige ? $"{aboveLabel} {level}" : $"{level}";

    private protected virtual void Applied() { }

    protected override void OnCreated() => target ??= Get<CanvasLabel>();
    protected override void OnEnabled() => Apply();
    protected override void OnLateFrame() => Apply();
}

public sealed class GuildLevelFormatter : LevelLabel;
