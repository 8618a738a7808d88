using System.Diagnostics.CodeAnalysis;
using System.Xml;

namespace Windlings.Rules;

/// <summary>
/// Level files, checked at the door: whatever is wrong with a file ends in a fault that can be logged, never in half a
/// board. Inside the game a board is trusted.
/// </summary>
public static class LevelFile
{
    /// <summary>
    /// Reads a level as its author left it, for tools and the editor. With <paramref name="leaveOutStrays"/> things that
    /// lie beside the board are left out, so that an author can mend the level; without it they refuse the file.
    /// </summary>
    public static bool TryRead(Stream file, [NotNullWhen(true)] out Level? level, [NotNullWhen(false)] out string? fault, bool leaveOutStrays = false)
    {
        (level, fault) = (null, null);
        try
        {
            level = new LevelReader(LevelElements.Read(file), leaveOutStrays).Read();
            return true;
        }
        catch (Exception e) when (e is XmlException or FormatException or IOException)
        {
            fault = e.Message;
            return false;
        }
    }
}
