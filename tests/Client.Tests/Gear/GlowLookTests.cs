/*
 * Checks the glow of enchanted weapons in three steps: which table row a level gets, how the shell
 * around a weapon is laid out and given its material, and which shells show at a distance. The
 * tests build their weapons from the small mesh that Stick makes, so the expected numbers can be
 * worked out by hand. Workbench.Play runs them without a scene or a server, and the last test
 * therefore sets up its own camera.
 */
using Qel;

namespace Tests.Gear;

public class GlowLookTests
{
    /// <summary>
    /// Makes one triangle whose box is 0.1 wide, 0.04 thick and as long as the gap between the two
    /// ends. The third corner lies halfway, so it must land at 0.5 between grip and tip. An end
    /// below the other makes a weapon that points down. The trail tests use it too.
    /// </summary>
    internal static Mesh Stick(float from, float to, string name = "Stick") => new(name)
    {
        Positions = [new(-0.05f, from, -0.02f), new(0.05f, to, 0.02f), new(0, (from + to) / 2, 0)],
        Triangles = [0, 1, 2],
    };

    [Theory]
    [InlineData(-4, false, 0), InlineData(2, false, 0), InlineData(3, false, 29001), InlineData(10, false, 29003), InlineData(11, false, 29051)]
    [InlineData(13, false, 29055), InlineData(14, false, 29056), InlineData(2_000_000_000, false, 29057)]
    [InlineData(2, true, 0), InlineData(3, true, 29014), InlineData(12, true, 29017), InlineData(15, true, 29066)]
    public void A_level_has_its_look_on_either_ladder(int level, bool premium, int row) => Workbench.Play(_ =>
    {
        Assert.Equal(row, QelWeaponGlowTable.IdFor(level, premium));
        // Row 0 means no glow, and its band must come back as -1.
        Assert.Equal(row == 0 ? -1 : QelWeaponGlowTable.Band(level), QelWeaponGlowTable.BandOfId(row));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(-0.1f, 0.9f), InlineData(0.1f, -0.9f)]
    public void A_shell_covers_its_weapon_and_runs_from_grip_to_tip(float grip, float tip) => Workbench.Play(_ =>
    {
        var source = Stick(grip, tip);
        var shell = QelWeaponGlow.ShellFor(source)!;
        Assert.Equal([0, 1, 0.5], shell.mesh.Uv.Select(place => Math.Round(place.X, 4)));
        // The stick's length of 1 must end up on X and its thickness of 0.04 on Y, whichever way
        // the stick pointed.
        Assert.Equal((1, 0.04), (Math.Round(shell.mesh.Bounds.Size.X, 4), Math.Round(shell.mesh.Bounds.Size.Y, 4)));
        Assert.True(shell.mesh.Positions[1].X > 0);
        // Centre and turn must lead from the shell's frame back to the source corners, or the glow
        // would stand beside the weapon.
        foreach (var (framed, original) in shell.mesh.Positions.Zip(source.Positions))
            Assert.True(Vector3.Distance(shell.centre + shell.rot * framed, original) < 1e-5f);
        return Task.CompletedTask;
    });

    [Fact]
    public void Meshes_that_cannot_be_laid_out_anew_get_copies_and_materials_are_shared() => Workbench.Play(_ =>
    {
        var weapon = new SceneObject("Weapon");
        var locked = Stick(0.1f, -0.9f);
        locked.IsReadable = false;
        weapon.Add<MeshRenderer>(blade => blade.Mesh = Stick(-0.1f, 0.9f));
        weapon.Child("Locked").Add<MeshRenderer>(part => part.Mesh = locked);
        weapon.Child("Whip").Add<SkinRenderer>(part => (part.Mesh, part.Bones) = (Stick(0, 1), [weapon]));
        QelWeaponGlow.Apply(weapon, level: 3, premium: false, mine: true, patron: 7, node: null);

        var shells = ((string[])["~glow", "Locked/~glow", "Whip/~glow"]).Select(path => weapon.Find(path)!.Get<Renderer>()!).ToArray();
        Assert.Equal(["QelWeaponGlowOndara_29001_p2", "QelWeaponGlow_29001_p2", "QelWeaponGlow_29001_p2"],
            shells.Select(shell => shell.Material!.Name));
        Assert.Same(shells[1].Material, shells[2].Material);
        // The locked stick runs from 0.1 down to -0.9, so its axis is -Y, and its grip measured
        // along that axis is -0.1.
        Assert.Equal((-1, -0.1), (shells[1].Overrides.Vector("_GlowAxis").Y, Math.Round(shells[1].Overrides.Float("_GlowGrip"), 4)));
        Assert.Equal([weapon], ((SkinRenderer)shells[2]).Bones);
        Assert.Equal((0, 0.35f), (shells[0].Material!.Float("_Roll"), QelWeaponGlow.LeanMaterialFor(29016, 0)!.Float("_Roll")));
        Assert.Equal(new(1.02f, 1.5f, 1.1f, 0), QelWeaponGlow.LeanMaterialFor(29013, 0)!.Vector("_ScaleB"));
        return Task.CompletedTask;
    });

    [Fact]
    public void Only_the_nearest_glows_of_others_show() => Workbench.Play(async game =>
    {
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        SceneObject Glowing(float away, bool mine)
        {
            var weapon = new SceneObject("Weapon") { Position = new(0, 0, away) };
            weapon.Add<MeshRenderer>(blade => blade.Mesh = Stick(0, 1));
            return QelWeaponGlow.Apply(weapon, level: 9, premium: false, mine, patron: 0, node: null).Object;
        }
        static bool Shows(SceneObject weapon) => weapon.Get<QelWeaponGlow>()!.AnyShellShown;

        var far = Glowing(31, mine: false);
        var own = Glowing(90, mine: true);
        await game.Seconds(0.6);
        Assert.Equal((false, true), (Shows(far), Shows(own)));

        // The weapons stand from 29 down to 8.5 away, and the expected slice leaves out the first
        // two, so the forty nearest show, the farthest of them at 28.
        var crowd = Enumerable.Range(0, 42).Select(i => Glowing(29 - i / 2f, mine: false)).ToArray();
        own.Get<MeshRenderer>()!.ForcedOff = true;
        await game.Seconds(0.6);
        Assert.Equal(crowd[2..], crowd.Where(Shows));
        Assert.False(Shows(own));
    });
}
