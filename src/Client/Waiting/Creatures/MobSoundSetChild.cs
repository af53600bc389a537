namespace Selvane;

/// <summary>Sits on a character's model, and hands what the model's clips call for to the voice above it. No played scene has it.</summary>
public sealed class MobSoundSetChild : Component
{
    public void PlaySoundEvent(MobSoundEvent soundEvent) => Object.Parent?.Get<MobSoundSet>()?.PlaySoundEvent(soundEvent);

    [Notice]
    public void DidJump() => PlaySoundEvent(MobSoundEvent.Jump);

    [Notice]
    public void PlaySound(string name)
    {
        MobSoundEvent? occasion = name switch
        {
            "jump" => MobSoundEvent.Jump,
            "response" => MobSoundEvent.Response,
            "death" => MobSoundEvent.Death,
            "aggro" => MobSoundEvent.Aggro,
            "attack" => MobSoundEvent.Attack,
            _ => null,
        };
        if (occasion is { } soundEvent) PlaySoundEvent(soundEvent);
    }
}
