/*
 * Fills the content tables with rows drawn from the body catalogue, muscles, acupoints, areas,
 * animations and lessons, then writes two databases, a layer tree, question banks and model
 * libraries from them. Run does nothing while the ledger holds the stamp of all Sources. Otherwise
 * the row steps work on the same tables in turn, with the part list that BodyRows returns, and
 * must be through before TableFolder.Finish. The ledger is noted last, so a run that throws
 * records nothing.
 */
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using Osmer.Content.Exams;
using Osmer.Content.Motion;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using Osmer.Content.Ultrasound;

namespace Osmer.Content.Steps;

/// <summary>Writes the Chinese and the English database, and the files that are made from the same tables.</summary>
internal sealed class DatabaseStep(Workshop shop, AreasInWork areas, Lazy<Animations?> animations) : BuildStep(shop)
{
    public const string Product = "databases";

    /// <summary>
    /// Catalogue and SurveyFile are outputs of the build itself; listed here, a changed body or
    /// survey renews the databases as well.
    /// </summary>
    private string[] Sources
    {
        get
        {
            var content = Shop.Sources;
            return
            [
                Shop.Source("tables"),
                Shop.Source("texts"),
                Muscle.FileIn(content),
                OtherNames.FileIn(content),
                .. AskedRows.FilesIn(content),
                ModelLibraries.FileIn(content),
                MovingBody.FolderIn(content),
                Lessons.FolderIn(content),
                Chart.FolderIn(content),
                ExamTables.FolderIn(content),
                Shop.ViewPictures,
                Shop.Catalogue,
                Shop.SurveyFile,
            ];
        }
    }

    public override void Run()
    {
        var stamp = KeyOf(Sources);
        if (Ledger.Holds(Product, stamp)) return;
        Shop.Steps.Tell("tables");
        var content = Shop.Sources;
        var tables = TableFolder.Read(Shop.Source("tables"), "content/tables");
        // Needs the catalogue on disk already, which BodyStep writes.
        var body = BodyCatalogue.Read(Shop.Catalogue)!;
        // The ear entries join a copy of the catalogue: parts is built with them, while body.Parts
        // and the file stay without.
        var parts = BodyRows.AddTo(tables, body with { Parts = [.. body.Parts, .. Ear.Entries(content)] }, TableFolder.Read(Shop.Source("texts"), "content/texts"));
        new MuscleRows(tables, parts, body.Groups, Muscle.ReadAll(content, parts)).AddAll();
        // When no survey can be had, the acupuncture rows are left out and the rest goes on.
        if (Survey.Read(Shop.SurveyFile) is { } survey) AcupunctureRows.AddTo(tables, parts, content, survey);
        areas.Subjects.AddRows(tables, parts);
        AnimationRows.AddTo(tables, parts, animations.Value);
        // Without animations there is no moving body to take a posture from, so Posture.None
        // stands in.
        new UltrasoundRows(tables, parts, animations.Value?.Body.Posture ?? Posture.None).AddAll(Lessons.Read(content));
        new SearchRows(tables, parts, content).AddAll(body.Groups);
        Bundles.Number(Shop.Packaged("download"), tables.Named(Bundles.Table));
        var banks = BankFiles.Write(content, new Examiner(content, tables, parts, body.Groups), Shop.Packaged());

        var finished = TableFolder.Finish(tables, parts);
        Table groups = tables.Named("res_model_parent"), structures = tables.Named("veva_submodel");
        string layers = Shop.Packaged("Resources", "NewLayerData.json"), chinese = Shop.Packaged("db", "content.db"), english = Shop.Packaged("db", "content_en.db");
        LayerTree.Write(layers, groups, structures);
        Shop.Steps.Warn(LayerTree.Overfilled(groups, structures));
        DatabaseFile.Write(chinese, finished.Chinese, false, stamp);
        DatabaseFile.Write(english, finished.English, true, stamp);
        var libraries = ModelLibraries.Write(content, tables.Named("veva_noun"), parts, Shop.Packaged());
        Ledger.Note(Product, stamp, [chinese, english, layers, .. banks, .. libraries]);
    }
}
