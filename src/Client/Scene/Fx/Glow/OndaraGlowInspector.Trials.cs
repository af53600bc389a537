/*
 * Supplies the trials that Capture runs, as a lazy sequence. For each one Capture calls Change,
 * waits for the end of the frame, measures the picture, undoes the change and only then asks for
 * the next. Code after a yield return therefore sees the scene restored and finds that trial's
 * result in score. Without switches components off and Put overrides shader values; both hand back
 * the action that reverts them. The order matters, since the baseline has to be taken before Props
 * compares against it.
 */
namespace Qel;

// The suspects, one after the other.
public sealed partial class OndaraGlowInspector
{
    const string Cutout = "cutout", Highlight = "Highlight", WindKeyword = "_WIND_ON";
    /// <summary>In points of percentage: how much of the glow a prop has to take along to be named.</summary>
    const float Telling = 0.05f;

    static readonly ShaderProperty windStrength = "_WindStrength", windSpeed = "_WindSpeed", windMaxSway = "_WindMaxSway";
    static readonly ShaderProperty dirLight = "_OndaraDirLight", dayNight = "_OndaraDayNight", colour = "_Color";

    /// <param name="Change">Takes the suspect away, and gives what brings it back.</param>
    /// <param name="Line">For the report, with the score first and then what is <paramref name="Told"/>.</param>
    /// <param name="Shot">How the picture's name ends.</param>
    sealed record Trial(Func<Action>? Change, string? Line = null, object? Told = null, string? Shot = null);

    /// <summary>Each is asked for when the one before it is over, so it finds the scene as it was.</summary>
    IEnumerable<Trial> Trials()
    {
        // Taken once, before anything is hidden, so later trials choose from the same renderers.
        Renderer[] all = [.. Scenes.FindComponents<Renderer>().Where(static renderer => renderer.IsVisible && !renderer.ForcedOff)];
        Material[] materials = [.. all.SelectMany(static renderer => renderer.Materials).OfType<Material>().Distinct()];
        DescribeScene(all, materials);

        // With no Line, Measure takes the picture but computes no score, so the score field keeps
        // its last value.
        yield return new(null, Shot: "_1_all");
        yield return Without(all.Where(static renderer => renderer.Materials.Any(IsMapCutout)), "map cutout renderers hidden: {1}",
            "_2_no_map_cutout");
        yield return Without(all.Where(static renderer => renderer is ParticleEmitter), "particle renderers hidden: {1}", "_3_no_particles");
        yield return Without(all.Where(static renderer => !renderer.Materials.Any(IsMap)), null, "_4_map_only");
        yield return new(null, "GLOW SCORE baseline = {0:F3}%");
        // Runs after the baseline trial was measured, so score already holds its result.
        baseScore = score;

        yield return new(static () =>
        {
            var sky = Sky.Material;
            Sky.Material = null;
            return () => Sky.Material = sky;
        }, "  without skybox:            {0:F3}%");
        // Unlike the list above, this one also holds renderers that are not visible at the moment.
        Component[] props = [.. Scenes.FindComponents<OndaraInstancedMapRenderer>()], every = [.. Scenes.FindComponents<Renderer>()];
        yield return Without(props, "  without instanced props:   {0:F3}%   ({1} components)", "_6_no_instanced");
        yield return Without(every, "  without EVERY renderer:    {0:F3}%   ({1})", "_7_props_only");
        yield return Without(props.Concat(every), "  without renderers AND props:{0:F3}%");

        Material[] cutouts = [.. materials.Where(IsMapCutout)];
        // The visible renderers may have no cutouts while the instanced props do, so those are
        // tried instead. If both have none, the trials still run but change no material.
        if (cutouts.Length == 0) cutouts = [.. CutoutsOfProps()];
        foreach (var trial in Winds(cutouts)) yield return trial;
        // The old value is read while the trial is being built, before Change sets the new one, so
        // the line can show both.
        yield return new(() => Put([Shader.Globals], dirLight, default), "  _OndaraDirLight = 0:       {0:F3}%   (was {1:F3})", Shader.Globals.Float(dirLight));
        yield return new(() => Put([Shader.Globals], dayNight, new(1, 0, 0, 0)), "  _OndaraDayNight = 1:       {0:F3}%   (was {1:F3})",
            Shader.Globals.Float(dayNight));
        foreach (var material in cutouts) DescribeCutout(material);
        // A pure red pixel has no green or blue and fails the white test of GlowScore, so a score
        // that stays up points away from these materials' colour.
        yield return new(() => Put(cutouts.Select(static material => material.Properties), colour, new(1, 0, 0, 1)),
            "  cutout mats tinted RED:    {0:F3}%   (if the glow stays, it is not their colour)");
        // Each Save rewrites the whole report, so the findings so far are on disk before the long
        // row of props. Only the last Save, in Capture, has its failure logged.
        Save();

        foreach (var trial in Props()) yield return trial;
        Component[] highlights = [.. Scenes.FindComponents<Component>()
            .Where(static one => one.GetType().Name.Contains(Highlight, StringComparison.OrdinalIgnoreCase))];
        yield return Without(highlights, "highlight components disabled: {1}", "_5_no_highlight");
        DescribeHighlights(highlights);
        DescribeAreas(all);
    }

    IEnumerable<Trial> Winds(Material[] cutouts)
    {
        log.AppendLine($"cutout materials found: {cutouts.Length}");
        log.AppendLine($"  time={Clock.Time:F1} timeScale={Clock.Scale}");
        // Only materials that had the keyword are remembered, so undoing does not switch wind on
        // for the others.
        Material[] blown = [.. cutouts.Where(static material => material.HasKeyword(WindKeyword))];
        yield return new(() =>
        {
            foreach (var material in blown) material.SetKeyword(WindKeyword, false);
            return () =>
            {
                foreach (var material in blown) material.SetKeyword(WindKeyword, true);
            };
        }, "  wind keyword OFF:          {0:F3}%", Shot: "_8_wind_keyword_off");
        // Returns the change without making it; nothing is written until Capture invokes the
        // result. The value goes into the first component, the other three are zero.
        Func<Action> Wind(ShaderProperty property, float value) =>
            () => Put(cutouts.Select(static material => material.Properties), property, new(value, 0, 0, 0));
        yield return new(Wind(windStrength, 0), "  wind ON, strength 0:       {0:F3}%   <-- variant vs displacement", Shot: "_9_wind_strength_zero");
        yield return new(Wind(windSpeed, 0), "  wind ON, speed 0 (frozen): {0:F3}%");
        yield return new(Wind(windMaxSway, 0.001f), "  wind ON, maxSway 0.001:    {0:F3}%");
        Save();
    }

    /// <summary>Everything in its finest form, and then without one kind of prop after the other.</summary>
    IEnumerable<Trial> Props()
    {
        // Looks at the first map renderer found; if there is none, or it has no library, no prop
        // is tried.
        if (Scenes.FindComponents<OndaraInstancedMapRenderer>() is not [{ library: { } library } map, ..]) yield break;
        DescribeProps(map);
        yield return new(() =>
        {
            map.bakeAllInstances = true;
            return () => map.bakeAllInstances = false;
        }, "  forced to LOD0:            {0:F3}%");
        foreach (var prop in library.EnumerateProps().Where(static prop => prop.material is not null))
        {
            // Each round keeps its own material, so the undo gives the prop back the one it had.
            var material = prop.material!;
            yield return new(() =>
            {
                prop.material = null;
                return () => prop.material = material;
            }, "  without {1}: {0:F3}%", prop.name);
            // With a baseline of 0.420, a score of 0.360 is a drop of 0.06 and names the prop;
            // 0.380 is a drop of 0.04 and does not.
            if (baseScore - score <= Telling) continue;
            var forms = string.Join(",", prop.lods.Select(static mesh => mesh is null ? "null" : $"{mesh.Name}({mesh.VertexCount}v)"));
            log.AppendLine($"  >>> GLOW PROP: score {score:F3}% (was {baseScore:F3}%) '{prop.name}' mat={material.Name} lods=[{forms}]");
            Save();
        }
    }

    /// <summary>
    /// The parts are fixed in an array when the trial is built, so switching off and on reach the
    /// same components. Their number fills {1} in the line.
    /// </summary>
    static Trial Without(IEnumerable<Component> suspects, string? line, string? shot = null)
    {
        // Only what is on, so that nothing comes back that was off.
        Component[] parts = [.. suspects.Where(static part => part is Renderer renderer ? !renderer.ForcedOff : part.Enabled)];
        return new(() =>
        {
            Switch(parts, on: false);
            return () => Switch(parts, on: true);
        }, line, parts.Length, shot);
    }

    static void Switch(Component[] parts, bool on)
    {
        foreach (var part in parts)
        {
            // By their second switch, which starts no emitter anew.
            if (part is Renderer renderer) renderer.ForcedOff = !on;
            else part.Live()?.Enabled = on;
        }
    }

    /// <summary>Sets a value for a while. Where there was none, there is none afterwards.</summary>
    static Action Put(IEnumerable<PropertyBlock> blocks, ShaderProperty property, Vector4 value)
    {
        // ToArray reads all old values before the first write. Left lazy, the query would run
        // again for the undo and take the trial's values for the old ones.
        var before = blocks.Select(block => (Block: block, Had: block.Has(property), Value: block.Vector(property))).ToArray();
        foreach (var (block, _, _) in before) block.Set(property, value);
        return () =>
        {
            foreach (var (block, had, own) in before)
                if (had) block.Set(property, own);
                else block.Remove(property);
        };
    }

    /// <summary>
    /// False for a material that is null, destroyed or without a shader.
    /// </summary>
    static bool IsMap(Material? material) => material.Live()?.Shader?.Name.StartsWith("Ondara/", StringComparison.Ordinal) ?? false;
    static bool IsMapCutout(Material? material) => IsMap(material) && material!.Name.Contains(Cutout, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Goes through the libraries of all map renderers, whether or not their props are in view;
    /// Distinct keeps a material shared by several props from being listed twice.
    /// </summary>
    static IEnumerable<Material> CutoutsOfProps() =>
        Scenes.FindComponents<OndaraInstancedMapRenderer>().SelectMany(static map => map.library?.EnumerateProps() ?? [])
        .Select(static prop => prop.material).OfType<Material>()
        .Where(static material => material.Name.Contains(Cutout, StringComparison.Ordinal)).Distinct();
}
