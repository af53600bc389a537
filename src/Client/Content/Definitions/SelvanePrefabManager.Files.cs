/*
 * Keeps definitions and icons on disk between runs. ReadFiles fills prefabIconData and
 * prefabsdatadata, and WriteFiles saves them; both call DropIncomplete, so definitions without an
 * icon path neither stay in use after loading nor reach the file. Read and Write log the file
 * errors they expect and carry on, since the server can supply the data again.
 */
using Qel;

namespace Selvane;

// What outlives the run. The files are written when the game ends, and read when it begins.
public sealed partial class SelvanePrefabManager
{
    static string DefinitionFile => Path.Combine(QelIconStore.Folder(), "game.data");
    static string IconFile => Path.Combine(QelIconStore.Folder(), "game_icon.data");

    void ReadFiles()
    {
        // With this flag set the tables stay as they are and must be filled by the server.
        // WriteFiles does not look at the flag, so the files are still overwritten at the end.
        if (forceLoadAllPrefabsFromServer) return;
        // TryLoad fills the table through the ref. When it returns false, the table comes from
        // IconFile by way of Adopt, or is the present one if that file is absent or unreadable.
        if (!QelIconStore.TryLoad(ref prefabIconData)) prefabIconData = QelIconStore.Adopt(Read(IconFile, prefabIconData));
        prefabsdatadata = Read(DefinitionFile, prefabsdatadata);
        DropIncomplete();
        if (SelvaneLogger.isLogDebug()) ListKept();
    }

    void ListKept()
    {
        foreach (var race in prefabsdatadata.races.Values)
        {
            SelvaneLogger.LogDebugMessage($"Loading Race {race.id}");
            foreach (var offered in race.classList.Values)
            {
                SelvaneLogger.LogDebugMessage($"Loading Class {offered.id}");
                foreach (var gender in offered.genderList.Keys) SelvaneLogger.LogDebugMessage($"Loading Gender {gender}");
            }
        }
        List("Build Object", prefabsdatadata.buildObjects, static building => building.buildObjectName);
        List("crafting recipe ", prefabsdatadata.craftRecipes, static recipe => recipe.recipeName);
        List("currency", prefabsdatadata.currencies, static currency => currency.name);
        List("Skill", prefabsdatadata.skills, static skill => skill.skillname);
        List("effect", prefabsdatadata.effects, static effect => effect.name);
        List("item set", prefabsdatadata.itemSets, static set => set.Name);

        static void List<T>(string kind, Dictionary<int, T> definitions, Func<T, string?> name)
        {
            foreach (var definition in definitions.Values) SelvaneLogger.LogDebugMessage($"Loading {kind} {name(definition)}");
        }
    }

    void WriteFiles()
    {
        if (QelIconStore.On) QelIconStore.Save(prefabIconData);
        else Write(IconFile, prefabIconData, "Failed to serialize icon Data. Reason: ");
        // This comes before the write so that the file holds no entry that the next run would have
        // to drop. It removes them from the live tables as well.
        DropIncomplete();
        Write(DefinitionFile, prefabsdatadata, "Failed to serialize. Reason: ");
    }

    /// <summary>Reads a kept file. One that cannot be read, after an update of the game for instance, comes from the server again.</summary>
    static T Read<T>(string path, T fallback)
    {
        // A missing file is normal on a first run, so it is passed over without a warning.
        if (!File.Exists(path)) return fallback;
        try
        {
            return RecordFile.Load<T>(path);
        }
        catch (InvalidDataException exception)
        {
            // InvalidDataException does not derive from IOException, so the filter below would not
            // catch it. Exceptions of other kinds reach the caller.
            Log.Warning($"Failed to deserialize {path}", exception);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Failed to open {path}", exception);
        }
        return fallback;
    }

    static void Write<T>(string path, T thing, string failure)
    {
        // An I/O or access failure ends here, so a failed write of the icons does not keep
        // WriteFiles from writing the definitions.
        try
        {
            RecordFile.Save(path, thing);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{failure}{exception.Message}\n\n{exception.StackTrace}");
        }
    }

    /// <summary>Drops what has no path for its icon, not even an empty one: it is asked for again, in full.</summary>
    void DropIncomplete()
    {
        Drop(prefabsdatadata.buildObjects);
        Drop(prefabsdatadata.items);
        Drop(prefabsdatadata.craftRecipes);
        Drop(prefabsdatadata.currencies);
        Drop(prefabsdatadata.abilities);
        Drop(prefabsdatadata.skills);
        Drop(prefabsdatadata.effects);
        Drop(prefabsdatadata.globalEvents);
        Drop(prefabsdatadata.races);
        // One incomplete variety costs the whole profile: if one of three has a null
        // cursorIconPath, all three go. A profile with no varieties stays.
        foreach (var (id, node) in prefabsdatadata.recourceNode)
            if (node.settingList.Values.Any(static setting => setting.cursorIconPath is null || setting.selectedIconPath is null))
                prefabsdatadata.recourceNode.Remove(id);
        if (useOldStoreIconsInDefinitions) return;
        // Here icons are looked up by path in prefabIconData, so the effects need no picture data
        // of their own, in memory or in the file.
        foreach (var effect in prefabsdatadata.effects.Values) effect.iconData = "";

        static void Drop<T>(Dictionary<int, T> definitions) where T : IIcon
        {
            // A dictionary may lose entries while it is walked.
            foreach (var (id, definition) in definitions)
                if (definition.iconPath is null) definitions.Remove(id);
        }
    }
}
