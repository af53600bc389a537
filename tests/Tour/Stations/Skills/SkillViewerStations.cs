/*
 * Plays skills in the viewer scene, where no realm answers and the caster component itself runs
 * through the phases. Open loads the scene and hands back a viewer whose caster exists. The
 * stations dress the body, start a skill by code or by buttons, and AtTheBlow takes the picture
 * when the caster reaches Hit. Where a skill has to end before the next step, they wait for
 * IsCasting to turn false.
 */
using Qel;
using static Qel.OndaraSkillCaster;

/// <summary>The skills on the viewer's body, without any server.</summary>
static class SkillViewerStations
{
    [Station]
    static async Task The_viewer_shows_a_spell_from_ready_to_end(Tour tour)
    {
        var viewer = await Open(tour);
        viewer.Dress(woman: true, WeaponSet.Fist);
        await tour.Seconds(0.5);
        // Looked up by number; the skill must be in the database, as a null would fail here.
        viewer.Cast(viewer.Caster.database!.Get(3325)!);
        await tour.Seconds(0.35);
        await BlowStations.Still(tour, "spell-ready");
        await tour.Seconds(0.7);
        await BlowStations.Still(tour, "spell-cast");
        // From here the pictures follow the caster's phase, whereas the two above count seconds
        // from the start of the cast.
        await tour.Until(() => viewer.Caster.Phase == CastPhases.Apply);
        await tour.Seconds(0.2);
        await BlowStations.Still(tour, "spell-flight");
        await AtTheBlow(tour, viewer, "spell-blow");
        await tour.Until(() => !viewer.Caster.IsCasting);
        await BlowStations.Still(tour, "spell-end");
    }

    [Station]
    static async Task The_viewer_strikes_with_every_column_of_weapons(Tour tour)
    {
        var viewer = await Open(tour);
        foreach (var column in Enum.GetValues<WeaponSet>())
        {
            // Odd columns are shown on the woman and even ones on the man, so both bodies take
            // their turn.
            viewer.Dress(woman: (int)column % 2 == 1, column);
            await tour.Seconds(0.4);
            // The bow has a skill of its own; all other columns share 3001.
            viewer.Cast(viewer.Caster.database!.Get(column == WeaponSet.Bow ? 3117 : 3001)!);
            // The enum's value is the index into WeaponSetColumn, so the two must keep the same
            // order.
            await AtTheBlow(tour, viewer, "column-" + WeaponSetColumn[(int)column].ToLowerInvariant());
        }
    }

    [Station]
    static async Task The_viewer_casts_every_skill_of_the_classes(Tour tour)
    {
        var viewer = await Open(tour);
        // Skills that belong to no class are left out.
        foreach (var skill in viewer.Caster.database!.skills.Where(skill => skill.classes.Count > 0))
        {
            viewer.Cast(skill);
            // Spaces become dashes and apostrophes are dropped, so "Lion's Roar" would be saved as
            // skill-lions-roar.
            await AtTheBlow(tour, viewer, "skill-" + skill.name.ToLowerInvariant().Replace(' ', '-').Replace("'", ""));
            // The next skill is cast on the same body, so this one has to run out first.
            await tour.Until(() => !viewer.Caster.IsCasting);
        }
    }

    [Station]
    static async Task The_viewer_is_worked_by_its_buttons(Tour tour)
    {
        var viewer = await Open(tour);
        await Press(tour, "All classes ›");
        await Press(tour, "Man");
        await Press(tour, "2H_SWORD");
        await Press(tour, "Hold until applied");
        await Press(tour, "Gatebreaker");
        // Waits for the held cast and for its animation set, which shows that the weapon and hold
        // buttons took effect. Only then does "Apply" have something to release.
        await tour.Until(() => viewer.Caster is { HoldingForApply: true, LastAnimSet: "WOM_2H_SWORD" });
        await Press(tour, "Apply");
        await AtTheBlow(tour, viewer, "by-buttons");
    }

    /// <summary>
    /// Finds a control by its exact text, searching the topmost panel first, so of two alike the
    /// upper one is clicked. A text that is not shown throws. The three frames afterwards let the
    /// panel change before the next search.
    /// </summary>
    static async Task Press(Tour tour, string text)
    {
        var controls = Panel.TopDown.SelectMany(panel => panel.Root.FindAll<TextElement>());
        await tour.Click(controls.First(control => control.Text == text));
        await tour.Frames(3);
    }

    static async Task<SkillViewer> Open(Tour tour)
    {
        Scenes.Load(SkillViewerScene.Name);
        // The viewer may appear before its caster does, so both are awaited; the stations use
        // Caster without checking it.
        await tour.Until(() => Scenes.FindComponent<SkillViewer>()?.Caster is not null);
        await tour.Seconds(0.5);
        return Scenes.FindComponent<SkillViewer>()!;
    }

    /// <summary>
    /// Must be called while the cast is still before or in its Hit phase; once that has passed, the
    /// wait would not end on this cast.
    /// </summary>
    static async Task AtTheBlow(Tour tour, SkillViewer viewer, string picture)
    {
        await tour.Until(() => viewer.Caster.Phase == CastPhases.Hit);
        await tour.Seconds(0.07);
        await BlowStations.Still(tour, picture);
    }
}
