// Desktop.Run's result becomes the exit code: 2 for malformed arguments.
return Desktop.Run(args, Console.Out, Console.Error);
