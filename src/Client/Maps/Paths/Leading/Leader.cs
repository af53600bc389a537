namespace Qel;

/// <summary>All that can lead the player's feet without a hand on the keys or the stick.</summary>
public enum Leader
{
    /// <summary>To a clicked spot of the ground, or to a drop.</summary>
    Click,
    /// <summary>Up to somebody or something that was chosen, to speak, search or open.</summary>
    Errand,
    /// <summary>GO, WALK TO and their like: to a place however far away.</summary>
    Journey,
    /// <summary>After a foe, to strike or cast at the end of it.</summary>
    Chase,
    /// <summary>Beside a foe who is being struck, and after one who steps away.</summary>
    Follow,
    AutoBattle,
    AutoMining,
    AutoRun,
}

/// <summary>The events on the way of somebody who is being led.</summary>
public enum Happening
{
    /// <summary>The player moves by keys or stick.</summary>
    Steers,
    /// <summary>The player asks the feet to stand: R, or a STOP on the screen.</summary>
    Halts,
    /// <summary>A slot of the bar, with keyboard and mouse.</summary>
    PressesSlot,
    /// <summary>The player stands for a skill that takes time.</summary>
    Casts,
    /// <summary>The player sits, is rooted, or has a menu open that keeps him in place.</summary>
    IsHeld,
    /// <summary>Pushed or pulled.</summary>
    IsThrown,
    IsStruck,
    /// <summary>Somebody else, or nobody, is the target now.</summary>
    ChoosesOther,
    /// <summary>By the server, some way off: through a portal, by "/stuck", on another map.</summary>
    IsSetDown,
    /// <summary>The player's own <see cref="HandWork"/>, by key, prompt or click.</summary>
    SetsToWork,
    /// <summary>A skill at a foe within reach.</summary>
    Strikes,
    Dies,
}
