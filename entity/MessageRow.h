#pragma once

#include "platform/window.h"

#include <type_traits>

template <class Result, class Owner, class... Arguments>
Owner ownerOf(Result (Owner::*)(Arguments...));

/// A row of a message map: onMessage<&RBaseEnt::OnSize>(WM_SIZE). The method takes (int flags, POINT client),
/// (WPARAM, LPARAM) or nothing, and answers the message when it has a result.
template <auto Method>
constexpr MessageMapEntry onMessage(std::uint32_t message)
{
    return {message, 0, 0, 0, [](CWnd& window, WPARAM wParam, LPARAM lParam) -> LRESULT {
                using Owner = decltype(ownerOf(Method));
                Owner& owner = static_cast<Owner&>(window);
                const auto call = [&](auto... arguments) -> LRESULT {
                    if constexpr (std::is_void_v<decltype((owner.*Method)(arguments...))>) {
                        (owner.*Method)(arguments...);
                        return 0;
                    } else {
                        return (owner.*Method)(arguments...);
                    }
                };
                if constexpr (std::is_invocable_v<decltype(Method), Owner&, int, POINT>)
                    return call(static_cast<int>(wParam), PointOf(lParam));
                else if constexpr (std::is_invocable_v<decltype(Method), Owner&>)
                    return call();
                else
                    return call(wParam, lParam);
            }};
}
