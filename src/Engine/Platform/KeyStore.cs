/*
 * Gets a secret key of a given length from the operating system, or makes a random one and stores
 * it there. FindOrMake picks the way by platform: FromWindows on the caller's thread, FromKeyring
 * on a worker with a time limit, and null on other systems. Both ways look for a stored key first
 * and hand out a fresh one only once it has been stored. Exceptions from either end in FindOrMake,
 * which logs them and gives null.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Diya;

/// <summary>
/// The system's own store of secrets: the keyring of a Linux desktop, the user's protected data on Windows. A key is made there once and
/// found again in later runs.
/// </summary>
static unsafe class KeyStore
{
    // A locked keyring asks the player for a password; the game does not wait for that for ever.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    /// <summary>The key; null where no store answers.</summary>
    public static byte[]? FindOrMake(int size)
    {
        try
        {
            if (OperatingSystem.IsWindows()) return FromWindows(size);
            if (!OperatingSystem.IsLinux()) return null;
            // The keyring call blocks, so it runs on another thread, where the wait for it can be
            // given up.
            var search = Task.Run(() => FromKeyring(size));
            return search.Wait(patience) ? search.Result : null;
        }
        catch (Exception exception)
        {
            // Wait wraps what the task threw in an AggregateException, so the inner message is the
            // telling one. Its full stop goes, as the sentence runs on.
            Log.Info($"There is no key store here ({(exception.InnerException ?? exception).Message.TrimEnd('.')}); the vault's key lies in the data folder.");
            return null;
        }
    }

    // Linux

    static byte[]? FromKeyring(int size)
    {
        var schemaName = Marshal.StringToCoTaskMemUTF8("game.vault");
        var attributeName = Marshal.StringToCoTaskMemUTF8("game");
        var attributeValue = Marshal.StringToCoTaskMemUTF8(Engine.Options.Title);
        // A schema is its name, flags, 32 pairs of attribute name and kind (0 is text), and 64 reserved bytes.
        var schema = stackalloc nint[2 + 2 * 32 + 8];
        // The zeros matter: they give flags of 0, text as the attribute's kind, and an empty name
        // that ends the list after the one attribute.
        new Span<nint>(schema, 2 + 2 * 32 + 8).Clear();
        schema[0] = schemaName;
        schema[2] = attributeName;
        var glib = NativeLibrary.Load("libglib-2.0.so.0");
        // Hashes and compares keys by their characters, not by their addresses. The table gets no
        // functions to free its entries, so the strings stay ours until the finally block.
        var attributes = g_hash_table_new(NativeLibrary.GetExport(glib, "g_str_hash"), NativeLibrary.GetExport(glib, "g_str_equal"));
        try
        {
            g_hash_table_insert(attributes, attributeName, attributeValue);
            nint error = 0;
            var found = secret_password_lookupv_sync(schema, attributes, 0, &error);
            // This comes before the look at the result: nothing found without an error means that
            // no key is stored yet, and only then may one be made.
            if (error != 0) throw new InvalidOperationException("the keyring does not answer");
            if (found != 0)
            {
                var text = Marshal.PtrToStringUTF8(found)!;
                secret_password_free(found);
                // A key of another length gives null and stays stored; text that is not Base64
                // throws.
                return Convert.FromBase64String(text) is { } key && key.Length == size ? key : null;
            }
            // Stored as Base64, since the keyring takes text that ends at a zero byte: 32 bytes
            // become 44 characters.
            var fresh = RandomNumberGenerator.GetBytes(size);
            var stored = secret_password_storev_sync(schema, attributes, null, Engine.Options.Title, Convert.ToBase64String(fresh), 0, &error);
            return stored != 0 && error == 0 ? fresh : throw new InvalidOperationException("the keyring takes no key");
        }
        finally
        {
            g_hash_table_unref(attributes);
            Marshal.FreeCoTaskMem(schemaName);
            Marshal.FreeCoTaskMem(attributeName);
            Marshal.FreeCoTaskMem(attributeValue);
        }
    }

    [DllImport("libglib-2.0.so.0")] static extern nint g_hash_table_new(nint hash, nint equal);
    [DllImport("libglib-2.0.so.0")] static extern int g_hash_table_insert(nint table, nint key, nint value);
    [DllImport("libglib-2.0.so.0")] static extern void g_hash_table_unref(nint table);
    [DllImport("libsecret-1.so.0")] static extern nint secret_password_lookupv_sync(nint* schema, nint attributes, nint cancel, nint* error);
    [DllImport("libsecret-1.so.0")] static extern void secret_password_free(nint password);
    [DllImport("libsecret-1.so.0")] static extern int secret_password_storev_sync(nint* schema, nint attributes,
        [MarshalAs(UnmanagedType.LPUTF8Str)] string? collection,
        [MarshalAs(UnmanagedType.LPUTF8Str)] string label, [MarshalAs(UnmanagedType.LPUTF8Str)] string password, nint cancel, nint* error);

    // Windows seals the key for this user; the sealed key lies in the data folder.

    static byte[]? FromWindows(int size)
    {
        var path = Files.DataPath("vault.sealed");
        // A file that does not open, or holds a key of another length, leads to a new key.
        if (File.Exists(path) && Protect(File.ReadAllBytes(path), open: true) is { } known && known.Length == size) return known;
        var fresh = RandomNumberGenerator.GetBytes(size);
        // Sealing comes before the old file is touched, so a failure here leaves that in place.
        if (Protect(fresh, open: false) is not { } closed) return null;
        if (File.Exists(path)) Files.SetAside(path);
        Files.Replace(path, closed);
        return fresh;
    }

    /// <summary>
    /// Passed to Windows as it lies in memory, so the order and types of the fields must stay.
    /// </summary>
    struct Blob
    {
        public int Size;
        public byte* Data;
    }

    /// <summary>
    /// Seals the data, or opens it again; null when Windows refuses.
    /// </summary>
    static byte[]? Protect(byte[] data, bool open)
    {
        // Forbids prompts: where Windows would have to ask the user, the call fails instead.
        const int NoQuestions = 1;
        fixed (byte* bytes = data)
        {
            Blob from = new() { Size = data.Length, Data = bytes }, to;
            if (open ? CryptUnprotectData(&from, 0, 0, 0, 0, NoQuestions, &to) == 0 : CryptProtectData(&from, 0, 0, 0, 0, NoQuestions, &to) == 0)
                return null;
            // Windows allocated the output, so it is copied into a managed array before LocalFree
            // releases it.
            var result = new Span<byte>(to.Data, to.Size).ToArray();
            LocalFree((nint)to.Data);
            return result;
        }
    }

    [DllImport("crypt32")] static extern int CryptProtectData(Blob* from, nint description, nint entropy,
        nint reserved, nint prompt, int flags, Blob* to);
    [DllImport("crypt32")] static extern int CryptUnprotectData(Blob* from, nint description, nint entropy,
        nint reserved, nint prompt, int flags, Blob* to);
    [DllImport("kernel32")] static extern nint LocalFree(nint memory);
}
