using System.Security.Cryptography;
using System.Text;

namespace Realm;

/// <summary>The key pair with which names and passwords travel. It is made at the first start and stays in the data folder.</summary>
public sealed class Keys
{
    /// <summary>Making one takes up to half a second, so all realms that a process opens for the first time get the same.</summary>
    static readonly Lazy<string> firstPair = new(static () =>
    {
        using var made = RSA.Create(2048);
        return made.ExportPkcs8PrivateKeyPem();
    });

    readonly RSA rsa = RSA.Create();

    Keys(byte[] pem) => rsa.ImportFromPem(Encoding.ASCII.GetString(pem));

    /// <summary>For the client, as PEM text.</summary>
    public string PublicKey => rsa.ExportSubjectPublicKeyInfoPem();

    /// <summary>Begins to make the pair that a first start will need, beside whatever else the start does.</summary>
    internal static void Prepare(string folder)
    {
        if (!firstPair.IsValueCreated && !File.Exists(FileIn(folder))) _ = Task.Run(static () => firstPair.Value);
    }

    /// <summary>Nothing that is kept was encrypted with it, so a damaged one is simply made anew.</summary>
    internal static Keys Open(RealmOptions options)
    {
        var file = FileIn(options.DataFolder);
        if (SavedText.Read(file, static pem => new Keys(pem), NoteDamage) is { } known) return known;
        var pem = Encoding.ASCII.GetBytes(firstPair.Value);
        Keep(pem, file, waitsForDisk: !options.DataIsThrownAway);
        return new(pem);

        void NoteDamage(string aside, string fault) => options.Noted(
            $"The realm's key was damaged, so it has a new one; clients elsewhere need that in their settings. The old one is kept as \"{aside}\". ({fault})");
    }

    static string FileIn(string folder) => Path.Combine(folder, "realm.key");

    static void Keep(byte[] pem, string file, bool waitsForDisk)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // Under another name first: half a key would stop every later start.
        using (var stream = new FileStream(file + ".new", options))
        {
            stream.Write(pem);
            // A power cut could otherwise leave the name of the file without its content.
            stream.Flush(flushToDisk: waitsForDisk);
        }
        File.Move(file + ".new", file);
    }

    internal string Decrypt(string text)
    {
        try
        {
            return Encoding.UTF8.GetString(rsa.Decrypt(Convert.FromBase64String(text), RSAEncryptionPadding.Pkcs1));
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException)
        {
            throw new ProtocolFault("A name or password is not encrypted with the realm's key.");
        }
    }
}
