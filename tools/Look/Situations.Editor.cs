namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Editor = new(new()
    {
    });
}
