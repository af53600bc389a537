using System.Security.Cryptography;
using System.Text.Json;

namespace Realm;

/// <summary>All accounts with their characters, kept in one file that is replaced whole.</summary>
public sealed class Accounts
{
    static readonly JsonSerializerOptions json = new() { WriteIndented = true };

    readonly Lock gate = new();
    readonly RealmOptions options;
    readonly string file;
    readonly List<Account> accounts;

    internal Accounts(RealmOptions options)
    {
        this.options = options;
        file = Path.Combine(options.DataFolder, "accounts.json");
        accounts = File.Exists(file) ? JsonSerializer.Deserialize<List<Account>>(File.ReadAllText(file))! : [];
    }

    /// <summary>Opens an account. The password is what the client sends for it: its MD5 in hexadecimal digits.</summary>
    public LoginStatus Create(string name, string password, string email, out Account? account)
    {
        lock (gate)
        {
            account = null;
            if (accounts.Exists(known => Same(known.Name, name))) return LoginStatus.UsernameUsed;
            if (email.Length > 0 && accounts.Exists(known => Same(known.Email, email))) return LoginStatus.EmailUsed;
            var salt = RandomNumberGenerator.GetBytes(16);
            accounts.Add(account = new() { Id = NextId(), Name = name, Email = email, Salt = salt, Password = Digest(password, salt) });
            Save();
            return LoginStatus.Success;
        }
    }

    internal LoginStatus Login(string name, string password, out Account? account)
    {
        lock (gate)
        {
            account = accounts.Find(known => Same(known.Name, name));
            if (account is null || !CryptographicOperations.FixedTimeEquals(account.Password, Digest(password, account.Salt))) return LoginStatus.InvalidPassword;
            return account.Banned ? LoginStatus.Banned : LoginStatus.Success;
        }
    }

    /// <summary>Gives an account a character, or says why not.</summary>
    public string? AddCharacter(Account account, Properties wishes, out Character? character)
    {
        lock (gate)
        {
            character = null;
            var name = wishes.Need<string>("characterName").Trim();
            if (name.Length is < 3 or > 20) return "The name has to have 3 to 20 letters.";
            if (accounts.Exists(known => known.Characters.Exists(other => Same(other.Name, name)))) return "The name is taken.";
            if (account.Characters.Count >= options.CharacterSlots) return "All character slots are filled.";
            var id = NextId();
            character = new()
            {
                Id = id,
                Properties = new(wishes) { ["characterId"] = new Oid(id), ["characterName"] = name, ["model"] = wishes.Find<string>("prefab") ?? "", ["level"] = 1 },
            };
            account.Characters.Add(character);
            Save();
            return null;
        }
    }

    public bool DeleteCharacter(Account account, long id)
    {
        lock (gate)
        {
            if (account.Characters.RemoveAll(character => character.Id == id) == 0) return false;
            Save();
            return true;
        }
    }

    /// <summary>Changes something of an account or a character, and keeps it.</summary>
    public void Change(Action change)
    {
        lock (gate)
        {
            change();
            Save();
        }
    }

    long NextId() => 1 + accounts.SelectMany(account => account.Characters.Select(character => character.Id).Append(account.Id)).DefaultIfEmpty(1000).Max();

    void Save()
    {
        var next = file + ".new";
        File.WriteAllText(next, JsonSerializer.Serialize(accounts, json));
        File.Move(next, file, overwrite: true);
    }

    static bool Same(string a, string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    byte[] Digest(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, options.PasswordRounds, HashAlgorithmName.SHA256, 32);
}
