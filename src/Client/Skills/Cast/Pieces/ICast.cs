namespace Qel;

/// <summary>A caster and its present cast, as its own pieces see them.</summary>
interface ICast
{
    SceneObject Object { get; }

    /// <summary>None during a plain blow.</summary>
    OndaraSkillDef? Current { get; }

    /// <summary>The effects of skills come from the framework's files, and not from the game's own.</summary>
    bool UsingSelvaneVfx { get; }

    /// <summary>The corrections of a skill, and of one of its stages.</summary>
    SkillOverride? Ov(int id);
    FxSlot? SlotOf(int id, string stage);
}
