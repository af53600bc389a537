Console.WriteLine("The practice realm has no servers yet.");
