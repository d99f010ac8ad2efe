// One command a name: each shows, or prints, one thing of the game by itself.
Console.WriteLine("gallery: no command given");
