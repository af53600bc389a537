/*
 * Enabling or calling TriggerDissolve starts one routine that sets the start value, waits, then
 * eases a shader parameter to its target on all listed renderers.
 */
namespace Selvane;

/// <summary>Lets things dissolve, each time that it is switched on.</summary>
public sealed class ShaderDissolveController : Component
{
    public List<Renderer?> targetRenderers = [];
    public string parameterName = "_DissolveAmount";
    public float startValue, targetValue = 1;
    /// <summary>In seconds.</summary>
    public float startDelay = 1, duration = 2;

    Routine? ramp;

    public void TriggerDissolve()
    {
        // Without this, two ramps would write the same parameter in turn.
        ramp?.Stop();
        if (targetRenderers.Count > 0) ramp = StartRoutine(Ramp());
        else Log.Warning("ShaderDissolveController: No renderers assigned.", this);
    }

    protected override void OnEnabled() => TriggerDissolve();

    IEnumerable<Wait?> Ramp()
    {
        Set(startValue);
        yield return Wait.Seconds(startDelay);
        // A duration of 0 skips the loop, and with it the division, and goes straight to the
        // target.
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Clock.Step;
            Set(Maths.SmoothStep(startValue, targetValue, elapsed / duration));
            yield return null;
        }
        // Ends exactly on the target, however far the last step overshot.
        Set(targetValue);
    }

    void Set(float value)
    {
        foreach (var renderer in targetRenderers) renderer.Live()?.Overrides.Set(parameterName, value);
    }
}
