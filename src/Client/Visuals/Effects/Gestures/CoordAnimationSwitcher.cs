namespace Selvane;

/// <summary>One of several gestures: any of them, or the next in a round that each character keeps through all such effects.</summary>
public sealed class CoordAnimationSwitcher : CharacterEffect
{
    /// <summary>The duration of an effect that lasts until it is cancelled.</summary>
    const float Endless = -1;

    static readonly Dictionary<long, int> characterSequenceIndexes = [];

    public CoordObjectType coordAnimationType = CoordObjectType.AnimationStateMachine;
    /// <summary>Any kind but a trigger is held as a flag.</summary>
    public GestureParameter animationType = GestureParameter.Trigger;
    public List<string> animationParameters = [];
    public bool useRandomAnimation;
    /// <summary>How long a flag is held, in seconds.</summary>
    public float animationLength;
    public string animatorCastingSpeedParamName = "castingMod";
    public bool lookAtTarget, ignoreOverrideLength;

    Performer? subject;

    public string lastParamSelected { get; private set; } = "";

    public string ChooseAnimationParameter()
    {
        if (animationParameters.Count == 0) return "";
        if (useRandomAnimation) return lastParamSelected = Chance.Pick(animationParameters)!;
        var oid = subject?.Node.Oid ?? 0;
        // An effect with more gestures may have counted further than this one has any.
        var index = characterSequenceIndexes.GetValueOrDefault(oid) % animationParameters.Count;
        characterSequenceIndexes[oid] = (index + 1) % animationParameters.Count;
        return lastParamSelected = animationParameters[index];
    }

    protected override void Begin()
    {
        ReadCastingMod();
        if (!ignoreOverrideLength && ReadLength()) animationLength = duration;
        if (lookAtTarget && Target is { } faced) Caster?.Face(faced.Carrier.Position);
        RunWhenDue();
    }

    protected override void Run()
    {
        if (duration != Endless) EndAfter(duration);
        subject = Subject;
        if (coordAnimationType != CoordObjectType.AnimationStateMachine || subject?.Controller is not { } controller) return;
        if (ChooseAnimationParameter() is not { Length: > 0 } name) return;
        if (animationType == GestureParameter.Trigger) controller.PlayAnimationTrigger(name, animatorCastingSpeedParamName, castingMod);
        else controller.PlayAnimation(name, animationLength, animatorCastingSpeedParamName, castingMod);
    }

    protected override void BreakOff()
    {
        if (animationType == GestureParameter.Boolean) subject?.Controller?.PlayAnimation("", 0, animatorCastingSpeedParamName, 1);
        base.BreakOff();
    }
}
