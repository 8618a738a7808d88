namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Cloud = new(new()
    {
    });
}
