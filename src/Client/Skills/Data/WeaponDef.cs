namespace Qel;

/// <summary>A kind of weapon: which clips skills use with it, and its own plain blows.</summary>
public sealed class WeaponDef
{
    /// <summary>One of the <see cref="OndaraWeaponTypes"/>.</summary>
    public int itemType;
    public string name = "", nameKo = "";
    /// <summary>The second half of the name of a <see cref="SkillAnimSet"/>.</summary>
    public string column = "";
    public int weaponBits;
    public int impactFxId, impactWhere;
    public string impactFxName = "", impactPrefab = "";
    public FxTiming impactTiming = new();
    public List<WeaponCombo> combo = [];
    public List<WeaponStance> stanceList = [];
    public List<WeaponVoice> voices = [];
    public List<string> attackOk = [], attackOkClips = [], swing = [], swingClips = [];
    public List<SoundClip?> attackOkAssets = [], swingAssets = [];
    public Template? impactPrefabAsset;

    /// <summary>The clip of a combo's hit. Where a sex has none, that of the other will do.</summary>
    public Clip? ComboClip(string sex, int hit)
    {
        var wanted = sex == SkillAnimSet.Woman ? "Wom" : "Man";
        var blows = combo.FindAll(blow => blow.hit == hit && blow.clipAsset is not null);
        return (blows.Find(blow => blow.sex == wanted) ?? blows.FirstOrDefault())?.clipAsset;
    }

    public Clip? Stance(string key, string tribe) => stanceList.Find(stance => stance.key == key)?.For(tribe);

    public List<SoundClip?>? VoiceFor(string tribeCode) => voices.Find(voice => voice.tribe == tribeCode)?.clipAssets;
}

/// <summary>How long an effect lives, and its sound. Times are seconds.</summary>
public sealed class FxTiming
{
    public float life;
    public int soundId;
    public string sound = "";
    public float soundStart;
    public SoundClip? soundClip;
}

public sealed class WeaponCombo
{
    /// <summary>"Man" or "Wom".</summary>
    public string sex = "";
    public int hit;
    public string tab = "", clip = "";
    public Clip? clipAsset;
}

public sealed class WeaponStance
{
    public string key = "", stateName = "";
    public int stateId;
    public List<TribeClip> perTribe = [];

    public Clip? For(string tribe) => perTribe.Find(entry => entry.tribe == tribe)?.clipAsset;
}

public sealed class TribeClip
{
    public string tribe = "", tab = "", clip = "";
    public Clip? clipAsset;
}

/// <summary>The shouts of a tribe's people with each blow.</summary>
public sealed class WeaponVoice
{
    public string tribe = "";
    public List<string> files = [], clips = [];
    public List<SoundClip?> clipAssets = [];
}

public sealed class WeaponBit
{
    public int bit;
    public string name = "";
}
