namespace Selvane;

/// <summary>The effects over a scene's finished picture, so that the player's settings can switch them.</summary>
public sealed class SelvanePostProcessing : Component
{
    public List<PostVolume> volumes = [];
    public List<PostVolume> PipelineVolumes = [];

    protected override void OnStarted()
    {
        if (SelvaneSettings.Instance is not { } settings) return;
        settings.PostProcessVolumes = volumes;
        settings.PostProcessPipelineVolumes = PipelineVolumes;
    }
}
