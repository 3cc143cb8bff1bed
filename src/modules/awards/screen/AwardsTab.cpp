#include "modules/awards/screen/AwardsTab.h"

#include "engine/Type.h"
#include "modules/awards/screen/ChallengeCellView.h"
#include "modules/awards/screen/EventCellView.h"
#include "persistence/ParseValue.h"
#include "ui/layout/DeviceSpecificValue.h"

namespace modules::awards
{

namespace
{

constexpr float HeaderHeight = 24, CupsHeight = 186, MedalsHeight = 172;
constexpr float CellWidth = 109, SmallestScale = 0.5f;
constexpr int UsualCountInRow = 3;

/// Newest first.
using CupsByMonths = std::map<int, std::vector<std::pair<int, AwardChallengeModel>>, std::greater<>>;

/// One for each month, in case it was issued more than once: a won one, or the one with more days.
CupsByMonths CupsByYears(const AwardsManager& awards)
{
    std::map<std::string, AwardChallengeModel> shown;
    for (const AwardChallengeModel& award : awards.GetChallengesAwards())
    {
        const AwardsCatalogAwardMetaModel* meta = awards.Catalog.ProvideMeta(award.AwardId);
        const std::string* const month = meta ? meta->uiParams.Find("dc_month") : nullptr;
        const std::string* const year = meta ? meta->uiParams.Find("dc_year") : nullptr;
        if (!month || !year || !persistence::ParseValue<int>(*month) || !persistence::ParseValue<int>(*year))
            continue;

        const auto [taken, isNew] = shown.try_emplace(*month + *year, award);
        if (isNew) continue;
        const bool isWon = taken->second.State == AwardState::Accepted;
        if (award.State == AwardState::Accepted ||
            (!isWon && taken->second.CurrentValue < award.CurrentValue))
            taken->second = award;
    }
    CupsByMonths years;
    for (const auto& [key, award] : shown)
        years[awards.GetYearParam(award.AwardId)].emplace_back(awards.GetMonthParam(award.AwardId), award);
    for (auto& [year, cups] : years)
        std::ranges::stable_sort(cups, std::greater(), &std::pair<int, AwardChallengeModel>::first);
    return years;
}

/// Above the middle, where the eye expects it.
void PlaceNotice(engine::Object& notice)
{
    notice.Place().SetPivot({0.5f, 0.58f});
    notice.Place().SetAnchors({0.5f, 0.58f});
    notice.Place().SetAnchoredPosition({});
}

} // namespace

void AwardsTab::OnCreated()
{
    PlaceNotice(*m_empty);
    PlaceNotice(m_retry->Owner());
    FitList();
}

void AwardsTab::OnShow(AwardsManager& awards, AwardsTabType type, float bottomSafeArea)
{
    if (IsShowed()) return;

    m_awards = &awards;
    m_type = type;
    m_bottomSafeArea = bottomSafeArea;
    m_changed = awards.AwardsCountChanged.Subscribe([this] { SetupScroller(RetryRowView::Download::No); });
    m_catalogUpdated = awards.Catalog.OnUpdated.Subscribe(
        [this](bool isUpToDate)
        {
            if (isUpToDate) SetupScroller(RetryRowView::Download::No); // it may know more awards
        });
    SetupScroller();
}

void AwardsTab::OnHide()
{
    if (!IsShowed()) return;

    m_changed = {};
    m_catalogUpdated = {};
    m_list->Release();
    m_retry->Hide();
    m_awards = nullptr;
}

void AwardsTab::SetupScroller(RetryRowView::Download download)
{
    if (!IsShowed()) return;

    const bool isChallenges = m_type == AwardsTabType::Challenges;
    const bool hasCatalog = m_awards->Catalog.IsCatalogDownloaded();
    const bool hasAwards = isChallenges ? hasCatalog && m_awards->HasCollectedDailyChallengesAwards()
                                        : m_awards->HasCollectedEventAwards();
    m_empty->SetActive(!hasAwards && !isChallenges && hasCatalog);
    m_items.clear();
    if (hasAwards)
    {
        m_retry->Hide();
        isChallenges ? ShowChallenges() : ShowEvents();
        AddSpace(m_bottomSafeArea);
    }
    else if (isChallenges || !hasCatalog)
        m_retry->SetupView(*m_awards, download, [this] { SetupScroller(RetryRowView::Download::No); });
    else
        m_retry->Hide();
    m_list->UpdateScroll(*this);
}

void AwardsTab::ShowChallenges()
{
    for (const auto& [year, cups] : CupsByYears(*m_awards))
    {
        std::vector<AwardChallengeModel> awards;
        for (const auto& [month, award] : cups)
            awards.push_back(award);
        AddSection<ChallengeCellView>(year, awards, 30, 16);
    }
    AddSpace(24);
}

void AwardsTab::ShowEvents()
{
    const auto years = m_awards->GetCollectedEventAwardsByYears();
    std::map<int, std::vector<AwardEventModel>, std::greater<>> newestFirst(years.begin(), years.end());
    for (const auto& [year, awards] : newestFirst)
        AddSection<EventCellView>(year, awards, 24, 24);
    AddSpace(24);
}

template <class Cell>
void AwardsTab::AddSection(int year, const auto& awards, float spaceBetweenRows, float spaceBefore)
{
    AddSpace(m_items.empty() ? 16 : spaceBefore);
    m_items.push_back({"awards/year_row", HeaderHeight,
        [this, year](engine::Object& row)
        {
            auto& text = *row.FindBelow<engine::Text>();
            text.SetText(std::to_string(year));
            text.Place().SetOffsets({m_side, 0}, {-m_side, 0});
        }});
    AddSpace(16);
    using Awards = std::decay_t<decltype(awards)>;
    constexpr bool AreCups = std::is_same_v<Cell, ChallengeCellView>;
    const std::size_t countInRow = std::size_t(Spaces().CountInRow);
    for (std::size_t first = 0; first < awards.size(); first += countInRow)
    {
        if (first > 0) AddSpace(spaceBetweenRows);
        const std::size_t end = std::min(first + countInRow, awards.size());
        m_items.push_back(
            {AreCups ? "awards/cups_row" : "awards/medals_row", AreCups ? CupsHeight : MedalsHeight,
                [this, shown = Awards(awards.begin() + long(first), awards.begin() + long(end))](
                    engine::Object& row)
                {
                    row.Find<AwardsRowView>()->Show<Cell>(shown, Spaces(),
                        [this](Cell& cell, const auto& award) { cell.SetData(*m_awards, award); });
                }});
    }
}

void AwardsTab::AddSpace(float size)
{
    m_items.push_back({"awards/space_row", size / m_fittingScale});
}

AwardsRowView::Spaces AwardsTab::Spaces() const
{
    const ui::DeviceSpecificValue<int> countInRow{UsualCountInRow, UsualCountInRow, m_countInRowSideways};
    return {.CountInRow = countInRow.Value(), .Side = m_side, .Gap = m_gap};
}

void AwardsTab::FillItem(engine::Object& row, int index)
{
    const auto fill = m_items[std::size_t(index)].Fill; // a picture that fails may bring new items
    if (fill) fill(row);
}

void AwardsTab::WillRecycle(engine::Object& row)
{
    for (common::AwardImage* picture : row.FindAllBelow<common::AwardImage>())
        picture->Clear();
}

void AwardsTab::FitList()
{
    m_fittingScale = m_scale;
    if (const auto [count, side, gap] = Spaces(); count > UsualCountInRow)
    {
        const float rowWidth = 2 * side + float(count) * CellWidth + float(count - 1) * gap;
        m_fittingScale = std::min(m_scale, std::max(Place().Size().X / rowWidth, SmallestScale));
    }
    engine::Placement& list = m_list->Place();
    list.SetAnchors({0.5f, 0.5f});
    list.SetAnchoredPosition({});
    list.SetScale(m_fittingScale);
    list.SetSize(Place().Size() / m_fittingScale);
}

float AwardsTab::EndOfContent() const
{
    return m_items.empty() ? Place().Size().Y : (m_list->ContentSize() - m_list->Position()) * m_fittingScale;
}

void AwardsTab::OnSizeChanged()
{
    if (!m_list) return; // while the template is made

    FitList();
    SetupScroller(RetryRowView::Download::No);
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::AwardsTab>;
