/*
 * Publishes itself as Instance on creation, then on start loads the sound settings before it plays
 * any music, and shows the pointer confined to the window, with its own picture if one is set.
 */
using Selvane;

namespace Qel;

/// <summary>Starts the login's music and sets the pointer.</summary>
public sealed class QelLoginSceneSystems : Component
{
    public SoundSource? music;
    public Picture? cursorOverride;

    public static QelLoginSceneSystems? Instance { get => field.Live(); private set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        SoundSystem.LoadSoundSettings();
        if (music is not null) SoundSystem.PlayMusic(music);
        Cursor.Visible = true;
        Cursor.Confined = true;
        if (cursorOverride is not null) Cursor.Show(cursorOverride);
    }
}
