namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Ads = new(new()
    {
    });
}
