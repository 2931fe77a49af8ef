/*
 * Runs the benchmarks named on the command line one after another, or all those listed when no
 * name is given. Names are compared exactly, upper and lower case included, and an unknown one
 * starts nothing.
 */
using Osmer.Benchmarks;

// With some of the names below, only those.
bool Wants(string name) => args.Length == 0 || args.Contains(name);

// One body is built for the three that share it, and only if at least one of them is wanted.
if (Wants("rays") || Wants("drawing") || Wants("parts"))
{
    Console.WriteLine($"{BodyOfBalls.PartCount} parts, {BodyOfBalls.TriangleCount / 1e6:F1} million triangles; times in milliseconds, median and best");
    var body = new BodyOfBalls();
    if (Wants("rays")) new RayBenchmark(body).Run();
    if (Wants("drawing")) new DrawingBenchmark(body).Run();
    if (Wants("parts")) new PartBenchmark(body).Run();
}

if (Wants("views")) ViewBenchmark.Run();
if (Wants("content")) await ContentBenchmark.Run();
if (Wants("search")) await SearchBenchmark.Run();
if (Wants("pens")) PenBenchmark.Run();
if (Wants("pages")) PageBenchmark.Run();
if (Wants("motion")) await MotionBenchmark.Run();
if (Wants("cutting")) await CutBenchmark.Run();
if (Wants("authors")) AuthorBenchmark.Run();
if (Wants("cards")) CardBenchmark.Run();
if (Wants("ui")) UiBenchmark.Run();
if (Wants("acupoints")) await AcupointBenchmark.Run();
if (Wants("start")) StartBenchmark.Run();
