/*
 * Builds the display that shows a weapon or skin in the hand and at its place of rest. Each
 * template method names a model and a sheath and hands them to OneHanded, Long or LeftHanded,
 * which choose the slots. All three end in Weapon, which loads the model, works out a place of
 * rest for each slot and adds the EquipmentDisplay. LeftHanded then changes the display that it
 * gets back. The Starlight skins call another weapon's method on their own root, so they follow
 * whatever is changed there.
 */
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>How weapons and their skins are held and carried. The server names one as "Assets/Resources/Displays/Sword.prefab".</summary>
static class WeaponDisplays
{
    const string MainHand = QelSkinWear.MainHand, OffHand = QelSkinWear.OffHand;

    /// <summary>A second dagger is tucked into the belt behind.</summary>
    static Sheath InBelt => Sheath.Slung(0.12f, 1.12f, lean: 118, behind: 0.16f);
    /// <summary>
    /// The two shoulders mirror each other: the left leans 205, which is 180 + 25, the right 155,
    /// which is 180 - 25, and the first value changes its sign.
    /// </summary>
    static Sheath OverLeftShoulder => Sheath.Slung(-0.14f, 1.52f, lean: 205);
    static Sheath OverRightShoulder => Sheath.Slung(0.17f, 1.55f, lean: 155);
    static Sheath BetweenShoulders => Sheath.Slung(0, 1.24f, lean: 0, behind: 0.22f);
    static Sheath AcrossBack => Sheath.Slung(0.05f, 1.24f, lean: 28);
    static Sheath Upright => Sheath.Slung(-0.02f, 1.22f, lean: -20);

    [Template("Displays/Sword")] static void Sword(SceneObject root) => OneHanded(root, "Sword", OverLeftShoulder);
    [Template("Displays/Axe")] static void Axe(SceneObject root) => OneHanded(root, "Axe", OverLeftShoulder);
    [Template("Displays/Mace")] static void Mace(SceneObject root) => OneHanded(root, "Mace", OverLeftShoulder);
    [Template("Displays/Dagger")] static void Dagger(SceneObject root) => OneHanded(root, "Dagger", InBelt);

    [Template("Displays/GreatSword")] static void GreatSword(SceneObject root) => Long(root, "GreatSword", OverRightShoulder);
    [Template("Displays/Spear")] static void Spear(SceneObject root) => Long(root, "Spear", Upright);
    [Template("Displays/Staff")] static void Staff(SceneObject root) => Long(root, "Staff", Upright);
    /// <summary>
    /// It has a sheath of its own, with 1.02 where Upright has 1.22, so a change to Upright moves
    /// spear and staff but not this.
    /// </summary>
    [Template("Displays/Pickaxe")] static void Pickaxe(SceneObject root) => Long(root, "Pickaxe", Sheath.Slung(-0.08f, 1.02f, lean: -24));

    [Template("Displays/Shield")] static void Shield(SceneObject root) => LeftHanded(root, "Shield", BetweenShoulders);

    /// <summary>The left hand holds things turned about, which would put the string on the far side.</summary>
    [Template("Displays/Bow")] static void Bow(SceneObject root) => LeftHanded(root, "Bow", AcrossBack, twist: 180);

    [Template("Displays/MoonSabre")] static void MoonSabre(SceneObject root) => OneHanded(root, "MoonSabre", OverLeftShoulder);
    [Template("Displays/EmberBlade")] static void EmberBlade(SceneObject root) => OneHanded(root, "EmberBlade", OverLeftShoulder);
    [Template("Displays/SerpentFang")] static void SerpentFang(SceneObject root) => OneHanded(root, "SerpentFang", InBelt);
    [Template("Displays/AmberSting")] static void AmberSting(SceneObject root) => OneHanded(root, "AmberSting", InBelt);
    [Template("Displays/LotusGuard")] static void LotusGuard(SceneObject root) => LeftHanded(root, "LotusGuard", BetweenShoulders);
    [Template("Displays/Rainbow")] static void Rainbow(SceneObject root) => LeftHanded(root, "Rainbow", AcrossBack, twist: 180);

    // A skin is known by its display's name, so one that borrows a model still needs a display of its own.
    [Template("Displays/StarlightSword")] static void StarlightSword(SceneObject root) => MoonSabre(root);
    /// <summary>
    /// The borrowed method passes its own gear name on, so the model looked up is EmberBlade and
    /// not StarlightBlade.
    /// </summary>
    [Template("Displays/StarlightBlade")] static void StarlightBlade(SceneObject root) => EmberBlade(root);
    [Template("Displays/StarlightFang")] static void StarlightFang(SceneObject root) => SerpentFang(root);
    [Template("Displays/StarlightSting")] static void StarlightSting(SceneObject root) => AmberSting(root);
    [Template("Displays/StarlightGuard")] static void StarlightGuard(SceneObject root) => LotusGuard(root);
    [Template("Displays/StarlightBow")] static void StarlightBow(SceneObject root) => Rainbow(root);
    [Template("Displays/StarlightLongbow")] static void StarlightLongbow(SceneObject root) => Bow(root);
    [Template("Displays/StarlightSpear")] static void StarlightSpear(SceneObject root) => Spear(root);
    [Template("Displays/StarlightAxe")] static void StarlightAxe(SceneObject root) => Axe(root);
    [Template("Displays/StarlightMace")] static void StarlightMace(SceneObject root) => Mace(root);
    [Template("Displays/StarlightStaff")] static void StarlightStaff(SceneObject root) => Staff(root);

    /// <summary>
    /// Both slots are filled, since such a weapon can be held in either hand. The first always
    /// rests at the hip; only the second differs by weapon, so that a pair does not hang in one
    /// place.
    /// </summary>
    static void OneHanded(SceneObject root, string gear, Sheath second) => Weapon(root, gear, (MainHand, Sheath.AtHip), (OffHand, second));

    static void Long(SceneObject root, string gear, Sheath sheath) => Weapon(root, gear, (MainHand, sheath));

    /// <summary>Hangs a weapon into the left hand, whichever slot the server says.</summary>
    static void LeftHanded(SceneObject root, string gear, Sheath sheath, float twist = 0)
    {
        // Weapon must run first: the slot definition that is turned below exists only once the
        // variant has been handed to the display.
        var display = Weapon(root, gear, (OffHand, sheath));
        display.overrideSlot = OffHand;
        // If the display or the slot is not found, the assignment is skipped without an error and
        // the twist is lost. Shields pass no twist and get a rotation of 0.
        display.GetGanderDisplayDef(0, 0, 0)?.getSlotDef(OffHand)?.rotation = new(0, twist, 0);
    }

    /// <summary>
    /// Adds one display with an entry for each hand given, and returns it so that the caller can
    /// adjust it further.
    /// </summary>
    static EquipmentDisplay Weapon(SceneObject root, string gear, params (string Slot, Sheath Sheath)[] hands)
    {
        // A model that shows enchantment wins over the plain one. "Sword" finds "Enchanted/Sword",
        // while a gear without such a template falls back to "Gear/". If neither exists, the
        // display gets null for its model.
        var model = Resources.Load<Template>("Enchanted/" + gear) ?? Resources.Load<Template>("Gear/" + gear);
        var variant = new GenderDef();
        foreach (var (slot, sheath) in hands)
        {
            // The place is worked out against a base that depends on the slot, not on the sheath:
            // a staff is carried upright but sits in the main hand, so it is still reckoned from
            // AtHip.
            var (place, turn) = sheath.From(slot == MainHand ? Sheath.AtHip : Sheath.OnBack);
            // Slot and definition are added in step, so that the same index in both lists means
            // the same hand. A dagger ends with two entries in each, main hand first.
            variant.slot.Add(slot);
            variant.slotDef.Add(new() { restPosition = place, restRotation = turn.Angles });
        }
        return root.Add<EquipmentDisplay>(display =>
        {
            display.gearType = GearType.AttachedObjectWeapon;
            display.model = model;
            // Without the second, a weapon that the server says is drawn would stay in its sheath.
            display.useRestSlot = true;
            display.checkWeaponIsDrawn = true;
            display.SetForEverybody(variant);
        });
    }
}
