/*
 * Opens a sheet that offers the camera, the gallery or skipping, and then acts on the answer. The
 * sheet itself only closes its layer with one of the three answers. askForPhoto waits for that
 * answer, then either lets the booking's completion pick a photo or goes on to the customer's
 * code.
 */
import { Camera, Images } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { sendAndAskCode } from './otp-verification-bottom-sheet';
import { useWhileOpen } from './use-while-open';
import type { WorkBooking } from './work-booking';

type Answer = 'camera' | 'gallery' | 'skip';

/** Asks for a photo of the finished work. The user can skip this. */
export async function askForPhoto(work: WorkBooking) {
  const sheet = navigator.sheet<Answer>(<CameraButtonSheet work={work} />, {
    title: t('submit_service_proof'),
    width: 480,
  });
  // An empty answer matches neither branch below, so nothing is picked and no code is sent. The
  // same goes for 'skip' when no code is needed.
  const answer = await sheet.result;
  // Only skipping leads to the code from here. After a photo was picked, this function ends
  // without asking for it.
  if (answer === 'skip' && work.completion.needsOtp) sendAndAskCode(work);
  else if (answer && answer !== 'skip') await work.completion.pickPhotoEvidence(answer === 'camera');
}

const CameraButtonSheet = observer(function CameraButtonSheet({ work }: { work: WorkBooking }) {
  const layer = useLayer<Answer>();
  useWhileOpen(work);
  return (
    <div className="px-5 pt-1 pb-4">
      <p className="text-hint line-clamp-3">{t('photo_proof_hint')}</p>
      <div className="mt-5 grid grid-cols-2 gap-3">
        <Tile icon={<Camera />} onClick={() => layer.close('camera')}>
          {t('take_photo')}
        </Tile>
        <Tile icon={<Images />} onClick={() => layer.close('gallery')}>
          {t('upload_image')}
        </Tile>
      </div>
      <Button wide look="plain" className="mt-3" onClick={() => layer.close('skip')}>
        {t('skip')}
      </Button>
    </div>
  );
});

interface TileProps {
  icon: ReactNode;
  onClick: () => void;
  children: string;
}

const Tile = ({ icon, onClick, children }: TileProps) => (
  <button
    type="button"
    onClick={onClick}
    className="bg-soft hover:bg-hover flex min-h-28 flex-col items-center justify-center gap-2 rounded-xl p-3 font-medium"
  >
    <span aria-hidden className="text-accent [&>svg]:size-7 [&>svg]:stroke-[1.7]">
      {icon}
    </span>
    {children}
  </button>
);
