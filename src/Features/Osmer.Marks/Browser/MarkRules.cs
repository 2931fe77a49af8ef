namespace Osmer.Marks;

/// <summary>What the state of a listed mark means, and what it allows.</summary>
public static class MarkRules
{
    /// <summary>The setting that holds the user's number as a member.</summary>
    internal const string MemberKey = "mbId";

    /// <summary>Behind the server that comes with the program sits nobody who would decide about a mark, so none waits for it either.</summary>
    private static bool HasReviewers => ViewerContext.Current.Servers.Own is null;

    extension(MarkerData mark)
    {
        public bool IsUnderReview => mark.pubState == "0" && HasReviewers;

        public bool IsPublished => mark.pubState == "1";

        public bool IsRejected => mark.pubState == "2";

        public bool IsDeleted => mark.deleteState == "0";

        public bool isCanCopy => !mark.IsUnderReview && !mark.IsDeleted;

        public bool isCanEdit => mark.isCanCopy && !mark.IsPublished;

        public bool isCanUpload => mark.isCanEdit && HasReviewers;

        /// <summary>Others may have collected what the user has published.</summary>
        public bool isCanDel => !mark.IsDeleted && !(mark.IsPublished && mark.mbId.Length > 0 && mark.mbId == ViewerContext.Current.Settings.GetString(MemberKey));
    }
}
