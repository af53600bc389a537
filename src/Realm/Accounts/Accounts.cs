using System.Security.Cryptography;

namespace Realm;

/// <summary>All accounts with their characters. Its methods can be called from any thread.</summary>
public sealed class Accounts
{
    readonly World world;
    readonly List<Account> accounts;

    internal Accounts(World world, List<Account> accounts)
    {
        this.world = world;
        this.accounts = accounts;
    }

    /// <summary>Present or not.</summary>
    public IReadOnlyList<Character> Characters => world.Do(_ => accounts.SelectMany(static account => account.Characters).ToList());

    public Account? Find(string name) => world.Do(_ => accounts.Find(known => Same(known.Name, name)));

    public Account OwnerOf(Character character) => world.Do(_ => accounts.First(known => known.Characters.Contains(character)));

    public Character? FindCharacter(string name) => Characters.FirstOrDefault(character => Same(character.Name, name));

    public Character? FindCharacter(long id) => Characters.FirstOrDefault(character => character.Id == id);

    /// <summary>Opens an account. The password is what the client sends for it: its MD5 in hexadecimal digits.</summary>
    public LoginStatus Create(string name, string password, string email, out Account? account)
    {
        (var status, account) = world.Do<(LoginStatus, Account?)>(_ =>
        {
            if (Find(name) is not null) return (LoginStatus.UsernameUsed, null);
            if (email.Length > 0 && accounts.Exists(known => Same(known.Email, email))) return (LoginStatus.EmailUsed, null);
            var opened = new Account { Id = world.NextId(), Name = name, Email = email, AdminLevel = world.Options.AdminLevel };
            accounts.Add(opened);
            SetPassword(opened, password);
            return (LoginStatus.Success, opened);
        });
        return status;
    }

    /// <summary>The password is given as for <see cref="Create"/>.</summary>
    public void SetPassword(Account account, string password) => Change(() =>
    {
        account.Salt = RandomNumberGenerator.GetBytes(16);
        account.Password = Digest(password, account.Salt);
    });

    public LoginStatus Login(string name, string password, out Account? account)
    {
        account = Find(name);
        if (account is null || !CryptographicOperations.FixedTimeEquals(account.Password, Digest(password, account.Salt)))
            return LoginStatus.InvalidPassword;
        return account.Banned ? LoginStatus.Banned : LoginStatus.Success;
    }

    /// <summary>Gives an account a character, or says why not.</summary>
    public string? AddCharacter(Account account, string name, Properties properties, out Character? character)
    {
        (var refusal, character) = world.Do<(string?, Character?)>(_ =>
        {
            if (name.Length is < 3 or > 16) return ("The name has to have 3 to 16 letters.", null);
            // Names stand in commands and in texts with markup.
            if (!char.IsLetter(name[0]) || !name.All(char.IsLetterOrDigit)) return ("A name has only letters and digits, a letter first.", null);
            if (FindCharacter(name) is not null) return ("The name is taken.", null);
            if (account.Characters.Count >= world.Options.CharacterSlots) return ("All character slots are filled.", null);
            return (null, Add(account, name, new(properties) { ["level"] = 1 }));
        });
        return refusal;
    }

    /// <summary>Deletes a character, but not while it is in the world.</summary>
    public bool DeleteCharacter(Account account, long id) => world.Do(_ =>
    {
        if (world.FindPlayer(id) is not null || account.Characters.Find(character => character.Id == id) is not { } character) return false;
        account.Characters.Remove(character);
        world.Raise(new Deleted(character));
        world.SaveSoon();
        return true;
    });

    /// <summary>Changes something of an account or a character, and saves it at once.</summary>
    public void Change(Action change) => world.Do(_ =>
    {
        change();
        world.SaveSoon();
    });

    /// <summary>A character on an account of its own, without a password.</summary>
    internal Character AddCompanion(string name, Properties properties)
    {
        var account = new Account { Id = world.NextId(), Name = $"({name})" };
        accounts.Add(account);
        return Add(account, name, properties);
    }

    Character Add(Account account, string name, Properties properties)
    {
        var id = world.NextId();
        var character = new Character { Id = id, Properties = new(properties) { ["characterId"] = new Oid(id), ["characterName"] = name } };
        account.Characters.Add(character);
        world.SaveSoon();
        return character;
    }

    static bool Same(string a, string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    byte[] Digest(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, world.Options.PasswordRounds, HashAlgorithmName.SHA256, 32);
}
