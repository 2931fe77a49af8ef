using System.Text.Json.Nodes;
using Osmer.Content.Tables;

namespace Osmer.Content.Challenge;

/// <summary>A level with its answers, which writes itself as the host keeps it: a title, and the game that the viewer is sent.</summary>
internal sealed record Level(int Number, TableRow Row, string Camera, IReadOnlyList<Answer> Answers)
{
    /// <summary>The ids of a level's questions begin at its number times this.</summary>
    private const int IdStep = 100;

    public JsonObject ToJson(bool english) => new()
    {
        ["title"] = Row[english ? "title@en" : "title"],
        ["game"] = new JsonObject
        {
            ["questions"] = new JsonArray([.. Answers.Select((answer, place) => QuestionOf(answer, place, english))]),
            ["challengeTollgate"] = new JsonObject
            {
                ["viewNo"] = Row["view"],
                ["tollgateSortType"] = "TrainingMode",
                ["modelType"] = Row["type"],
                ["cameraParams"] = Camera,
                ["tollgateSort"] = Number,
            },
        },
    };

    private JsonObject QuestionOf(Answer answer, int place, bool english) => new()
    {
        ["modelNo"] = answer.Part,
        ["content"] = answer.Question(english),
        ["hide"] = string.Join(',', answer.Sighting.Hidden),
        ["id"] = Number * IdStep + place + 1,
        ["tollgateId"] = Number,
    };
}
