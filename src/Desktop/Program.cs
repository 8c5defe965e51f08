Console.WriteLine("Mossmere");
