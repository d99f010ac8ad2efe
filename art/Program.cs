Console.WriteLine("art: draws and synthesises everything under data/");
