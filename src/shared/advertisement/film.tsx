import { Film as FilmIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { isNative } from '#/platform/device';
import { useOnTop } from '#/ui/layer';
import { t } from '#/ui/texts';

interface FilmProps {
  address: string | undefined;
  /** It was opened to be watched. */
  autoPlay?: boolean;
}

/** A film with the controls to watch it, in its own shape. */
export const Film = observer(function Film({ address, autoPlay }: FilmProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [broken, setBroken] = useState<string>();
  const isOnTop = useOnTop();
  const isBroken = !address || broken === address;

  useEffect(() => {
    if (!isOnTop) video.current?.pause();
  }, [isOnTop]);
  useEffect(() => {
    const film = video.current;
    // Else the player keeps its memory until somebody tidies up.
    return () => {
      film?.removeAttribute('src');
      film?.load();
    };
  }, [address, isBroken]);

  if (isBroken) {
    // Browsers know fewer kinds of films than the platform takes.
    return (
      <div className="bg-soft text-hint flex aspect-video flex-col items-center justify-center gap-2 rounded-[10px] p-4 text-center">
        <FilmIcon size={32} strokeWidth={1.5} aria-hidden />
        {t('film_not_shown_here')}
      </div>
    );
  }
  return (
    // Whoever made the film has no file with what is said in it.
    // oxlint-disable-next-line jsx-a11y/media-has-caption
    <video
      ref={video}
      key={address}
      src={address}
      controls
      // The phone's app ends a full screen at once.
      controlsList={isNative ? 'nofullscreen' : undefined}
      autoPlay={autoPlay}
      playsInline
      preload="metadata"
      aria-label={t('video')}
      className="max-h-[60vh] min-h-40 w-full rounded-[10px] bg-black"
      onError={() => setBroken(address)}
    />
  );
});
