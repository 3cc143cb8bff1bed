/*
 * Builds the board from templates and turns what its parts report into two events. Init picks the
 * deck and the layout for the kind of device, then makes the stations, both sides and their
 * checkers. Clicks on stations, homes or nothing go out as taps on a holder, and finished checker
 * animations as landings. Throws and doublets hand a side's dice to the matching animation.
 */
#include "table/board/BoardView.h"

#include "engine/DeviceKind.h"
#include "engine/Host.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "engine/draw/SpriteLibrary.h"

namespace table
{

using game::DiceTypes;
using game::OwnerTypes;

namespace
{

// Completes template names such as checker_white. Whatever isn't White counts as black, as in
// SideOf.
std::string_view ColourOf(OwnerTypes owner)
{
    return owner == OwnerTypes::White ? "white" : "black";
}

} // namespace

void BoardView::Init(const BoardViewSettings& settings, UiHomeLayout& userHome, UiHomeLayout& opponentHome)
{
    // Stored before anything is made, because the steps below read the user's colour and the
    // switches from m_settings.
    m_settings = settings;
    const std::string device(engine::KindOfDevice());
    m_deck->SetSprite(engine::FindSprite("board_" + device));

    const UiBoardLayout layout(device);
    MakeStations(layout);
    const OwnerTypes opponent = GetOppositeOwnerType(settings.UserColor);
    MakeSide(settings.UserColor, layout.User, userHome);
    MakeSide(opponent, layout.Opponent, opponentHome);
    for (const OwnerTypes owner : {settings.UserColor, opponent})
        MakeCheckers(owner, layout.CheckerSize);
    m_subscriptions.Listen(m_input->NothingClicked, [this] { m_holderTapped.Raise(std::nullopt); });
}

template <class T>
T& BoardView::Make(const std::string& name)
{
    // The template must contain a T, since the found component is dereferenced. The new object
    // hangs below the board.
    return *engine::MakeFromTemplate("table/" + name, Owner()).Find<T>();
}

void BoardView::MakeStations(const UiBoardLayout& layout)
{
    constexpr std::size_t LowerRowLength = 12;
    for (std::size_t place = 0; place < m_stations.size(); ++place)
    {
        // Places are counted from the user's side, ids from White's. For a Black user place 0 gets
        // id 23 and place 23 gets id 0, so the game's ids stay the same for both.
        const std::size_t id =
            m_settings.UserColor == OwnerTypes::White ? place : m_stations.size() - 1 - place;
        StationView& station = Make<StationView>("point");
        station.Owner().SetName(fmt::format("Point{}", id));
        station.Init(layout.Stations[place], place < LowerRowLength, layout);
        m_subscriptions.Listen(station.Clicked, [this, id] { m_holderTapped.Raise(int(id)); });
        m_stations[id] = &station;
    }
}

void BoardView::MakeSide(OwnerTypes owner, const UiBoardLayout::Side& layout, UiHomeLayout& tray)
{
    const bool isUser = owner == m_settings.UserColor;
    Side& side = SideOf(owner);
    side.Bar = &Make<BarView>("bar");
    side.Bar->Init(layout);

    side.Home = &Make<HomeView>("home");
    side.Home->Owner().SetName(isUser ? "Home" : "OpponentHome");
    side.Home->Init(layout.Home, tray, isUser && m_settings.IsNewOnboardingEnabled);
    m_subscriptions.Listen(
        side.Home->Clicked, [this, id = game::HomeOf(owner)] { m_holderTapped.Raise(id); });

    for (std::size_t i = 0; i < side.Dices.size(); ++i)
    {
        // The layout may have fewer places than there are dice, so they wrap around: with two
        // places, dice 2 and 3 would take places 0 and 1.
        side.Dices[i] = &Make<DiceView>(fmt::format("die_{}", ColourOf(owner)));
        side.Dices[i]->Owner().SetName(fmt::format("{}Die{}", isUser ? "" : "Opponent", i));
        side.Dices[i]->Init(layout.Dices[i % layout.Dices.size()], m_settings.IsNewOnboardingEnabled);
    }
    side.Throw = &Make<DiceSpriteAnimation>("throw");
    side.NoMovesPlace = layout.NoMovesPlace;
}

void BoardView::MakeCheckers(OwnerTypes owner, engine::Vector2 size)
{
    for (CheckerView*& checker : SideOf(owner).Checkers)
    {
        checker = &Make<CheckerView>(fmt::format("checker_{}", ColourOf(owner)));
        // All checkers of both sides share this one flag.
        checker->Init(size, m_isAnyCheckerMoving);
        m_subscriptions.Listen(checker->AnimationFinished, [this, owner] { m_checkerLanded.Raise(owner); });
    }
}

void BoardView::PlayThrow(OwnerTypes owner, DiceTypes type, bool isFirstThrow, game::ThrowSteps steps)
{
    const Side& side = SideOf(owner);
    m_noPossibleTurns->SetPlace(side.NoMovesPlace);
    const bool isUser = owner == m_settings.UserColor;
    // Only a later throw by the user can follow a press of the button. First throws and the
    // opponent's keep the usual delay.
    const bool isRolled = isUser && m_settings.IsRollButtonEnabled && !isFirstThrow;
    // The only dice of both sides lie next to each other's half.
    const auto dices = type == DiceTypes::Double ? std::vector{side.Dices[0], side.Dices[1]}
                                                 : std::vector{side.Dices[isUser ? 1 : 0]};
    // The view from above depends on who throws, the mirroring only on the user's colour.
    side.Throw->Play(dices, {.IsFromAbove = !isUser, .IsMirrored = m_settings.UserColor == OwnerTypes::Black},
        isRolled ? m_rolledThrowDelay : m_throwDelay, std::move(steps));
}

void BoardView::PlayDoublet(OwnerTypes owner, std::function<void()> onFinish)
{
    m_doubleAnimation->PlayDoubleAnimation(SideOf(owner).Dices, std::move(onFinish));
}

} // namespace table

template struct engine::Registered<table::BoardView>;
