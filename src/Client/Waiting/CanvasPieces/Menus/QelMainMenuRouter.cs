using Selvane;
using static Qel.QelMainMenuEntry;

namespace Qel;

/// <summary>
/// Puts a canvas menu away and the HUD back when one of its buttons is clicked, as the button's <see cref="QelMainMenuEntry"/> says.
/// </summary>
public sealed class QelMainMenuRouter : Component
{
    public CanvasGroupToggler? menuGroup, hudGroup;
    public SoundSource? clickSfx, closeSfx;

    /// <summary>Where its buttons are.</summary>
    public List<SceneObject?> scanRoots = [];

    public static void Play(SoundSource? source) => source.Live()?.Play();
    public static void Show(CanvasGroupToggler? group) => group.Live()?.Show();
    public static void Hide(CanvasGroupToggler? group) => group.Live()?.Hide();

    public void Dispatch(Role role)
    {
        if (role == Role.Untouched) return;
        Play(role == Role.CloseMenu ? closeSfx.Live() ?? clickSfx : clickSfx);
        if (role != Role.StayOpen) Hide(menuGroup);
        if (role is Role.OpenWindow or Role.CloseMenu) Show(hudGroup);
    }

    protected override void OnCreated()
    {
        foreach (var entry in scanRoots.OfType<SceneObject>().SelectMany(static root => root.GetAllInChildren<QelMainMenuEntry>(inactive: true)))
        {
            if (entry.role == Role.Untouched) continue;
            if (entry.Get<CanvasButton>() is { } button) button.Clicked += () => Dispatch(entry.role);
            else Log.Warning($"[QEL-MAIN-MENU] {entry.Name} has a QelMainMenuEntry but no Button; skipped.", this);
        }
    }
}
