import { isNative, nativePlugin } from './device';

interface Shared {
  title: string;
  text: string;
  url: string;
}

/**
 * Opens the device's share sheet with a link. Returns `false` if the device has no share sheet or the user
 * closes it.
 */
export async function shareOutside({ title, text, url }: Shared) {
  try {
    if (isNative) await (await nativePlugin<SharePlugin>('Phone')).share({ title, text: `${text}\n${url}` });
    else await navigator.share({ title, text, url });
    return true;
  } catch {
    return false;
  }
}

interface SharePlugin {
  share(options: Omit<Shared, 'url'>): Promise<void>;
}

export const canShare = () => isNative || typeof navigator.share === 'function';

export async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyInTheOldWay(text);
  }
}

/** Copies from a hidden text field: Android's web view refuses the newer clipboard functions. */
function copyInTheOldWay(text: string) {
  const before = document.activeElement;
  const field = document.createElement('textarea');
  field.value = text;
  field.className = 'sr-only';
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  if (before instanceof HTMLElement) before.focus({ preventScroll: true });
  return copied;
}
