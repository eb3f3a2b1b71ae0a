/*
 * Defines what a provider can do with an advertisement and which of it the menu offers.
 * `getPopupMenuList` looks up the status in `offered` and turns the names found there into menu
 * actions. Cancel, pause, resume and delete ask for confirmation first and send their request from
 * the dialog's `run`; view, edit and copy only navigate. The details screen calls
 * `cancelAdvertisement` directly and uses its result.
 */
import { CirclePause, Copy, Eye, Pencil, Play, Trash2, X } from 'lucide-react';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import type { Action } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { AdvertisementData } from './advertisement-data';
import { Note, NoteField } from './note-field';
import { PvAdvertisementController } from './pv-advertisement-controller';

/**
 * Looked up at each use, so importing this module doesn't need the controller to be registered
 * yet.
 */
const controller = () => find(PvAdvertisementController);

/** Cancels an advertisement that Morvane hasn't reviewed yet. Resolves to true when it is canceled. */
export function cancelAdvertisement(id: string) {
  // A new note for each dialog, so text from an earlier attempt doesn't reappear.
  const note = new Note();
  return confirm({
    picture: Images.ignore,
    title: t('cancel_dialog_title'),
    description: (
      <>
        {t('cancel_dialog_description')}
        <NoteField note={note} label="ads_cancelation_note" missing="enter_cancellation_note" />
      </>
    ),
    yes: t('cancel_ads'),
    no: t('not_now'),
    danger: true,
    // With an empty note, `run` returns false and no request is sent. The field and this check
    // share the same `note` object.
    run: () => note.read() !== '' && controller().changeAdvertisementStatus(id, 'canceled', note.read()),
  });
}

function pause(id: string) {
  const note = new Note();
  return confirm({
    picture: Images.pauseDialogIcon,
    title: t('pause_dialog_title'),
    description: (
      <>
        {t('pause_dialog_description')}
        <NoteField note={note} label="pause_note" missing="enter_paused_note" />
      </>
    ),
    yes: t('pause_ads'),
    no: t('not_now'),
    danger: true,
    // As with canceling, a reason is required: an empty note stops here before the status changes.
    run: () => note.read() !== '' && controller().changeAdvertisementStatus(id, 'paused', note.read()),
  });
}

const resume = (id: string) =>
  confirm({
    picture: Images.resumeDialogIcon,
    title: t('resume_dialog_title'),
    description: t('resume_dialog_description'),
    yes: t('resume_ads'),
    no: t('not_now'),
    // Resuming takes no reason, so the status is sent without a note.
    run: () => controller().changeAdvertisementStatus(id, 'resumed'),
  });

function PauseFirst() {
  const layer = useLayer();
  return (
    <div className="px-5 pt-2 pb-5">
      <p className="text-hint text-center">{t("can't_delete_dialog_description")}</p>
      <Button wide className="mt-6" onClick={() => layer.close()}>
        {t('okay')}
      </Button>
    </div>
  );
}

/**
 * A running advertisement must be paused before it can be deleted, so this case opens an
 * explanation with a single button and sends nothing.
 */
const remove = ({ id = '', status }: AdvertisementData) =>
  status === 'running'
    ? navigator.dialog(<PauseFirst />, {
        picture: Images.warning,
        title: t("can't_delete_dialog_title"),
        width: 400,
        cross: false,
      })
    : confirm({
        picture: Images.ignore,
        title: t('confirm_delete_dialog_title'),
        description: t('confirm_delete_dialog_description'),
        yes: t('delete_ads'),
        no: t('not_now'),
        danger: true,
        run: () => controller().deleteAdvertisement(id),
      });

/**
 * Action names by status; each name must match a key of `more`. Only pending advertisements can be
 * canceled, and only ended ones (expired, denied, canceled) can be copied.
 */
const offered: Readonly<Record<string, readonly string[]>> = {
  pending: ['cancel'],
  approved: ['pause', 'delete'],
  running: ['pause', 'delete'],
  resumed: ['pause', 'delete'],
  paused: ['resume', 'delete'],
  expired: ['copy', 'delete'],
  denied: ['copy', 'delete'],
  canceled: ['copy', 'delete'],
};

/** Returns the menu of an advertisement, with the actions that its status allows. */
export function getPopupMenuList(advertisement: AdvertisementData): Action[] {
  const { id = '', status = '' } = advertisement;
  const more: Record<string, Action> = {
    cancel: {
      label: t('cancel_ads'),
      icon: <X size={20} />,
      danger: true,
      onClick: () => cancelAdvertisement(id),
    },
    pause: { label: t('pause_ads'), icon: <CirclePause size={20} />, onClick: () => pause(id) },
    resume: { label: t('resume_ads'), icon: <Play size={20} />, onClick: () => resume(id) },
    copy: {
      label: t('copy_ads'),
      icon: <Copy size={20} />,
      // `isCopy` makes the form submit a new advertisement based on this one; the edit action
      // passes the same id without it.
      onClick: () => navigator.to(pages.createAdvertisement({ id, isCopy: true })),
    },
    delete: {
      label: t('delete_ads'),
      icon: <Trash2 size={20} />,
      danger: true,
      onClick: () => remove(advertisement),
    },
  };
  // A missing or unlisted status gives an empty menu, without even view and edit.
  const names = offered[status];
  if (!names) return [];
  // View and edit come first for every listed status. For "paused" the menu is view, edit, resume,
  // delete.
  return [
    {
      label: t('view_ads'),
      icon: <Eye size={20} />,
      onClick: () => navigator.to(pages.advertisement({ advertisementId: id })),
    },
    {
      label: t('edit_ads'),
      icon: <Pencil size={20} />,
      onClick: () => navigator.to(pages.createAdvertisement({ id })),
    },
    ...names.flatMap((name) => more[name] ?? []),
  ];
}
