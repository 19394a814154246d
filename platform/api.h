#pragma once

/// Marks what the layer's shared library shows to the charts and to hosts.
#define DVPLATFORM_API __attribute__((visibility("default")))
