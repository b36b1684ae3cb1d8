System.Console.WriteLine("No project data yet.");
