using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>How much the player or the target has of something, beside the most there can be. What was lost trails behind for a moment.</summary>
public sealed class CanvasStatBar : ListeningComponent
{
    /// <summary>The value of a target's bar when there is nobody.</summary>
    const int Whole = 100;

    public string prop = "", propMax = "";

    /// <summary>Follows the target, or the building that is selected.</summary>
    public bool forTarget;

    public CanvasLabel? label, RichLabel;
    public CanvasPicture? barImage, barImageDelay;
    public CanvasSlider? sliderBarImage, sliderBarImageDelay;

    /// <summary>How far the trail moves in a frame.</summary>
    public float delaySpeed = 0.01f;

    public int value = 1, valueMax = 1;

    bool isFresh;

    public void UpdateProgressBar()
    {
        var ratio = valueMax == 0 ? 0 : (float)value / valueMax;
        (sliderBarImage ?? Get<CanvasSlider>())?.SetSilently(ratio);
        (barImage ?? Get<CanvasPicture>())?.FillAmount = ratio;
        (label, RichLabel).Write(prop == "experience"
            ? string.Create(CultureInfo.InvariantCulture, $"{(valueMax < 1 ? 0 : ratio * 100):F4}%")
            : $"{value}/{valueMax}");
        if (isFresh) SkipTrail();
        isFresh = false;
    }

    protected override void Listen(Wiring wiring)
    {
        isFresh = true;
        if (forTarget)
        {
            wiring.Event(EVENTS.PLAYER_TARGET_CHANGED, () => ShowTarget(prefersBuilding: false));
            wiring.Event(EVENTS.OBJECT_TARGET_CHANGED, () => ShowTarget(prefersBuilding: true));
            foreach (var name in (ReadOnlySpan<string>)[prop, propMax])
            {
                wiring.Event("PROPERTY_" + name, change =>
                {
                    if (change.eventArgs is ["target", ..]) Follow(QelSafeClient.Target);
                });
            }
            ShowTarget(prefersBuilding: false);
        }
        else if (QelSafeClient.Player is { } player)
        {
            wiring.Properties(player, [prop, propMax], () => Follow(player));
            Follow(player);
        }
    }

    protected override void OnFrame()
    {
        if (barImage is not null && barImageDelay is not null) barImageDelay.FillAmount = Trail(barImageDelay.FillAmount, barImage.FillAmount);
        if (sliderBarImage is not null && sliderBarImageDelay is not null && sliderBarImageDelay.Value != sliderBarImage.Value)
            sliderBarImageDelay.SetSilently(Trail(sliderBarImageDelay.Value, sliderBarImage.Value));
    }

    float Trail(float from, float to) => MathF.Abs(to - from) < delaySpeed ? to : from + MathF.Sign(to - from) * delaySpeed;

    /// <summary>Sets the trail to the value, when the bar turns to somebody else: he has lost nothing yet.</summary>
    void SkipTrail()
    {
        if (barImage is not null) barImageDelay?.FillAmount = barImage.FillAmount;
        if (sliderBarImage is not null) sliderBarImageDelay?.SetSilently(sliderBarImage.Value);
    }

    void ShowTarget(bool prefersBuilding)
    {
        isFresh = true;
        var building = WorldBuilder.Instance?.SelectedClaimObject;
        if (QelSafeClient.Target is { } target && !(prefersBuilding && building is not null))
        {
            Follow(target);
            return;
        }
        (value, valueMax) = building is null ? (Whole, Whole) : (building.health, building.maxHealth);
        UpdateProgressBar();
    }

    /// <summary>Reads the stat. One that somebody does not have leaves the bar as it is.</summary>
    void Follow(SelvaneObjectNode? who)
    {
        if (who?.PropertyExists(prop) is true) value = QelSafeClient.Stat(who, prop);
        if (who?.PropertyExists(propMax) is true) valueMax = QelSafeClient.Stat(who, propMax);
        UpdateProgressBar();
    }
}
