import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { onConnectivity } from '#/platform/connectivity';

interface PictureProps {
  src: string | undefined;
  /** Description for screen readers. Empty if the text beside the picture says the same. */
  alt: string;
  /** Classes for the size and shape of the box, such as `h-20 w-20 rounded-full` or `aspect-video w-full`. */
  className?: string;
  fit?: 'cover' | 'contain';
  /** Gives the box the picture's proportions once the picture is loaded. */
  ownShape?: boolean;
  /** URL or element that is shown until the picture is loaded, or if it can't be loaded. */
  placeholder?: ReactNode;
  /** Loads this picture before others. For the first picture of a page. */
  urgent?: boolean;
}

/**
 * Picture from the network. Its box keeps its size, so nothing on the page moves when the picture arrives.
 */
export function Picture({
  src,
  className = 'w-full',
  placeholder,
  ownShape = false,
  ...image
}: PictureProps) {
  const [shape, setShape] = useState<number>();
  return (
    <span
      className={`bg-soft relative block shrink-0 overflow-hidden ${className}`}
      style={ownShape ? { aspectRatio: shape } : undefined}
    >
      <Image
        key={src}
        src={src}
        {...image}
        placeholder={placeholder}
        onHere={({ naturalWidth, naturalHeight }) => ownShape && setShape(naturalWidth / naturalHeight)}
      />
    </span>
  );
}

interface ImageProps extends Omit<PictureProps, 'className' | 'ownShape'> {
  onHere: (image: HTMLImageElement) => void;
}

function Image({ src, alt, fit = 'cover', placeholder, urgent = false, onHere }: ImageProps) {
  const image = useRef<HTMLImageElement>(null);
  const [state, setState] = useState<'waiting' | 'here' | 'failed'>(src ? 'waiting' : 'failed');
  const fills = `absolute inset-0 size-full ${fit === 'cover' ? 'object-cover' : 'object-contain'}`;

  // Shows a picture from the browser's cache at once, without the placeholder.
  useLayoutEffect(() => {
    if (image.current?.complete && image.current.naturalWidth > 0) setState('here');
  }, []);

  useEffect(() => {
    if (state !== 'failed' || !src) return undefined;
    return onConnectivity((online) => online && setState('waiting'));
  }, [state, src]);

  const isHere = state === 'here';
  return (
    <>
      {placeholder && !isHere && <Placeholder className={fills}>{placeholder}</Placeholder>}
      {state === 'failed' ? (
        alt && <span className="sr-only">{alt}</span>
      ) : (
        <img
          ref={image}
          src={src}
          alt={alt}
          loading={urgent ? 'eager' : 'lazy'}
          fetchPriority={urgent ? 'high' : 'auto'}
          decoding="async"
          draggable={false}
          onLoad={({ currentTarget }) => {
            setState('here');
            onHere(currentTarget);
          }}
          onError={() => setState('failed')}
          // No fade-in animation: it would slow down scrolling through long lists.
          className={`${fills} ${isHere ? '' : placeholder ? 'opacity-0' : 'no-picture'}`}
        />
      )}
      {state === 'failed' && !placeholder && <span aria-hidden className={`${fills} no-picture`} />}
    </>
  );
}

function Placeholder({ children, className }: { children: ReactNode; className: string }) {
  // Hides the placeholder if its own file can't be loaded either, as without a network.
  const hide = ({ currentTarget }: { currentTarget: HTMLImageElement }) => (currentTarget.hidden = true);
  if (typeof children === 'string')
    return <img src={children} alt="" className={className} draggable={false} onError={hide} />;
  return (
    <span aria-hidden className="text-hint/35 absolute inset-0 grid place-items-center">
      {children}
    </span>
  );
}
