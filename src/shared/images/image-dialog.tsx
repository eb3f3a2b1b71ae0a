/*
 * Shows a single picture in a dialog, with its title and optionally a text below it that keeps its
 * line breaks.
 */
import type { ReactNode } from 'react';

import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';

interface Shown {
  /**
   * Callers must always pass this key, but its value may be `undefined` if there is no picture.
   */
  image: string | undefined;
  title: string;
  text?: string | undefined;
  /** Shown until the picture has loaded, and if that fails. */
  placeholder?: ReactNode;
}

export const openImageDialog = ({ image, title, text, placeholder }: Shown) =>
  navigator.dialog(
    <div className="px-5 pt-3 pb-5">
      <Picture
        src={image}
        alt={title}
        placeholder={placeholder}
        className="aspect-2/1 max-h-[300px] w-full rounded-xl"
      />
      {text && <p className="text-hint mt-4 whitespace-pre-line">{text}</p>}
    </div>,
    { title, width: 640 },
  );
