import { Film as FilmIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { isNative } from '#/platform/device';
import { useOnTop } from '#/ui/layer';
import { t } from '#/ui/texts';

interface FilmProps {
  address: string | undefined;
  /** Whether the video starts at once, because the user has opened it to watch it. */
  autoPlay?: boolean;
}

/** A video with controls, in its own aspect ratio. */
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
    // Frees the player's memory at once, instead of at the next garbage collection.
    return () => {
      film?.removeAttribute('src');
      film?.load();
    };
  }, [address, isBroken]);

  if (isBroken) {
    // Show a text in place of the video: providers may upload formats that this browser can't play.
    return (
      <div className="bg-soft text-hint flex aspect-video flex-col items-center justify-center gap-2 rounded-[10px] p-4 text-center">
        <FilmIcon size={32} strokeWidth={1.5} aria-hidden />
        {t('film_not_shown_here')}
      </div>
    );
  }
  return (
    // Providers upload no captions with their videos.
    // oxlint-disable-next-line jsx-a11y/media-has-caption
    <video
      ref={video}
      key={address}
      src={address}
      controls
      // Hide the full screen button in the Android app, where full screen mode would end at once.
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
