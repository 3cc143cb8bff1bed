#pragma once

#include "engine/Object.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// Makes the tree that `assets/templates/NAME.xml` describes. All created callbacks run inside the call, when
/// the whole tree is there. A fault in the file throws, with file and line.
///
/// `<Object>` nests; every other tag is a component, its attributes are fields. A colour is written as
/// "#FFFBF3", or it is called by its key in `settings/themes.json` and follows the theme. A component may be
/// `Enabled="false"`; one that the object has already is changed, unless the tag says `Another="true"`.
///
/// An object's own attributes:
///
///     Name, Active, Rotation, Scale, Pivot, Depth, Mirrored
///     Template    takes over all of another template. Tags inside then change what is there already: an
///                 object by its name, a component by its type.
///     Layout      a file of `assets/layout` from which boxes below are taken; after '/', a place in it.
///                 `{device}` stands for phone or tablet.
///     Box         a place on the layout's screen, "x y width height" from its upper left corner, y
///                 downwards; or the name of one in the layout, with '/' for steps. Without a box the
///                 object fills its parent.
///     Hold        what happens when the parent is larger or smaller than drawn: Left, Centre, Right or
///                 Wide, and Top, Middle, Bottom or High.
///     Size        no place, only a size, for what a layout group or the code places.
///     Position    with `Size`: x and y from the parent's middle, y upwards.
///     Corner      "own": boxes below count from this object's upper left corner.
Object& MakeFromTemplate(std::string_view name, Object& parent);

/// The same, with the tree's first object being `root`, which then wakes with the caller's tree.
void BuildTemplate(std::string_view name, Object& root);

/// A tree that never wakes, to look at before one is made: which components its first object has, with which
/// fields.
const Object& SampleOf(std::string_view name);

/// A copy beside the original, with all its components that files may name and their fields.
Object& Copy(const Object& original, Object& parent);

/// A template that is no file: for tests.
void DefineTemplate(std::string_view name, std::string text);

/// Faults of all templates of the program, for phone and tablet, each with file and line.
std::vector<std::string> CheckTemplates();

} // namespace engine
