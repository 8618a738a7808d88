using System.Globalization;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>Content for races comes in slots, which take turns every few days.</summary>
public sealed partial class CategoryManager
{
    const string InstalledSlot = "MultiplayerDownloadSlotNo";

    /// <summary>-1 until it has been worked out.</summary>
    public int MultiplayerSlotNo { get; private set; } = -1;
    public bool isCheckMultiplayerSlotNoDone { get; private set; }

    Preferences Preferences => World.The<Preferences>();

    public static void DownloadResponseForMultiplayer(byte[] data, string fileName)
    {
        StoreList(data, fileName);
        CsvDataReader.Instance.CsvReadData();
    }

    /// <summary>Works out whose turn it is; a new slot discards the old content. Without slots or a start date nothing changes.</summary>
    public void CheckMultiplayerSlotNo()
    {
        isCheckMultiplayerSlotNoDone = true;
        int days = Preferences.GetInt("MultiplayerSlotNoDay", 7);
        if (days < 1 || CsvDataReader.Instance.MultiplayerLevelDataList is not { Count: > 0 and var count }) return;
        if (!DateTime.TryParse(Preferences.GetString("MultiplayerSlotNoDate"), CultureInfo.InvariantCulture, out var start)) return;

        int previous = Preferences.GetInt("SetMultiplayerSlotNo", MultiplayerSlotNo);
        int turns = Math.Max((IpAddressManager.Instance.newServerTime - start).Days - 1, 0) / days;
        Preferences.SetInt("TotalNoOfMultiplayerSlotNo", turns / count);
        MultiplayerSlotNo = turns % count + 1;
        if (MultiplayerSlotNo == previous) return;
        Data.DeleteFolder("Multiplayer");
        Preferences.SetInt(InstalledSlot, 0);
        Preferences.SetInt("SetMultiplayerSlotNo", MultiplayerSlotNo);
    }

    /// <summary>Notes that the slot's content is missing, if its folder holds no level's folder.</summary>
    public void MultiplayerFillDownloadList()
    {
        if (!ContentFolder.Slots.FilesOf($"{MultiplayerSlotNo}").Any(file => file.Split('/').Length > 4))
            Preferences.SetInt(InstalledSlot, 0);
    }

    /// <summary>Installs an archive with a folder for each slot, and in that one for each level.</summary>
    public void MultiplayerDownloadResponse(byte[] data, string fileName) => this.Unpack(fileName, data, files =>
    {
        if (files == null) return;
        ContentFolder.Slots.Install(files);
        Preferences.SetInt(InstalledSlot, MultiplayerSlotNo);
    });
}
