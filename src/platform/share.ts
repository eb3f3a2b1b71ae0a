/** Hands a link to the device's own share sheet. False when there is none, or when the user has left it. */
export async function shareOutside(data: { title: string; text: string; url: string }) {
  try {
    if (!navigator.share) return false;
    await navigator.share(data);
    return true;
  } catch {
    return false;
  }
}

export const canShare = () => typeof navigator.share === 'function';

/** Puts a text where the user can paste it from. */
export async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}
