/*
 * Builds, for each type a record may hold, a pair of functions that write a value and read it
 * back. Make chooses the pair by type, and lists, tables and records take the pairs of their parts
 * from RecordForm<T>.Own, so one form reaches down through everything nested in it. The bytes
 * carry no names or types, so reading must take exactly the steps of writing, in the same order.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Diya;

/// <summary>
/// How values of one type stand in a <see cref="RecordFile"/>. Lists and tables are read into those that a new record has already.
/// </summary>
sealed record RecordForm<T>(Action<BinaryWriter, T> Write, Func<RecordReader, T, T> Read)
{
    /// <summary>
    /// Made once for each type, on first use, and shared by whatever holds that type.
    /// </summary>
    public static RecordForm<T> Own { get; } = (RecordForm<T>)RecordForms.Make(typeof(T));
}

static class RecordForms
{
    public static object Make(Type type)
    {
        if (type == typeof(int)) return new RecordForm<int>(static (writer, value) => writer.Write(value), static (reader, _) => reader.Value<int>());
        if (type == typeof(long))
            return new RecordForm<long>(static (writer, value) => writer.Write(value), static (reader, _) => reader.Value<long>());
        if (type == typeof(float))
            return new RecordForm<float>(static (writer, value) => writer.Write(value), static (reader, _) => reader.Value<float>());
        if (type == typeof(bool))
            return new RecordForm<bool>(static (writer, value) => writer.Write(value), static (reader, _) => reader.Value<bool>());
        if (type == typeof(string)) return new RecordForm<string?>(RecordReader.WriteText, static (reader, _) => reader.Text());
        if (type.IsEnum) return Call(nameof(Enum), [], type);
        // What is left here counts as a record, so simple types such as string must be caught
        // above. It needs a public constructor without parameters, or MakeGenericMethod throws.
        if (!type.IsGenericType) return Call(nameof(Record), [], type);
        return type.GetGenericTypeDefinition() == typeof(List<>) ? Call(nameof(List), [], type.GetGenericArguments())
            : type.GetGenericTypeDefinition() == typeof(Dictionary<,>) ? Call(nameof(Table), [], type.GetGenericArguments())
            : throw new NotSupportedException($"A record cannot hold a {type}.");
    }

    /// <summary>
    /// The type is known only at run time, hence the reflection. Makers are found by name alone, so
    /// a second method of the same name would make the lookup ambiguous.
    /// </summary>
    static object Call(string maker, object[] arguments, params Type[] types) =>
        typeof(RecordForms).GetMethod(maker, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(types).Invoke(null, arguments)!;

    static RecordForm<T> Enum<T>() where T : unmanaged, Enum =>
        new(static (writer, value) => writer.Write(Unsafe.As<T, int>(ref value)), static (reader, _) => reader.Value<T>());

    /// <summary>
    /// The count comes first, then the elements: a list of the ints 7 and 9 stands as 2, 7, 9,
    /// which is 12 bytes.
    /// </summary>
    static RecordForm<List<T>> List<T>()
    {
        var element = RecordForm<T>.Own;
        return new((writer, list) =>
        {
            writer.Write(list.Count);
            foreach (var value in list) element.Write(writer, value);
        }, (reader, list) =>
        {
            var count = reader.Value<int>();
            list ??= [];
            list.EnsureCapacity(count);
            while (count-- > 0) list.Add(element.Read(reader, default!));
            return list;
        });
    }

    static RecordForm<Dictionary<TKey, TValue>> Table<TKey, TValue>() where TKey : notnull
    {
        var (key, value) = (RecordForm<TKey>.Own, RecordForm<TValue>.Own);
        return new((writer, table) =>
        {
            writer.Write(table.Count);
            foreach (var entry in table)
            {
                key.Write(writer, entry.Key);
                value.Write(writer, entry.Value);
            }
        }, (reader, table) =>
        {
            var count = reader.Value<int>();
            // Filling the table that the record's constructor made keeps its comparer; a new one
            // is made only where there was none.
            table ??= [];
            table.EnsureCapacity(count);
            while (count-- > 0) table.Add(key.Read(reader, default!), value.Read(reader, default!));
            return table;
        });
    }

    static RecordForm<T> Record<T>() where T : new()
    {
        // Writing and reading walk this same array, whose order comes from PropertiesOf, and so
        // they stay in step.
        Member<T>[] members = [.. RecordFile.PropertiesOf(typeof(T))
            .Select(static property => (Member<T>)Call(nameof(Property), [property], typeof(T), property.PropertyType))];
        return new((writer, record) =>
        {
            foreach (var member in members) member.Write(writer, record);
        }, (reader, _) =>
        {
            var record = new T();
            foreach (var member in members) member.Read(reader, record);
            return record;
        });
    }

    static Member<T> Property<T, TValue>(PropertyInfo property)
    {
        var form = RecordForm<TValue>.Own;
        var get = property.GetMethod!.CreateDelegate<Func<T, TValue>>();
        var set = property.SetMethod!.CreateDelegate<Action<T, TValue>>();
        // Reading passes the property's present value on, which is how a list or table gets to be
        // filled in place; the result is set in any case, as other forms return a new value.
        return new((writer, record) => form.Write(writer, get(record)), (reader, record) => set(record, form.Read(reader, get(record))));
    }

    sealed record Member<T>(Action<BinaryWriter, T> Write, Action<RecordReader, T> Read);
}
