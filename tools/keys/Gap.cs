namespace Veyldrift.Keys;

/// <summary>A key that is missing, with the first who asks for it.</summary>
internal sealed record Gap(Request Request, bool IsFault)
{
    // The opening film is no picture of the forge, and these two fonts come from the player's system.
    private static readonly string[] s_Exempt = ["Cinematics/intro", "cjk_zh", "cjk_ja"];

    /// <summary>Holds the repository's sources against the art, sound and texts that the running host has.</summary>
    public static List<Gap> FindAll(string root)
    {
        var catalogue = new Catalogue(root);
        IEnumerable<Request> requests = [.. ContentKeys.All, .. CodeKeys.In(root), .. TextKeys.In(root), .. catalogue.Requests];

        return
        [
            .. from request in requests
               where !request.IsMet
               group request by request.Key into askers
               let neediest = askers.MinBy(request => request.HasFallback)
               let isExcused = neediest.HasFallback || catalogue.NamesFallbackFor(neediest.Key) || s_Exempt.Contains(neediest.Key)
               orderby askers.Key
               select new Gap(neediest, IsFault: !isExcused),
        ];
    }

    public override string ToString() => $"{Request.Shelf,-12}{Request.Key,-36} {Request.Asker}";
}
