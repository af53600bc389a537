using Selvane;

namespace Qel;

/// <summary>For those who make skills: one body that casts any of them at the practice dummy, with any weapon, and no server.</summary>
public sealed partial class SkillViewer : Component
{
    /// <summary>In metres: far enough to follow a bolt, near enough to stay in the picture.</summary>
    const float RangedDistance = 6;

    /// <summary>One for each column of clips, as the driver names it, and its display.</summary>
    public static readonly (string Name, string Display)[] Weapons =
        [("", ""), ("One Hand Sword", "Sword"), ("Spear", "Spear"), ("Two Hand Sword", "GreatSword"), ("Bow", "Bow")];

    public OndaraSkillCaster Caster { get; private set; } = null!;
    public bool IsWoman { get; private set; }
    public OndaraSkillCaster.WeaponSet Column { get; private set; } = OndaraSkillCaster.WeaponSet.OneHand;

    protected override void OnStarted() => Dress(IsWoman, Column);

    /// <summary>Puts a new body in the place of the old one, and with that clears away what the old one had cast.</summary>
    public void Dress(bool woman, OndaraSkillCaster.WeaponSet column)
    {
        IsWoman = woman;
        Column = column;
        var before = Caster.Live();
        before?.Object.Destroy();
        OndaraSkillDummy.Remove();
        var (weapon, display) = Weapons[(int)column];
        var body = Resources.Load<Template>($"Characters/Deva/{(woman ? "Woman" : "Man")}/Guard")!.Make(Object);
        var look = Looks.Give(body);
        look.InCombatVisual = true;
        if (display.Length > 0) look.UpdateEquipDisplay(SelvaneMobAppearance.DisplayProperty(QelSkinWear.MainHand), "Displays/" + display);
        var driver = body.Add<SelvaneClipMixerDriver>(PersonMoves.Teach);
        driver.SwitchWeapon(weapon);

        Caster = OndaraCoordEffect.CasterOn(body, statusOnly: false)!;
        Caster.sex = woman ? SkillAnimSet.Woman : SkillAnimSet.Man;
        Caster.weaponType = OndaraCoordEffect.WeaponItemType(weapon);
        Caster.weaponSet = column;
        Caster.useDummy = true;
        Caster.statusFromServer = false;
        Caster.ignoreCooldown = true;
        Caster.reviewRangedDistance = RangedDistance;
        if (before is not null) TakeOverSwitches(before);
    }

    public void Cast(OndaraSkillDef skill)
    {
        chosen = skill;
        foreach (var shown in Caster.Spawned) shown.Destroy();
        if (holdsForServer) Caster.BeginCast(skill, level: 1, out _, holdForServer: true);
        else Caster.TryCast(skill, level: 1, out _);
    }

    void TakeOverSwitches(OndaraSkillCaster before)
    {
        Caster.sfxReady = before.sfxReady;
        Caster.sfxActivate = before.sfxActivate;
        Caster.sfxVoice = before.sfxVoice;
        Caster.sfxImpact = before.sfxImpact;
        Caster.sfxWeapon = before.sfxWeapon;
        Caster.vfxSource = before.vfxSource;
        Caster.allyTarget = before.allyTarget;
    }
}
