namespace Selvane;

/// <summary>The sounds of the framework's windows: those of each style class, and those of all other elements.</summary>
public sealed class UIAudioTemplateRecord
{
    public sealed class CAudioEvent
    {
        public string StyleClass { get; init; } = "";
        public SoundClip? MouseDownClip { get; init; }
        public SoundClip? MouseUpClip { get; init; }
        public SoundClip? MouseEnterClip { get; init; }
    }

    public SoundClip? ButtonMouseEnter { get; init; }
    public SoundClip? ButtonMouseDown { get; init; }
    public SoundClip? ButtonMouseUp { get; init; }
    public SoundClip? ToggleChanged { get; init; }
    public SoundClip? SliderChanged { get; init; }
    public CAudioEvent[] AudioEvents { get; init; } = [];
}
