import { useEffect, useRef, useState } from 'react';

import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

interface ImageListProps {
  images: readonly string[];
  /** Index of the picture to show first. The list scrolls to it and highlights it for a moment. */
  index: number;
  onOpen: (image: string) => void;
}

/** Pictures one below the other. A tap opens a picture on a page of its own. */
export function ImageList({ images, index, onOpen }: ImageListProps) {
  const first = useRef<HTMLLIElement>(null);
  const [isTouched, setTouched] = useState(false);

  // When pictures have loaded, the height of the list changes. So scroll to the picture at `index` again.
  useEffect(() => {
    const item = first.current;
    const list = item?.parentElement;
    if (!item || !list || index === 0 || isTouched) return undefined;
    const observer = new ResizeObserver(() => item.scrollIntoView({ block: 'center' }));
    observer.observe(list);
    return () => observer.disconnect();
  }, [index, isTouched]);

  const touch = () => setTouched(true);
  return (
    // The handlers only notice that the user scrolls. From then on the list no longer scrolls by itself.
    // oxlint-disable-next-line jsx-a11y/no-noninteractive-element-interactions
    <ul className="flex flex-col gap-4" onPointerDown={touch} onWheel={touch} onKeyDown={touch}>
      {images.map((image, at) => (
        <li
          // oxlint-disable-next-line react/no-array-index-key
          key={at}
          ref={at === index ? first : undefined}
          className={`tinted rounded-xl p-2.5 [--tint:var(--accent)] ${at === index ? 'glow [animation-iteration-count:2]' : ''}`}
        >
          <button
            type="button"
            aria-label={t('open_image', { number: at + 1 })}
            onClick={() => onOpen(image)}
            className="block w-full cursor-zoom-in overflow-hidden rounded-lg"
          >
            <Picture ownShape src={image} alt="" className="aspect-4/3 w-full" />
          </button>
        </li>
      ))}
    </ul>
  );
}
