namespace Selvane;

/// <summary>Two volumes within reach: of music, and of fights and skills.</summary>
public sealed class CanvasSoundOptions : CanvasWindowBase
{
    public CanvasSlider mobSoundSlider = null!, musicSlider = null!;
    public CanvasLabel? mobSoundLevelText, musicLevelText;

    protected override void Listen(Wiring wiring)
    {
        mobSoundSlider.Follow(wiring, AudioChannel.Sfx, mobSoundLevelText);
        musicSlider.Follow(wiring, AudioChannel.Music, musicLevelText);
    }

    protected override void Hidden() => SelvaneSettings.SaveAll();
}
