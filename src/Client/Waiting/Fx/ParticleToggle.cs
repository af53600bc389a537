namespace Selvane;

/// <summary>Lets the switch beside it start and stop everything in the world that gives off particles.</summary>
public sealed class ParticleToggle : Component
{
    CanvasToggle? toggle;

    public void ToggleParticles(bool isParticlesEnabled)
    {
        foreach (var emitter in Scenes.FindComponents<ParticleEmitter>())
        {
            if (isParticlesEnabled) emitter.Play();
            else emitter.Stop();
        }
    }

    protected override void OnStarted()
    {
        toggle = Get<CanvasToggle>();
        if (toggle is null) return;
        ToggleParticles(toggle.IsOn);
        toggle.Changed += ToggleParticles;
    }

    protected override void OnDestroyed() => toggle?.Changed -= ToggleParticles;
}
