using Realm;

var folder = args is ["--data", var given, ..] ? given
    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Vellumar", "realm");
using var realm = new PracticeRealm(new() { DataFolder = folder, Inhabited = true });
Console.WriteLine($"""
    The practice realm is open on {realm.Host}; its accounts are in {folder}.
      master              {realm.Master.Port}
      master (datagrams)  {realm.Resolve.Port}
      definitions         {realm.Definitions.Port}
    {realm.PublicKey}
    Enter ends it.
    """);
Console.ReadLine();
