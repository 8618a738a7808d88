using System.Globalization;

namespace Windlings.Bench;

/// <summary>One figure; where many were taken, their median and the one that 95 of 100 keep below.</summary>
sealed record Row(string Name, string Unit, double Value, double? High = null)
{
    public static Row Of(string name, string unit, List<double> values)
    {
        values.Sort();
        return new(name, unit, values[values.Count / 2], values[values.Count * 95 / 100]);
    }
}

/// <summary>What was measured in one run. It is kept as lines with tabs.</summary>
sealed class Table : List<Row>
{
    public static Table Read(string file) =>
        [.. File.ReadLines(file).Select(line => line.Split('\t'))
            .Select(cells => new Row(cells[0], cells[1], double.Parse(cells[2], CultureInfo.InvariantCulture)))];

    public string Save()
    {
        string file = Path.Combine("out", $"bench-{DateTime.Now:yyyy-MM-dd-HHmmss}.tsv");
        File.WriteAllLines(file, this.Select(row =>
            string.Create(CultureInfo.InvariantCulture, $"{row.Name}\t{row.Unit}\t{row.Value:0.###}\t{row.High:0.###}")));
        return file;
    }

    /// <summary>Shows other runs beside this one.</summary>
    public void Print(params (string Name, Table? Run)[] others)
    {
        others = [.. others.Where(other => other.Run != null)];
        Line("", "median", "95 %", others.Select(other => other.Name));
        foreach (var row in this)
            Line($"{row.Name}, {row.Unit}", $"{row.Value:0.00}", $"{row.High:0.00}",
                others.Select(other => $"{other.Run!.Find(same => same.Name == row.Name)?.Value:0.00}"));

        static void Line(string name, string median, string high, IEnumerable<string> others) =>
            Console.WriteLine($"{name,-44}{median,10}{high,10}{string.Concat(others.Select(other => $"{other,10}"))}".TrimEnd());
    }
}
