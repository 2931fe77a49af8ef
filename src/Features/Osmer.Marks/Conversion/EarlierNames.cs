using Osmer.Viewer.Relations;

namespace Osmer.Marks.Convert3DMark;

/// <summary>Translates the numbers of views and the names of parts of the earlier product.</summary>
public static class EarlierNames
{
    extension(ResRelationDao dao)
    {
        /// <summary>Changes the bookmarks in place; what has no counterpart stays, and of several the first counts.</summary>
        public List<BookMarkEntity> Convert3DToZentor(List<BookMarkEntity> list)
        {
            var parts = DBUtils._DBInstance().ExecuteQuery($"select * from veva_relation_model_3d")
                .ToLookup(row => row.Plain("model_name_3d"), row => row.Plain("model_name_zentor"));
            foreach (var (snapshot, bookmark) in list)
            {
                bookmark.appid = AnatomyConvertZentorDefined.GetInstance().AnatomyConvertZentorNoun(bookmark.appid);
                foreach (var state in (snapshot.mms ?? []).OfType<mm>().Where(state => state.name.Length > 0))
                    state.name = parts[state.name].FirstOrDefault(state.name);
            }
            return list;
        }
    }
}
