#pragma once

#include "engine/Tween.h"
#include "engine/canvas/ScrollView.h"

#include <map>
#include <string>
#include <vector>

namespace ui
{

/// What a recycled list shows.
class IScrollerDataProvider
{
public:
    virtual ~IScrollerDataProvider() = default;

    virtual int GetCount() const = 0;
    /// Along the list. All are asked for before any row is made, so the list has its full length at once.
    virtual float GetItemSize(int index) const = 0;
    /// The template of a row. Rows of one template stand in for each other.
    virtual std::string GetItemReference(int index) const = 0;
    virtual void FillItem(engine::Object& row, int index) = 0;
    /// The row has left the window, and may come back with other data.
    virtual void WillRecycle(engine::Object&) {}
};

enum class ListPlace
{
    Start,
    Middle,
};

/// A long list of which only the rows in sight exist, or a little beyond. It places them in the content of
/// the scroll view on the same object, the way that one scrolls.
class RecycledListView final : public engine::Component, public engine::ISizeChanged
{
public:
    static void Describe(auto& type) { type("Buffer", &RecycledListView::m_buffer); }

    /// Other data, or other sizes; all rows are filled anew. The list stays where it is as far as it can. The
    /// provider outlives the list, or calls `Release`.
    void UpdateScroll(IScrollerDataProvider& provider);
    /// The same, then scrolled to a share of the length.
    void UpdateScroll(IScrollerDataProvider& provider, float factor);
    /// Fills the rows that are there anew; sizes stay.
    void Refresh();
    /// Shows nothing until the next update.
    void Release();

    /// The row that shows an index, or none.
    engine::Object* GetItem(int index) const;
    /// From the start of the list, whatever has been scrolled.
    float StartOf(int index) const { return m_starts[std::size_t(index)]; }
    float SizeOf(int index) const { return StartOf(index + 1) - StartOf(index); }
    float ContentSize() const { return m_starts.back(); }

    /// How far it is scrolled, and can be.
    float Position() const;
    float Length() const { return std::max(ContentSize() - WindowSize(), 0.f); }
    void SetPosition(float position);
    /// Where an index is at the start or in the middle of the window, as far as the ends allow.
    float PositionOf(int index, ListPlace place) const;
    /// It always takes its time, so its end is told also where nothing has to move. The finger waits
    /// meanwhile.
    engine::Tween MoveTo(int index, ListPlace place, double seconds, engine::Ease ease = {});

    /// A row leaves its place for another, and those between close the gap. They stay so until
    /// `EndReplacement`, when the data has the new order.
    engine::Tween AnimateEntryReplacement(int from, int to, double seconds);
    void EndReplacement();
    /// For a row that something else stands for meanwhile; -1 is none.
    void HideRow(int index);

    engine::ScrollView& Scroll() const { return *Owner().Find<engine::ScrollView>(); }

    void OnSizeChanged() override { UpdateRows(); }

protected:
    void OnCreated() override;

private:
    struct Row
    {
        std::string Template;
        engine::ObjectRef<engine::Object> View;
    };

    float WindowSize() const;
    void PutAt(float position);
    void TakeProvider(IScrollerDataProvider* provider);
    void MeasureRows();
    void UpdateRows();
    void MakeRow(int index);
    void PlaceRow(int index, engine::Object& view) const;
    void PlaceRows() const;
    void PutAside(const Row& row);
    void PutAllAside();

    float m_buffer = 100;
    IScrollerDataProvider* m_provider = nullptr;
    /// Of each row, and the end of the last.
    std::vector<float> m_starts{0};
    std::map<int, Row> m_rows;
    std::map<std::string, std::vector<engine::ObjectRef<engine::Object>>> m_spareRows;
    /// Filling a row may bring new data.
    int m_updates = 0;
    int m_hiddenRow = -1;
    int m_replacedFrom = -1;
    int m_replacedTo = -1;
    float m_closedGap = 0;
    engine::Tween m_motion;
    engine::Tween m_replacement;
    engine::Subscription m_scrolled;
};

} // namespace ui
