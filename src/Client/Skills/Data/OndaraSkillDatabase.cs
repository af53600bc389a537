namespace Qel;

/// <summary>
/// Every skill that the client can stage, and the weapons, tribes and classes that go with them. Nothing changes it while the game runs.
/// Of two records with one key the first counts, and keys are compared exactly.
/// </summary>
public sealed partial class OndaraSkillDatabase
{
    public const string Path = "Skills/OndaraSkillDatabase";

    public string about = "";
    public List<SkillClassDef> classes = [];
    public List<OndaraSkillDef> skills = [];
    public List<WeaponBit> weaponBits = [];
    public List<WeaponDef> weapons = [];
    public List<TribeDef> tribes = [];
    public List<UniversalFx> universal = [];
    public List<ClassTree> classTrees = [];
    public string classTreesAbout = "";
    public List<ClassTree> classTreesParam = [];
    public string classTreesParamAbout = "";
    public List<SkillAnimFallback> animFallbacks = [];
    public List<SkillSoundFallback> soundFallbacks = [];

    public static OndaraSkillDatabase? Load() => Resources.Load<OndaraSkillDatabase>(Path);

    public OndaraSkillDef? Get(int pcSkillId) => skills.Find(skill => skill.pcSkillId == pcSkillId);

    public WeaponDef? Weapon(int itemType) => weapons.Find(weapon => weapon.itemType == itemType);

    public TribeDef? Tribe(string code) => tribes.Find(tribe => tribe.code == code);

    public SkillClassDef? Class(string code) => classes.Find(known => known.code == code);

    /// <summary>Here alone, capitals do not matter.</summary>
    public Template? Universal(string? fxName) =>
        universal.Find(effect => string.Equals(effect.name, fxName, StringComparison.OrdinalIgnoreCase))?.prefabAsset;

    public SkillAnimFallback? AnimFallback(int pcSkillId) => animFallbacks.Find(row => row.pcSkillId == pcSkillId);

    public SkillSoundFallback? SoundFallback(int pcSkillId) => soundFallbacks.Find(row => row.pcSkillId == pcSkillId);
}

/// <summary>The same tables as the authors' tools exchange them.</summary>
public sealed class OndaraSkillFile
{
    public string about = "";
    public List<WeaponBit> weaponBits = [];
    public List<WeaponDef> weapons = [];
    public List<TribeDef> tribes = [];
    public List<SkillClassDef> classes = [];
    public List<OndaraSkillDef> skills = [];
}

public sealed class TribeDef
{
    public string code = "", name = "", sex = "", prefab = "";
    public string idle = "", walk = "", run = "", stand = "";
    public Template? prefabAsset;
    public Clip? idleClip, walkClip, runClip, standClip;
}

public sealed class SkillClassDef
{
    public string code = "", name = "", role = "";
    public int tribeMask;
    public List<string> tribes = [];
}

/// <summary>An effect that belongs to no single skill, such as that of a status.</summary>
public sealed class UniversalFx
{
    public string name = "";
    public Template? prefabAsset;
}

/// <summary>A skill without clips borrows those of another.</summary>
public sealed class SkillAnimFallback
{
    public int pcSkillId, fromPcSkillId;
    public string why = "";
}

/// <summary>A sound for a skill whose effects are silent.</summary>
public sealed class SkillSoundFallback
{
    public int pcSkillId;
    public string clip = "", why = "";
    public SoundClip? clipAsset;
}
