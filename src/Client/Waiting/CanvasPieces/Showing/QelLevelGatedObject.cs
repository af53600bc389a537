namespace Qel;

/// <summary>Keeps a piece of a canvas from players who are not far enough yet. No played scene has it.</summary>
public sealed class QelLevelGatedObject : Component
{
    public int requiredLevel = 30;

    /// <summary>The object to hide. Without one that is its own element, which goes on listening behind its group.</summary>
    public SceneObject? target;

    /// <summary>Whether it shows is only known once there is a player.</summary>
    bool isOpen;

    protected override void OnEnabled() => Apply(isOpen = false);

    protected override void OnFrame()
    {
        if (QelSafeClient.Player is not { } player || !player.Properties.GetValueOrDefault("level").Is(out int level)) return;
        if (level >= requiredLevel != isOpen) Apply(isOpen = !isOpen);
    }

    void Apply(bool open)
    {
        if (target is not null && target != Object)
        {
            target.Live()?.Active = open;
            return;
        }
        var group = Get<CanvasGroup>() ?? Add<CanvasGroup>();
        group.Shown = group.Interactable = open;
    }
}
