/*
 * Keeps all enabled glows up to date through one component that is made on demand. Stealth is
 * compared in every frame; twice a second, in unscaled time, the weapons are read again, other
 * characters' glows are ranked by distance, and each glow is refreshed. That order matters:
 * ranking needs the current rows, and the refresh applies what the ranking decided.
 */
namespace Qel;

public sealed partial class QelWeaponGlow
{
    /// <summary>Looks after all glows: stealth in every frame, the rest twice a second. Of others' glows it lets the nearest show.</summary>
    public sealed class Budgeter : Component
    {
        const float BudgetInterval = 0.5f;

        static Budgeter? one;

        readonly List<(float Dist2, QelWeaponGlow Glow)> Ranked = [];
        double next;

        public static Budgeter Ensure() =>
            one = one.Live() ?? Scenes.Kept.Add("~QelWeaponGlowBudget", static root => root.Add<Budgeter>()).Get<Budgeter>()!;

        protected override void OnFrame()
        {
            foreach (var glow in Live) glow.FollowStealth();
            if (Clock.UnscaledTime < next) return;
            next = Clock.UnscaledTime + BudgetInterval;

            PumpWire();
            foreach (var glow in Live) glow.FollowWeapon();
            if (Camera.Main is { } camera) Rank(camera.Object.Position);
            foreach (var glow in Live)
            {
                glow.ownerHides = OwnerHides(glow.node, glow.mine);
                // Emptied first, so that the Refresh below finds no shells and builds them from
                // the meshes shown now.
                if (glow.AreShellsStale()) glow.Clear();
                glow.Refresh();
            }
        }

        void Rank(Vector3 eye)
        {
            foreach (var glow in Live)
                if (!glow.mine && glow.rowId != QelWeaponGlowTable.NoGlow) Ranked.Add((Vector3.SquaredDistance(eye, glow.Object.Position), glow));
            Ranked.Sort(static (a, b) => a.Dist2.CompareTo(b.Dist2));
            // On a desktop index 39 still shows and index 40 does not; beyond 30 m, compared as
            // 900 squared, none does.
            for (var i = 0; i < Ranked.Count; i++) Ranked[i].Glow.inBudget = i < Budget && Ranked[i].Dist2 <= CullDistance * CullDistance;
            Ranked.Clear();
        }
    }

    void FollowStealth()
    {
        var isSneaking = StealthOf(node) > 0;
        if (isSneaking == hiddenByStealth) return;
        hiddenByStealth = isSneaking;
        Refresh();
    }
}
