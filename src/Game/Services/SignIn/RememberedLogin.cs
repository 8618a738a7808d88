using System.Text;
using Windlings.Engine;
using Windlings.Game.Cloud;

namespace Windlings.Game.Services;

/// <summary>The login between two runs, in a file that only its user can read: the token, then a line for each permission.</summary>
static class RememberedLogin
{
    public const string FileName = "Login.txt";

    /// <summary>It fits into an HTTP header: no line breaks, and nothing but visible ASCII.</summary>
    public static bool IsToken(string? text) => text is { Length: > 0 and < 16_000 } && !text.AsSpan().ContainsAnyExceptInRange('!', '~');

    public static Login? Read(World world) =>
        world.The<DataFolder>().Read(File(world))?.Split('\n') is [var token, .. var permissions] && IsToken(token)
            ? new(token, permissions) : null;

    /// <summary>One that can't be kept still holds for this run.</summary>
    public static void Keep(World world, Login login)
    {
        var text = Encoding.UTF8.GetBytes(string.Join('\n', [login.AccessToken, .. login.Permissions]));
        if (!world.The<DataFolder>().TryWriteNow(File(world), text, out var fault, isSecret: true))
            world.Log($"The login can't be kept: {fault}");
    }

    public static void Forget(World world) => world.The<DataFolder>().Delete(File(world));

    static string File(World world) => world.The<PerServer>()[FileName];
}
