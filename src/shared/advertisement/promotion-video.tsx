import { type LucideIcon, Maximize2, Pause, Play, Volume2, VolumeX } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useInView } from '#/ui/in-view';
import { useOnTop } from '#/ui/layer';
import { wantsLessMotion } from '#/ui/motion';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import { Film } from './film';

interface PromotionVideoProps {
  src: string;
  /** Picture shown until the video starts, and if it can't be played. */
  cover?: string | undefined;
  /** Called when the video has ended, can't be played, or doesn't advance. */
  onEnd?: (() => void) | undefined;
}

const progressCheckInterval = 6000;

/** A video that plays once by itself, as long as it is visible. It is muted until the user turns the sound on. */
export const PromotionVideo = observer(function PromotionVideo({ src, cover, onEnd }: PromotionVideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [isStopped, setStopped] = useState(wantsLessMotion);
  const [isSilent, setSilent] = useState(true);
  const [isBroken, setBroken] = useState(false);
  const isInView = useInView(video, { part: 0.6 });
  const plays = useOnTop() && isInView && !isStopped;

  useEffect(() => {
    const film = video.current;
    // Frees the player's memory at once, instead of at the next garbage collection.
    return () => {
      film?.removeAttribute('src');
      film?.load();
    };
  }, [isBroken]);

  const goOn = useEffectEvent(() => onEnd?.());

  useEffect(() => {
    const film = video.current;
    if (!film) return undefined;
    if (!plays) return film.pause();
    film.play().catch((error: unknown) => {
      // `NotAllowedError` means that the device lets no video start by itself, for example to save power.
      if (!(error instanceof DOMException) || error.name !== 'NotAllowedError') return;
      setStopped(true);
      goOn();
    });
    let reached = film.currentTime;
    const timer = setInterval(() => {
      if (film.currentTime === reached) goOn();
      reached = film.currentTime;
    }, progressCheckInterval);
    return () => clearInterval(timer);
  }, [plays]);

  if (isBroken) return <Picture src={cover} alt="" className="size-full" />;
  return (
    <div className="bg-soft relative size-full">
      {/* Providers upload no captions with their videos. */}
      {/* oxlint-disable-next-line jsx-a11y/media-has-caption */}
      <video
        ref={video}
        src={src}
        poster={cover}
        muted={isSilent}
        playsInline
        preload="none"
        aria-hidden
        className="size-full object-contain"
        onEnded={() => {
          setStopped(true);
          onEnd?.();
        }}
        onError={() => {
          setBroken(true);
          onEnd?.();
        }}
      />
      <div className="absolute end-1 bottom-1 z-1 flex">
        <Control
          Icon={isSilent ? VolumeX : Volume2}
          name={t(isSilent ? 'sound_on' : 'sound_off')}
          onClick={() => setSilent(!isSilent)}
        />
        <Control
          Icon={isStopped ? Play : Pause}
          name={t(isStopped ? 'play' : 'pause')}
          onClick={() => setStopped(!isStopped)}
        />
        <Control
          Icon={Maximize2}
          name={t('watch_larger')}
          onClick={() =>
            navigator.dialog(
              <div className="tablet:p-5 py-3">
                <Film address={src} autoPlay />
              </div>,
              { title: t('video'), width: 960 },
            )
          }
        />
      </div>
    </div>
  );
});

interface ControlProps {
  Icon: LucideIcon;
  name: string;
  onClick: () => void;
}

const Control = ({ Icon, name, onClick }: ControlProps) => (
  <button
    type="button"
    aria-label={name}
    onClick={onClick}
    className="grid size-11 place-items-center text-white"
  >
    <span className="grid size-8 place-items-center rounded-full bg-black/55">
      <Icon size={16} className="fill-current" aria-hidden />
    </span>
  </button>
);
