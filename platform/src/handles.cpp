#include "platform/handles.h"

#include "platform/src/HandleTable.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <cstring>
#include <utility>

namespace dvp {

namespace {

constexpr std::uint32_t kSerialBits = 24;
constexpr std::uint32_t kSerialMask = (1u << kSerialBits) - 1;
constexpr std::uint32_t kPageBits = 8;
constexpr std::uint32_t kPageSize = 1u << kPageBits;

struct Slot {
    std::int32_t handle = 0;
    std::shared_ptr<HandleObject> object;
};

/// Slots by serial, in pages that exist only while something in them lives: a few survivors among millions of
/// fonts and pens then cost little, and a look-up is two loads.
struct Page {
    std::array<Slot, kPageSize> slots;
    std::uint32_t used = 0;
};

struct Pages {
    std::array<std::unique_ptr<Page>, (1u << kSerialBits) / kPageSize> page;
    std::uint32_t last = 0;
    std::uint32_t living = 0;
};

/// Never destroyed: hosts and other static objects may still give handles back while the process ends.
Pages& pages()
{
    static Pages& all = *new Pages;
    return all;
}

Slot* slotOf(std::uint32_t serial)
{
    Page* page = pages().page[serial >> kPageBits].get();
    return page ? &page->slots[serial & (kPageSize - 1)] : nullptr;
}

Slot* livingSlot(HandleKind kind, std::int32_t handle)
{
    const auto bits = static_cast<std::uint32_t>(handle);
    if (handle <= 0 || bits >> kSerialBits != static_cast<std::uint32_t>(kind))
        return nullptr;
    Slot* slot = slotOf(bits & kSerialMask);
    return slot && slot->handle == handle ? slot : nullptr;
}

/// Gives an empty page back, unless the next handles will lie in it.
void tidy(std::uint32_t pageNumber)
{
    Pages& all = pages();
    if (all.page[pageNumber] && all.page[pageNumber]->used == 0 && pageNumber != all.last >> kPageBits)
        all.page[pageNumber].reset();
}

/// The next number that names nothing living; after the last one it starts again.
std::uint32_t nextSerial()
{
    const std::uint32_t before = pages().last;
    std::uint32_t serial = before;
    const Slot* slot = nullptr;
    do {
        serial = serial == kSerialMask ? 1 : serial + 1;
        slot = slotOf(serial);
    } while (slot && slot->handle);
    pages().last = serial;
    tidy(before >> kPageBits);
    return serial;
}

} // namespace

HandleObject::~HandleObject() = default;

std::int32_t HandleTable::add(std::shared_ptr<HandleObject> object)
{
    Pages& all = pages();
    if (!object || all.living == kSerialMask)
        return 0;
    const std::uint32_t serial = nextSerial();
    std::unique_ptr<Page>& page = all.page[serial >> kPageBits];
    if (!page)
        page = std::make_unique<Page>();
    const auto handle =
        static_cast<std::int32_t>(static_cast<std::uint32_t>(object->kind()) << kSerialBits | serial);
    object->m_handle = handle;
    page->slots[serial & (kPageSize - 1)] = {handle, std::move(object)};
    ++page->used;
    ++all.living;
    return handle;
}

HandleObject* HandleTable::find(HandleKind kind, std::int32_t handle)
{
    const Slot* slot = livingSlot(kind, handle);
    return slot ? slot->object.get() : nullptr;
}

std::shared_ptr<HandleObject> HandleTable::share(HandleKind kind, std::int32_t handle)
{
    const Slot* slot = livingSlot(kind, handle);
    return slot ? slot->object : nullptr;
}

bool HandleTable::remove(HandleKind kind, std::int32_t handle)
{
    Slot* slot = livingSlot(kind, handle);
    if (!slot)
        return false;
    // The object goes last, when this function ends: its destructor may use the table.
    const std::shared_ptr<HandleObject> object = std::exchange(*slot, Slot{}).object;
    const std::uint32_t pageNumber = (static_cast<std::uint32_t>(handle) & kSerialMask) >> kPageBits;
    --pages().page[pageNumber]->used;
    tidy(pageNumber);
    --pages().living;
    return true;
}

bool IsHandle(std::int32_t handle, HandleKind kind)
{
    return livingSlot(kind, handle) != nullptr;
}

namespace {

class Block : public Handled<Block, HandleKind::Block> {
public:
    ~Block() override { std::free(m_data); }

    /// What is new is 0; false leaves the block as it was.
    bool resize(std::size_t size)
    {
        // An empty block has an address too: null means failure to everybody who locks one.
        const std::size_t room = std::max<std::size_t>(size, 1);
        void* data = m_data ? std::realloc(m_data, room) : std::calloc(room, 1);
        if (!data)
            return false;
        if (m_data && size > m_size)
            std::memset(static_cast<char*>(data) + m_size, 0, size - m_size);
        m_data = data;
        m_size = size;
        return true;
    }
    void* data() const { return m_data; }
    std::size_t size() const { return m_size; }

private:
    void* m_data = nullptr;
    std::size_t m_size = 0;
};

} // namespace

HGLOBAL GlobalAlloc(std::size_t size)
{
    auto block = std::make_shared<Block>();
    return block->resize(size) ? Register(std::move(block)) : 0;
}

HGLOBAL GlobalReAlloc(HGLOBAL handle, std::size_t size)
{
    Block* block = Look<Block>(handle);
    return block && block->resize(size) ? handle : 0;
}

void* GlobalLock(HGLOBAL handle)
{
    const Block* block = Look<Block>(handle);
    return block ? block->data() : nullptr;
}

void GlobalUnlock(HGLOBAL) {}

std::size_t GlobalSize(HGLOBAL handle)
{
    const Block* block = Look<Block>(handle);
    return block ? block->size() : 0;
}

void GlobalFree(HGLOBAL handle)
{
    Remove<Block>(handle);
}

} // namespace dvp
