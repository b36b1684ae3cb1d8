System.Console.WriteLine("The game is not playable yet.");
