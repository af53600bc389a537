/*
 * Step queues the materials of all renderers, inactive ones too, and works the queue off in slices
 * over the following frames. A new round begins only once the queue is empty and the interval has
 * passed. Materials already examined are skipped, and the count of passes switched off grows
 * across slices until the queue is drained and it is reported.
 */
using System.Runtime.CompilerServices;

namespace Qel;

/// <summary>
/// Shaders of one family draw everything a second time for its outline. This spares the materials that show none, a few each frame.
/// </summary>
sealed class OutlinePassSweep
{
    const string Pass = "DefaultUnlit", Keyword = "OUTLINE";
    const int MostEntriesPerFrame = 4096;

    readonly Queue<Material> waiting = [];
    /// <summary>Weak, so that being examined keeps no material alive.</summary>
    readonly ConditionalWeakTable<Material, Material> examined = [];
    double nextSweep;
    int switchedOff;

    static string Family => QelPerfGuards.OutlineFamily;

    public void StartOver()
    {
        // What was examined stays remembered, so the next round spends its budget on new materials
        // only.
        waiting.Clear();
        nextSweep = 0;
    }

    public void Step(double now)
    {
        if (waiting.Count == 0 && now >= nextSweep) Begin(now);
        if (waiting.Count > 0) SweepSlice();
    }

    void Begin(double now)
    {
        nextSweep = now + QelPerfGuards.OutlineSweepSeconds;
        if (!Shader.AnyInUse(Family)) return;
        foreach (var renderer in Scenes.FindComponents<Renderer>(inactive: true))
            foreach (var material in renderer.Materials)
                if (material is not null) waiting.Enqueue(material);
    }

    void SweepSlice()
    {
        var budget = QelPerfGuards.OutlineMaterialsPerFrame;
        // Only newly examined materials use up the budget; repeats and destroyed ones count as
        // entries alone. With 5000 known materials waiting, one frame discards 4096 and the next
        // 904.
        for (var entry = 0; entry < MostEntriesPerFrame && budget > 0 && waiting.TryDequeue(out var material); entry++)
        {
            if (material.Destroyed || !examined.TryAdd(material, material)) continue;
            budget--;
            if (!HasOutlinePass(material.Shader) || material.HasKeyword(Keyword) || !material.HasPass(Pass)) continue;
            material.SetPass(Pass, false);
            switchedOff++;
        }
        if (waiting.Count > 0 || switchedOff == 0) return;
        QelPerfGuards.OutlinePassesOff += switchedOff;
        QelPerfGuards.Note($"empty outline pass off on {switchedOff} {Family.TrimEnd('/')} materials ({QelPerfGuards.OutlinePassesOff} so far)");
        switchedOff = 0;
    }

    static bool HasOutlinePass(Shader? shader) => shader?.Name.StartsWith(Family, StringComparison.Ordinal) ?? false;
}
