Console.WriteLine("Windlings");
