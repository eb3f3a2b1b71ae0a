import { chromeVersion } from './device';

interface Choice {
  /**
   * File types for the file chooser. Browsers may ignore them, so the names of the chosen files must be
   * checked too.
   */
  accept: string;
  multiple?: boolean;
  /** Opens the camera instead of the file chooser, if the device has a camera. */
  camera?: boolean;
}

/** Lets the user choose files. Resolves to an empty list if the user closes the file chooser. */
export function chooseFiles({ accept, multiple = false, camera = false }: Choice): Promise<File[]> {
  return new Promise((answer) => {
    const input = document.createElement('input');
    input.type = 'file';
    // Android opens the camera only if `accept` is exactly "image/*".
    input.accept = camera ? 'image/*' : accept;
    if (camera) input.capture = 'environment';
    input.multiple = multiple;
    input.hidden = true;
    const finish = (files: File[]) => {
      input.remove();
      answer(files);
    };
    input.addEventListener('change', () => finish([...(input.files ?? [])]));
    input.addEventListener('cancel', () => finish([]));
    // Chrome before version 113 has no `cancel` event. Assume that the user has cancelled if no files come
    // within a second after the focus returns.
    if (chromeVersion < 113) {
      const comeBack = () => setTimeout(() => finish([]), 1000);
      addEventListener('focus', comeBack, { once: true });
    }
    document.body.append(input);
    input.click();
  });
}

export function download(address: string, name = '') {
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.rel = 'noopener';
  link.target = '_blank';
  link.click();
}

export interface Shrinking {
  quality?: number;
  /** Maximum width and height, in pixels. */
  longestSide?: number;
}

/**
 * Shrinks a picture, so that it uploads fast on a slow network, and removes its metadata, such as where a
 * photo was taken. Resolves to `undefined` if the file is no picture.
 */
export async function rewriteImage(
  file: File,
  { quality = 0.8, longestSide = 1920 }: Shrinking = {},
): Promise<File | undefined> {
  if (!('OffscreenCanvas' in globalThis)) return file;
  const picture = await createImageBitmap(file).catch(() => undefined);
  if (!picture) return undefined;
  // Return a GIF unchanged, since encoding it again would lose its animation.
  if (file.type === 'image/gif') {
    picture.close();
    return file;
  }
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height));
  const [width, height] = [picture.width, picture.height].map((side) =>
    Math.max(1, Math.round(side * scale)),
  );
  const canvas = new OffscreenCanvas(width ?? 1, height ?? 1);
  canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  const wanted = /^image\/(png|webp)$/.test(file.type) ? file.type : 'image/jpeg';
  const blob = await canvas.convertToBlob({ type: wanted, quality });
  // If the picture has another file type now, change its extension too. Not every browser can write the
  // `wanted` type.
  const name =
    blob.type === file.type ? file.name : `${file.name.replace(/[.]\w+$/, '')}.${blob.type.slice(6)}`;
  return new File([blob], name, { type: blob.type });
}
