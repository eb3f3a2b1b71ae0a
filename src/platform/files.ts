import { chromeVersion } from './device';

interface Choice {
  /** What the chooser offers; a browser takes it as a hint only, so check the names afterwards. */
  accept: string;
  multiple?: boolean;
  /** Opens the camera in place of the chooser, where the device has one. */
  camera?: boolean;
}

/** Lets the user choose files; none when the chooser was closed. */
export function chooseFiles({ accept, multiple = false, camera = false }: Choice): Promise<File[]> {
  return new Promise((answer) => {
    const input = document.createElement('input');
    input.type = 'file';
    // On Android exactly this text leads to the camera.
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
    // Chrome 112 doesn't tell that the chooser was closed: then nothing follows when the app is back.
    if (chromeVersion < 113) {
      const comeBack = () => setTimeout(() => finish([]), 1000);
      addEventListener('focus', comeBack, { once: true });
    }
    document.body.append(input);
    input.click();
  });
}

/** Saves a file from an address to the device. */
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
  /** In pixels. */
  longestSide?: number;
}

/**
 * Writes a picture anew, and smaller: photographs of 10 MB take minutes on a slow network, and tell where they were taken.
 * Nothing when it is no picture.
 */
export async function rewriteImage(
  file: File,
  { quality = 0.8, longestSide = 1920 }: Shrinking = {},
): Promise<File | undefined> {
  if (!('OffscreenCanvas' in globalThis)) return file;
  const picture = await createImageBitmap(file).catch(() => undefined);
  if (!picture) return undefined;
  // An animation would stand still.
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
  // A browser that can't write the kind makes another one, which the name would belie.
  const name =
    blob.type === file.type ? file.name : `${file.name.replace(/[.]\w+$/, '')}.${blob.type.slice(6)}`;
  return new File([blob], name, { type: blob.type });
}
