import { isNative } from '#/platform/device';
import { network } from '#/platform/network';
import { pause } from '#/platform/pause';
import type { PushMessage } from '#/platform/push';
import { encodeSegment } from '#/ui/page';

/** Time limit for loading the picture, in ms. After that the notification is shown without a picture. */
const pictureTimeout = 5000;

/** Returns the full URL of a message's picture, or undefined if it can't be loaded. */
export async function pictureOf({ data }: PushMessage): Promise<string | undefined> {
  const { image } = data;
  // Notifications of the Android app have no pictures.
  if (!image || isNative || !('Image' in globalThis)) return undefined;
  const picture = new Image();
  picture.src = /^https?:/.test(image)
    ? image
    : `${network.origin}/storage/app/public/notification/${encodeSegment(image)}`;
  const loaded = picture.decode().then(
    () => picture.src,
    () => undefined,
  );
  return Promise.race([loaded, pause(pictureTimeout)]);
}
