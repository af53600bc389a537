using System.Buffers;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Realm;

/// <summary>All that the realm remembers from one start to the next.</summary>
sealed record SavedRealm
{
    public long NextId { get; set; } = 1_000_000;
    public List<Account> Accounts { get; init; } = [];
    public Sections Sections { get; init; } = new();
}

/// <summary>The one file of a realm. It is replaced whole, so a realm that is killed finds either the last state or the one before.</summary>
sealed class SaveFile(string folder, bool waitsForDisk, Action<string> complain)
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

    readonly string path = Path.Combine(folder, "realm.json");
    /// <summary>Each state is written down here, and only one that says something new gets memory of its own.</summary>
    readonly ArrayBufferWriter<byte> draft = new();
    byte[] written = [];
    Task writing = Task.CompletedTask;
    /// <summary>Waits for the disk. A later state takes its place.</summary>
    byte[]? latest;

    /// <summary>A file that makes no sense is set aside under another name, and the realm begins anew.</summary>
    public SavedRealm Read()
    {
        if (!File.Exists(path)) return new();
        var bytes = File.ReadAllBytes(path);
        try
        {
            var state = JsonSerializer.Deserialize<SavedRealm>(bytes, Json);
            return state?.Accounts.TrueForAll(static account => account?.Characters.Contains(null!) is false) is true
                ? state
                : throw new JsonException("Something in it is null.");
        }
        catch (Exception fault)
        {
            var aside = Enumerable.Range(1, int.MaxValue)
                .Select(copy => Path.Combine(folder, $"realm.unreadable-{copy}.json"))
                .First(name => !File.Exists(name));
            File.Move(path, aside);
            Console.Error.WriteLine($"The saved state cannot be read and is now {aside}: {fault.Message}");
            return new();
        }
    }

    /// <summary>Takes the state as it is now. The disk is waited for elsewhere, and only when something has changed.</summary>
    public void Write(SavedRealm state)
    {
        draft.ResetWrittenCount();
        using (var writer = new Utf8JsonWriter(draft, new() { Indented = Json.WriteIndented })) JsonSerializer.Serialize(writer, state, Json);
        if (writing.IsCompleted && draft.WrittenSpan.SequenceEqual(written)) return;
        Interlocked.Exchange(ref latest, draft.WrittenSpan.ToArray());
        writing = writing.ContinueWith(_ => Replace(), TaskScheduler.Default);
    }

    public void Finish() => writing.Wait();

    /// <summary>What is only computed is not saved. What is stored comes back, also where the record offers no way to set it.</summary>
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
        if (Interlocked.Exchange(ref latest, null) is not { } bytes) return;
        try
        {
            using (var next = File.Create(path + ".new"))
            {
                next.Write(bytes);
                next.Flush(flushToDisk: waitsForDisk);
            }
            File.Move(path + ".new", path, overwrite: true);
            written = bytes;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            complain($"The state cannot be saved: {fault.Message}");
        }
    }
}
