/*
 * Finds the commands by reflection and runs the one named by the first argument. A new command
 * needs no registration, only a concrete subclass of Command with a public constructor without
 * parameters.
 */
using Engine.Desktop;
using Gallery;

Command[] commands = typeof(Command).Assembly.GetTypes()
    .Where(static type => type.IsSubclassOf(typeof(Command)) && !type.IsAbstract)
    .Select(static type => (Command)Activator.CreateInstance(type)!)
    .OrderBy(static command => command.Name, StringComparer.Ordinal)
    .ToArray();

Command? command = args.Length > 0 ? Array.Find(commands, candidate => candidate.Name == args[0].ToLowerInvariant()) : null;
if (command == null)
{
    Console.WriteLine("gallery COMMAND [--shot FILE.png] [--frames N] [--data FOLDER] ...");
    foreach (Command known in commands)
        Console.WriteLine($"  {known.Name,-16} {known.Description}");
    // The bare call asks for the list and succeeds with 0, while an unknown name is an error and
    // gives 2.
    return args.Length == 0 ? 0 : 2;
}
try
{
    return command.Run(StartOptions.Parse("TessalyGallery", args[1..]));
}
catch (ArgumentException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
