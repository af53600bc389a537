/*
 * On a key press, groups the loaded textures by name and logs the groups twice, by number of
 * copies and by memory, with a total at the end. Sizes are those of a whole group, not of one
 * texture.
 */
namespace Selvane;

/// <summary>Logs which textures lie in memory several times, and which take most of it.</summary>
public sealed class TextureDebugger : Component
{
    const double Megabyte = 1 << 20;
    const double Large = 5 * Megabyte;
    static readonly string rule = new('=', 61);

    public Key dumpKey = Key.F2;

    protected override void OnFrame()
    {
        if (Input.WasPressed(dumpKey)) Dump();
    }

    void Dump()
    {
        Texture[] all = [.. Texture.Loaded];
        Log.Info("==================== TEXTURE DUMP START ====================", this);
        Log.Info($"Total Textures Found: {all.Length}", this);
        Log.Info(rule, this);
        // Copies are told by name alone, so different textures of one name count as duplicates,
        // and those without a name form one group. Three called "Rock" of 2 MB each appear as x3
        // with 6.00 MB.
        var names = all.GroupBy(static texture => texture.Name.Length > 0 ? texture.Name : "[UNNAMED]")
            .Select(static of => (Name: of.Key, Count: of.Count(), Size: of.Sum(static texture => texture.MemorySize))).ToArray();
        Log.Info("========== TOP TEXTURES BY DUPLICATE COUNT ==========", this);
        // The 30 are taken before the checks below, so fewer lines may appear; a single texture is
        // logged only above 5 MB.
        foreach (var (name, count, size) in names.OrderByDescending(static name => name.Count).Take(30))
        {
            if (count > 1) Log.Warning($"⚠️ DUPLICATE: '{name}' x{count} copies = {size / Megabyte:F2} MB", this);
            else if (size > Large) Log.Info($"'{name}' x{count} = {size / Megabyte:F2} MB", this);
        }
        Log.Info(rule, this);
        Log.Info("========== TOP 20 TEXTURES BY MEMORY SIZE ==========", this);
        foreach (var (name, count, size) in names.OrderByDescending(static name => name.Size).Take(20))
            Log.Info($"'{name}' x{count} = {size / Megabyte:F2} MB", this);
        Log.Info("==================== TEXTURE DUMP END ====================", this);
        Log.Info($"TOTAL TEXTURE MEMORY: {names.Sum(static name => name.Size) / Megabyte:F2} MB", this);
    }
}
