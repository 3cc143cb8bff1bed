/*
 * Tests templates from text to finished tree: fields, references, places, copies and the wording
 * of faults. Most cases define their templates with DefineTemplate and build them in a TestHost;
 * the last one also checks the template files of the program.
 */
#include "engine/Template.h"

#include "engine/TestHost.h"
#include "engine/Type.h"

namespace engine
{

enum class TemplateTestKind
{
    Plain,
    Fancy,
};

// A component with one field of each kind that the tests need: number, choice, colour, required
// and optional reference, and a list of objects.
struct TemplateTestPart : Component
{
    static void Describe(auto& type)
    {
        type("Count", &TemplateTestPart::Count);
        type("Kind", &TemplateTestPart::Kind);
        type("Tint", &TemplateTestPart::Tint);
        type("Partner", &TemplateTestPart::Partner);
        type.Optional("Spare", &TemplateTestPart::Spare);
        type("Objects", &TemplateTestPart::Objects);
    }
    // Keeps what the partner's Count was when the callback ran. The tests thereby see whether
    // references and fields were set before it; -1 means there was no partner.
    void OnCreated() override { PartnerCount = Partner ? Partner->Count : -1; }

    int Count = 1;
    TemplateTestKind Kind = TemplateTestKind::Plain;
    Colour Tint;
    ObjectRef<TemplateTestPart> Partner;
    ObjectRef<TemplateTestPart> Spare;
    std::vector<ObjectRef<Object>> Objects;
    int PartnerCount = 0;
};

template struct Registered<TemplateTestPart>;

TEST_CASE("Template: a tree with its fields and references, all there before the first callback")
{
    TestHost test;
    DefineTemplate("part", R"(<Object Size="20 10">
        <TemplateTestPart Kind="Fancy" Count="5" Objects="Label"/>
        <Object Name="Label" Box="2 1 10 4" Hold="Left Top"/>
    </Object>)");
    DefineTemplate("whole", R"(<Object Size="100 200">
        <TemplateTestPart Partner="B" Objects="whole, A/Label"/>
        <Object Name="A" Template="part"/>
        <Object Name="B" Template="part" Box="50 0 50 40" Hold="Right High">
            <TemplateTestPart Count="7" Tint="#FF000080"/>
            <Object Name="Label" Active="false"/>
        </Object>
    </Object>)");
    Object& whole = MakeFromTemplate("whole", test.Make());

    const auto& part = *whole.Find<TemplateTestPart>();
    // The template "part" says 5 and the tag inside B says 7. Seeing 7 shows that the inner tag
    // came last and that the callback came after it.
    CHECK(part.PartnerCount == 7);
    // The tag in B doesn't mention Kind, so the value from "part" remains.
    CHECK(part.Partner->Kind == TemplateTestKind::Fancy);
    // The last two digits, 80, are 128 of 255.
    CHECK(part.Partner->Tint.A == doctest::Approx(0.502).epsilon(0.001));
    CHECK(part.Objects == std::vector<ObjectRef<Object>>{whole, whole.FindChild("A/Label")});
    // A and B both have a Label, and the reference written in "part" finds the one in its own
    // object.
    for (const Object* child : {whole.FindChild("A"), whole.FindChild("B")})
        CHECK(child->Find<TemplateTestPart>()->Objects[0] == child->FindChild("Label"));
    CHECK_FALSE(whole.FindChild("B/Label")->IsActiveSelf());
    // The Label tag in B changed the label from "part" instead of adding a second one.
    CHECK(whole.FindChild("B")->Children().size() == 1);

    const Placement& b = whole.FindChild("B")->Place();
    // The box "50 0 50 40" has its middle at 75, 20 from the upper left. The middle of the 100 by
    // 200 parent is at 50, 100, so B lies 25 to the right and 80 up.
    CHECK(b.LocalPosition() == Vector3(25, 80));
    whole.Place().SetSize({200, 300});
    // Held right, B keeps its distance to the right edge: its middle is at 175 of 200, which is 75
    // from the parent's middle. Held high, it grows with the parent by 100, from 40 to 140.
    CHECK(b.LocalPosition() == Vector3(75, 80));
    CHECK(b.Size() == Vector2{50, 140});
    const Placement& label = whole.FindChild("B/Label")->Place();
    CHECK(label.Size() == Vector2{10, 4});
    // Corner 1 is the upper left. The label stays 2 to the right and 1 below it, though B is
    // larger than the 20 by 10 for which the label was drawn.
    CHECK(label.WorldCorners()[1] == b.WorldCorners()[1] + Vector2{2, -1});

    SUBCASE("copied with its references turned to the copies")
    {
        Object& copy = Copy(whole, *whole.Parent());
        const auto& copied = *copy.Find<TemplateTestPart>();
        // The reference leads to the B of the copy, not to that of the original.
        CHECK(&copied.Partner->Owner() == copy.FindChild("B"));
        CHECK(copied.Partner->Count == 7);
        CHECK(copied.Objects[0] == &copy);
        CHECK(copy.FindChild("B/Label")->Place().WorldCorners() == label.WorldCorners());
    }
}

TEST_CASE("Template: a required reference that isn't written means the object of its name")
{
    TestHost test;
    DefineTemplate("required", R"(<Object>
        <TemplateTestPart/>
        <Object Name="Partner"><TemplateTestPart Partner="Spare" Count="4"/></Object>
        <Object Name="Spare"><TemplateTestPart Count="9"/></Object>
    </Object>)");
    Object& made = MakeFromTemplate("required", test.Make());
    const auto& part = *made.Find<TemplateTestPart>();
    // The root's tag gives no Partner, so the object named "Partner" is taken, whose Count is 4.
    CHECK(part.PartnerCount == 4);
    // A written reference goes before the namesake: this one says "Spare", with Count 9.
    CHECK(part.Partner->Partner->Count == 9);
    CHECK_FALSE(part.Spare); // optional, so never taken unasked
    const auto countOfSpare = [&] { return part.Spare->Count; };
    CHECK_THROWS_WITH(countOfSpare(), doctest::Contains("TemplateTestPart"));
}

TEST_CASE("Template: a fault says where it is")
{
    const std::pair<const char*, const char*> cases[] = {
        {"<Object>\n<Nothing/></Object>", "templates/bad.xml:2: Nothing: no such component"},
        {"<Object><TemplateTestPart Colour=\"1\"/></Object>",
            "templates/bad.xml:1: TemplateTestPart Colour: no such field"},
        {"<Object><TemplateTestPart\nKind=\"Odd\"/></Object>",
            "templates/bad.xml:1: Kind=\"Odd\": no such choice"},
        {"<Object><TemplateTestPart Partner=\"X\"/><Object Name=\"X\"/></Object>",
            "templates/bad.xml:1: Partner=\"X\": the object has no such component"},
        {"<Object><TemplateTestPart Objects=\"X\"/><Object Name=\"X\"/>\n<Object Name=\"Y\"><Object "
         "Name=\"X\"/></Object></Object>",
            "templates/bad.xml:1: Objects=\"X\": several objects have this name: say whose child it is"},
        {"<Object><Object Name=\"X\"/>\n<Object Name=\"X\"/></Object>",
            "templates/bad.xml:2: X: a sibling has this name already"},
        {"<Object><ParticleSystem Sprites=\"splash, confetti_star\"/></Object>",
            "templates/bad.xml:1: Sprites=\"splash, confetti_star\": the pictures of one particle system lie "
            "on "
            "one page"},
        {"<Object Colour=\"1\"/>", "templates/bad.xml:1: Colour: an object has no such attribute"},
    };
    TestHost test;
    for (const auto& [text, fault] : cases)
    {
        // Replaces the text of the round before under the same name.
        DefineTemplate("bad", text);
        CHECK_THROWS_WITH(MakeFromTemplate("bad", test.Make()), fault);
    }
}

TEST_CASE("Template: all of the program's own are sound")
{
    TestHost test;
    CHECK(CheckTemplates() == std::vector<std::string>());

    // Stands in the store in place of the file, while CheckTemplates takes its names from the
    // asset folder. The case therefore needs a template file of this name.
    DefineTemplate("kit/title", "<Object>\n<TemplateTestPart/></Object>");
    const auto faults = CheckTemplates();
    REQUIRE_FALSE(faults.empty());
    CHECK(faults[0] == "templates/kit/title.xml:2: TemplateTestPart needs Partner: no such object");
}

} // namespace engine
