namespace Qel;

/// <summary>How the services of the world set a staged effect going.</summary>
/// <param name="Scale">Metres for each unit of the effect.</param>
/// <param name="Loops">It plays until it is taken away. Otherwise it goes by itself.</param>
public readonly record struct StagedPlay(float Scale, bool Loops = false, string Socket = "")
{
    /// <summary>The scale that staged effects are made for, and the one at which they fit a person of ours.</summary>
    public const float UsualScale = 0.12f, PersonScale = 0.137f;

    /// <summary>Where it is heard; without a group it is silent.</summary>
    public MixerGroup? Group { get; init; } = QelMobOndaraFx.Sfx();

    /// <summary>Null when the template is no staged effect.</summary>
    public OndaraFxEffect? Start(Template template, string name, SceneObject owner)
    {
        var made = template.Make(owner.Position, Quaternion.Identity);
        made.Name = name;
        if (made.Get<OndaraFxEffect>() is { } effect) return Play(effect, owner);
        made.DestroyNow();
        return null;
    }

    /// <param name="owner">Without one it stays where it stands.</param>
    public OndaraFxEffect Play(OndaraFxEffect effect, SceneObject? owner)
    {
        effect.unitScale = Scale;
        effect.autoDestroy = !Loops;
        effect.outputGroup = Group;
        effect.muteSound = Group is null;
        effect.Play(owner, owner, Socket, Loops);
        return effect;
    }

    /// <summary>Lets a looping effect run down, and takes away what is left of it after so many seconds.</summary>
    public static void FadeOut(OndaraFxEffect effect, float seconds)
    {
        effect.Stop(immediate: false);
        effect.autoDestroy = true;
        effect.Object.DestroyAfter(seconds);
    }
}
