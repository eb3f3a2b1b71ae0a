/*
 * Shows the photos picked as evidence in a row that scrolls sideways, with a button to remove each
 * and a tile to add another. The photos and the chosen status live in `work.completion`, so this
 * section keeps no copy and redraws when they change there. Nothing is rendered while
 * `takesPhotos` is false.
 */
import { Camera, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';

import { PickedImage } from '#/shared/files/picked-image';
import { scrolling } from '#/ui/motion';
import { digits, t } from '#/ui/texts';
import { word } from '#/ui/words';

import { askForPhoto } from './camera-button-sheet';
import { mostPhotos } from './completion';
import type { WorkBooking } from './work-booking';

/** Photos of the finished work, which are sent when the booking is completed. */
export const EvidencePhotos = observer(
  ({ work }: { work: WorkBooking }) => work.completion.takesPhotos && <PickedPhotos work={work} />,
);

/**
 * A photo is removed by passing the file itself to `completion`, while its spoken label counts
 * from 1: the photo at index 0 is read as number 1. The tile for adding disappears as soon as the
 * list holds `mostPhotos` photos.
 */
const PickedPhotos = observer(function PickedPhotos({ work }: { work: WorkBooking }) {
  const { completion } = work;
  const { pickedPhotoList: photos, status } = completion;
  const section = useRef<HTMLElement>(null);
  // Reduced to a boolean so that the effect below depends on this one question and not on other
  // changes of the status.
  const isWanted = status === 'completed';
  // Brings the section into view when "completed" gets chosen, since the photos are needed then.
  // It also runs on mount, if that status is already chosen. Adding or removing a photo doesn't
  // scroll again, because `isWanted` stays the same.
  useEffect(() => {
    if (isWanted) section.current?.scrollIntoView({ behavior: scrolling(), block: 'center' });
  }, [isWanted]);
  return (
    <section ref={section} className="card p-4">
      <h2 className="text-large mb-3 font-bold">{t('completed_service_picture')}</h2>
      <ul className="no-scrollbar -mx-4 flex gap-2.5 overflow-x-auto px-4">
        {photos.map((photo, index) => (
          // The same photo can be picked twice, so the index is the key.
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index} className="relative shrink-0">
            <PickedImage file={photo} className="h-20 w-30" />
            <button
              type="button"
              aria-label={`${word('remove')}: ${digits(index + 1)}`}
              onClick={() => completion.removePhotoEvidence(photo)}
              className="absolute end-0 top-0 grid size-11 place-items-start justify-items-end p-1"
            >
              <span className="text-danger grid size-7 place-items-center rounded-full bg-white/85">
                <X size={16} aria-hidden />
              </span>
            </button>
          </li>
        ))}
        {photos.length < mostPhotos && (
          <li className="shrink-0">
            <button
              type="button"
              aria-label={t('add_image')}
              onClick={() => void askForPhoto(work)}
              className="border-hint/40 text-accent hover:bg-hover grid h-20 w-30 place-items-center rounded-lg border-[1.5px] border-dashed"
            >
              <Camera size={24} strokeWidth={1.7} aria-hidden />
            </button>
          </li>
        )}
      </ul>
      <p className="text-hint text-small mt-2">{t('you_can_upload_max_5_picture')}</p>
    </section>
  );
});
