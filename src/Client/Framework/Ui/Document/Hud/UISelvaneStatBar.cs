using Qel;

namespace Selvane;

/// <summary>A bar on a document of its own for one stat of the player or the target.</summary>
public sealed class UISelvaneStatBar : ListeningComponent
{
    const float TickMs = 100;
    /// <summary>While there is no target.</summary>
    const int Full = 100;

    /// <summary>The properties that it shows, and what it says to the pointer.</summary>
    public string prop = "", propMax = "", description = "";
    public bool forTarget;

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        var label = root.Find<Label>("label");
        var bar = root.Need<UIProgressBar>("progressBar");
        var (value, max) = (1, 1);
        bar.Tooltip = description;
        wiring.Every(bar, TickMs, Show);
        Show();

        void Show()
        {
            var node = forTarget ? QelSafeClient.Target : QelSafeClient.Player;
            if (node is null && forTarget)
                (value, max) = WorldBuilder.Instance?.SelectedClaimObject is { } building ? (building.health, building.maxHealth) : (Full, Full);
            // What the server has not told changes nothing.
            if (node?.PropertyExists(prop) is true) value = QelSafeClient.Stat(node, prop);
            if (node?.PropertyExists(propMax) is true) max = QelSafeClient.Stat(node, propMax);
            bar.High = max;
            bar.Value = value;
            label?.Text = $"{value} / {max}";
        }
    }

    /// <summary>The player's experience, along the foot of the screen.</summary>
    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/experience", DocumentUi.Hud);
        owner.Add<UISelvaneStatBar>(static bar =>
        {
            bar.prop = "experience";
            bar.propMax = "experience-max";
            bar.description = "Experience";
        });
    }
}
