using System.Buffers;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Realm;

/// <summary>All that the realm remembers from one start to the next.</summary>
sealed record SavedRealm
{
    /// <summary>Tells this realm from every other, also from one that was begun anew in the same folder.</summary>
    public string Id { get; init; } = Guid.NewGuid().ToString("N")[..12];
    public long NextId { get; set; } = 1_000_000;
    public List<Account> Accounts { get; init; } = [];
    public Sections Sections { get; init; } = new();
}

/// <summary>
/// The one file of a realm. Each state is first written down under a number of its own, and takes the file's place once the disk has it for
/// certain: a realm that is killed finds the last state, and after a power cut the last one or one shortly before.
/// </summary>
/// <param name="tell">Why nothing can be saved, when that begins; null once it works again.</param>
sealed class SaveFile(string folder, bool waitsForDisk, Action<string?> tell)
{
    public static readonly JsonSerializerOptions Json = new()
    {
        WriteIndented = true,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        RespectNullableAnnotations = true,
        IncludeFields = true,

        // Or one number that is not finite, in any feature, would keep everything from being saved.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepWhatIsStored } },
        Converters = { new JsonStringEnumConverter(), new PropertiesJson() },
    };

    /// <summary>States that the disk may not have yet bear this name and a number.</summary>
    const string Unfinished = "realm.unfinished-";

    readonly string path = Path.Combine(folder, "realm.json");
    /// <summary>The state as it is written down now, and as it was the last time.</summary>
    ArrayBufferWriter<byte> draft = new(), written = new();
    Task replacing = Task.CompletedTask;
    /// <summary>The numbers of the unfinished.</summary>
    int first = 1;
    volatile int last;
    volatile bool hasFailed;
    /// <summary>Whether the players know that nothing is saved.</summary>
    int isInTrouble;

    /// <param name="setAside">Told the name under which a file is kept that makes no sense, and what is wrong with it. The realm begins anew. Null to refuse that.</param>
    public SavedRealm Read(Action<string, string>? setAside) => ReadUnfinished() ?? SavedText.Read(path, Understand, setAside) ?? new();

    static SavedRealm Understand(byte[] text)
    {
        var state = JsonSerializer.Deserialize<SavedRealm>(text, Json);
        return state?.Accounts.TrueForAll(static account => account?.Characters.Contains(null!) is false) is true
            ? state
            : throw new JsonException("Something in it is null.");
    }

    /// <summary>
    /// The last whole state that a killed realm had no time to put in the file's place. What somebody has put there since holds instead, unless its date is older.
    /// </summary>
    SavedRealm? ReadUnfinished()
    {
        var numbers = Directory.GetFiles(folder, $"{Unfinished}*.json")
            .Select(static file => int.TryParse(Path.GetFileNameWithoutExtension(file).AsSpan(Unfinished.Length), out var number) ? number : 0)
            .Where(static number => number > 0).Order().ToArray();
        if (numbers.Length == 0) return null;
        (first, last) = (numbers[0], numbers[^1]);
        foreach (var file in numbers.Reverse().Select(Numbered))
        {
            if (File.GetLastWriteTimeUtc(file) < File.GetLastWriteTimeUtc(path)) continue;
            if (SavedText.Load(file) is not { } text) continue;
            try
            {
                return Understand(text);
            }
            catch (Exception fault) when (fault is not OutOfMemoryException)
            {
                // The realm was killed while it wrote this one down, which nobody had been told of yet.
            }
        }
        return null;
    }

    string Numbered(int number) => Path.Combine(folder, $"{Unfinished}{number}.json");

    /// <summary>Whether the last state could not be written down.</summary>
    public bool HasFailed => hasFailed;

    /// <summary>Takes the state as it is now. The disk is waited for elsewhere, and only when something has changed.</summary>
    public void Write(SavedRealm state)
    {
        draft.ResetWrittenCount();
        using (var writer = new Utf8JsonWriter(draft, new() { Indented = Json.WriteIndented })) JsonSerializer.Serialize(writer, state, Json);
        if (!hasFailed && draft.WrittenSpan.SequenceEqual(written.WrittenSpan)) return;
        (draft, written) = (written, draft);
        Try(() =>
        {
            WriteDown(Numbered(last + 1));
            last++;
            hasFailed = false;
            replacing = replacing.ContinueWith(_ => Try(Replace), TaskScheduler.Default);
        });
    }

    void WriteDown(string file)
    {
        try
        {
            File.WriteAllBytes(file, written.WrittenSpan);
        }
        catch
        {
            // Half a state helps nobody, and would fill a disk that is full.
            File.Delete(file);
            throw;
        }
    }

    public void Finish() => replacing.Wait();

    /// <summary>Saves no property that is only computed, and brings a stored one back, also where the record offers no way to set it.</summary>
    static void KeepWhatIsStored(JsonTypeInfo type)
    {
        foreach (var property in type.Properties.Where(static property => property.Set is null && property.Get is not null).ToArray())
        {
            var member = (MemberInfo)property.AttributeProvider!;
            var store = member as FieldInfo
                ?? member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
            if (store is null) type.Properties.Remove(property);
            else property.Set = store.SetValue;
        }
    }

    void Replace()
    {
        var newest = last;
        // A later state has taken its place.
        if (newest < first) return;
        if (waitsForDisk)
            using (var file = File.OpenHandle(Numbered(newest), access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(file);
        for (; first < newest; first++) File.Delete(Numbered(first));
        File.Move(Numbered(newest), path, overwrite: true);
        first++;
        if (!hasFailed && Interlocked.Exchange(ref isInTrouble, 0) == 1) tell(null);
    }

    void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            hasFailed = true;
            if (Interlocked.Exchange(ref isInTrouble, 1) == 0) tell(fault.Message);
        }
    }
}
