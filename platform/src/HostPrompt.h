#pragma once

#include "dvhost.h"

namespace dvp {

/// Offers a question to the host's answer function; every box asks here before it shows. Answers
/// DVHOST_ANSWER_SHOW when the host leaves it to the box, else what the box is to answer.
int AskHost(dvhost_prompt& prompt);

} // namespace dvp
