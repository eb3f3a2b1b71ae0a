import { isNative, nativePlugin } from './device';

interface Shared {
  title: string;
  text: string;
  url: string;
}

/** Hands a link to the device's own share sheet. False when there is none, or when the user has left it. */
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

/** Puts a text where the user can paste it from. */
export async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyInTheOldWay(text);
  }
}

/** Android's web view keeps the clipboard to itself, but not from a field that the user could have copied from. */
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
