using System.Security.Cryptography;
using System.Text;

namespace Diya;

/// <summary>
/// Seals short secrets, such as a remembered password, so that they may lie in a file. The key is the system's to keep where it has a key
/// store, else in a file that only this user can read.
/// </summary>
public static class Vault
{
    const int KeySize = 32, NonceSize = 12, TagSize = 16;
    const byte Version = 1;
    static byte[]? key;

    /// <summary>The sealed form of a secret, as Base64 text. Sealing the same secret twice gives two texts.</summary>
    public static string Seal(string secret)
    {
        var clear = Encoding.UTF8.GetBytes(secret);
        var whole = new byte[1 + NonceSize + TagSize + clear.Length];
        whole[0] = Version;
        var nonce = whole.AsSpan(1, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key, TagSize);
        cipher.Encrypt(nonce, clear, whole.AsSpan(1 + NonceSize + TagSize), whole.AsSpan(1 + NonceSize, TagSize));
        return Convert.ToBase64String(whole);
    }

    /// <summary>The secret in a sealed text; null when the text is none that this player's vault has sealed.</summary>
    public static string? Open(string text)
    {
        var whole = new byte[text.Length];
        if (!Convert.TryFromBase64String(text, whole, out var length) || length < 1 + NonceSize + TagSize || whole[0] != Version) return null;
        var clear = new byte[length - 1 - NonceSize - TagSize];
        try
        {
            using var cipher = new AesGcm(Key, TagSize);
            cipher.Decrypt(whole.AsSpan(1, NonceSize), whole.AsSpan(1 + NonceSize + TagSize, clear.Length),
                whole.AsSpan(1 + NonceSize, TagSize), clear);
            return Encoding.UTF8.GetString(clear);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    /// <summary>
    /// The secret in a stored text that may be from before secrets were sealed: then the text itself is it. What was sealed with a key that
    /// is gone is lost, and empty.
    /// </summary>
    public static string OpenOld(string text) => Open(text) ?? (IsSealed(text) ? "" : text);

    /// <summary>Whether a text has the form of a sealed one, whoever sealed it.</summary>
    public static bool IsSealed(string text)
    {
        Span<byte> whole = new byte[text.Length];
        return Convert.TryFromBase64String(text, whole, out var length) && length >= 1 + NonceSize + TagSize && whole[0] == Version;
    }

    static byte[] Key => key ??= KeyOfThisRun();

    /// <summary>A key that is out of reach may still open what it has sealed, some other time: until then nobody is kept from logging in.</summary>
    static byte[] KeyOfThisRun()
    {
        try
        {
            return FindKey();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning("The vault's key is out of reach; what is sealed now opens in this run alone", exception);
            return RandomNumberGenerator.GetBytes(KeySize);
        }
    }

    static byte[] FindKey()
    {
        var path = Files.DataPath("vault.key");
        // Once a key lies in the file it stays the key, also when a key store turns up later: what it sealed must open.
        if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KeySize } known) return known;
        // A data folder of its own keeps its key to itself.
        if (Engine.Options.DataFolder is null && KeyStore.FindOrMake(KeySize) is { } kept) return kept;
        var fresh = RandomNumberGenerator.GetBytes(KeySize);
        if (File.Exists(path)) Log.Warning($"The vault's key was damaged; what it had sealed is lost. It is kept as \"{Files.SetAside(path)}\".");
        var access = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) access.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, access);
        file.Write(fresh);
        Files.Flush(file);
        return fresh;
    }

    [OnLoad(StartStep.Preferences)]
    static void Reset() => key = null;
}
