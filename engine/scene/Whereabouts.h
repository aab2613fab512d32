// Names an object in an error, so that the reader finds it on the screen and in its layout.
#pragma once

#include <string>

class SceneObject;

// "Canvas/Shop/btn_Buy (UI/Prefabs/Shop.xml:12)". What a style or code has added stands at the line of what holds it.
std::string Whereabouts(const SceneObject& object);
