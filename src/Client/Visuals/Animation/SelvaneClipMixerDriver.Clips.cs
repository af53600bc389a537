namespace Qel;

// What a body can do: the clips that its template gives it.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>How one stands, goes and flinches with a kind of weapon.</summary>
    public sealed class WeaponLoco
    {
        public string weaponType = "";
        public Clip? stand, walk, run, hit;
    }

    /// <summary>How one sits on a kind of mount.</summary>
    public sealed class MountLoco
    {
        public string riderAnim = "";
        public Clip? idle, run;
    }

    public sealed class Emote
    {
        /// <summary>The trigger that plays it.</summary>
        public string param = "";
        public Clip? clip;
        public bool restWeapon;
    }

    /// <summary>A skill's clips. With any of the three times, in milliseconds, it is played in phases that are fitted to them.</summary>
    public abstract class SkillClips
    {
        public Clip? clip, readyClip;
        public int readyMs, castMs, applyMs;
    }

    /// <summary>A skill's other clips for one kind of weapon.</summary>
    public sealed class SkillWeaponClip : SkillClips
    {
        public string weaponType = "";
    }

    public sealed class SkillAnim : SkillClips
    {
        /// <summary>The trigger that plays it.</summary>
        public string param = "";
        public bool restWeapon;
        public List<SkillWeaponClip> perWeapon = [];
        public SoundClip? castSound, hitSound;
    }

    /// <summary>The swings of a kind of weapon, or of a pair of them, in the order in which they follow each other.</summary>
    public sealed class AttackCombo
    {
        public string weaponType = "";
        public List<Clip?> hits = [];
        /// <summary>One for each of the swings.</summary>
        public List<SoundClip?> sounds = [];
        public SoundClip? impactSound;
        public Template? slashVFX;
        // For swings that have no placement of their own.
        public float impactTime = 0.4f;
        public Vector3 slashLocalPos = new(0, 0.8f, 0.6f), slashLocalEuler;
        public float slashScale = 0.4f;
    }

    public Clip? stand, idle, walk, run, hit, jump;
    public Clip? tread, swim;
    public Clip? sit, sitDown, standUp;
    public Clip? dieMale, dieFemale;
    public List<WeaponLoco> weaponLoco = [];
    public List<MountLoco> mounts = [];
    public List<Emote> emotes = [];
    public List<SkillAnim> skills = [];
    public List<AttackCombo> attacks = [];
}
