namespace Selvane;

/// <summary>The player of a gesture: a plain clip player, or the parameters of an animator.</summary>
public enum CoordObjectType { AnimationLegacy, AnimationStateMachine, Projectile }

/// <summary>The kind of an animator's parameter.</summary>
public enum GestureParameter { Boolean, Float, Trigger, Integer }

/// <summary>The one who makes a gesture.</summary>
public enum GestureSubject { ResourceNode, SceneObject, Character, Location }

static class GestureParameters
{
    /// <summary>A flag is set for every value but 0; a trigger takes none.</summary>
    public static void Set(this Animator animator, GestureParameter kind, string name, float value)
    {
        if (kind == GestureParameter.Trigger) animator.SetTrigger(name);
        else if (kind == GestureParameter.Boolean) animator.SetBool(name, value != 0);
        else if (kind == GestureParameter.Integer) animator.SetInt(name, (int)value);
        else animator.SetFloat(name, value);
    }
}
