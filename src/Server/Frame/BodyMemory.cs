namespace Windlings.Server.Frame;

/// <summary>The memory that the bodies of all requests share, since anybody can send one.</summary>
public sealed class BodyMemory
{
    public const int MostBytes = 128 << 20;

    int free = MostBytes;

    /// <summary>A part of it, which goes back with the request.</summary>
    public sealed class Share(BodyMemory memory) : IDisposable
    {
        int held;

        /// <returns>Whether there was room. Small bodies always get theirs.</returns>
        public bool Grow(int bytes)
        {
            int more = bytes - held;
            if (Interlocked.Add(ref memory.free, -more) < 0 && bytes > Bodies.MostBytes)
            {
                Interlocked.Add(ref memory.free, more);
                return false;
            }
            held = bytes;
            return true;
        }

        public void Dispose() => Interlocked.Add(ref memory.free, Interlocked.Exchange(ref held, 0));
    }
}
