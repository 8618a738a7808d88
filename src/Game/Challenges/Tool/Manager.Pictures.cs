using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>Where pictures come from, and the new grid over one of them.</summary>
public sealed partial class Manager
{
    /// <summary>Far more than can be saved, and still quick to draw.</summary>
    const int LargestGrid = 40;

    const string NoImage = "Please Select image for create level";

    bool isColoured, isFromServer;
    string[] allImagesPath = [];
    int currentSelectedImageId, previousGridSize;
    Errand? listing, loading;

    /// <summary>The picture under the grid. The source and the name that is shown can change while it lies there.</summary>
    (string Name, bool IsFromServer) laid = ("", false);

    PuzzleFolder ImagesFolder => Folder(pathForImagesFolderInp, "images load");
    PictureServer Server => new(World.The<ServiceSettings>()["pictureServer"]);

    bool IsBusy => listing is { Ended: false } || loading is { Ended: false } || IsGrouping;

    void OnPathForImagesFolderToggleCheck() => World.Device.OpenLink(ImagesFolder.Address);

    // ---------- the list ----------

    void TakeSource(bool server)
    {
        listing?.Cancel();
        (isFromServer, allImagesPath, currentSelectedImageId) = (server, [], 0);
    }

    void OnPathForImagesSelectionLocalCheck()
    {
        TakeSource(server: false);
        allImagesPath = ImagesFolder.Names;
        currentSelectedImageId = Math.Max(0, Array.IndexOf(allImagesPath, pathForImagesInp.Value));
    }

    void ListImagesIfLocal()
    {
        if (!isFromServer && Directory.Exists(pathForImagesFolderInp.Value)) OnPathForImagesSelectionLocalCheck();
    }

    void OnPathForImagesSelectionServerCheck()
    {
        TakeSource(server: true);
        pathForImagesInp.Value = "";
        listing = Send(Server.List, names => GoOn(() =>
        {
            allImagesPath = names.Answer ?? throw new RefusedException($"The server has listed no images: {names.Failure!.Message}");
            pathForImagesInp.Value = allImagesPath.FirstOrDefault("");
        }));
    }

    /// <summary>Another picture gets a new grid; at the ends of the list only the name is shown again.</summary>
    void SelectImage(int step)
    {
        if (allImagesPath.Length == 0) return;
        int before = currentSelectedImageId;
        currentSelectedImageId = Math.Clamp(before + step, 0, allImagesPath.Length - 1);
        pathForImagesInp.Value = allImagesPath[currentSelectedImageId];
        if (currentSelectedImageId != before) OnGenerateButtonPressed();
    }

    // ---------- a new grid ----------

    int GridSize() =>
        gridSizeInp.Value == "" ? throw new RefusedException("Please input Grid Size for level Create")
        : gridSizeInp.Value.TryParseInt(3) is > 3 and <= LargestGrid and var size ? size
        : throw new RefusedException("Please input valid Grid Size for level Create");

    void OnGridSizeSelectionCheck()
    {
        if (GridSize() != previousGridSize) OnGenerateButtonPressed();
    }

    void OnGenerateButtonPressed()
    {
        int size = previousGridSize = GridSize();
        RemoveMaingridAndGroupGenerate();
        ShowWithPicture(HexaPuzzle.CreateNewPuzzle(size, size, pictured: !isColoured));
    }

    /// <summary>Lays a puzzle on the table, as soon as the picture that is named has been read and fitted to it.</summary>
    void ShowWithPicture(HexaPuzzle puzzle)
    {
        if (isColoured)
        {
            Show(puzzle, null);
            return;
        }
        string name = pathForImagesInp.Value;
        var open = Source(name);
        laid = (name, isFromServer);
        var (width, height) = HexaPuzzle.PictureSize(Math.Clamp(puzzle.Rows, 1, LargestGrid), Math.Clamp(puzzle.Columns, 1, LargestGrid));
        loading = Send(async cancel =>
        {
            using var file = await open(cancel).ConfigureAwait(false);
            return PictureFile.Read(file, _ => new(width, height));
        }, picture => GoOn(() =>
            Show(puzzle, picture.Answer ?? throw new RefusedException($"{NoImage} ({name}: {picture.Failure!.Message})"))), within: 60);
    }

    /// <summary>What opens a picture, on another thread.</summary>
    Func<CancellationToken, Task<Stream>> Source(string name)
    {
        if (name == "") throw new RefusedException(isFromServer ? NoImage : "Please input image name for image load");
        var server = Server;
        if (isFromServer) return cancel => server.DownloadOriginalImage(name, cancel);
        string path = ImagesFolder.PathOf(name);
        return File.Exists(path) ? _ => Task.FromResult<Stream>(File.OpenRead(path))
            : throw new RefusedException("Image not present at path");
    }
}
