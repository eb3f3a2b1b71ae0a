import { action } from 'mobx';

import { leaving } from '#/ui/leaving';
import { type Layer, navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

/** A form that may have unsaved changes. */
export interface Leavable {
  /** Whether changes would be lost if the user leaves the page. */
  readonly isAtRisk: boolean;
  readonly layer: Layer | undefined;
}

/**
 * Asks the user about unsaved changes in these forms before a menu opens another page. The form on the
 * topmost page comes first.
 */
export function askAbout(forms: () => Iterable<Leavable>) {
  const pageAtRisk = () => [...forms()].findLast(({ isAtRisk, layer }) => isAtRisk && layer?.open)?.layer;
  const toGo = (go: () => void) => {
    const page = pageAtRisk();
    if (!page) {
      go();
      return;
    }
    closePagesAbove(page);
    const leave = action(() => {
      page.close();
      toGo(go);
    });
    void askToLeave().then((leaves) => leaves && leave());
  };
  leaving.isHeld = () => pageAtRisk() !== undefined;
  leaving.toGo = toGo;
}

/** Handles a back press: returns whether the form has unsaved changes. If so, asks the user before leaving. */
export function askBeforeBack({ isAtRisk, layer }: Leavable) {
  if (isAtRisk) void askToLeave().then((leaves) => leaves && layer?.close());
  return isAtRisk;
}

/** Closes the pages above the form, so that the user sees the unsaved changes. */
const closePagesAbove = action((page: Layer) => {
  const { layers } = navigator;
  const above = layers.slice(layers.indexOf(page) + 1);
  for (const layer of above) if (layer.kind === 'page') layer.close();
});

const askToLeave = () =>
  confirm({
    title: t('leave_without_saving'),
    description: t('leave_without_saving_hint'),
    yes: t('leave_it'),
    no: t('keep_writing'),
  });
