namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Services = new(new()
    {
    });
}
