/*
 * Shows a long list with a few row objects, which are reused as it scrolls. UpdateScroll takes a
 * provider, adds up its sizes into m_starts and sets the position; from there UpdateRows finds the
 * indices in reach, puts the other rows aside by template and makes the missing ones. The provider
 * may bring new data while it fills a row, so m_updates is counted up with each change of provider
 * or data, and the loops that call FillItem stop when it has moved.
 */
#include "ui/controls/RecycledListView.h"

#include "engine/Template.h"
#include "engine/Type.h"

namespace ui
{

void RecycledListView::OnCreated()
{
    m_scrolled = Scroll().ValueChanged.Subscribe([this](engine::Vector2) { UpdateRows(); });
}

void RecycledListView::UpdateScroll(IScrollerDataProvider& provider)
{
    TakeProvider(&provider);
    SetPosition(Position());
}

void RecycledListView::UpdateScroll(IScrollerDataProvider& provider, float factor)
{
    TakeProvider(&provider);
    SetPosition(factor * Length());
}

void RecycledListView::TakeProvider(IScrollerDataProvider* provider)
{
    ++m_updates;
    // Motion and rows are finished while m_provider is still the old one: the last step of the
    // motion may make rows, and PutAside calls WillRecycle on it.
    m_motion.Complete();
    Scroll().Stop();
    PutAllAside();
    m_provider = provider;
    if (provider) MeasureRows();
}

void RecycledListView::MeasureRows()
{
    // One entry more than there are rows: sizes 30, 30, 60 give 0, 30, 60, 120. An empty list
    // keeps the single 0, so ContentSize still has an entry to read.
    m_starts = {0};
    for (int i = 0; i < m_provider->GetCount(); ++i)
        m_starts.push_back(m_starts.back() + m_provider->GetItemSize(i));

    engine::Placement& content = Scroll().Content()->Place();
    if (Scroll().IsVertical())
    {
        content.SetPivot({0.5f, 1});
        content.SetAnchors({0, 1}, {1, 1});
        content.SetSizeDelta({0, ContentSize()});
    }
    else
    {
        content.SetPivot({0, 0.5f});
        content.SetAnchors({0, 0}, {0, 1});
        content.SetSizeDelta({ContentSize(), 0});
    }
}

void RecycledListView::Refresh()
{
    const int update = m_updates;
    // Walks a copy, since FillItem may call UpdateScroll, which empties m_rows.
    for (const auto& [index, row] : std::map(m_rows))
    {
        if (row.View) m_provider->FillItem(*row.View, index);
        if (update != m_updates) return;
    }
}

void RecycledListView::Release()
{
    TakeProvider(nullptr);
}

engine::Object* RecycledListView::GetItem(int index) const
{
    const auto row = m_rows.find(index);
    return row == m_rows.end() ? nullptr : row->second.View.Get();
}

float RecycledListView::WindowSize() const
{
    const engine::Vector2 size = Scroll().Viewport().Place().Size();
    return Scroll().IsVertical() ? size.Y : size.X;
}

float RecycledListView::Position() const
{
    const engine::Vector2 place = Scroll().Content()->Place().AnchoredPosition();
    // The content moves against the scrolling: up, which is positive, or to the left, which is
    // negative.
    return Scroll().IsVertical() ? place.Y : -place.X;
}

void RecycledListView::SetPosition(float position)
{
    PutAt(std::clamp(position, 0.f, Length()));
}

/// Also beyond an end, where a finger has pulled it.
void RecycledListView::PutAt(float position)
{
    Scroll().Content()->Place().SetAnchoredPosition(
        Scroll().IsVertical() ? engine::Vector2{0, position} : engine::Vector2{-position, 0});
    UpdateRows();
}

float RecycledListView::PositionOf(int index, ListPlace place) const
{
    if (m_starts.size() < 2) return 0;

    index = std::clamp(index, 0, int(m_starts.size()) - 2);
    // Row 10 of rows of 20 in a window of 100 starts at 200 and has 40 before it, so the position
    // is 160. For row 1 it would be -20, which the clamp makes 0.
    const float before = place == ListPlace::Middle ? (WindowSize() - SizeOf(index)) / 2 : 0;
    return std::clamp(StartOf(index) - before, 0.f, Length());
}

engine::Tween RecycledListView::MoveTo(int index, ListPlace place, double seconds, engine::Ease ease)
{
    m_motion.Kill();
    Scroll().Stop();
    // Comes after the Kill, because the OnKill of an earlier motion lets the finger in again.
    Scroll().SetTakesFinger(false);
    // The goal is worked out anew at each step, so it follows a window that changes its size on
    // the way.
    const auto move = [this, index, place, from = Position()](float share)
    { PutAt(std::lerp(from, PositionOf(index, place), share)); };
    m_motion = engine::Tween::Value(0.f, 1.f, seconds, std::function<void(float)>(move), ease)
                   .TiedTo(*this)
                   .OnKill(
                       [this]
                       {
                           if (IsAlive()) Scroll().SetTakesFinger(true);
                       });
    return m_motion;
}

engine::Tween RecycledListView::AnimateEntryReplacement(int from, int to, double seconds)
{
    EndReplacement();
    m_replacedFrom = from;
    m_replacedTo = to;
    const auto close = [this](float share)
    {
        m_closedGap = share;
        PlaceRows();
    };
    m_replacement = engine::Tween::Value(0.f, 1.f, seconds, std::function<void(float)>(close)).TiedTo(*this);
    UpdateRows();
    return m_replacement;
}

void RecycledListView::EndReplacement()
{
    m_replacement.Kill();
    m_replacedFrom = m_replacedTo = -1;
    m_closedGap = 0;
    PlaceRows();
}

void RecycledListView::HideRow(int index)
{
    if (engine::Object* const shown = GetItem(m_hiddenRow)) shown->SetActive(true);
    m_hiddenRow = index;
    if (engine::Object* const hidden = GetItem(index)) hidden->SetActive(false);
}

void RecycledListView::UpdateRows()
{
    if (!m_provider) return;

    // While a gap closes, rows shift by up to the size of the one that left, so rows that far
    // outside may slide into sight and have to exist.
    const float reach = m_buffer + (m_replacedFrom < 0 ? 0 : SizeOf(m_replacedFrom));
    const float begin = Position() - reach, end = Position() + WindowSize() + reach;
    // The last row that starts at or before begin: with starts 0, 30, 60, 120 and begin 40 it is
    // row 1. Searching from the second entry keeps the result from falling below 0.
    const int first =
        int(std::upper_bound(m_starts.begin() + 1, m_starts.end(), begin) - m_starts.begin()) - 1;
    const int behind = int(std::lower_bound(m_starts.begin(), m_starts.end() - 1, end) - m_starts.begin());
    for (auto row = m_rows.begin(); row != m_rows.end();)
    {
        if (row->first >= first && row->first < behind)
        {
            ++row;
            continue;
        }
        PutAside(row->second);
        row = m_rows.erase(row);
    }
    const int update = m_updates;
    // Once the data has changed, first and behind belong to the old sizes.
    for (int index = first; index < behind && update == m_updates; ++index)
        if (!m_rows.contains(index)) MakeRow(index);
}

void RecycledListView::MakeRow(int index)
{
    std::string name = m_provider->GetItemReference(index);
    auto& spare = m_spareRows[name];
    engine::ObjectRef<engine::Object> view;
    while (!view && !spare.empty())
    {
        view = spare.back();
        spare.pop_back();
    }
    if (!view) view = engine::MakeFromTemplate(name, *Scroll().Content());
    m_rows[index] = {std::move(name), view};
    PlaceRow(index, *view);
    view->SetActive(index != m_hiddenRow);
    // Comes last, with the row already in m_rows: if this calls UpdateScroll, the row is found
    // there and put aside like the others.
    m_provider->FillItem(*view, index);
}

void RecycledListView::PlaceRow(int index, engine::Object& view) const
{
    float start = StartOf(index);
    if (m_replacedFrom >= 0)
    {
        const float gap = m_closedGap * SizeOf(m_replacedFrom);
        // Moving 12 to 10 pushes rows 10 and 11 on by the size of row 12; moving 10 to 12 draws 11
        // and 12 back. The row that moves keeps its own place.
        if (index >= m_replacedTo && index < m_replacedFrom) start += gap;
        if (index > m_replacedFrom && index <= m_replacedTo) start -= gap;
    }
    const float end = start + SizeOf(index);
    engine::Placement& place = view.Place();
    if (Scroll().IsVertical())
    {
        place.SetAnchors({0, 1}, {1, 1});
        // Offsets count upwards from the top edge, so a row from 30 to 60 lies between -60 and
        // -30.
        place.SetOffsets({0, -end}, {0, -start});
    }
    else
    {
        place.SetAnchors({0, 0}, {0, 1});
        place.SetOffsets({start, 0}, {end, 0});
    }
}

void RecycledListView::PlaceRows() const
{
    for (const auto& [index, row] : m_rows)
        if (row.View) PlaceRow(index, *row.View);
}

void RecycledListView::PutAside(const Row& row)
{
    if (!row.View) return;

    m_provider->WillRecycle(*row.View);
    row.View->SetActive(false);
    m_spareRows[row.Template].push_back(row.View);
}

void RecycledListView::PutAllAside()
{
    // m_rows is empty before the first WillRecycle, so a call back into the list finds no row that
    // is already put aside.
    for (const auto& [index, row] : std::exchange(m_rows, {}))
        PutAside(row);
}

} // namespace ui

template struct engine::Registered<ui::RecycledListView>;
