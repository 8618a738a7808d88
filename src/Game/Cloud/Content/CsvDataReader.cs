using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>One slot of content for races.</summary>
public sealed record CsvFileParameter(int SlotNo, int EasyLevelNo, int MediumLevelNo, int HardLevelNo);

/// <summary>Reads the stored list of slots: a header, then a line of four numbers for each.</summary>
public sealed class CsvDataReader : Singleton<CsvDataReader>
{
    /// <summary>None until a list has been read.</summary>
    public IReadOnlyList<CsvFileParameter>? MultiplayerLevelDataList { get; private set; }

    protected override void OnCreated() => CsvReadData();

    public void CsvReadData()
    {
        if (StoredFiles.Load($"{CategoryManager.Lists}/MultiplayerZipSlotList.csv", text => text) is { } list) CsvReading(list);
    }

    /// <summary>A line with too few fields ends the list.</summary>
    public void CsvReading(string CsvDataInputString) => MultiplayerLevelDataList =
    [
        .. CsvDataInputString.Split('\n').Skip(1).Where(line => line != "")
            .Select(line => Array.ConvertAll(line.Split(';'), number => number.TryParseInt(0))).TakeWhile(row => row.Length >= 4)
            .Select(row => new CsvFileParameter(row[0], row[1], row[2], row[3])),
    ];
}
