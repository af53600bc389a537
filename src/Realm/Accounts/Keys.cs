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

    Keys(string pem) => rsa.ImportFromPem(pem);

    /// <summary>For the client, as PEM text.</summary>
    public string PublicKey => rsa.ExportSubjectPublicKeyInfoPem();

    /// <summary>Begins to make the pair that a first start will need, beside whatever else the start does.</summary>
    internal static void Prepare(string folder)
    {
        if (!firstPair.IsValueCreated && !File.Exists(FileIn(folder))) _ = Task.Run(static () => firstPair.Value);
    }

    internal static Keys Open(string folder, bool waitsForDisk)
    {
        var file = FileIn(folder);
        if (!File.Exists(file)) Keep(firstPair.Value, file, waitsForDisk);
        return new(File.ReadAllText(file));
    }

    static string FileIn(string folder) => Path.Combine(folder, "realm.key");

    static void Keep(string pem, string file, bool waitsForDisk)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // Under another name first: half a key would stop every later start.
        using (var stream = new FileStream(file + ".new", options))
        {
            stream.Write(Encoding.ASCII.GetBytes(pem));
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
