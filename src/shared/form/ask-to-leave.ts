import { action } from 'mobx';

import { leaving } from '#/ui/leaving';
import { type Layer, navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

/** A form on an open page. */
export interface Leavable {
  /** Whether leaving would lose something. */
  readonly isAtRisk: boolean;
  readonly layer: Layer | undefined;
}

/** Whoever goes on by a menu is asked about each form with changes, the upper one first. */
export function askAbout(forms: () => Iterable<Leavable>) {
  const pageAtRisk = () => [...forms()].findLast(({ isAtRisk, layer }) => isAtRisk && layer?.open)?.layer;
  const toGo = (go: () => void) => {
    const page = pageAtRisk();
    if (!page) {
      go();
      return;
    }
    show(page);
    const leave = action(() => {
      page.close();
      toGo(go);
    });
    void askToLeave().then((leaves) => leaves && leave());
  };
  leaving.isHeld = () => pageAtRisk() !== undefined;
  leaving.toGo = toGo;
}

/** For a back press: whether the form holds it until its question is answered. */
export function asksToStay({ isAtRisk, layer }: Leavable) {
  if (isAtRisk) void askToLeave().then((leaves) => leaves && layer?.close());
  return isAtRisk;
}

/** Closes the pages above it: there nobody could tell which changes a question is about. */
const show = action((page: Layer) => {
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
