/*
 * Adds the camera's view to the pen's draw list while that camera is live, and otherwise draws
 * nothing.
 */
#include "engine/widgets/CameraView.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Pen.h"

COMPONENT("view", CameraView, Widget, WIDGETS(camera))

void CameraView::Draw(const Pen& pen) {
  if (camera && camera->IsLive()) pen.list.AddView(*camera);
}
